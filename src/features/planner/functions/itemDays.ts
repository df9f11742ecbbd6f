import type { PlannerItem } from '@/core/network/answers/planner';
import {
  addDays,
  getDayJs,
  getDiffDayAmount,
  getEndOfDay,
  getISOString,
  getStartOfDay,
  type DateInput,
} from '@/core/utils/dates';
import { leadingZero } from '@/core/utils/number';
import { isRepeating, isTaskType } from './itemKind';

/* These run for every row of a sync, so they use `Date` and not the date library. */

type Dated = Pick<PlannerItem, 'from_date' | 'to_date' | 'overdue_days' | 'repeat_type'>;

export type ListName = 'tasks' | 'events';
export const LIST_NAMES = ['tasks', 'events'] as const;

export const listNameOf = (eventType: string | null | undefined): ListName =>
  isTaskType(eventType) ? 'tasks' : 'events';

/** Items also come from other people, and one may end in the year 9999. About twenty years. */
const MOST_DAYS = 7305;

/** The local day as "YYYY-MM-DD". */
const dayKeyOf = (date: Date) =>
  `${date.getFullYear()}-${leadingZero(date.getMonth() + 1)}-${leadingZero(date.getDate())}`;

/** Whether the text names a real day. The days share their storage with the settings, so no other key may be used. */
export const isDayKey = (key: string) =>
  /^\d{4}-\d\d-\d\d$/.test(key) && new Date(key).getUTCDate() === Number(key.slice(8));

function daysLater(date: Date, days: number) {
  const later = new Date(date);
  later.setDate(date.getDate() + days);
  return later;
}

const HOUR = 60 * 60 * 1000;
const DAY = 24 * HOUR;

/**
 * A server knows only the offset from UTC that the device has today. What it reckons for a day beyond a change of the
 * clocks begins or ends up to an hour off midnight. So the first and the last hour of whole days don't count.
 */
function withoutClockChange(from: Date, to: Date): [from: Date, to: Date] {
  const length = to.getTime() - from.getTime();
  const remainder = Math.abs(length - Math.round(length / DAY) * DAY);
  const isWholeDays = length > DAY / 2 && remainder < 2 * HOUR;
  return isWholeDays ? [new Date(from.getTime() + HOUR), new Date(to.getTime() - HOUR)] : [from, to];
}

/** The server's count can begin a day late, again because of the clocks. An overdue item stands on today's list. */
function overdueUntil(end: Date, overdueDays: number) {
  if (overdueDays === 0) return end;
  const [last, next] = [daysLater(end, overdueDays), daysLater(end, overdueDays + 1)];
  const now = new Date();
  const isOtherClock = end.getTimezoneOffset() !== now.getTimezoneOffset();
  return isOtherClock && dayKeyOf(next) === dayKeyOf(now) ? next : last;
}

/** An overdue single item stays in the planner after its end. Undefined for unreadable or reversed dates. */
function spanOf(item: Dated) {
  const [from, to] = withoutClockChange(new Date(item.from_date ?? NaN), new Date(item.to_date ?? NaN));
  if (!(from <= to)) return undefined;
  const overdueDays = isRepeating(item) ? 0 : Math.min(Math.max(item.overdue_days || 0, 0), MOST_DAYS);
  return { from, to: overdueUntil(to, overdueDays) };
}

/** The days that an item stands on. */
export function daysOf(item: Dated): string[] {
  const span = spanOf(item);
  if (!span) return [];
  const days: string[] = [];
  while (days.length < MOST_DAYS) {
    const day = daysLater(span.from, days.length);
    if (day > span.to) break;
    days.push(dayKeyOf(day));
  }
  return days;
}

interface Dates {
  from_date?: DateInput;
  to_date?: DateInput;
}

/**
 * The first and the last day of an item, overdue days aside, in place of its dates. A day of somebody in another time
 * zone ends on the next one here. It is still one day, as in the planner.
 */
export function onOwnDays<Item extends Dates>(item: Item): Omit<Item, keyof Dates> & Dates {
  if (!item.from_date || !item.to_date) return item;
  const [from, to] = withoutClockChange(getDayJs(item.from_date).toDate(), getDayJs(item.to_date).toDate());
  const days = getDiffDayAmount(from, to);
  return { ...item, from_date: getStartOfDay(from), to_date: getEndOfDay(addDays(from, days)) };
}

const STORED_FORM = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/;

const inStoredForm = (date: Dated['from_date']) => (!date || STORED_FORM.test(date) ? date : getISOString(date));

/** Stored dates are compared as texts, so they must all have one form: UTC with milliseconds. */
export function withStoredDates<Item extends Dated>(item: Item): Item {
  const [from_date, to_date] = [inStoredForm(item.from_date), inStoredForm(item.to_date)];
  return from_date === item.from_date && to_date === item.to_date ? item : { ...item, from_date, to_date };
}
