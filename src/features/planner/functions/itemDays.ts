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
import { withoutClockChange } from './clockChange';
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

const instantOf = (date: Dated['from_date']) => new Date(date ?? NaN).getTime();

/**
 * The days that an item stands on. An overdue single item stays in the planner after its last one, up to today. A server
 * may count from the day on which the end lies here, which for an item of another time zone can be the next one.
 */
export function daysOf(item: Dated): string[] {
  const [from, to] = withoutClockChange(instantOf(item.from_date), instantOf(item.to_date));
  const start = new Date(from);
  const days: string[] = [];
  for (let day = start; day.getTime() <= to && days.length < MOST_DAYS; day = daysLater(start, days.length)) {
    days.push(dayKeyOf(day));
  }

  const overdueDays = isRepeating(item) ? 0 : Math.max(item.overdue_days || 0, 0);
  if (days.length === 0 || overdueDays === 0) return days;
  let count = Math.min(days.length + overdueDays, MOST_DAYS);
  if (dayKeyOf(daysLater(start, count)) === dayKeyOf(new Date())) count += 1;
  while (days.length < count) days.push(dayKeyOf(daysLater(start, days.length)));
  return days;
}

const DAY = 24 * 60 * 60 * 1000;

/** Whether the last day of an item, overdue days aside, is over at this midnight. */
export function isOverAt(midnight: number, item: Pick<Dated, 'from_date' | 'to_date'>): boolean {
  const [from, to] = withoutClockChange(instantOf(item.from_date), instantOf(item.to_date));
  return daysLater(new Date(from), Math.floor((to - from) / DAY)).getTime() < midnight;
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
  const [from, to] = withoutClockChange(getDayJs(item.from_date).valueOf(), getDayJs(item.to_date).valueOf());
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
