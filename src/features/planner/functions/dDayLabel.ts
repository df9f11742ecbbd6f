import type { PlannerItem } from '@/core/network/answers/planner';
import { getDateClean, getDiffDayBetween, getMilliseconds, type DateInput } from '@/core/utils/dates';
import { getInt } from '@/core/utils/values';
import { onOwnDays } from './itemDays';

/** The day from which an item counts in no day's list, such as in search results: of its own, the one nearest to today. */
export function nearestDayOf(item: Pick<PlannerItem, 'from_date' | 'to_date'>, today: DateInput): DateInput {
  const { from_date, to_date } = onOwnDays(item);
  if (!from_date || !to_date) return today;
  return Math.min(Math.max(getMilliseconds(today), getMilliseconds(from_date)), getMilliseconds(to_date));
}

/** "D+2" for a task that is two days overdue. Otherwise "D-" and the distance between today and the list's day. */
export function dDayLabel(overdueDays: unknown, listDay: DateInput, today: DateInput) {
  const overdue = getInt(overdueDays);
  if (overdue > 0) return { text: `D+${overdue}`, isOverdue: true };
  return { text: `D-${Math.abs(getDiffDayBetween(today, getDateClean(listDay)))}`, isOverdue: false };
}
