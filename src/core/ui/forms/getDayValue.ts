import type { TextKey } from '@/core/i18n/tables';
import { DatePickerType } from '@/core/utils/datePickerType';
import { FORMAT_HOUR_MINUTE, formatDate, getDateByFormat, type DateInput } from '@/core/utils/dates';

/** In booking mode, the `type` that marks a field as showing only the time. */
const TIME_ONLY = 2;

const patternKeys: { [mode in DatePickerType]?: TextKey } = {
  [DatePickerType.calendar]: 'app_date_MMDDYYYY',
  [DatePickerType.calendarBooking]: 'app_date_MMDDYYYY',
  [DatePickerType.monthYear]: 'app_date_MMYYYY',
  [DatePickerType.datepicker]: 'app_date_MMDDYYYYHHmm',
  [DatePickerType.calendarTakeaway]: 'app_date_MMDDYYYYHHmm',
};

const timeModes = new Set([DatePickerType.time, DatePickerType.time_minute]);

export interface DayValueOptions {
  mode: DatePickerType;
  type?: unknown;
  /** For zero minutes. */
  zeroTitle?: string;
}

/** Formats a picked value for its field. Callers format numbers, rents and holidays themselves. */
export function getDayValue(
  value: DateInput,
  { mode, type, zeroTitle }: DayValueOptions,
  t: (key: TextKey) => string,
): string {
  if (!value) return '';
  const date = timeModes.has(mode) && typeof value === 'string' ? getDateByFormat(value, FORMAT_HOUR_MINUTE) : value;
  if (mode === DatePickerType.time_minute) {
    const minutes = formatDate(date, 'mm');
    return minutes === '00' && zeroTitle ? zeroTitle : minutes;
  }
  const isTime =
    mode === DatePickerType.time ||
    mode === DatePickerType.registerQueue ||
    (mode === DatePickerType.calendarBooking && type === TIME_ONLY);
  if (isTime) return formatDate(date, FORMAT_HOUR_MINUTE);
  const key = patternKeys[mode];
  return key ? formatDate(date, t(key)) : '';
}
