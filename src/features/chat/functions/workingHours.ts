import { getCountryOffset } from '@/core/i18n/countryOffset';
import type { GroupSettings } from '@/core/network/answers/groups';
import { findNextOpening, minutesOf } from '@/core/utils/activeHours';
import { isInRange, setHourAndMinute } from '@/core/utils/clock';
import {
  addDays,
  FORMAT_SERVER_DATE_TIME_DEFAULT,
  formatDate,
  formatDateHHmm,
  getDayJs,
  type DateInput,
} from '@/core/utils/dates';

/** Start and end are inclusive. An end before the start means past midnight; equal ends mean the whole day. */
export const checkIsInWorkingTime = (date: DateInput, start: string, end: string) =>
  isInRange(formatDateHHmm(date), start, end);

const offsetHere = (at: number) => -new Date(at).getTimezoneOffset() / 60;

/**
 * When the server will send a message of this moment, in a group whose hours are over. It gives them by this device's
 * clock, but the days by that of the group's country, where another day may have begun.
 */
export function getNextOpening(settings: GroupSettings | null | undefined, date = new Date()): number | undefined {
  const hours = settings?.working_times?.[0];
  const { display_start_time: start, display_end_time: end } = hours ?? {};
  if (!settings?.has_check_working_time || !hours || !start || !end) return undefined;
  const at = date.getTime();
  const here = offsetHere(at);
  const ahead = (getCountryOffset(hours.country_code, at) ?? hours.tz ?? here) - here;
  const daysLater = Math.round((minutesOf(hours.start_time || start) / 60 - ahead - minutesOf(start) / 60) / 24);
  const days = hours.days_of_week?.map(day => (day + daysLater + 7) % 7);
  return findNextOpening({ start, end, days }, at, offsetHere);
}

/** The date itself if it is within the hours, else the next start. Doesn't support hours that run past midnight. */
export function getNextWorkingTime(date: DateInput, start: string, end: string): string {
  const at = getDayJs(date);
  const opening = setHourAndMinute(at, start);
  const closing = setHourAndMinute(at, end);
  const next = at.isBefore(opening) ? opening : at.isAfter(closing) ? addDays(opening, 1) : at;
  return formatDate(next, FORMAT_SERVER_DATE_TIME_DEFAULT);
}
