/*
 * Applies the answers about events, bookings and queues to the store, and merges the counts of the
 * kitchen badge. Events, queues and badges are held by business id, whereas the admin's bookings
 * form one list across businesses. Pages of events and bookings go through `withPage`, and single
 * changes go through the helpers of `./lists`. Two pairs of queue actions share a handler: one
 * pair puts an entry in, the other takes it out.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import type { ShopRecord } from '@/core/network/answers/business';
import type { BusinessEventModel } from '@/core/network/answers/products';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import type { BusinessState } from '../businessReducer';
import {
  changeEntry,
  isSameId,
  putFirst,
  removeEntry,
  replaceEntry,
  withPage,
  type OfBusiness,
  type OfBusinessId,
} from './lists';

/**
 * Confirming and cancelling share this. The payload is the booking itself, not wrapped in a
 * `response`.
 */
function changeBooking({ adminBookingList }: BusinessState, { payload }: PayloadAction<ShopRecord>) {
  replaceEntry(adminBookingList, payload);
}

/**
 * The payload names no business beside the answer, so the queue is found through the entry's own
 * `business`.
 */
type QueueChange = PayloadAction<{ response: ShopRecord & { business?: { id?: string | null } | null } }>;

function putInQueue({ queues }: BusinessState, { payload: { response } }: QueueChange) {
  const businessId = response.business?.id;
  // An entry that doesn't say which business it belongs to can't be placed and is dropped.
  if (!businessId) return;
  const queue = (queues[businessId] ??= []);
  // An id that is already queued is changed rather than pushed, so calling a waiting customer
  // doesn't add a second entry. A new id goes to the end.
  if (queue.some(({ id }) => id === response.id)) changeEntry(queue, response.id, response);
  else queue.push(response);
}

/**
 * Here the business comes from the payload, not from the entry as in `putInQueue`.
 */
function leaveQueue({ queues }: BusinessState, { payload }: OfBusiness<{ response: ShopRecord }>) {
  removeEntry(queues[payload.businessId ?? ''], payload.response.id);
}

/** What brings people to a business: events, bookings, and the queue at its door. */
export const visits = {
  fetchListEventSuccess(
    { eventList }: BusinessState,
    { payload }: OfBusinessId<{ pageNumber?: number; response: { events: BusinessEventModel[] } }>,
  ) {
    const { business_id, pageNumber, response } = payload;
    if (!business_id) return;
    // The last argument plays the part that `needClear` has for bookings. It is true for the
    // default page, and false for any other or for a missing page number.
    eventList[business_id] = withPage(eventList[business_id], response.events, pageNumber === DEFAULT_PAGE_NUMBER);
  },

  createEventSuccess(
    { eventList }: BusinessState,
    { payload: { businessId, eventModel } }: OfBusiness<{ eventModel: BusinessEventModel }>,
  ) {
    if (businessId) putFirst((eventList[businessId] ??= []), eventModel);
  },

  updateEventSuccess(
    { eventList }: BusinessState,
    { payload }: OfBusiness<{ eventId: string; eventModel: BusinessEventModel }>,
  ) {
    const { avatar, description, event_type, name, address, start_time, end_time } = payload.eventModel;
    // Limits the change to these seven fields, so nothing else in the answer reaches the listed
    // event. A field that the answer lacks is still passed on, as undefined.
    const changed = { avatar, description, event_type, name, address, start_time, end_time };
    changeEntry(eventList[payload.businessId ?? ''], payload.eventId, changed);
  },

  deleteEventSuccess({ eventList }: BusinessState, { payload }: OfBusiness<{ eventId: string | number }>) {
    const listed = eventList[payload.businessId ?? ''];
    // The id may come as a number or as text, so `isSameId` compares them instead of `===`.
    if (listed) eventList[payload.businessId!] = listed.filter(({ id }) => !isSameId(id, payload.eventId));
  },

  fetchAdminBookingListSuccess(
    state: BusinessState,
    { payload: { needClear, data } }: PayloadAction<{ needClear: boolean; data: { bookings: ShopRecord[] } }>,
  ) {
    state.adminBookingList = withPage(state.adminBookingList, data.bookings, needClear);
  },
  confirmBookingSuccess: changeBooking,
  adminCancelBookingSuccess: changeBooking,

  fetchQueueListSuccess(
    { queues }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: ShopRecord[] }>,
  ) {
    if (businessId) queues[businessId] = response;
  },
  addOrUpdateQueue: putInQueue,
  callCustomerQueueSuccess: putInQueue,
  confirmQueueDoneSuccess: leaveQueue,
  cancelQueueSuccess: leaveQueue,

  /** Without a `businessId`, `badge` holds the counts of several businesses, by their ids. */
  updateKitchenBadge({ kitchenBadge }: BusinessState, { payload }: OfBusiness<{ badge: object }>) {
    const { businessId, badge } = payload;
    // With a `businessId` the whole badge is one business's counts, wrapped as a single pair so
    // that the loop serves both shapes.
    for (const [id, counts] of businessId ? [[businessId, badge] as const] : Object.entries(badge)) {
      // Counts that aren't mentioned survive: `{ a: 2, b: 1 }` merged with `{ a: 3 }` gives `{ a:
      // 3, b: 1 }`. For a business without a badge, spreading undefined adds nothing.
      kitchenBadge[id] = { ...kitchenBadge[id], ...(counts as object) };
    }
  },
};
