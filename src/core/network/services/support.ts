/*
 * Declares the requests for support tickets: creating, changing, reading, listing and deleting
 * them, and following unread replies. The request types are built from a key and a set of fields,
 * which are joined for an update. The class keeps no tickets or counts, so callers hold what the
 * answers give them.
 */
import type { UploadedFile } from '../answers/files';
import { SupportRequest, SupportRequestListAnswer, UnreadReplyAnswer } from '../answers/support';
import { unread } from '../shapes';
import { Service } from './Service';

export const SupportPath = {
  CREATE_SUPPORT_REQUEST: 'support/support-request/create',
  UPDATE_SUPPORT_REQUEST: 'support/support-request/update',
  FETCH_SUPPORT_REQUEST_DETAIL: 'support/support-request/detail',
  CLIENT_FETCH_SUPPORT_REQUEST_LIST: 'support/support-request/list',
  CLIENT_SUPPORT_REQUEST_DELETE: 'support/support-request/delete',
  CLIENT_SUPPORT_REQUEST_UNREAD_REPLY: 'support/support-request/unread-reply-number',
  UPDATE_SUPPORT_REQUEST_READ_REPLY: 'support/support-request/read-reply',
} as const;

/**
 * Kept apart from the fields so that the same key serves reading, deleting, updating and marking
 * as read.
 */
export type SupportRequestKey = { support_request_id: string };

export type SupportRequestFields = {
  request_type?: string;
  title: string;
  content?: string;
  business_id?: string;
  /**
   * These are records of finished uploads, not local files, so the files must be uploaded before
   * the ticket is sent.
   */
  attached_files?: UploadedFile[];
};

export class SupportApiImpl extends Service {
  createSupportRequest = this.post<SupportRequestFields>(SupportPath.CREATE_SUPPORT_REQUEST).answers(SupportRequest);
  /**
   * `title` stays required in an update, even if only the content changes.
   */
  updateSupportRequest = this.post<SupportRequestKey & SupportRequestFields>(
    SupportPath.UPDATE_SUPPORT_REQUEST,
  ).answers(SupportRequest);
  fetchSupportRequestDetail = this.post<SupportRequestKey>(SupportPath.FETCH_SUPPORT_REQUEST_DETAIL).answers(
    SupportRequest,
  );
  fetchClientSupportRequestList = this.post<{ page_number: number; page_count: number }>(
    SupportPath.CLIENT_FETCH_SUPPORT_REQUEST_LIST,
  ).answers(SupportRequestListAnswer);
  deleteClientSupportRequest = this.post<SupportRequestKey>(SupportPath.CLIENT_SUPPORT_REQUEST_DELETE).answers(unread);
  getUnreadReplySupportRequest = this.call(SupportPath.CLIENT_SUPPORT_REQUEST_UNREAD_REPLY).answers(UnreadReplyAnswer);
  /**
   * Answers with the same shape as `getUnreadReplySupportRequest`, so one handler can take both.
   */
  readUnreadReplySupportRequest = this.post<SupportRequestKey>(SupportPath.UPDATE_SUPPORT_REQUEST_READ_REPLY).answers(
    UnreadReplyAnswer,
  );
}
