import type { BookingTableTimes, BookingTime } from '@/core/network/answers/booking';
import { DatePickerType } from '@/core/utils/datePickerType';
import {
  addMinutes,
  formatDateDefaultServer,
  formatDateHHmm,
  formatDateMMDD,
  formatDateTimeDefaultServer,
  getDate,
  getDayOfWeek,
  getMilliseconds,
  type DateInput,
} from '@/core/utils/dates';
import { dayNamesShort } from '@/core/utils/dayNames';
import type { PickerCustomData } from '../constants/calendarPickerParams';

export enum TimeSlotStatus {
  Default,
  Selected,
  Disabled,
}

export const canBook = (slot: BookingTime) => slot.can_book === true;

/** "YYYY-MM-DD HH:mm". */
export const joinBookingDate = (day?: DateInput, time?: string | null): string | undefined =>
  day && time ? `${formatDateDefaultServer(day)} ${time}` : undefined;

/** "03/05 (Tue)", with the time on a second line. */
export function formatHotelBookingTime(date?: DateInput, withTime = false) {
  if (!date) return '-';
  const day = `${formatDateMMDD(date)} (${dayNamesShort()[getDayOfWeek(date)]})`;
  return withTime ? `${day}\n${formatDateHHmm(date)}` : day;
}

interface SlotChoice {
  mode: DatePickerType;
  selectedDate: string;
  customData?: PickerCustomData;
}

export function slotStatus(
  slot: BookingTime,
  { mode, selectedDate, customData = {} }: SlotChoice,
  selectedTime?: string,
) {
  if (!canBook(slot)) return TimeSlotStatus.Disabled;
  const { startTime, endTime } = customData;
  const moment = getMilliseconds(joinBookingDate(selectedDate, slot.time));
  const isSelected =
    mode === DatePickerType.calendarBooking
      ? !!startTime && getMilliseconds(startTime) <= moment && moment <= getMilliseconds(endTime ?? startTime)
      : slot.time === selectedTime;
  return isSelected ? TimeSlotStatus.Selected : TimeSlotStatus.Default;
}

/** The custom data after a tap: an hourly rent lasts one use time, and a booking spans the slots between two taps. */
export function chooseSlot(
  time: string,
  { mode, selectedDate, customData }: SlotChoice,
  times: BookingTableTimes,
): PickerCustomData {
  const moment = getDate(joinBookingDate(selectedDate, time));
  if (mode === DatePickerType.rentByHour) {
    const end = addMinutes(moment, times.table_use_time ?? 0);
    return { ...customData, startTime: formatDateTimeDefaultServer(moment), endTime: formatDateTimeDefaultServer(end) };
  }
  const { startTime, endTime } = customData ?? {};
  const closesRange = startTime && !endTime && moment.getTime() > getMilliseconds(startTime);
  return {
    ...(closesRange ? { startTime, endTime: moment } : { startTime: moment }),
    bookingDistanceMinus: times.booking_distance_minus ?? undefined,
    tableUseTime: times.table_use_time ?? undefined,
  };
}
