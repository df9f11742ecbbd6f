import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { nextGeneration } from '@/core/utils/generation';
import { offlineFailure, RequestFailure } from './failure';
import { keepTrying, tryAgainNow } from './keepTrying';

const pull = vi.fn(async () => {});

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  pull.mockReset().mockRejectedValue(offlineFailure());
});
afterEach(() => {
  nextGeneration();
  vi.useRealTimers();
});

test('what fails is tried again at growing intervals and when the connection is back, until it succeeds', async () => {
  await keepTrying('news', pull);
  await vi.advanceTimersByTimeAsync(2000);
  await vi.advanceTimersByTimeAsync(9999);
  expect(pull).toHaveBeenCalledTimes(2);
  tryAgainNow();
  expect(pull).toHaveBeenCalledTimes(3);

  await vi.advanceTimersByTimeAsync(2000);
  expect(pull).toHaveBeenCalledTimes(4);
  pull.mockResolvedValue();
  tryAgainNow();
  await vi.advanceTimersByTimeAsync(3_600_000);
  tryAgainNow();
  expect(pull).toHaveBeenCalledTimes(5);
});

test.each([
  ['the server refuses it', () => pull.mockRejectedValue(new RequestFailure('refused', { code: 403 }))],
  ['the person has signed out', () => void nextGeneration()],
  ['newer work of the same name has begun', () => void keepTrying('news', async () => {})],
])('nothing is tried again once %s', async (_, end) => {
  await keepTrying('news', pull);
  end();
  tryAgainNow();
  await vi.advanceTimersByTimeAsync(0);
  const calls = pull.mock.calls.length;
  await vi.advanceTimersByTimeAsync(3_600_000);
  tryAgainNow();
  expect(pull).toHaveBeenCalledTimes(calls);
});
