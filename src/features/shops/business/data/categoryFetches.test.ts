/*
 * Checks on which days the business categories are due for another fetch, and that the remembered
 * moment doesn't move backwards. A faked clock supplies the present, while the remembered moment
 * goes through the key-value storage that the tests share.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { storage } from '@/core/storage/keyValue';
import {
  getLastFetchBusinessCategories,
  isNeedFetchBusinessCategories,
  setLastFetchBusinessCategories,
} from './categoryFetches';

beforeEach(() => {
  vi.useFakeTimers();
  // A moment left by another test would win over an earlier one set here, since the setter keeps
  // the later.
  for (const key of storage.keys()) storage.delete(key);
});
afterEach(() => vi.useRealTimers());

test.each([
  ['never fetched', undefined, new Date(2026, 0, 5), true],
  ['just after midnight', new Date(2026, 0, 5, 23, 50), new Date(2026, 0, 6, 0, 10), true],
  ['on the same day', new Date(2026, 0, 5, 1), new Date(2026, 0, 5, 23), false],
  ['with a clock that was set back', new Date(2026, 0, 6), new Date(2026, 0, 5), false],
])('the categories are due: %s', (_, last, now, expected) => {
  vi.setSystemTime(now);
  setLastFetchBusinessCategories(last);
  expect(isNeedFetchBusinessCategories()).toBe(expected);
});

test('an earlier fetch that ends late doesn’t count', () => {
  setLastFetchBusinessCategories(new Date(2026, 0, 6));
  setLastFetchBusinessCategories(new Date(2026, 0, 5));
  expect(getLastFetchBusinessCategories()).toBe(new Date(2026, 0, 6).toISOString());
});
