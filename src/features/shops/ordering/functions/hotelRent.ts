import i18n from '@/core/i18n/i18n';
import { formatMinuteToHour } from '@/core/utils/clock';
import { DatePickerType } from '@/core/utils/datePickerType';
import { FORMAT_SERVER_DEFAULT, formatDate, getDatePlusByDay, getDayJs, type DateInput } from '@/core/utils/dates';
import { HotelBookingType } from '../constants/bookings';

const names = new Map<unknown, string>([
  [HotelBookingType.RENT_BY_HOUR, 'title_booking_create_hotel_rent_by_hour'],
  [HotelBookingType.RENT_BY_DAY, 'title_booking_create_hotel_rent_by_many_days'],
]);

export function getRentTypeDisplay(type: unknown): string {
  const name = names.get(type);
  return name ? i18n.t(name) : '';
}

export const makeRentTypeList = () =>
  Object.values(HotelBookingType).map(type => ({ type, name: getRentTypeDisplay(type) }));

// --- How long ---

const nightsText = (nights: number): string => i18n.t('title_business_hotel_night_amount').format(nights);

export function getHotelTimeRent(nights = 0, hours = 0): string {
  if (nights > 0) return nightsText(nights);
  return hours ? formatMinuteToHour(hours * 60) : '-';
}

const DAY = 24 * 60;

/** Above `maxRentMinutes`, the longest that the shop rents by the hour, a part of a day is a night as well. */
export function getHotelDistanceRent(start: DateInput, end: DateInput, maxRentMinutes: number): string {
  const minutes = getDayJs(end).diff(getDayJs(start), 'minute');
  const days = Math.floor(minutes / DAY);
  const wholeHours = Math.floor((minutes % DAY) / 60);
  const nights = wholeHours * 60 > maxRentMinutes ? days + 1 : days;
  return nights > 0 ? nightsText(nights) : formatMinuteToHour(minutes);
}

// --- How it is picked ---

const pickers = new Map<unknown, DatePickerType>([
  [HotelBookingType.RENT_BY_HOUR, DatePickerType.rentByHour],
  [HotelBookingType.RENT_BY_DAY, DatePickerType.rentManyDays],
]);

export const getDatePickerType = (type: unknown): DatePickerType | undefined => pickers.get(type);

export const getBookingTypeByDatePickerType = (mode?: DatePickerType): HotelBookingType =>
  mode === DatePickerType.rentByHour ? HotelBookingType.RENT_BY_HOUR : HotelBookingType.RENT_BY_DAY;

/** A night for two, from today on. */
export const getDefaultBookingQueryData = () => ({
  booking_type: HotelBookingType.RENT_BY_DAY,
  number_of_adults: 2,
  number_of_children: 0,
  arrival_date: formatDate(new Date(), FORMAT_SERVER_DEFAULT),
  leaving_date: formatDate(getDatePlusByDay(1), FORMAT_SERVER_DEFAULT),
});
