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

/** The date itself if it is within the hours, else the next start. Doesn't support hours that run past midnight. */
export function getNextWorkingTime(date: DateInput, start: string, end: string): string {
  const at = getDayJs(date);
  const opening = setHourAndMinute(at, start);
  const closing = setHourAndMinute(at, end);
  const next = at.isBefore(opening) ? opening : at.isAfter(closing) ? addDays(opening, 1) : at;
  return formatDate(next, FORMAT_SERVER_DATE_TIME_DEFAULT);
}
