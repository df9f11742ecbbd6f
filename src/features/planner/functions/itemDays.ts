import type { PlannerItem } from '@/core/network/answers/planner';
import { getDayJs, getEndOfDay, getISOString, getStartOfDay, type DateInput } from '@/core/utils/dates';
import { leadingZero } from '@/core/utils/number';
import { daysOnClock, lastDayUntil } from './daysOnClock';
import { isRepeating, isTaskType } from './itemKind';

/* These run for every row of a sync, so they use `Date` and not the date library. */

type Dated = Pick<PlannerItem, 'from_date' | 'to_date' | 'overdue_days' | 'repeat_type'>;

export type ListName = 'tasks' | 'events';
export const LIST_NAMES = ['tasks', 'events'] as const;

export const listNameOf = (eventType: string | null | undefined): ListName =>
  isTaskType(eventType) ? 'tasks' : 'events';

/** Items also come from other people, and one may end in the year 9999. About twenty years. */
const MOST_DAYS = 7305;

const MINUTE = 60 * 1000;
const DAY = 24 * 60 * MINUTE;

/* Days are counted from 1970, on the clock of this device. */

const toWall = (at: number) => at - new Date(at).getTimezoneOffset() * MINUTE;
const dayAt = (at: number) => Math.floor(toWall(at) / DAY);

/** A day as "YYYY-MM-DD". */
function dayKeyOf(day: number) {
  const date = new Date(day * DAY);
  return `${date.getUTCFullYear()}-${leadingZero(date.getUTCMonth() + 1)}-${leadingZero(date.getUTCDate())}`;
}

/** Whether the text names a real day. The days share their storage with the settings, so no other key may be used. */
export const isDayKey = (key: string) =>
  /^\d{4}-\d\d-\d\d$/.test(key) && new Date(key).getUTCDate() === Number(key.slice(8));

const instantOf = (date: Dated['from_date']) => new Date(date ?? NaN).getTime();

const ownDaysOf = ({ from_date, to_date }: Pick<Dated, 'from_date' | 'to_date'>) =>
  daysOnClock(instantOf(from_date), instantOf(to_date), toWall);

/**
 * The days that an item stands on. An overdue single item stays in the planner after its last one, up to today. A server
 * may count from the day on which the end lies here, which for an item of another time zone can be the next one.
 */
export function daysOf(item: Dated): string[] {
  const [first, last] = ownDaysOf(item);
  let count = Math.min(last - first + 1, MOST_DAYS);
  const overdueDays = isRepeating(item) ? 0 : Math.max(item.overdue_days || 0, 0);
  if (count > 0 && overdueDays > 0) {
    count = Math.min(count + overdueDays, MOST_DAYS);
    if (first + count === dayAt(Date.now())) count += 1;
  }
  return Array.from({ length: count > 0 ? count : 0 }, (_, i) => dayKeyOf(first + i));
}

/** Whether the last day of an item, overdue days aside, is over at this midnight. */
export const isOverAt = (midnight: number, item: Pick<Dated, 'from_date' | 'to_date'>) =>
  ownDaysOf(item)[1] < dayAt(midnight);

interface Dates {
  from_date?: DateInput;
  to_date?: DateInput;
  repeat_until?: DateInput;
}

/** The first and the last day of an item, overdue days aside, and the last one of its series, in place of its dates. */
export function onOwnDays<Item extends Dates>(item: Item): Omit<Item, keyof Dates> & Dates {
  if (!item.from_date || !item.to_date) return item;
  const [first, last] = daysOnClock(getDayJs(item.from_date).valueOf(), getDayJs(item.to_date).valueOf(), toWall);
  const seriesEnd = item.repeat_until && lastDayUntil(getDayJs(item.repeat_until).valueOf(), toWall);
  return {
    ...item,
    from_date: getStartOfDay(dayKeyOf(first)),
    to_date: getEndOfDay(dayKeyOf(last)),
    ...(seriesEnd && { repeat_until: getEndOfDay(dayKeyOf(seriesEnd)) }),
  };
}

const STORED_FORM = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/;

const inStoredForm = (date: Dated['from_date']) => (!date || STORED_FORM.test(date) ? date : getISOString(date));

/** Stored dates are compared as texts, so they must all have one form: UTC with milliseconds. */
export function withStoredDates<Item extends Dated>(item: Item): Item {
  const [from_date, to_date] = [inStoredForm(item.from_date), inStoredForm(item.to_date)];
  return from_date === item.from_date && to_date === item.to_date ? item : { ...item, from_date, to_date };
}
