import type { Theme } from '@/core/ui/theme/theme';
import { DatePickerType } from '@/core/utils/datePickerType';
import { addDays, formatDate, type DateRange } from '@/core/utils/dates';
import { DayDisplayType } from '../constants/dayDisplayType';
import { DAY_FORMAT } from './calendarConfigs';
import type { PickerState } from './pickerState';

const { START, MIDDLE, END, SINGLE, NONE } = DayDisplayType;

/** The range after a tap: the first tap picks one day, and a second one on a later day closes the range. */
export function getDateRange(
  day: string,
  { mode, selectedDateRange }: Pick<PickerState, 'mode' | 'selectedDateRange'>,
): DateRange {
  if (mode === DatePickerType.rentOneNight) return { fromDate: day, toDate: formatDate(addDays(day, 1), DAY_FORMAT) };
  const { fromDate, toDate } = selectedDateRange;
  return fromDate && fromDate === toDate && day >= fromDate
    ? { fromDate, toDate: day }
    : { fromDate: day, toDate: day };
}

export function getDayDisplayType(
  day: string,
  {
    isMultiple,
    selectedDate,
    selectedDateRange,
  }: Pick<PickerState, 'isMultiple' | 'selectedDate' | 'selectedDateRange'>,
): DayDisplayType {
  if (!isMultiple && selectedDate.startsWith(day)) return SINGLE;
  const { fromDate, toDate = fromDate } = selectedDateRange;
  if (!fromDate || !toDate) return NONE;
  if (day === fromDate) return day === toDate ? SINGLE : START;
  if (day === toDate) return END;
  return fromDate < day && day < toDate ? MIDDLE : NONE;
}

/** These days stand on a filled circle. */
export const isRangeEnd = (type: DayDisplayType) => type === START || type === END || type === SINGLE;

export const getFontWeightDayText = (type: DayDisplayType, isToday: boolean) =>
  type === NONE && !isToday ? '400' : '500';

export const getColorDayText = (type: DayDisplayType, { color }: Theme) =>
  isRangeEnd(type) ? color.primaryContrast : color.text[100];

/** Select waits for a range. A holiday may last a single day, so it needs only a start. */
export function isSelectDisabled({ mode, isMultiple, selectedDateRange: { fromDate, toDate } }: PickerState) {
  if (mode === DatePickerType.holidayPayPicker) return !fromDate;
  return isMultiple && !(fromDate && toDate);
}
