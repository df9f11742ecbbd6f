/*
 * Checks the arithmetic on "HH:mm" texts, above all for ranges that run past midnight or cover the
 * whole day, and then the names of days and months. Most cases are rows of texts that are split
 * into times. The language is shared state, so the test that switches it must switch it back.
 */
import { describe, expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import {
  formatMinuteToHour,
  generateTimeList,
  getDayOnWeekDisplay,
  getDaysInMonth,
  getHourAndMinute,
  getMinuteByHHmm,
  isInRange,
  isInWorkingTime,
  setHourAndMinute,
  sortTimeList,
  subtractMinutesFromTime,
} from './clock';
import { formatDate } from './dates';
import { dayNames, dayNamesShort, monthNames, monthNamesShort, today } from './dayNames';

describe('open at this time', () => {
  test.each([
    ['08:00', '17:00', '08:00 12:00 17:00', '07:59 17:01 00:00'],
    ['08:00', '24:00', '22:00 23:59', '00:00 07:59'],
    ['22:00', '02:00', '22:00 23:30 00:00 01:59 02:00', '12:00 02:01 21:59'],
    ['09:00', '09:00', '00:00 08:59 09:00 23:59', ''],
    ['18:00', '00:00', '18:00 23:59 00:00', '00:01 17:59'],
  ])('%s to %s', (start, end, open, closed) => {
    // Comparing the offending times with an empty list lets a failure name them.
    expect(open.split(' ').filter(time => !isInRange(time, start, end))).toEqual([]);
    // An empty list still splits into one empty text. Its minutes are NaN, which lies in no range,
    // so the row for the whole day passes.
    expect(closed.split(' ').filter(time => isInRange(time, start, end))).toEqual([]);
  });
});

describe('a slot within the opening hours', () => {
  test('given the other way round', () => {
    // With `reverse` the slot runs from 09:00 to 10:00, which is 60 and 120 minutes after opening.
    expect(isInWorkingTime('10:00', '09:00', '08:00', '17:00', true)).toBe(true);
    expect(isInWorkingTime('09:00', '10:00', '08:00', '17:00', true)).toBe(false);
  });

  test.each([
    ['during the day', '09:00 10:00', '08:00 17:00', true],
    ['up to closing time', '16:00 17:00', '08:00 17:00', true],
    ['past closing time', '16:00 17:30', '08:00 17:00', false],
    ['the wrong way round', '10:00 09:00', '08:00 17:00', false],
    ['an open end', '09:00', '08:00 17:00', true],
    ['one moment', '09:00 09:00', '08:00 17:00', true],
    ['across midnight', '23:00 01:00', '22:00 02:00', true],
    ['across midnight up to closing time', '23:00 02:00', '22:00 02:00', true],
    ['after midnight', '00:30 01:30', '22:00 02:00', true],
    ['from after midnight back to the evening', '01:00 23:00', '22:00 02:00', false],
    ['round the clock', '07:00 08:00', '08:00 08:00', true],
    ['round the clock, past the hour at which the day is said to begin', '07:00 09:00', '08:00 08:00', true],
    ['round the clock, across midnight', '23:00 01:00', '08:00 08:00', true],
    ['round the clock, the wrong way round', '10:00 09:00', '08:00 08:00', false],
    ['up to a closing time at midnight', '23:00 00:00', '18:00 00:00', true],
    ['up to midnight', '20:00 24:00', '00:00 24:00', true],
  ])('%s', (_, slot, range, fits) => {
    // A row with a single time leaves `end` undefined, and then only the start has to lie in the
    // range.
    const [start, end] = slot.split(' ') as [string, string?];
    const [opening, closing] = range.split(' ') as [string, string];
    // Order is judged by minutes since opening. From 22:00, the slot 23:00 to 01:00 gives 60 and
    // 180 and fits; 01:00 to 23:00 gives 180 and 60 and doesn't. Round the clock, 23:00 to 01:00
    // fits because it ends before 08:00.
    expect(isInWorkingTime(start, end, opening, closing)).toBe(fits);
  });
});

test.each([
  ['22:00', '02:00', 60, false, '22:00 23:00 00:00 01:00'],
  ['09:00', '10:00', 30, true, '09:00 09:30 10:00'],
  ['09:00', '10:00', 45, false, '09:00 09:45'],
  ['09:00', '09:00', 30, true, '09:00'],
  ['09:00', '09:00', 30, false, ''],
  ['09:00', '10:00', 0, true, ''],
])('times from %s to %s by %s minutes', (start, end, step, inclusive, times) => {
  // An end before the start counts as the next day: 22:00 to 02:00 is 1320 to 1560, and without
  // the end itself the last step is 1500, or 01:00. A step of 0 gives no times instead of looping
  // forever.
  expect(generateTimeList(start, end, step, inclusive).join(' ')).toBe(times);
});

test.each([
  ['22:00', '02:00', '01:00 23:00 12:00 22:00', '22:00 23:00 01:00'],
  ['09:00', '18:00', '20:00 10:00 08:00', '08:00 10:00 20:00'],
  ['09:00', '09:00', '08:00 09:00 10:00', '09:00 10:00 08:00'],
])('times in the order of %s to %s', (start, end, times, sorted) => {
  const list = times.split(' ');
  // In the range past midnight, 12:00 is dropped because it lies outside; the daytime range keeps
  // its outsiders.
  expect(sortTimeList(list, start, end).join(' ')).toBe(sorted);
  // The list passed in is itself sorted, and keeps the times that the result drops. Sorting as
  // text gives the same order because the hours have two digits.
  expect(list).toEqual(times.split(' ').toSorted());
});

test('taking clock times apart and setting them', () => {
  // Ten minutes minus 20 is -10, which wraps to 1430, or 23:50.
  expect([subtractMinutesFromTime('00:10', 20), subtractMinutesFromTime('00:00', 1)]).toEqual(['23:50', '23:59']);
  expect([getHourAndMinute('08:05'), getHourAndMinute('')]).toEqual([
    [8, 5],
    [0, 0],
  ]);
  // This is the minute part alone, so 30 and not 90.
  expect([getMinuteByHHmm('01:30'), getMinuteByHHmm('')]).toEqual([30, 0]);
  const set = (time?: string) => formatDate(setHourAndMinute('2024-03-09 10:20:30', time), 'YYYY-MM-DD HH:mm:ss');
  // The seconds stay as they were, and a missing time means midnight.
  expect([set('08:05'), set()]).toEqual(['2024-03-09 08:05:30', '2024-03-09 00:00:30']);
});

test.each([
  [0, '0 minute'],
  [59, '59 minute'],
  [60, '1 hour'],
  [90, '1 hour 30 minute'],
])('%s minutes', (minutes, text) => {
  expect(formatMinuteToHour(minutes)).toBe(text);
});

test('the days of a month keep their English names for the code, and have others for people', async () => {
  await i18n.changeLanguage('ko');
  const days = getDaysInMonth('2024-02-10');
  // 2024 is a leap year.
  expect(days).toHaveLength(29);
  // Day.js counts from Sunday, so Thursday is 4; (4 + 6) % 7 is 3, its place in a week that begins
  // on Monday.
  expect(days[0]).toEqual({ type: 1, date: '2024-02-01', dayOfWeek: 'Thursday', day: 1 });
  expect(days.slice(0, 4).map(({ dayOfWeek }) => getDayOnWeekDisplay(dayOfWeek, i18n.t))).toEqual([
    '목',
    '금',
    '토',
    '일',
  ]);
  // The lookup is exact: a name in lower case isn't found and gives an empty text.
  expect(getDayOnWeekDisplay('monday', i18n.t)).toBe('');
  // The next test expects English names.
  await i18n.changeLanguage('en');
});

test('names of days and months begin with Monday and January', () => {
  expect([dayNames(i18n.t).at(0), dayNames(i18n.t).at(-1)]).toEqual(['Monday', 'Sunday']);
  expect(dayNamesShort().join()).toBe('Mon,Tue,Wed,Thu,Fri,Sat,Sun');
  expect([monthNames(i18n.t)[0], monthNames(i18n.t)[11], monthNamesShort(i18n.t)[4]]).toEqual([
    'January',
    'December',
    'May',
  ]);
  expect(today(i18n.t)).toBe('Today');
});
