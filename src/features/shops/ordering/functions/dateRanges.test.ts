/*
 * Checks the starting ranges and the steps between neighbours at awkward dates, such as a Sunday,
 * a February and a leap year.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { DateRangeType } from '../constants/dateRangeType';
import { getDefaultRange, getNextRange, getPreviousRange } from './dateRanges';

afterEach(() => vi.useRealTimers());

const range = (fromDate: string, toDate: string) => ({ fromDate, toDate });

test.each<[string, DateRangeType, object]>([
  ['a Sunday belongs to the week that ends', 'WEEK', range('2026-03-23', '2026-03-29')],
  ['a month', 'MONTH', range('2026-03-01', '2026-03-31')],
  ['a year', 'YEAR', range('2026-01-01', '2026-12-31')],
  ['a picked range stays', 'OTHER', range('2026-01-05', '2026-01-07')],
])('the range that a tab starts with: %s', (_, type, expected) => {
  // A Sunday at noon. Weeks run from Monday to Sunday, so this day closes the week that began on
  // the 23rd.
  vi.useFakeTimers({ now: new Date(2026, 2, 29, 12) });
  expect(getDefaultRange(type, range('2026-01-05', '2026-01-07'))).toEqual(expected);
});

// Each row holds the type and then three ranges in a row; both arrows start from the middle one.
// For OTHER the length in days is kept, so the range before March 1 to 31 begins on January 29,
// not on the first of a month.
test.each<[DateRangeType, ...[string, string][]]>([
  ['WEEK', ['2026-03-23', '2026-03-29'], ['2026-03-30', '2026-04-05'], ['2026-04-06', '2026-04-12']],
  ['MONTH', ['2026-01-01', '2026-01-31'], ['2026-02-01', '2026-02-28'], ['2026-03-01', '2026-03-31']],
  ['YEAR', ['2023-01-01', '2023-12-31'], ['2024-01-01', '2024-12-31'], ['2025-01-01', '2025-12-31']],
  ['OTHER', ['2026-01-29', '2026-02-28'], ['2026-03-01', '2026-03-31'], ['2026-04-01', '2026-05-01']],
  ['OTHER', ['2026-03-01', '2026-03-01'], ['2026-03-02', '2026-03-02'], ['2026-03-03', '2026-03-03']],
])('the arrows of %s lead to the neighbouring ranges', (type, before, current, after) => {
  expect(getPreviousRange(type, range(...current!))).toEqual(range(...before!));
  expect(getNextRange(type, range(...current!))).toEqual(range(...after!));
});
