/*
 * Keeps a shop's close dates, working times, break times and booking times in step with the
 * server. Each of the four groups has a fetch, an add and a delete under its own label, and
 * working and break times can also be updated and switched on or off. Where the server's answer
 * holds the data to store, `done` passes it to the slice; where the request already tells what
 * changed, `accepted` uses the request. Every fetch gives an empty list as its `noData`.
 */
import { businessApis } from '@/core/network/services/laterRegistry';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import * as actions from '../businessActions';
import {
  addBookingTimeSuccess,
  addBusinessCloseDateSuccess,
  deleteBookingTimeSuccess,
  deleteBreakTimeSuccess,
  deleteBusinessCloseDateSuccess,
  deleteWorkingTimeSuccess,
  fetchBookingTimeSuccess,
  fetchBusinessBreakTimeSuccess,
  fetchBusinessCloseDateSuccess,
  fetchBusinessWorkingTimeSuccess,
  setActiveBreakTimeSuccess,
  setActiveWorkingTimeSuccess,
  updateBreakTimeSuccess,
  updateWorkingTimeSuccess,
} from '../businessSlice';
import { anyRecord, latestWorker } from './latestWorker';

export const watchTimetables: readonly Watcher[] = [
  latestWorker(actions.fetchCloseDateList, {
    reads: 'close dates',
    call: ({ request }) => businessApis.fetchCloseDateList(request),
    // The answer is stored under the business that was asked for, since the id is read from the
    // request.
    done: (response, { request }) => fetchBusinessCloseDateSuccess({ businessId: request.business_id, response }),
    noData: [],
    skipsOnStart: true,
  }),
  latestWorker(actions.deleteCloseDate, {
    changes: 'close dates',
    call: ({ request }) => businessApis.deleteCloseDate(request),
    // The slice action gets the whole request here, unlike the deletions below, which pick out the
    // ids or times.
    accepted: ({ request }) => deleteBusinessCloseDateSuccess({ request }),
    skipsOnStart: true,
  }),
  latestWorker(actions.addCloseDate, {
    changes: 'close dates',
    call: ({ request }) => businessApis.addCloseDate(request),
    // The added date is stored from the answer, so what the server returns is what is kept.
    done: (response, { request }) => addBusinessCloseDateSuccess({ businessId: request.business_id, response }),
    skipsOnStart: true,
  }),

  latestWorker(actions.fetchWorkingTimeList, {
    reads: 'working times',
    call: ({ request }) => businessApis.fetchWorkingListDay(request),
    // The list is stored per business, like the close dates, but by its own slice action.
    done: (response, { request }) => fetchBusinessWorkingTimeSuccess({ businessId: request.business_id, response }),
    noData: [],
    latestOf: anyRecord,
  }),
  worker(actions.addWorkingTime, {
    changes: 'working times',
    call: ({ request }) => businessApis.addWorkingTime(request),
    // Adding and updating share `updateWorkingTimeSuccess`, so that action has to cope with times
    // that aren't stored yet as well as with known ones.
    done: (response, { request }) => updateWorkingTimeSuccess({ businessId: request.business_id, response }),
  }),
  latestWorker(actions.updateWorkingTime, {
    changes: 'working times',
    call: ({ request }) => businessApis.updateWorkingTime(request),
    done: (response, { request }) => updateWorkingTimeSuccess({ businessId: request.business_id, response }),
  }),
  latestWorker(actions.deleteWorkingTime, {
    changes: 'working times',
    call: ({ request }) => businessApis.deleteWorkingTime(request),
    // Several times can go in one request: with `working_time_ids` of 3 and 5, both ids are passed
    // to the slice as `ids`.
    accepted: ({ request }) =>
      deleteWorkingTimeSuccess({ businessId: request.business_id, ids: request.working_time_ids }),
  }),
  latestWorker(actions.setActiveWorkingTime, {
    changes: 'working times',
    // Only `request` is sent; the `businessId` beside it is for the store alone.
    call: ({ request }) => businessApis.setActiveWorkingTime(request),
    // The new state is taken from what was requested, once the call is accepted. Note that the
    // business comes from `businessId` next to the request, not from `request.business_id` as in
    // the other workers of this group.
    accepted: ({ businessId, request }) =>
      setActiveWorkingTimeSuccess({ businessId, id: request.working_time_id, isActive: request.is_active }),
  }),

  latestWorker(actions.fetchBreakTimeList, {
    reads: 'break times',
    call: ({ request }) => businessApis.fetchBreakTimeList(request),
    done: (response, { request }) => fetchBusinessBreakTimeSuccess({ businessId: request.business_id, response }),
    noData: [],
  }),
  worker(actions.addBreakTime, {
    changes: 'break times',
    call: ({ request }) => businessApis.addBreakTime(request),
    // As with working times, a new break goes through the same action as a changed one.
    done: (response, { request }) => updateBreakTimeSuccess({ businessId: request.business_id, response }),
  }),
  latestWorker(actions.updateBreakTime, {
    changes: 'break times',
    call: ({ request }) => businessApis.updateBreakTime(request),
    done: (response, { request }) => updateBreakTimeSuccess({ businessId: request.business_id, response }),
  }),
  latestWorker(actions.deleteBreakTime, {
    changes: 'break times',
    call: ({ request }) => businessApis.deleteBreakTime(request),
    // `break_time_ids` is a list too, so one request can remove several breaks.
    accepted: ({ request }) => deleteBreakTimeSuccess({ businessId: request.business_id, ids: request.break_time_ids }),
  }),
  latestWorker(actions.setActiveBreakTime, {
    changes: 'break times',
    call: ({ request }) => businessApis.setActiveBreakTime(request),
    // `businessId` has to be in the payload beside `request`, or the slice wouldn't know whose
    // break is switched.
    accepted: ({ businessId, request }) =>
      setActiveBreakTimeSuccess({ businessId, id: request.break_time_id, isActive: request.is_active }),
  }),

  latestWorker(actions.fetchBookingTime, {
    reads: 'booking times',
    call: ({ request }) => businessApis.fetchBookingTime(request),
    // Booking times have their own slice actions for adding and deleting; this one stores the
    // fetched list.
    done: (response, { request }) => fetchBookingTimeSuccess({ businessId: request.business_id, response }),
    noData: [],
    skipsOnStart: true,
  }),
  latestWorker(actions.addBookingTime, {
    changes: 'booking times',
    call: ({ request }) => businessApis.addBookingTime(request),
    // The slice gets the times that were sent, not ones returned by the server, so anything the
    // server adds to them is seen only after the next fetch.
    accepted: ({ request: { business_id, booking_times } }) =>
      addBookingTimeSuccess({ businessId: business_id, booking_times }),
    skipsOnStart: true,
  }),
  latestWorker(actions.deleteBookingTime, {
    changes: 'booking times',
    call: ({ request }) => businessApis.deleteBookingTime(request),
    // The times to remove are given as the same `booking_times` field that adding uses, not as a
    // list of ids.
    accepted: ({ request: { business_id, booking_times } }) =>
      deleteBookingTimeSuccess({ businessId: business_id, booking_times }),
    skipsOnStart: true,
  }),
];
