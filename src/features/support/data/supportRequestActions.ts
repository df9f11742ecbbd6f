/*
 * Defines the actions that ask the support workers for something. Each payload carries the input
 * for the request and, optionally, a callback for the outcome. The workers listen for these
 * actions and put the answers into the slice with its own actions.
 */
import { createAction } from '@reduxjs/toolkit';
import type { UploadedFile } from '@/core/network/answers/files';
import type { SupportRequest, SupportRequestListAnswer, UnreadReplyAnswer } from '@/core/network/answers/support';
import type { SupportRequestKey } from '@/core/network/services/support';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import type { WorkerCallback } from '@/core/store/worker';

/**
 * The callback may be left out, as when a deletion refreshes the unread count with an empty
 * payload.
 */
type Asking<Answer> = { callback?: WorkerCallback<Answer> };

/** A request as its editor holds it. */
export interface SupportRequestDraft extends Asking<SupportRequest> {
  request_type?: string;
  title: string;
  content?: string;
  businessId?: string;
  /** Files picked on the device and files that the request has already, in the editor's order. */
  filesAttach?: readonly UploadFile[];
  /** The request's files when the editing began. */
  originFiles?: readonly UploadedFile[];
}

/**
 * Without page_count, the worker uses the default page size.
 */
export const fetchSupportRequestList = createAction<
  { page_number: number; page_count?: number } & Asking<SupportRequestListAnswer>
>('CLIENT_FETCH_SUPPORT_REQUEST_LIST');
export const deleteSupportRequest = createAction<SupportRequestKey & Asking<void>>('CLIENT_SUPPORT_REQUEST_DELETE');
export const createRequestSupport = createAction<SupportRequestDraft>('CLIENT_CREATE_REQUEST_SUPPORT');
/**
 * Leaving filesAttach out of an update sends no file list, while an empty array asks for the
 * removal of the files the editor began with.
 */
export const updateRequestSupport = createAction<SupportRequestKey & SupportRequestDraft>(
  'CLIENT_UPDATE_REQUEST_SUPPORT',
);
export const fetchRequestSupportDetail = createAction<SupportRequestKey & Asking<SupportRequest>>(
  'CLIENT_FETCH_REQUEST_SUPPORT_DETAIL',
);
export const getSupportRequestUnreadReply = createAction<Asking<UnreadReplyAnswer>>(
  'CLIENT_SUPPORT_REQUEST_UNREAD_REPLY',
);
export const readSupportRequestUnreadReply = createAction<SupportRequestKey & Asking<UnreadReplyAnswer>>(
  'UPDATE_SUPPORT_REQUEST_READ_REPLY',
);
