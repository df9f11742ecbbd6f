import { afterEach, describe, expect, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { DatePickerType } from '@/core/utils/datePickerType';
import { chooseSlot, slotStatus, TimeSlotStatus } from './bookingTimes';
import { getCalendarConfigs } from './calendarConfigs';
import { utils } from './calendarUtils';
import { getDateRange, getDayDisplayType } from './daySelection';
import { hourSlots } from './hourSlots';
import { singleResult, startsAfterRepeats, timeOfSelected } from './pickerResults';
import { firstPickerState } from './pickerState';
import { clockText, getMinutes, startingTime } from './wheelEntries';

const { datepicker, calendar, time, rentOneNight, rentByHour, calendarBooking, number_only } = DatePickerType;

const rules = (settings: Partial<ConstructorParameters<typeof utils>[0]> = {}) =>
  new utils({ configs: getCalendarConfigs(i18n.t), mode: calendar, ...settings });

afterEach(() => vi.useRealTimers());

describe('a month', () => {
  test.each([
    ['starts on a Friday', '2024/03/10', true, 5, 31],
    ['starts on a Sunday', '2024/09/10', true, 0, 30],
    ['starts on a Saturday', '2024/06/10', true, 6, 30],
    ['starts on a Saturday, where weeks do too', '2024/06/10', false, 0, 30],
    ['has a leap day', '2024/02/01', true, 4, 29],
  ])('that %s', (_, day, isGregorian, empty, days) => {
    const slots = rules({ isGregorian }).getMonthDays(day);
    expect([slots.findIndex(Boolean), slots.filter(Boolean).length]).toEqual([empty, days]);
  });

  test('keeps the days of its limits, whatever their time', () => {
    const limited = rules({ minimumDate: '2024-03-15 15:00', maximumDate: new Date(2024, 2, 17, 0, 1) });
    expect(limited.getMonthDays('2024/03/01').flatMap(slot => (slot && !slot.disabled ? slot.day : []))).toEqual([
      15, 16, 17,
    ]);
    expect(['2024/02/29', '2024/03/01', '2024/04/01'].map(limited.checkMonthDisabled)).toEqual([true, false, true]);
  });

  test('of the planner fills six weeks from its neighbours', () => {
    const slots = rules().vereriziGetMonthDays('2024/03/10');
    expect([slots.length, slots[0]?.date, slots.at(-1)?.date]).toEqual([42, '2024/02/25', '2024/04/06']);
    expect(slots.filter(({ disabled }) => !disabled)).toHaveLength(31);
  });

  test.each([
    ['the day is cut to the month', '2024/01/31', 2023, 1, '2023/02/28'],
    ['a year before the minimum gives the minimum', '2023/05/10', 2020, 4, '2021/06/15'],
    ['a month before the minimum too, or no arrow would lead back', '2023/08/10', 2021, 0, '2021/06/15'],
  ])('is chosen: %s', (_, from, year, month, day) => {
    expect(rules({ minimumDate: '2021-06-15' }).moveToMonth(from, year, month)).toBe(day);
  });
});

test('the first day is one that can be chosen', () => {
  vi.useFakeTimers({ now: new Date(2024, 2, 5, 23, 45) });
  const state = firstPickerState({ mode: datepicker }, rules({ minimumDate: new Date(2024, 2, 6, 0, 15) }));
  expect(state).toMatchObject({ selectedDate: '2024/03/06', currentTime: '00:15' });
});

test('the picker works on a copy of the custom data', () => {
  const given = { groupId: 'club', table: { seats: 4 } };
  const { customData } = firstPickerState({ mode: datepicker, customData: given }, rules());
  expect(customData).toEqual(given);
  expect(customData?.table).not.toBe(given.table);
});

test.each([
  ['one tap is one day', calendar, [5], '5 5', 'SINGLE'],
  ['a later day closes the range', calendar, [5, 8], '5 8', 'START MIDDLE MIDDLE END'],
  ['an earlier day starts again', calendar, [8, 5], '5 5', 'SINGLE'],
  ['so does a third tap', calendar, [5, 8, 7], '7 7', 'SINGLE'],
  ['one night ends the day after', rentOneNight, [5, 7], '7 8', 'START END'],
])('a range: %s', (_, mode, taps, ends, look) => {
  const dayOf = (day: number) => `2024/03/0${day}`;
  const range = taps.reduce((selectedDateRange, day) => getDateRange(dayOf(day), { mode, selectedDateRange }), {});
  const [fromDate, toDate] = ends.split(' ').map(day => dayOf(Number(day)));
  expect(range).toEqual({ fromDate, toDate });
  const types = [4, 5, 6, 7, 8, 9].map(day =>
    getDayDisplayType(dayOf(day), { isMultiple: true, selectedDate: dayOf(9), selectedDateRange: range }),
  );
  expect(types.filter(type => type !== 'NONE').join(' ')).toBe(look);
});

describe('wheels', () => {
  test.each([
    ['09:07', 5, '09:10'],
    ['09:10', 5, '09:10'],
    ['10:58', 5, '11:00'],
    ['23:58', 5, '00:00'],
  ])('start at %s with a step of %i on %s', (from, step, start) => {
    expect(clockText(startingTime(from, step))).toBe(start);
  });

  test('start at one step unless they start at zero', () => {
    const values = (startsAtZero: boolean) => getMinutes({ step: 15, startsAtZero }).map(({ value }) => value);
    expect([values(true), values(false)]).toEqual([
      [0, 15, 30, 45],
      [15, 30, 45, 60],
    ]);
  });

  test('start at the time of what is selected', () => {
    expect(timeOfSelected({ mode: time, selected: '09:07' })).toBe('09:07');
    expect(timeOfSelected({ selected: '2024-03-05 18:30' })).toBe('18:30');
  });
});

test.each([
  [datepicker, '09:10', '2024-03-05 09:10'],
  [calendarBooking, undefined, '2024-03-05 00:00'],
  [time, '09:10', '09:10'],
  [number_only, 0, 0],
  [rentByHour, '09:10', '2024-03-05'],
])('the result of mode %i', (mode, wheels, result) => {
  expect(singleResult(mode, '2024/03/05 00:00', wheels)).toBe(result);
});

test.each([
  ['UNTIL', '2024/03/05', true],
  ['UNTIL', '2024/03/04', false],
  ['FOREVER', '2024/03/05', false],
])('a range is refused only after the repeats have ended: %s, from %s', (repeat_end_type, fromDate, isRefused) => {
  const event = { repeat_end_type, repeat_until: '2024-03-04 08:00' };
  expect(startsAfterRepeats({ fromDate, toDate: '2024/03/09' }, event)).toBe(isRefused);
});

test.each([
  ['two taps span the free slots', ['12:00', '13:30'], '12:00 13:00 13:30'],
  ['a third starts again', ['12:00', '13:30', '13:00'], '13:00'],
  ['an earlier one too', ['13:00', '12:00'], '12:00'],
])('booking slots: %s', (_, taps, selected) => {
  const slots = ['12:00', '12:30', '13:00', '13:30', '14:00'].map(at => ({ time: at, can_book: at !== '12:30' }));
  const picker = { mode: calendarBooking, selectedDate: '2024/03/05', customData: {} };
  for (const tap of taps) picker.customData = chooseSlot(tap, picker, {});
  const times = slots.filter(slot => slotStatus(slot, picker) === TimeSlotStatus.Selected).map(slot => slot.time);
  expect(times.join(' ')).toBe(selected);
});

test('the hours that are left of today count the tasks that start then', () => {
  const at = (...times: string[]) => ({ time_data: { times: times.map(start_time => ({ start_time })) } });
  expect(hourSlots(21, [at('09:00', '22:00'), at('22:00'), at()])).toEqual([
    { time: '21:00', count: 0 },
    { time: '22:00', count: 2 },
    { time: '23:00', count: 0 },
  ]);
});
