import { expect, test } from 'vitest';
import { isInWindow, windowAround } from './fetchWindow';
import { gridSpan, monthOf, moveToMonth, PAGE_COUNT, pageOf, weeksOf } from './monthGrid';

test('every month of the picker has a page', () => {
  expect([pageOf('2000-01-31'), pageOf('2050-12-01'), pageOf('1999-05-05'), pageOf('2060-01-01')]).toEqual([
    0,
    PAGE_COUNT - 1,
    0,
    PAGE_COUNT - 1,
  ]);
  for (let page = 0; page < PAGE_COUNT; page += 1) expect(pageOf(monthOf(page))).toBe(page);
});

test('a month shows six weeks from Sunday, with the days around it', () => {
  const weeks = weeksOf('2027-02-10');
  expect(weeks.map(week => week.map(({ day, disabled }) => (disabled ? `(${day})` : day)).join(' '))).toEqual([
    '(31) 1 2 3 4 5 6',
    '7 8 9 10 11 12 13',
    '14 15 16 17 18 19 20',
    '21 22 23 24 25 26 27',
    '28 (1) (2) (3) (4) (5) (6)',
    '(7) (8) (9) (10) (11) (12) (13)',
  ]);
  expect(gridSpan('2027-02-10')).toEqual({ first: '2027-01-31', last: '2027-03-13' });
});

test.each([
  ['the day stays', '2027-03-15', new Date(2028, 4, 1), '2028-05-15'],
  ['a shorter month ends earlier', '2027-01-31', new Date(2028, 1, 1), '2028-02-29'],
  ['a date that the store has kept as text', new Date(2027, 2, 31).toISOString(), new Date(2027, 3, 30), '2027-04-30'],
])('moving to another month: %s', (_, date, wanted, moved) => {
  expect(moveToMonth(date, wanted)).toBe(moved);
});

test.each([
  ['the middle', '2026-07-15', true],
  ['a day before the end', '2027-07-14', true],
  ['the end itself', '2027-07-15', false],
  ['beyond the start', '2025-07-01', false],
])('two years are held around a day: %s', (_, date, isHeld) => {
  expect(isInWindow(windowAround('2026-07-15'), date)).toBe(isHeld);
});
