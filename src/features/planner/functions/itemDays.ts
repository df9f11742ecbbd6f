import type { PlannerItem } from '@/core/network/answers/planner';
import { addDays, getDiffDayAmount, getISOString, type DateInput } from '@/core/utils/dates';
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

/** An overdue single item stays in the planner after its end. Undefined for unreadable or reversed dates. */
function spanOf(item: Dated) {
  const [from, to] = [new Date(item.from_date ?? NaN), new Date(item.to_date ?? NaN)];
  if (!(from <= to)) return undefined;
  const overdueDays = isRepeating(item) ? 0 : Math.min(Math.max(item.overdue_days || 0, 0), MOST_DAYS);
  return { from, to: daysLater(to, overdueDays) };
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

/** A day of somebody in another time zone ends on the next one here. It is still one day, as in the planner. */
export const lastDayOf = ({ from_date: from, to_date: to }: { from_date?: DateInput; to_date?: DateInput }) =>
  from && to ? addDays(from, getDiffDayAmount(from, to)) : to;

/** Whether any part of the item falls on the day. */
export function reachesDay(item: Dated, day: string) {
  const span = spanOf(item);
  const midnight = new Date(`${day}T00:00:00`);
  return !!span && span.from < daysLater(midnight, 1) && span.to >= midnight;
}

const STORED_FORM = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/;

const inStoredForm = (date: Dated['from_date']) => (!date || STORED_FORM.test(date) ? date : getISOString(date));

/** Stored dates are compared as texts, so they must all have one form: UTC with milliseconds. */
export function withStoredDates<Item extends Dated>(item: Item): Item {
  const [from_date, to_date] = [inStoredForm(item.from_date), inStoredForm(item.to_date)];
  return from_date === item.from_date && to_date === item.to_date ? item : { ...item, from_date, to_date };
}
