import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { minutesOf } from './activeHours';
import { formatDateDefaultServer, getDayJs, type DateInput } from './dates';

/**
 * Clock times are texts, "HH:mm". A range whose start is not earlier than its end runs past midnight, equal ends cover
 * the whole day, "24:00" closes the day, and both ends belong to the range.
 */
const DAY = 24 * 60;

function clockOf(minutes: number): string {
  const inDay = ((minutes % DAY) + DAY) % DAY;
  const twoDigits = (part: number) => String(part).padStart(2, '0');
  return `${twoDigits(Math.floor(inDay / 60))}:${twoDigits(inDay % 60)}`;
}

export function isInRange(time: string, start: string, end: string): boolean {
  const [at, from, to] = [minutesOf(time), minutesOf(start), minutesOf(end)];
  return from < to ? at >= from && at <= to : at >= from || at <= to;
}

/** Whether the slot from `start` to `end` lies in the range. With `reverse`, `end` must come before `start`. */
export function isInWorkingTime(
  start: string,
  end: string | null | undefined,
  rangeStart: string,
  rangeEnd: string,
  reverse = false,
): boolean {
  if (!isInRange(start, rangeStart, rangeEnd)) return false;
  if (!end) return true;
  if (!isInRange(end, rangeStart, rangeEnd)) return false;

  const opening = minutesOf(rangeStart);
  const closing = minutesOf(rangeEnd);
  const [first, second] = (reverse ? [end, start] : [start, end]).map(minutesOf) as [number, number];
  if (first === second) return true;
  // In a 24-hour range, a slot may cross the opening time or midnight, but not both.
  if (opening === closing) return first < second || second <= closing;
  const sinceOpening = (minutes: number) => (minutes < opening ? minutes + DAY : minutes) - opening;
  return sinceOpening(first) < sinceOpening(second);
}

/** The times from `start` to `end`, `step` minutes apart. Runs past midnight when `end` is earlier. */
export function generateTimeList(start: string, end: string, step: number, inclusive: boolean): string[] {
  const times: string[] = [];
  if (!(step > 0)) return times;
  const from = minutesOf(start);
  const to = minutesOf(end) + (minutesOf(end) < from ? DAY : 0);
  const last = inclusive ? to : to - 1;
  for (let at = from; at <= last; at += step) times.push(clockOf(at));
  return times;
}

/** Sorts the times from the range's start to its end. If the range runs past midnight, times outside it are dropped. */
export function sortTimeList(times: string[], start: string, end: string): string[] {
  times.sort((a, b) => minutesOf(a) - minutesOf(b));
  const [from, to] = [minutesOf(start), minutesOf(end)];
  if (from < to) return times;
  const beforeMidnight = times.filter(time => minutesOf(time) >= from);
  const afterMidnight = times.filter(time => minutesOf(time) < from && minutesOf(time) <= to);
  return [...beforeMidnight, ...afterMidnight];
}

export const subtractMinutesFromTime = (time: string, minutes: number) => clockOf(minutesOf(time) - minutes);

export function getHourAndMinute(time?: string | null): [hour: number, minute: number] {
  const minutes = minutesOf(time) || 0;
  return [Math.floor(minutes / 60), minutes % 60];
}

export const getMinuteByHHmm = (time?: string | null) => getHourAndMinute(time)[1];

export function setHourAndMinute(date: DateInput, time?: string | null) {
  const [hour, minute] = getHourAndMinute(time);
  return getDayJs(date).hour(hour).minute(minute);
}

/** "1 hour 30 minute". A part that is zero is left out. */
export function formatMinuteToHour(minutes: number): string {
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  if (!hours) return i18n.t('title_app_amount_minute').format(rest);
  if (!rest) return i18n.t('title_app_amount_hour').format(hours);
  return i18n.t('title_app_amount_hour_time').format(hours, rest);
}

/** Identifiers, so always English. `getDayOnWeekDisplay` gives the names to show. */
const WEEKDAYS = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'] as const;
export type Weekday = (typeof WEEKDAYS)[number];

export interface MonthDay {
  type: number;
  /** "YYYY-MM-DD" */
  date: string;
  dayOfWeek: Weekday;
  day: number;
}

export function getDaysInMonth(date?: DateInput): MonthDay[] {
  const month = getDayJs(date).startOf('month');
  return Array.from({ length: month.daysInMonth() }, (_, index) => {
    const value = month.date(index + 1);
    return {
      type: index + 1,
      date: formatDateDefaultServer(value)!,
      dayOfWeek: WEEKDAYS[(value.day() + 6) % 7]!,
      day: index + 1,
    };
  });
}

/** The short name in the person's language. */
export function getDayOnWeekDisplay(weekday: string, t: Translate): string {
  const index = WEEKDAYS.indexOf(weekday as Weekday);
  return index < 0 ? '' : t(`title_app_date_day_names_short_${index + 1}` as TextKey);
}
