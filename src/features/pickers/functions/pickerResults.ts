import { VereriziRepeatTime } from '@/core/storage/tables/taskValues';
import { DatePickerType } from '@/core/utils/datePickerType';
import {
  FORMAT_HOUR_MINUTE,
  FORMAT_SERVER_DEFAULT,
  formatDate,
  formatDateHHmm,
  getDateByFormat,
  isSBefore2Date,
  type DateRange,
} from '@/core/utils/dates';
import type { CalendarPickerParams, PickerCustomData } from '../constants/calendarPickerParams';
import { DAY_FORMAT } from './calendarConfigs';

const { calendarBooking, calendarTakeaway, datepicker, registerQueue, time, time_minute, number_only, rentByHour } =
  DatePickerType;

const dateTimeModes = new Set([calendarBooking, calendarTakeaway, datepicker, registerQueue]);
const timeModes = new Set([time, time_minute]);

/** The "HH:mm" of `selected`. In the time modes it may already be one. */
export function timeOfSelected({ mode = datepicker, selected }: CalendarPickerParams) {
  if (!selected) return undefined;
  const isTimeText = timeModes.has(mode) && typeof selected === 'string';
  return formatDateHHmm(isTimeText ? getDateByFormat(selected, FORMAT_HOUR_MINUTE) : selected);
}

/** A missing end is today. */
export const rangeOfSelected = ({ rangeSelected }: CalendarPickerParams): DateRange | undefined =>
  rangeSelected && {
    fromDate: formatDate(rangeSelected.fromDate || undefined, DAY_FORMAT),
    toDate: formatDate(rangeSelected.toDate || undefined, DAY_FORMAT),
  };

/** The caller's result for the day and the wheels' value. */
export function singleResult(
  mode: DatePickerType,
  day?: string,
  wheels?: string | number,
): string | number | undefined {
  if (timeModes.has(mode) || mode === number_only) return wheels;
  const serverDay = formatDate(day, FORMAT_SERVER_DEFAULT);
  return dateTimeModes.has(mode) ? `${serverDay} ${wheels ?? '00:00'}` : serverDay;
}

/** The modes with time slots can't be confirmed before one is chosen. */
export function lacksSlot(mode: DatePickerType, { startTime, endTime }: PickerCustomData = {}) {
  if (mode === calendarBooking) return !startTime;
  return mode === rentByHour && !(startTime && endTime);
}

export const hasSlots = (mode: DatePickerType) => mode === calendarBooking || mode === rentByHour;

export const startsAfterRepeats = ({ fromDate }: DateRange, event: CalendarPickerParams['event']) =>
  event?.repeat_end_type === VereriziRepeatTime.REPEAT_UNTIL &&
  !!event.repeat_until &&
  isSBefore2Date(event.repeat_until, fromDate);
