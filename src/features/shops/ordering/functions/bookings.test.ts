/*
 * Checks how bookings and room rents read as text, how rent types and picker types map to each
 * other, and which span of time each kiosk filter covers. The tables gather the edge cases, such
 * as missing fields, limits that are just reached and spans over midnight. Tests that depend on
 * the present set a fake clock, and a hook puts the real one back afterwards.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { DatePickerType } from '@/core/utils/datePickerType';
import { formatDateTimeDefaultServer } from '@/core/utils/dates';
import { KIOSK_FILTER_TYPE } from '@/features/pickers/constants/kioskFilterType';
import { HotelBookingType } from '../constants/bookings';
import {
  getBookedTime,
  getBookingDate,
  getBookingTime,
  getReservationColor,
  getReservationTab,
  getReservationTitle,
} from './bookingTexts';
import {
  getBookingTypeByDatePickerType,
  getDatePickerType,
  getDefaultBookingQueryData,
  getHotelDistanceRent,
  getHotelTimeRent,
} from './hotelRent';
import { getDateChatRanger } from './kioskFilter';

// Without this, a clock frozen by one test would still stand in those after it.
afterEach(() => vi.useRealTimers());

const asStored = { arrival_date: '2026-03-14', arrival_time: '18:30' };

test.each([
  ['the moment holds over the fields', { ...asStored, booking_at: '2026-04-01 09:05' }, '04/01/2026', '09:05'],
  ['without it, the fields are shown', asStored, '03/14/2026', '18:30'],
  ['a booking for the whole day', { arrival_date: '2026-03-14' }, '03/14/2026', ''],
  ['nothing is known yet', {}, '', ''],
])('when a booking is: %s', (_, booking, arrival_date, arrival_time) => {
  expect(getBookingDate(booking)).toEqual({ arrival_date, arrival_time });
});

// The same fields for two readers: the server's form has the year first, the person's form the
// month.
test('a booked moment as the server and as the person reads it', () => {
  expect(getBookingTime(asStored)).toBe('2026-03-14 18:30');
  expect(getBookedTime(asStored)).toBe('03/14/2026 18:30');
  expect(getBookedTime({ arrival_date: '2026-03-14' })).toBe('');
  expect(getBookingTime()).toBeUndefined();
});

// "confirmed" has no entry in the map of states, so it gets the fallbacks. Its title is compared
// with that of another state without an entry, which spares the test from knowing the translated
// text.
test('a confirmed booking has no badge of its own, and is on no tab', () => {
  expect(getReservationColor('confirmed')).toEqual({ textColor: 'black', tinColor: 'white' });
  expect(getReservationTitle('confirmed')).toBe(getReservationTitle('waiting_payment'));
  expect(getReservationTab().map(({ type }) => type)).toEqual([
    'is_waiting_confirm',
    'completed',
    'canceled',
    'boomed',
  ]);
});

// The limit passed below is 360 minutes. Exactly 6 hours still reads as hours, while 7 hours
// already counts as a night. Nights are not simply full days rounded up or down: 49 hours and 44
// hours both give two.
test.each([
  ['two days and an hour', '2026-03-10 12:00', '2026-03-12 13:00', '2 night(s)'],
  ['two nights with an early check-out', '2026-03-10 15:00', '2026-03-12 11:00', '2 night(s)'],
  ['longer than the shop rents by the hour', '2026-03-10 12:00', '2026-03-10 19:00', '1 night(s)'],
  ['as long as it does', '2026-03-10 12:00', '2026-03-10 18:00', '6 hour'],
  ['half an hour', '2026-03-10 12:00', '2026-03-10 12:30', '30 minute'],
  ['over midnight', '2026-03-10 23:00', '2026-03-11 00:30', '1 hour 30 minute'],
])('how long a room is rented: %s', (_, start, end, text) => {
  expect(getHotelDistanceRent(start, end, 360)).toBe(text);
});

// Nights hold over hours: 3 nights and 5 hours read as nights alone. Hours appear only with 0
// nights, and a dash stands for neither.
test.each([
  [0, 0, '-'],
  [0, 2, '2 hour'],
  [3, 5, '3 night(s)'],
])('%i nights and %i hours are %s', (nights, hours, text) => {
  expect(getHotelTimeRent(nights, hours)).toBe(text);
});

test('the picker knows rents by the hour and by the night', () => {
  for (const type of Object.values(HotelBookingType)) {
    expect(getBookingTypeByDatePickerType(getDatePickerType(type))).toBe(type);
  }
  // Asserted by name from the picker's side, whether or not the loop has passed through this type.
  expect(getBookingTypeByDatePickerType(DatePickerType.rentOneNight)).toBe(HotelBookingType.RENT_BY_DAY);
});

test('a search for a room begins with the night to come, also just before midnight', () => {
  // Months count from 0, so 11 is December. The day added must carry over into the next month and
  // year.
  vi.useFakeTimers({ now: new Date(2026, 11, 31, 23, 59) });
  expect(getDefaultBookingQueryData()).toMatchObject({ arrival_date: '2026-12-31', leaving_date: '2027-01-01' });
});

const open = { fromDate: '2026-03-14 10:00', toDate: '2026-03-14 21:00' };

// An undefined end is open. PREVIOUS stops at 09:59, one minute before opening, so it doesn't
// overlap with TODAY, which starts at 10:00 and has no end.
test.each([
  ['before the shop opened', 'PREVIOUS', open, undefined, '2026-03-14 09:59'],
  ['since then', 'TODAY', open, '2026-03-14 10:00', undefined],
  ['after it closes', 'NEXT', open, '2026-03-14 21:00', undefined],
  ['a shop without hours begins now', 'TODAY', {}, '2026-03-14 15:00', undefined],
  ['the month, whatever the hours', 'OTHER', open, '2026-03-01 00:00', '2026-03-31 23:59'],
])('the kiosk’s filter: %s', (_, type, hours, from, to) => {
  // It is 15:00 on March 14, between opening and closing. A shop without hours starts from this
  // moment.
  vi.useFakeTimers({ now: new Date(2026, 2, 14, 15) });
  const { fromDate, toDate } = getDateChatRanger(KIOSK_FILTER_TYPE[type as KIOSK_FILTER_TYPE], hours);
  expect([formatDateTimeDefaultServer(fromDate), formatDateTimeDefaultServer(toDate)]).toEqual([from, to]);
});
