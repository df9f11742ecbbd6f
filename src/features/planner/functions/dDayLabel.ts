import { getDateClean, getDiffDayBetween, getNowClean, type DateInput } from '@/core/utils/dates';
import { getInt } from '@/core/utils/values';

/** "D+2" for a task that is two days overdue. Otherwise "D-" and the distance between today and the list's day. */
export function dDayLabel(overdueDays: unknown, listDay: DateInput) {
  const overdue = getInt(overdueDays);
  if (overdue > 0) return { text: `D+${overdue}`, isOverdue: true };
  return { text: `D-${Math.abs(getDiffDayBetween(getNowClean(), getDateClean(listDay)))}`, isOverdue: false };
}
