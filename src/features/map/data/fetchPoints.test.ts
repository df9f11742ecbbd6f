import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { RequestFailure } from '@/core/network/failure';
import { toastRef } from '@/core/utils/feedback';
import { fetchPoints } from './fetchPoints';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  toastRef.current = null;
});

test('a map that could not be filled shows its points once the line is better, and complains once', async () => {
  const shown: string[] = [];
  toastRef.current = { show: ({ title }) => shown.push(title), hide: () => {} };
  const onLate = vi.fn();
  const busy = new RequestFailure('status', { message: 'The server is busy' });
  const ask = vi.fn().mockRejectedValueOnce(busy).mockRejectedValueOnce(busy).mockResolvedValue(['a shop']);

  // The first failure already resolves the promise with undefined, so the caller isn't kept
  // waiting; the two later tries run on while the clock is advanced.
  expect(await fetchPoints('map', ask, onLate)).toBeUndefined();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(ask).toHaveBeenCalledTimes(3);
  expect(onLate).toHaveBeenCalledTimes(1);
  expect(shown).toEqual(['The server is busy']);
});
