/*
 * Connects the announcement actions to the server: creating, updating, and listing the customers.
 * Creating and updating share `withUploadedPictures`, which runs before the call and hands it a
 * finished request.
 */
import { businessApis } from '@/core/network/services/laterRegistry';
import { handleUpdateMediaFile } from '@/core/network/upload/mergeUploads';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { worker } from '@/core/store/worker';
import * as actions from '../businessActions';
import { latestWorker } from './latestWorker';

/** The form's pictures stand in the request itself. */
async function withUploadedPictures<Payload extends { request: Record<string, unknown> }>(payload: Payload) {
  // A request without pictures gets an empty list, and that list is sent as `images: []`.
  const media = (payload.request.images ?? []) as readonly UploadFile[];
  // A copy, so that the request inside the dispatched action stays as it was. The upload receives
  // this same object, which is then returned and sent, so the upload has to be awaited before the
  // call.
  const request = { ...payload.request, images: media };
  if (media.length > 0) await handleUpdateMediaFile({ media, request, hasUpdateAvatar: true });
  return { ...payload, request };
}

export const watchCreateAnnouncement = worker(actions.createAnnouncement, {
  prepare: withUploadedPictures,
  call: ({ request }) => businessApis.createAnnouncement(request),
});

export const watchUpdateAnnouncement = latestWorker(actions.updateAnnouncement, {
  prepare: withUploadedPictures,
  call: ({ request }) => businessApis.updateAnnouncement(request),
});

/** The customers whom an announcement can reach. */
export const watchHandleAnnouncementCustomerList = worker(actions.announcementCustomerList, {
  call: ({ request }) => businessApis.fetchAnnouncementCustomerList(request),
});
