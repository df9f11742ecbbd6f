/*
 * Checks the polling with a fake clock and a fake `fetch`: which statuses end it, and when it
 * gives up.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { waitForDocument } from './waitForDocument';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** The last status is given again and again. */
function answerWith(...statuses: number[]) {
  // Makes a new response per call, since a body can be read only once. The body is null because a
  // 204 response may not have one.
  const fetch = vi.fn(async () => new Response(null, { status: statuses.length > 1 ? statuses.shift() : statuses[0] }));
  vi.stubGlobal('fetch', fetch);
  return fetch;
}

test.each([
  ['a document that is ready', [200], true, 1],
  ['one that takes a moment', [204, 204, 200], true, 3],
  ['one that never comes', [204], false, 10],
  ['one that the viewer refuses', [404], false, 1],
])('%s', async (_, statuses, isShown, requests) => {
  const fetch = answerWith(...statuses);
  const result = waitForDocument('https://viewer.example', new AbortController().signal);
  // There is a pause between requests but none before the first, so 3 requests take 2000 ms.
  await vi.advanceTimersByTimeAsync((requests - 1) * 1000);
  expect(fetch).toHaveBeenCalledTimes(requests);
  await expect(result).resolves.toBe(isShown);
});

test('polling stops once the screen has closed', async () => {
  const fetch = answerWith(204);
  const screen = new AbortController();
  const result = waitForDocument('https://viewer.example', screen.signal);
  // Requests go out at 0 and 1000 ms, so the abort falls into the second pause and no third
  // follows.
  await vi.advanceTimersByTimeAsync(1500);
  screen.abort();
  await vi.advanceTimersByTimeAsync(5000);
  await expect(result).resolves.toBe(false);
  expect(fetch).toHaveBeenCalledTimes(2);
});
