/*
 * Runs the requests for a business's events and keeps the stored event lists up to date. Creating
 * and updating first upload the selected pictures in `prepare`, then send the request, and pass
 * the answer through `listedEvent` before storing it. Deleting updates the list from the payload,
 * and the two detail requests store nothing here. Creation uses `worker`, so it isn't cancelled by
 * a later creation; the other rows give way to a newer request about the same record.
 */
import type { BusinessEventModel } from '@/core/network/answers/products';
import { asFailure, unlessGone } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { handleUpdateMediaFile } from '@/core/network/upload/mergeUploads';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { DEFAULT_PAGE_COUNT } from '@/core/utils/globalVariable';
import { removeNullValue } from '@/core/utils/objects';
import * as actions from '../businessActions';
import {
  createEventError,
  createEventSuccess,
  deleteEventSuccess,
  fetchListEventSuccess,
  updateEventSuccess,
} from '../businessSlice';
import { createEventOnce } from '../createNamedOnce';
import { uploadSelected } from '../pictures';
import { latestWorker } from './latestWorker';

/** What the lists keep of an event. */
function listedEvent(event: BusinessEventModel): BusinessEventModel {
  // Fields are picked by name, so `images` or `product_ids` in an answer don't reach the list
  // after a create or update. A field that the list should show has to be added on both lines.
  const { id, event_type, name, description, avatar, address, start_time, end_time } = event;
  return { id, event_type, name, description, avatar, address, start_time, end_time };
}

export const watchEventManager: readonly Watcher[] = [
  worker(actions.createProductEvent, {
    changes: 'events',
    // Rebuilds the request from named fields, which keeps the local `imagesSelected` out of it.
    async prepare({ request, ...payload }) {
      const { business_id, event_type, product_ids, name, description, address, start_time, end_time } = request;
      const { condition, imagesSelected } = request;
      const images = imagesSelected?.length ? await uploadSelected(imagesSelected) : undefined;
      // The first uploaded picture becomes the avatar: uploads with the addresses `a` and `b` give
      // `getPhotoUrl('a')`. Without a selection, `images` and `avatar` are both undefined.
      const avatar = images && getPhotoUrl(images[0]?.url);
      const fields = { event_type, product_ids, images, avatar, name, description, address, start_time, end_time };
      return { ...payload, request: { business_id, ...fields, condition } };
    },
    call: ({ request }) => createEventOnce(request),
    // The business id is taken from the request, since it tells the slice whose list receives the
    // event.
    done: (event, { request }) =>
      createEventSuccess({ businessId: request.business_id, eventModel: listedEvent(event) }),
    failed: error => createEventError(asFailure(error).message),
    skipsOnStart: true,
  }),
  latestWorker(actions.fetchListEvent, {
    reads: 'events',
    // `||` replaces a page count of 0 as well as a missing one. `page_number` has no such default.
    call: ({ request: { business_id, page_number, page_count } }) =>
      businessApis.fetchListEvent({ business_id, page_number, page_count: page_count || DEFAULT_PAGE_COUNT }),
    done: (response, { request: { business_id, page_number } }) =>
      fetchListEventSuccess({ business_id, response, pageNumber: page_number }),
  }),
  latestWorker(actions.fetchEventDetail, {
    // `view_source` isn't a record field, so two requests for one event cancel each other even if
    // their sources differ.
    call: ({ request: { event_id, view_source } }) => businessApis.fetchEventDetail({ event_id, view_source }),
    skipsOnStart: true,
  }),
  latestWorker(actions.deleteEvent, {
    changes: 'events',
    call: ({ request: { event_id } }) => unlessGone(businessApis.deleteEvent({ event_id })),
    // `business_id` isn't sent to the server; the payload carries it so that the event can be
    // removed from the right list.
    accepted: ({ request: { event_id, business_id } }) =>
      deleteEventSuccess({ eventId: event_id, businessId: business_id }),
    skipsOnStart: true,
  }),
  latestWorker(actions.updateEvent, {
    changes: 'events',
    /** Without selected pictures, or without the stored ones, the event keeps those that it has. */
    async prepare({ request: { imagesSelected, images, ...request }, ...payload }) {
      const sent: typeof request & { images?: readonly object[] } = { ...request };
      // The address is cleaned in a copy, which leaves the object in the action's payload
      // untouched.
      if (request.address) sent.address = removeNullValue({ ...request.address });
      // An empty array counts as present here. Stored `[a]` with an empty selection sends `[a]`;
      // with `[b]` selected, the helper receives a request that already holds `[a]`. The stored
      // pictures therefore have to be assigned before the helper runs.
      if (imagesSelected && images) {
        sent.images = images;
        if (imagesSelected.length > 0) {
          await handleUpdateMediaFile({ media: imagesSelected, request: sent, hasUpdateAvatar: true });
        }
      }
      return { ...payload, request: sent };
    },
    call: ({ request }) => businessApis.updateEvent(request),
    // The event to replace is found by the ids that were asked for, and its new content comes from
    // the answer.
    done: (event, { request: { event_id, business_id } }) =>
      updateEventSuccess({ eventId: event_id, businessId: business_id, eventModel: listedEvent(event) }),
    skipsOnStart: true,
  }),
  latestWorker(actions.fetchEventDetailAdmin, {
    call: ({ request: { event_id } }) => businessApis.fetchEventDetailOwner({ event_id }),
    skipsOnStart: true,
  }),
];
