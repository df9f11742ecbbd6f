/*
 * Works out the date ranges of a filter by week, month, year or picked days, and moves them back
 * and forth. Both arrows go through step. Nothing is stored here: the caller passes the current
 * range in and gets the next one back.
 */
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import {
  addDays,
  addDateUnit,
  formatDateDefaultServer,
  getDiffDayBetween,
  getMonthRange,
  getWeekRange,
  getYearRange,
  type DateInput,
  type DateRange,
} from '@/core/utils/dates';
import { DateRangeType } from '../constants/dateRangeType';

/** Either end may be open. */
export interface OpenRange {
  fromDate?: DateInput;
  toDate?: DateInput;
}

const names: Record<DateRangeType, TextKey> = {
  WEEK: 'btn_admin_bill_manager_filter_week',
  MONTH: 'btn_admin_bill_manager_filter_month',
  YEAR: 'btn_admin_bill_manager_filter_year',
  OTHER: 'btn_admin_bill_manager_filter_other',
};

/**
 * A missing or unknown type gets the name of OTHER.
 */
export const getDateRangeDisplay = (type?: string): string => i18n.t(names[type as DateRangeType] ?? names.OTHER);

export const makeDateRangeData = () =>
  Object.values(DateRangeType).map(type => ({ type, name: getDateRangeDisplay(type) }));

/**
 * OTHER has no entry, so it must be ruled out before a type is looked up here.
 */
const periods = {
  WEEK: { unit: 'week', rangeAt: getWeekRange },
  MONTH: { unit: 'month', rangeAt: getMonthRange },
  YEAR: { unit: 'year', rangeAt: getYearRange },
} as const;

/** The current week, month or year; otherwise the range stays. */
export const getDefaultRange = (type: DateRangeType, current: OpenRange): OpenRange =>
  type === DateRangeType.OTHER ? current : periods[type].rangeAt();

/**
 * `count` is the distance to the last day, so 0 gives a range of one day.
 */
const daysFrom = (first: DateInput, count: number): DateRange => ({
  fromDate: formatDateDefaultServer(first) ?? '',
  toDate: formatDateDefaultServer(addDays(first, count)) ?? '',
});

function step(type: DateRangeType, current: OpenRange, direction: 1 | -1): OpenRange {
  const { fromDate, toDate } = current;
  if (type !== DateRangeType.OTHER) {
    const { unit, rangeAt } = periods[type];
    // Only the start is moved, and the whole period around it is taken: from 2026-02-01 one month
    // on gives March 1 to 31.
    return rangeAt(addDateUnit(fromDate, direction, unit));
  }
  if (!fromDate || !toDate) return current;
  const length = getDiffDayBetween(fromDate, toDate);
  // March 1 to 31 has a length of 30. Forward begins on April 1 and ends on May 1; back begins 31
  // days earlier, on January 29, and ends on February 28, so neighbours leave no gap.
  return daysFrom(direction === 1 ? addDays(toDate, 1) : addDays(fromDate, -1 - length), length);
}

/** The period before this one; for a range that the person has picked, as many days. */
export const getPreviousRange = (type: DateRangeType, current: OpenRange) => step(type, current, -1);
export const getNextRange = (type: DateRangeType, current: OpenRange) => step(type, current, 1);
