/*
 * Keeps four lists for each business in the store: days off, working times, breaks and booking
 * times, each under the business's id. A fetch replaces the whole list, while the other handlers
 * patch it or put a filtered or sorted copy in its place. They change the state they are given and
 * return nothing, so they need a draft such as Redux Toolkit's slices hand out. Adding, changing,
 * deleting or switching a single working time can also set `need_create_working_time` on the
 * business's stored detail, which a fetch of the list leaves alone.
 */
import type {
  BookingTimeModel,
  BreakTimeModel,
  CloseDateModel,
  WorkingTimeModel,
} from '@/core/network/answers/timetables';
import { uuid } from '@/core/utils/identity';
import type { BusinessState } from '../businessReducer';
import { changeEntry, putEntry, removeEntry, type OfBusiness } from './lists';

/**
 * Reads the list as it stands at the moment of the call, so callers change the list first. A
 * missing list and an empty one both give false.
 */
const hasActiveTime = ({ workingTimeList }: BusinessState, businessId: string) =>
  !!workingTimeList[businessId]?.some(({ is_active }) => is_active);

/** Whether the owner is asked to add working times. */
function askForWorkingTimes({ business }: BusinessState, businessId: string, isMissing: boolean) {
  // The flag lives in the stored detail of the business. If that detail isn't there, nothing is
  // created for it.
  const asked = business[businessId];
  if (asked) asked.need_create_working_time = isMissing;
}

/** "HH:mm" sorts as text. An entry without a time comes first. */
const byTime = (a: BookingTimeModel, b: BookingTimeModel) => {
  // Without the padding "9:30" would sort after "10:00", since "9" is greater than "1"; as "09:30"
  // it comes before. An entry without a time becomes "00000", which precedes even "00:00" because
  // "0" sorts before ":".
  const [first, second] = [a, b].map(({ booking_time }) => (booking_time || '').padStart(5, '0')) as [string, string];
  // Gives -1, 1 or 0. Equal times give 0, and as the sort is stable they keep the order they had.
  return first < second ? -1 : Number(first > second);
};

export const timetables = {
  // --- Days off ---

  fetchBusinessCloseDateSuccess(
    { closeDateList }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: CloseDateModel[] }>,
  ) {
    if (businessId) closeDateList[businessId] = response;
  },

  deleteBusinessCloseDateSuccess(
    { closeDateList }: BusinessState,
    {
      payload: { request },
    }: { payload: { request: { business_id: string; dates?: readonly string[] } }; type: string },
  ) {
    const listed = closeDateList[request.business_id];
    // Without `dates` the set is empty and every day stays listed.
    const deleted = new Set(request.dates);
    if (listed) closeDateList[request.business_id] = listed.filter(({ date }) => !deleted.has(date));
  },

  /** A list that hasn't been fetched stays missing, or it would seem complete. */
  addBusinessCloseDateSuccess(
    { closeDateList }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: CloseDateModel[] }>,
  ) {
    // The days are appended in the order of the answer, without sorting them or comparing them
    // with those listed.
    closeDateList[businessId ?? '']?.push(...response);
  },

  // --- Working times ---

  fetchBusinessWorkingTimeSuccess(
    { workingTimeList }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: WorkingTimeModel[] }>,
  ) {
    if (businessId) workingTimeList[businessId] = response;
  },

  // Serves both a new working time and a changed one.
  updateWorkingTimeSuccess(
    state: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: WorkingTimeModel }>,
  ) {
    if (!businessId) return;
    // Unlike the days off, a missing list is started here, so it may hold just this one entry
    // until the next fetch.
    putEntry((state.workingTimeList[businessId] ??= []), response);
    // This can lower the flag but not raise it. Raising it is left to deleting and to switching
    // off.
    if (hasActiveTime(state, businessId)) askForWorkingTimes(state, businessId, false);
  },

  /** Removes only the first one. After a deletion of several, the list is fetched again. */
  deleteWorkingTimeSuccess(
    state: BusinessState,
    { payload: { businessId, ids } }: OfBusiness<{ ids: readonly string[] }>,
  ) {
    if (!businessId) return;
    removeEntry((state.workingTimeList[businessId] ??= []), ids[0]);
    // Must follow the removal, or the deleted time would still count. While another active time
    // remains, the flag is left as it was.
    if (!hasActiveTime(state, businessId)) askForWorkingTimes(state, businessId, true);
  },

  setActiveWorkingTimeSuccess(
    state: BusinessState,
    { payload: { businessId, id, isActive } }: OfBusiness<{ id: string; isActive: boolean }>,
  ) {
    // Without a list there is no telling whether another time is active, so the flag isn't touched
    // either.
    if (!businessId || !state.workingTimeList[businessId]) return;
    changeEntry(state.workingTimeList[businessId], id, { is_active: isActive });
    // Written in both directions: switching off the one active time sets the flag to true, and
    // switching a time on sets it to false.
    askForWorkingTimes(state, businessId, !hasActiveTime(state, businessId));
  },

  // --- Breaks ---

  fetchBusinessBreakTimeSuccess(
    { breakTimeList }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: BreakTimeModel[] }>,
  ) {
    if (businessId) breakTimeList[businessId] = response;
  },

  updateBreakTimeSuccess(
    { breakTimeList }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: BreakTimeModel }>,
  ) {
    if (businessId) putEntry((breakTimeList[businessId] ??= []), response);
  },

  /** Like `deleteWorkingTimeSuccess`. */
  deleteBreakTimeSuccess(
    { breakTimeList }: BusinessState,
    { payload: { businessId, ids } }: OfBusiness<{ ids: readonly string[] }>,
  ) {
    if (businessId) removeEntry((breakTimeList[businessId] ??= []), ids[0]);
  },

  // Breaks have no flag on the business to keep in step, so changing the entry is enough.
  setActiveBreakTimeSuccess(
    { breakTimeList }: BusinessState,
    { payload: { businessId, id, isActive } }: OfBusiness<{ id: string; isActive: boolean }>,
  ) {
    changeEntry(breakTimeList[businessId ?? ''], id, { is_active: isActive });
  },

  // --- Times for which customers may book ---

  fetchBookingTimeSuccess(
    { bookingTimeList }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: BookingTimeModel[] }>,
  ) {
    if (businessId) bookingTimeList[businessId] = response;
  },

  addBookingTimeSuccess(
    { bookingTimeList }: BusinessState,
    { payload: { businessId, booking_times } }: OfBusiness<{ booking_times: readonly string[] }>,
  ) {
    // Returning here also keeps an empty request from starting a list that was missing.
    if (!businessId || booking_times.length === 0) return;
    // The payload holds bare times, so the ids are made up here and aren't the server's. Deleting
    // goes by the time instead, and the next fetch replaces these entries.
    const added = booking_times.map(booking_time => ({ id: uuid(), booking_time }));
    // The spread makes a new array, which `sort` may then reorder in place. With "10:00" listed
    // and "09:30" added, the result is "09:30", "10:00".
    bookingTimeList[businessId] = [...(bookingTimeList[businessId] ?? []), ...added].sort(byTime);
  },

  deleteBookingTimeSuccess(
    { bookingTimeList }: BusinessState,
    { payload: { businessId, booking_times } }: OfBusiness<{ booking_times: readonly string[] }>,
  ) {
    const listed = bookingTimeList[businessId ?? ''];
    const deleted = new Set(booking_times);
    // Times are compared as exact text, without the padding that `byTime` applies.
    if (listed) bookingTimeList[businessId!] = listed.filter(({ booking_time }) => !deleted.has(booking_time));
  },
};
