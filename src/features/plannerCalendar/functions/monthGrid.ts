import { formatDateDefaultServer, getDayJs, type DateInput } from '@/core/utils/dates';
import { getFullCalendarMonth } from '@/features/planner/functions/calendarDays';

/** A cell of the month's grid. */
export interface GridDay {
  /** "YYYY-MM-DD" */
  date: string;
  day: number;
  /** The day belongs to a neighbouring month. */
  disabled: boolean;
}

/* The months that can be shown are those that the month picker offers. Each is a page, counted from the first. */
export const FIRST_MONTH = new Date(2000, 0, 1);
export const LAST_MONTH_END = new Date(2050, 11, 31);
const MONTHS = 12;
export const PAGE_COUNT = (LAST_MONTH_END.getFullYear() - FIRST_MONTH.getFullYear() + 1) * MONTHS;

/** The page of the date's month. A date outside the range gets the nearest page. */
export function pageOf(date: DateInput): number {
  const value = getDayJs(date);
  const page = (value.year() - FIRST_MONTH.getFullYear()) * MONTHS + value.month();
  return Math.min(Math.max(page || 0, 0), PAGE_COUNT - 1);
}

/** The first day of a page's month. */
export const monthOf = (page: number) => new Date(FIRST_MONTH.getFullYear(), page, 1);

/** Six weeks of seven days, from Sunday. */
export function weeksOf(month: DateInput): GridDay[][] {
  const shown = getDayJs(month).month();
  const days = getFullCalendarMonth(month).map(date => ({
    date: formatDateDefaultServer(date)!,
    day: date.date(),
    disabled: date.month() !== shown,
  }));
  return Array.from({ length: days.length / 7 }, (_, week) => days.slice(week * 7, week * 7 + 7));
}

/** The first and the last day that a month's grid shows. */
export function gridSpan(month: DateInput) {
  const days = getFullCalendarMonth(month);
  return { first: formatDateDefaultServer(days[0])!, last: formatDateDefaultServer(days.at(-1))! };
}

/** The same day in the month of `wanted`, or that month's last day if it is shorter. */
export function moveToMonth(date: DateInput, wanted: DateInput): string {
  const month = getDayJs(wanted).startOf('month');
  return formatDateDefaultServer(month.date(Math.min(getDayJs(date).date(), month.daysInMonth())))!;
}
