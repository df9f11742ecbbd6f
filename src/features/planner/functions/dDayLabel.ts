import { getDateClean, getDiffDayBetween, type DateInput } from '@/core/utils/dates';
import { getInt } from '@/core/utils/values';

/** "D+2" for a task that is two days overdue. Otherwise "D-" and the distance between today and the list's day. */
export function dDayLabel(overdueDays: unknown, listDay: DateInput, today: DateInput) {
  const overdue = getInt(overdueDays);
  if (overdue > 0) return { text: `D+${overdue}`, isOverdue: true };
  return { text: `D-${Math.abs(getDiffDayBetween(today, getDateClean(listDay)))}`, isOverdue: false };
}
