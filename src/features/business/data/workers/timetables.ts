/*
 * Connects the actions for a business's close dates, working times, break times and booking times
 * with their network calls and with the slice actions that store the outcome. Entries that need
 * the server's answer use `done` and pass on the response; those that can work from the request
 * alone use `accepted`. In both cases the business's id goes along, since the slice has to know
 * whose timetable changes. The list fetches also name an empty list as their `noData` value. The
 * close date and booking entries set `skipsOnStart`, the working and break time ones do not.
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
    call: ({ request }) => businessApis.fetchCloseDateList(request),
    // The id is taken from the request and put beside the response, so the reducer need not find
    // it in the answer, which may be an empty list.
    done: (response, { request }) => fetchBusinessCloseDateSuccess({ businessId: request.business_id, response }),
    noData: [],
    skipsOnStart: true,
  }),
  latestWorker(actions.deleteCloseDate, {
    call: ({ request }) => businessApis.deleteCloseDate(request),
    // Deleting needs nothing from the answer: the request already says which dates are to go, and
    // it is passed on whole.
    accepted: ({ request }) => deleteBusinessCloseDateSuccess({ request }),
    skipsOnStart: true,
  }),
  latestWorker(actions.addCloseDate, {
    call: ({ request }) => businessApis.addCloseDate(request),
    // Unlike deleting, adding stores what the server answered and not what was asked for.
    done: (response, { request }) => addBusinessCloseDateSuccess({ businessId: request.business_id, response }),
    skipsOnStart: true,
  }),

  latestWorker(actions.fetchWorkingTimeList, {
    call: ({ request }) => businessApis.fetchWorkingListDay(request),
    done: (response, { request }) => fetchBusinessWorkingTimeSuccess({ businessId: request.business_id, response }),
    noData: [],
    latestOf: anyRecord,
  }),
  worker(actions.addWorkingTime, {
    // Built with plain `worker`, as adding a break time is, while the neighbouring changes go
    // through `latestWorker`. Keep the difference in mind when copying an entry.
    call: ({ request }) => businessApis.addWorkingTime(request),
    // Adding and updating end in the same slice action, so its reducer has to cope with times that
    // are not stored yet as well as with ones that are.
    done: (response, { request }) => updateWorkingTimeSuccess({ businessId: request.business_id, response }),
  }),
  latestWorker(actions.updateWorkingTime, {
    call: ({ request }) => businessApis.updateWorkingTime(request),
    done: (response, { request }) => updateWorkingTimeSuccess({ businessId: request.business_id, response }),
  }),
  latestWorker(actions.deleteWorkingTime, {
    call: ({ request }) => businessApis.deleteWorkingTime(request),
    // Several times can go in one request. Their ids are handed on as `ids`, so `working_time_ids:
    // ['a', 'b']` removes both with a single action.
    accepted: ({ request }) =>
      deleteWorkingTimeSuccess({ businessId: request.business_id, ids: request.working_time_ids }),
  }),
  latestWorker(actions.setActiveWorkingTime, {
    call: ({ request }) => businessApis.setActiveWorkingTime(request),
    // Here `businessId` stands in the payload beside the request, not inside it as `business_id`.
    // Whoever dispatches this must give both parts. The new state comes from the request:
    // `is_active: false` is stored as `isActive: false` once the call is accepted.
    accepted: ({ businessId, request }) =>
      setActiveWorkingTimeSuccess({ businessId, id: request.working_time_id, isActive: request.is_active }),
  }),

  latestWorker(actions.fetchBreakTimeList, {
    call: ({ request }) => businessApis.fetchBreakTimeList(request),
    done: (response, { request }) => fetchBusinessBreakTimeSuccess({ businessId: request.business_id, response }),
    noData: [],
  }),
  worker(actions.addBreakTime, {
    call: ({ request }) => businessApis.addBreakTime(request),
    // As with working times, an added break time is stored by the same action as a changed one.
    done: (response, { request }) => updateBreakTimeSuccess({ businessId: request.business_id, response }),
  }),
  latestWorker(actions.updateBreakTime, {
    call: ({ request }) => businessApis.updateBreakTime(request),
    done: (response, { request }) => updateBreakTimeSuccess({ businessId: request.business_id, response }),
  }),
  latestWorker(actions.deleteBreakTime, {
    call: ({ request }) => businessApis.deleteBreakTime(request),
    accepted: ({ request }) => deleteBreakTimeSuccess({ businessId: request.business_id, ids: request.break_time_ids }),
  }),
  latestWorker(actions.setActiveBreakTime, {
    call: ({ request }) => businessApis.setActiveBreakTime(request),
    // Follows the working time switch above, with `businessId` from the payload and the rest from
    // the request.
    accepted: ({ businessId, request }) =>
      setActiveBreakTimeSuccess({ businessId, id: request.break_time_id, isActive: request.is_active }),
  }),

  latestWorker(actions.fetchBookingTime, {
    call: ({ request }) => businessApis.fetchBookingTime(request),
    done: (response, { request }) => fetchBookingTimeSuccess({ businessId: request.business_id, response }),
    noData: [],
    skipsOnStart: true,
  }),
  latestWorker(actions.addBookingTime, {
    call: ({ request }) => businessApis.addBookingTime(request),
    // The booking times that were sent are the ones that get stored; the answer is not looked at.
    // The same holds for deleting them below, so both reducers work on `booking_times` in the
    // shape of the request.
    accepted: ({ request: { business_id, booking_times } }) =>
      addBookingTimeSuccess({ businessId: business_id, booking_times }),
    skipsOnStart: true,
  }),
  latestWorker(actions.deleteBookingTime, {
    call: ({ request }) => businessApis.deleteBookingTime(request),
    accepted: ({ request: { business_id, booking_times } }) =>
      deleteBookingTimeSuccess({ businessId: business_id, booking_times }),
    skipsOnStart: true,
  }),
];
