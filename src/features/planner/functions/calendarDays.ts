/*
 * Works out which days a month view shows, where a list of days begins and ends, and which theme
 * colour a day's heading takes.
 */
import type { Theme } from '@/core/ui/theme/theme';
import { addMonths, getDateClean, getDayJs, isSameDay, isSaturday, isSunday, type DateInput } from '@/core/utils/dates';

/**
 * A month of 31 days that begins on a Saturday needs 37 cells, more than five weeks hold.
 */
const DAYS_OF_SIX_WEEKS = 42;

export const isTodayVererizi = (date: DateInput) => isSameDay(date, new Date());

/** The six weeks that a month view shows, from the Sunday on or before the 1st. */
export function getFullCalendarMonth(date: DateInput) {
  // `day()` is 0 on a Sunday, so the grid starts that many days before the 1st: 5 for Friday 1
  // March 2024, which gives 25 February.
  const first = getDayJs(date).startOf('month');
  return Array.from({ length: DAYS_OF_SIX_WEEKS }, (_, index) => first.add(index - first.day(), 'day'));
}

export const getStartAndEndTime = <Day>(days: readonly Day[]) => ({
  startTime: days[0] ?? null,
  endTime: days.at(-1) ?? null,
});

export const getMonthOther = (date: DateInput, months: number) => addMonths(getDateClean(date), months).toDate();

export function getDateOfWeekHearColor({ color }: Theme, { date }: { date: string }) {
  if (isSaturday(date)) return color.secondary;
  return isSunday(date) ? color.accents.primary : color.text[80];
}

export const getDateDiffDayHeaderColor = ({ color }: Theme, _isSelected?: boolean) => color.text[80];
