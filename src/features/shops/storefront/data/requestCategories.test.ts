/*
 * Checks with fake timers that requests for the categories are merged and can be withdrawn.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { requestCategories } from './requestCategories';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('several components cost one request, and one that goes away doesn’t take the others’', () => {
  const dispatch = vi.fn();
  const withdraw = requestCategories(dispatch);
  vi.advanceTimersByTime(300);
  const withdrawOther = requestCategories(dispatch);
  withdraw();
  // The second call at 300 ms restarted the wait of 400 ms, so the request is due at 700 ms, and
  // this stops at 699.
  vi.advanceTimersByTime(399);
  expect(dispatch).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(dispatch).toHaveBeenCalledTimes(1);
  withdrawOther();

  requestCategories(dispatch)();
  vi.advanceTimersByTime(1000);
  expect(dispatch).toHaveBeenCalledTimes(1);
});
