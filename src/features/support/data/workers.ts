/*
 * Connects the support actions with the server and the slice. For each action a worker makes the
 * call and turns the answer into slice actions. Creating and updating first upload local files,
 * and an update also merges its file list with the server's current one. Creation goes through
 * createOnce, so a lost answer doesn't lead to a second request.
 */
import type { UploadedFile } from '@/core/network/answers/files';
import type { SupportRequest } from '@/core/network/answers/support';
import { createOnce } from '@/core/network/createOnce';
import { RequestFailure, unlessGone } from '@/core/network/failure';
import { supportApi } from '@/core/network/services/laterRegistry';
import { uploadApi } from '@/core/network/services/registry';
import type { SupportRequestFields, SupportRequestKey } from '@/core/network/services/support';
import { withStored } from '@/core/network/upload/storedFiles';
import { FileSource } from '@/core/network/upload/vocabulary';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { mergeChanges } from '@/core/utils/mergeChanges';
import {
  createRequestSupport,
  deleteSupportRequest,
  fetchRequestSupportDetail,
  fetchSupportRequestList,
  getSupportRequestUnreadReply,
  readSupportRequestUnreadReply,
  updateRequestSupport,
  type SupportRequestDraft,
} from './supportRequestActions';
import {
  createRequestSupportSuccess,
  deleteSupportRequestSuccess,
  fetchSupportRequestListSuccess,
  updateDetailRequestSupportSuccess,
  updateReadStatusSuccess,
  updateSupportRequestUnreadReply,
} from './supportRequestSlice';

/** Uploads the editor's local files, and puts the kept ones back between them. */
async function attachedFilesOf({ filesAttach = [], originFiles = [] }: SupportRequestDraft): Promise<UploadedFile[]> {
  // Taken before the upload, so that the check after the wait can tell whether this work is still
  // wanted.
  const isWanted = latest();
  const local = filesAttach.filter(({ uri }) => isLocalUrl(uri));
  // Without local files there is no upload call, and the kept files are still put in order below.
  const uploaded = local.length > 0 ? await uploadApi.uploadFiles(local, FileSource.DEFAULT) : [];
  // After a sign-out, the request would be sent as the next user.
  if (!isWanted()) throw new RequestFailure('cancelled');
  return withStored(uploaded, filesAttach, originFiles);
}

/** The editor's files, with what has been attached or removed on another device since it opened. */
async function newestFilesOf(draft: SupportRequestKey & SupportRequestDraft): Promise<UploadedFile[]> {
  // Uploading can take long, so the server's list is read after it and is as recent as possible
  // for the merge.
  const files = await attachedFilesOf(draft);
  const { attached_files } = await supportApi.fetchSupportRequestDetail({
    support_request_id: draft.support_request_id,
  });
  // A three-way merge of the files at the start, the editor's files and the server's. Opened with
  // a, b, edited to b, while the server has a, x, b: a was removed here and x was added elsewhere,
  // so the result is x, b.
  return mergeChanges({ files: [...(draft.originFiles ?? [])] }, { files }, { files: [...(attached_files ?? [])] })
    .files;
}

const fieldsOf = ({ request_type, title, content, businessId }: SupportRequestDraft) => ({
  request_type,
  title,
  content,
  business_id: businessId,
});

/**
 * A text for comparing what was sent with what the server lists. Missing and blank content look
 * alike, and outer spaces don't count, so " Help " matches "Help". Files aren't part of it.
 */
const outlineOf = ({ request_type, title, content, business_id }: Partial<SupportRequest>) =>
  JSON.stringify([request_type || '', title?.trim(), content?.trim() ?? '', business_id || '']);

/** The newest requests are on the first page. */
const fetchNewest = async () =>
  (await supportApi.fetchClientSupportRequestList({ page_number: DEFAULT_PAGE_NUMBER, page_count: DEFAULT_PAGE_COUNT }))
    .support_requests;

function createRequestOnce(request: SupportRequestFields) {
  const outline = outlineOf(request);
  return createOnce({
    what: `support request: ${outline}`,
    // The ids that exist already are noted, so an older request with the same text isn't taken for
    // the new one.
    readKnown: async () => (await fetchNewest()).map(({ id }) => id),
    create: () => supportApi.createSupportRequest(request),
    // Matches need both a new id and the same outline. Searching the first page is enough, as a
    // request just created is among the newest.
    find: async isNew => (await fetchNewest()).find(sent => isNew(sent) && outlineOf(sent) === outline),
  });
}

/** A newer action of the same type cancels the one that is running. */
const latestOf = () => 'newest';

export const watchClientRequestSupport: readonly Watcher[] = [
  worker(fetchSupportRequestList, {
    call: ({ page_number, page_count = DEFAULT_PAGE_COUNT }) =>
      supportApi.fetchClientSupportRequestList({ page_number, page_count }),
    done: (answer, { page_number }) =>
      fetchSupportRequestListSuccess({ page: page_number, list: answer.support_requests }),
    latestOf,
  }),
  worker(deleteSupportRequest, {
    // A request that is already gone counts as deleted, so repeating a deletion after a lost
    // answer succeeds.
    call: ({ support_request_id }) => unlessGone(supportApi.deleteClientSupportRequest({ support_request_id })),
    // The deleted request may have held an unread reply, so the count is asked for again.
    done: (_, { support_request_id: id }) => [deleteSupportRequestSuccess({ id }), getSupportRequestUnreadReply({})],
    latestOf,
  }),
  worker(createRequestSupport, {
    async call(draft) {
      const files = await attachedFilesOf(draft);
      // A new request has no earlier files to remove, so an empty list is left out here, unlike in
      // an update.
      return createRequestOnce({ ...fieldsOf(draft), attached_files: files.length > 0 ? files : undefined });
    },
    done: request => createRequestSupportSuccess({ request }),
    latestOf,
  }),
  worker(updateRequestSupport, {
    // An empty list is sent too: without the field, the last file could never be removed.
    call: async draft =>
      supportApi.updateSupportRequest({
        support_request_id: draft.support_request_id,
        ...fieldsOf(draft),
        attached_files: draft.filesAttach && (await newestFilesOf(draft)),
      }),
    done: request => updateDetailRequestSupportSuccess({ request }),
    latestOf,
  }),
  worker(fetchRequestSupportDetail, {
    call: ({ support_request_id }) => supportApi.fetchSupportRequestDetail({ support_request_id }),
    // Refreshes the row if it is loaded and otherwise puts the request at the top.
    done: request => updateDetailRequestSupportSuccess({ request }),
    latestOf,
  }),
  worker(getSupportRequestUnreadReply, {
    call: () => supportApi.getUnreadReplySupportRequest(),
    done: response => updateSupportRequestUnreadReply({ response }),
    latestOf,
  }),
  worker(readSupportRequestUnreadReply, {
    call: ({ support_request_id }) => supportApi.readUnreadReplySupportRequest({ support_request_id }),
    // The answer brings the new count, and the row is marked as read separately, which changes its
    // background.
    done: (response, { support_request_id: id }) => [
      updateSupportRequestUnreadReply({ response }),
      updateReadStatusSuccess({ id, isRead: true }),
    ],
    latestOf,
  }),
];
