/*
 * Checks what the planner shows for a day: the days an item stands on, the order of a day's list,
 * the D-day label, the month grid, lunar dates and the status steps. Many cases set the reader's
 * time zone, the clock or both before they call the helpers, since the same instants fall on
 * different days elsewhere. Expected days are written out as plain dates, so that a mistake shared
 * by two helpers still shows.
 */
import { afterEach, expect, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { formatDateDefaultServer } from '@/core/utils/dates';
import { getFullCalendarMonth, isTodayVererizi } from './calendarDays';
import { sortVereriziListTask, type SortedItem } from './dayOrder';
import { dDayLabel, nearestDayOf } from './dDayLabel';
import { daysOf, onOwnDays } from './itemDays';
import { getLunarSolarDate, getSolarTermByText } from './lunarDates';
import { newStatusFor, sortByPosition, stepColors } from './statusList';

// The zone and the clock would otherwise stay set for the tests that follow, some of which build
// local dates without setting a zone.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const [SEOUL, NEW_YORK, LOS_ANGELES] = ['Asia/Seoul', 'America/New_York', 'America/Los_Angeles'];
const [HONOLULU, AUCKLAND] = ['Pacific/Honolulu', 'Pacific/Auckland'];

// A day of somebody else's is recognised by the UTC hour of its midnight. Honolulu's falls at
// 10:00 UTC on 1 March and keeps that date, while Auckland's falls at 11:00 UTC on 28 February and
// belongs to the next one. The item by the hour crosses midnight but lasts only an hour, so it
// stands on the day of its start.
test.each([
  ['at home', SEOUL, '2090-03-01T00:00+09:00', '2090-03-01T23:59+09:00'],
  ['in Los Angeles', SEOUL, '2090-03-01T00:00-08:00', '2090-03-01T23:59-08:00'],
  ['for three days', SEOUL, '2090-03-01T00:00+07:00', '2090-03-03T23:59+07:00'],
  ['an hour east of here', SEOUL, '2090-03-01T00:00+10:00', '2090-03-01T23:59+10:00'],
  ['by the hour', SEOUL, '2090-03-01T23:30+09:00', '2090-03-02T00:30+09:00'],
  ['in London', NEW_YORK, '2090-03-01T00:00+00:00', '2090-03-01T23:59+00:00'],
  ['in Seoul', LOS_ANGELES, '2090-03-01T00:00+09:00', '2090-03-01T23:59+09:00'],
  // These two begin their days at nearly the same moment, 23 hours apart.
  ['in Auckland', 'Europe/London', '2090-03-01T00:00+13:00', '2090-03-01T23:59+13:00'],
  ['in Honolulu', SEOUL, '2090-03-01T00:00-10:00', '2090-03-01T23:59-10:00'],
  ['at home', HONOLULU, '2090-03-01T00:00-10:00', '2090-03-01T23:59-10:00'],
  ['at home', AUCKLAND, '2090-03-01T00:00+13:00', '2090-03-01T23:59+13:00'],
])('an item that was made %s stands on its days for a reader in %s', (_, zone, from_date, to_date) => {
  vi.stubEnv('TZ', zone);
  const item = { from_date, to_date };
  const shown = onOwnDays(item);
  const days = daysOf(item);
  expect([days[0], days.at(-1)]).toEqual([shown.from_date, shown.to_date].map(formatDateDefaultServer));
  // The comparison above only shows that both helpers agree. This one pins the day itself.
  expect(days[0]).toBe('2090-03-01');
});

// Sydney is 11 hours ahead of UTC in summer and 10 in winter. Midnight of 12 April is 14:00 UTC,
// so the first item begins an hour early, at 23:00 on Sunday. The last one ends at 00:59 on
// Monday. Lengths of 23 and 25 hours both round to one day.
test.each([
  ['a Monday reckoned by summer’s offset', '2027-04-11T13:00Z', '2027-04-12T12:59:59.999Z', '2027-04-12'],
  ['a Monday reckoned by winter’s offset', '2027-01-10T14:00Z', '2027-01-11T13:59:59.999Z', '2027-01-11'],
  ['a Sunday of 25 hours', '2027-04-03T13:00Z', '2027-04-04T13:59:59.999Z', '2027-04-04'],
  ['a Sunday of 23 hours', '2027-10-02T14:00Z', '2027-10-03T12:59:59.999Z', '2027-10-03'],
  ['a Sunday that seems to end on Monday', '2027-10-02T14:00Z', '2027-10-03T13:59:59.999Z', '2027-10-03'],
])('where the clocks change, %s is one day', (_, from_date, to_date, day) => {
  vi.stubEnv('TZ', 'Australia/Sydney');
  const shown = onOwnDays({ from_date, to_date });
  expect(daysOf({ from_date, to_date })).toEqual([day]);
  expect([shown.from_date, shown.to_date].map(formatDateDefaultServer)).toEqual([day, day]);
});

// The first two rows are the same task, counted as 3 and as 4 days overdue, since the clocks in
// New York change on 14 March. Both must reach the 16th.
test.each([
  ['from before a change of the clocks', 'America/New_York', '2027-03-12T05:00Z', '2027-03-13T04:59:59.999Z', 3],
  ['counted an hour early', 'America/New_York', '2027-03-12T05:00Z', '2027-03-13T04:59:59.999Z', 4],
  ['from Seoul, in Berlin', 'Europe/Berlin', '2027-03-11T15:00Z', '2027-03-12T14:59:59.999Z', 4],
  ['from Seoul, in New York', 'America/New_York', '2027-03-11T15:00Z', '2027-03-12T14:59:59.999Z', 4],
  ['from Seoul, in Auckland', 'Pacific/Auckland', '2027-03-11T15:00Z', '2027-03-12T14:59:59.999Z', 3],
  ['from Auckland, in Seoul', 'Asia/Seoul', '2027-03-11T11:00Z', '2027-03-12T10:59:59.999Z', 4],
])('an overdue task %s stands on every day up to today', (_, zone, from_date, to_date, overdue_days) => {
  vi.stubEnv('TZ', zone);
  // This time has no offset and so means noon in the zone set above. The zone has to come first.
  vi.useFakeTimers({ now: new Date('2027-03-16T12:00') });
  const days = daysOf({ from_date, to_date, overdue_days });
  // Taking as many dates from the end as there are days allows a start on the 11th or the 12th,
  // but no gap and no other end than today.
  expect(days).toEqual(['11', '12', '13', '14', '15', '16'].slice(-days.length).map(day => `2027-03-${day}`));
  expect(days.length).toBeGreaterThan(4);
});

test('a day’s order: time slots and postponements count today only', () => {
  vi.useFakeTimers({ now: new Date('2024-06-10T12:00') });
  const at = (start_time: string) => ({ times: [{ start_time }] });
  // By default an item spans the whole month with priority B, so it is neither overdue nor timed
  // unless a case says so.
  const item = (id: string, more?: Partial<SortedItem>) => ({
    id,
    title: id,
    priority: 'B',
    from_date: '2024-06-01T00:00Z',
    to_date: '2024-06-30T12:00Z',
    ...more,
  });
  // The finished item also ended on 1 June, and the postponed one also has a slot at 07:00. They
  // show which group wins when two would fit.
  const items = [
    item('done', { priority: 'S', status: { type: 'DONE' }, to_date: '2024-06-01T12:00Z' }),
    item('delayed', { priority: 'A', time_data: { ...at('07:00'), is_delay: true } }),
    item('nine C', { priority: 'C', time_data: at('09:00') }),
    item('nine S', { priority: 'S', time_data: at('09:00') }),
    item('eight E', { priority: 'E', time_data: at('08:00') }),
    item('2 eggs'),
    item('Room 10'),
    item('room 2'),
    item('untitled', { title: '' }),
    item('no priority', { priority: '' }),
    item('overdue', { priority: 'E', to_date: '2024-06-01T12:00Z' }),
  ];
  // Among the timed items 08:00 comes before 09:00 in spite of its priority E, and priority only
  // settles the tie at nine.
  expect(sortVereriziListTask(items, '2024-06-10').join()).toBe(
    'overdue,no priority,room 2,Room 10,untitled,2 eggs,eight E,nine S,nine C,delayed,done',
  );
  // A day later the slots and the postponement no longer count, so these items are ranked by
  // priority among the rest: none, S, A, B, C, E.
  expect(sortVereriziListTask(items, '2024-06-11').join()).toBe(
    'overdue,no priority,nine S,delayed,room 2,Room 10,untitled,2 eggs,nine C,eight E,done',
  );
});

test('a task of yesterday comes first, also where its end lies on today', () => {
  vi.stubEnv('TZ', 'Pacific/Auckland');
  // Midnight in Seoul is 15:00 UTC on the day before, hence `day - 1`.
  const fromSeoul = (id: string, day: number) => {
    const [from_date, to_date] = [`2027-03-${day - 1}T15:00Z`, `2027-03-${day}T14:59:59.999Z`];
    return { id, title: id, priority: 'A', from_date, to_date };
  };
  // Yesterday's task ends at 03:59 on the 16th in Auckland. Both have priority A, and the title
  // would put today's first, so only the overdue group can give this order.
  expect(sortVereriziListTask([fromSeoul('today’s', 16), fromSeoul('yesterday’s', 15)], '2027-03-16')).toEqual([
    'yesterday’s',
    'today’s',
  ]);
});

// 10 March 2024 has 23 hours in Los Angeles, so reckoning in steps of 24 hours could miss a
// midnight.
test('the day after the clocks go forward is not today', () => {
  vi.stubEnv('TZ', 'America/Los_Angeles');
  vi.useFakeTimers({ now: new Date('2024-03-10T12:00') });
  const today = '2024-03-10';
  expect([today, '2024-03-11', undefined].map(isTodayVererizi)).toEqual([true, false, false]);
  // Overdue days win over the distance and may come as text. A missing list day gives a distance
  // of 0, although it didn't count as today above.
  expect(
    [dDayLabel(0, '2024-03-11', today), dDayLabel('2', '2024-03-11', today), dDayLabel(0, undefined, today)].map(
      ({ text }) => text,
    ),
  ).toEqual(['D-1', 'D+2', 'D-0']);
  // The task's own two days last 47 hours and are the 9th and 10th. The overdue day adds the 11th.
  expect(
    daysOf({ from_date: '2024-03-09T08:00:00.000Z', to_date: '2024-03-11T06:59:59.999Z', overdue_days: 1 }),
  ).toEqual(['2024-03-09', '2024-03-10', '2024-03-11']);
});

// Today is moved to the nearest end of the task's days: from the 10th to the 14th, which is 4 days
// off, or back to the 3rd, which is 7. The label shows no sign for the past.
test.each([
  ['is to come', '2024-06-14', '2024-06-16', 'D-4'],
  ['is under way', '2024-06-08', '2024-06-12', 'D-0'],
  ['is done', '2024-06-01', '2024-06-03', 'D-7'],
])('in search results, a task that %s counts from its own day', (_, first, last, label) => {
  // Without an offset these are local times, so the task covers whole days in whatever zone the
  // test runs.
  const task = {
    from_date: new Date(`${first}T00:00`).toISOString(),
    to_date: new Date(`${last}T23:59`).toISOString(),
  };
  expect(dDayLabel(0, nearestDayOf(task, '2024-06-10'), '2024-06-10').text).toBe(label);
});

test.each([
  ['2024-09-17', '2024-09-01', '2024-10-12'],
  ['2024-03-31', '2024-02-25', '2024-04-06'],
])('the month view of %s runs from %s to %s', (day, first, last) => {
  const days = getFullCalendarMonth(day).map(value => value.format('YYYY-MM-DD'));
  expect([days.length, days[0], days.at(-1)]).toEqual([42, first, last]);
});

// A negative month is a leap month: -2 follows the ordinary second one. The new year of 2027 falls
// on 7 February in Korea and a day earlier in Vietnam, so the country must choose the table. Both
// language and country codes are accepted.
test.each([
  ['ko', '2027-02-07', 1, 1],
  ['VN', '2027-02-06', 1, 1],
  ['en', '2027-02-06', 1, 1],
  ['vi', '2007-02-17', 1, 1],
  ['cn', '2007-02-18', 1, 1],
  ['KR', '2024-09-17', 8, 15],
  ['cn', '2023-03-22', -2, 1],
  ['cn', '2033-12-22', -11, 1],
  ['ko', '2012-04-21', -3, 1],
  ['cn', '2012-05-21', -4, 1],
])('in the calendar of %s, %s is month %i, day %i', (country, day, m, d) => {
  expect(getLunarSolarDate(day, country)?.lu).toEqual({ m, d });
});

test('solar terms, and days outside the tables', () => {
  // A term belongs to one day only: 清明 is on 4 April in 2024, and the 5th has none.
  const terms = ['2024-12-21', '2024-02-04', '2024-04-04', '2024-04-05'].map(day => getLunarSolarDate(day, 'cn')?.s);
  expect(terms).toEqual(['冬至', '立春', '清明', undefined]);
  expect(getSolarTermByText('2024-09-22', false, i18n.t)).toBe('Autumn Equinox');
  // The arrow function keeps map's index from being passed as the country. Text that is no date
  // gives undefined as well, not an error.
  expect(['1960-01-01', '2101-01-01', 'soon'].map(day => getLunarSolarDate(day))).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

// Steps after the current one stay grey, even one with a colour of its own, as the third shows
// while the second is current. The first step is orange while it is current and blue once it is
// passed.
test.each([
  ['none', -1, '#E0E0E0 #E0E0E0 #E0E0E0 #E0E0E0'],
  ['the first', 0, '#FB8500 #E0E0E0 #E0E0E0 #E0E0E0'],
  ['the second', 1, '#0095FF #FB8500 #E0E0E0 #E0E0E0'],
  ['the last', 3, '#0095FF #FB8500 #60C5BD #00A379'],
])('the colours of the steps when %s is current', (_, current, colors) => {
  const statuses = [{ id: 'ready' }, { id: 'own' }, { id: 'coloured', color: '#60C5BD' }, { id: 'done' }];
  expect(statuses.map((_step, index) => stepColors(statuses, index, current).fill).join(' ')).toBe(colors);
});

test('statuses without a position go last, and two new ones never share an id', () => {
  // Position 0 is a real position and must not be taken for a missing one.
  const sorted = sortByPosition([{ id: 'none' }, { id: 'second', position: 2 }, { id: 'first', position: 0 }]);
  expect(sorted.map(({ id }) => id)).toEqual(['first', 'second', 'none']);
  const added = newStatusFor([], 7);
  // Both calls come right after each other with the same second argument, so an id made from the
  // clock alone could repeat.
  expect(newStatusFor([added], 7).id).not.toBe(added.id);
});
