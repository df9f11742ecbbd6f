/*
 * Runs one table of picked values through `getDayValue` and compares the text that comes out. The
 * real `i18n.t` supplies the date patterns, so the expected dates hold for the language i18n
 * starts with, month before day.
 */
import { expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { DatePickerType } from '@/core/utils/datePickerType';
import { getDayValue, type DayValueOptions } from './getDayValue';

const { calendar, calendarBooking, datepicker, monthYear, number_only, registerQueue, time, time_minute } =
  DatePickerType;

// `Date` counts months from zero, so the 2 in `new Date(2024, 2, 5, 7, 5)` is March. The zero
// title replaces "00" only: "soon" can't be read as a time and stays empty even with a title.
test.each<[name: string, value: string | Date | undefined, options: DayValueOptions, text: string]>([
  ['a day', '2024-03-05', { mode: calendar }, '03/05/2024'],
  ['a day with its time', '2024-03-05 18:30', { mode: datepicker }, '03/05/2024 18:30'],
  ['a month', '2024-03-05', { mode: monthYear }, '03/2024'],
  ['the day of a booking', '2024-03-05 18:30', { mode: calendarBooking, type: 1 }, '03/05/2024'],
  ['the time of a booking', '2024-03-05 18:30', { mode: calendarBooking, type: 2 }, '18:30'],
  ['the time in a queue', '2024-03-05 18:30', { mode: registerQueue }, '18:30'],
  ['a time', '07:05', { mode: time }, '07:05'],
  ['a time that comes as a date', new Date(2024, 2, 5, 7, 5), { mode: time }, '07:05'],
  ['minutes', '07:30', { mode: time_minute }, '30'],
  ['few minutes', '07:05', { mode: time_minute }, '05'],
  ['no minutes', '00:00', { mode: time_minute }, '00'],
  ['no minutes, which have a name', '00:00', { mode: time_minute, zeroTitle: 'At once' }, 'At once'],
  ['a number', '4', { mode: number_only }, ''],
  ['nothing', undefined, { mode: calendar }, ''],
  ['no date', 'soon', { mode: calendar }, ''],
  ['no time', 'soon', { mode: time_minute, zeroTitle: 'At once' }, ''],
])('%s', (_, value, options, text) => {
  expect(getDayValue(value, options, i18n.t)).toBe(text);
});
