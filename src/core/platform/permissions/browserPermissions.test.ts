/*
 * Checks that overlapping requests for one permission share a single prompt, using a fake browser
 * in which a second prompt refuses the first.
 */
import { setImmediate } from 'node:timers/promises';
import { afterEach, expect, test, vi } from 'vitest';
import { permissions } from './index.web';

afterEach(() => vi.unstubAllGlobals());

test('two screens that want the location at once both get the person’s answer', async () => {
  let question: { allow: () => void; close: () => void } | undefined;
  /** As in Firefox, where a new question closes the open one, which then counts as refused. */
  const getCurrentPosition = (allow: () => void, onError: (error: object) => void) => {
    question?.close();
    question = { allow, close: () => onError({ code: 1, PERMISSION_DENIED: 1 }) };
  };
  // The state stays at "prompt" and no change is fired, so the answer can only come through
  // `getCurrentPosition`.
  const status = Object.assign(new EventTarget(), { state: 'prompt' });
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition }, permissions: { query: async () => status } });

  const first = permissions.request('ACCESS_FINE_LOCATION');
  // Lets the first request get past its status queries and open its question before the second
  // begins.
  await setImmediate();
  const second = permissions.request('ACCESS_FINE_LOCATION');
  await setImmediate();
  question!.allow();
  expect(await Promise.all([first, second])).toEqual(['granted', 'granted']);
});
