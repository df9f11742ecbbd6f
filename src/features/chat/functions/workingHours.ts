import type { GroupSettings } from '@/core/network/answers/groups';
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

/** When the server will send a message that is written now, in a group whose hours have ended. */
export function getNextOpening(settings: GroupSettings | null | undefined, now = new Date()): number | undefined {
  const { display_start_time: start, display_end_time: end } = settings?.working_times?.[0] ?? {};
  if (!settings?.has_check_working_time || !start || !end || checkIsInWorkingTime(now, start, end)) return undefined;
  const opening = setHourAndMinute(getDayJs(now), start);
  return (opening.isAfter(now) ? opening : addDays(opening, 1)).valueOf();
}

/** The date itself if it is within the hours, else the next start. Doesn't support hours that run past midnight. */
export function getNextWorkingTime(date: DateInput, start: string, end: string): string {
  const at = getDayJs(date);
  const opening = setHourAndMinute(at, start);
  const closing = setHourAndMinute(at, end);
  const next = at.isBefore(opening) ? opening : at.isAfter(closing) ? addDays(opening, 1) : at;
  return formatDate(next, FORMAT_SERVER_DATE_TIME_DEFAULT);
}
