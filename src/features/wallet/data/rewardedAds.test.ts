/*
 * Drives keepAdLoaded with a fake ad and fake timers, so that its delays can be stepped through
 * exactly. The fake keeps one listener for each event; a load fires loaded by itself after the
 * given time, while the tests fire closed and failed by hand.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { RewardedAd } from '@/core/platform/advertising/types';
import { keepAdLoaded } from './rewardedAds';

/** An ad that takes this long to load. Each `load` counts. */
function fakeAd(loadingTime: number) {
  const listeners: Record<string, () => void> = {};
  const on = (event: string) => (listener: (error: Error) => void) => {
    listeners[event] = () => listener(new Error(event));
    // Unsubscribing removes the listener, and the optional call in load then makes a late loaded
    // event harmless.
    return () => delete listeners[event];
  };
  const load = vi.fn(() => void setTimeout(() => listeners.loaded?.(), loadingTime));
  const ad = { load, show: vi.fn(async () => {}), onLoaded: on('loaded'), onEarnedReward: on('earned') };
  return { listeners, ad: { ...ad, onClosed: on('closed'), onFailed: on('failed') } satisfies RewardedAd };
}

const nothing = { onEarned: () => {}, onChange: () => {} };

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('an ad that loads while the person waits is shown, and the next one is loaded after it', async () => {
  const { ad, listeners } = fakeAd(900);
  const kept = keepAdLoaded(ad, nothing);
  const shown = kept.show();
  // The press calls load at 0 ms and the ad arrives at 900. The check at 800 finds nothing, the
  // one at 1000 does.
  await vi.advanceTimersByTimeAsync(800);
  expect(ad.show).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(200);
  expect(ad.show).toHaveBeenCalled();
  expect(await shown).toBe(true);

  await vi.advanceTimersByTimeAsync(1000);
  // The load planned at the start has also run by now. Clearing the count leaves only the one that
  // follows the closing.
  ad.load.mockClear();
  listeners.closed!();
  await vi.advanceTimersByTimeAsync(1000);
  expect(ad.load).toHaveBeenCalledOnce();
});

test('one bad moment is not the end: a press that finds no ad asks for another', async () => {
  const { ad, listeners } = fakeAd(60_000);
  const kept = keepAdLoaded(ad, nothing);
  await vi.advanceTimersByTimeAsync(1000);
  listeners.failed!();
  ad.load.mockClear();
  const shown = kept.show();
  // Ten checks, 200 ms apart, reach the limit of 2000 ms and give up, long before the load of 60
  // seconds ends.
  await vi.advanceTimersByTimeAsync(2000);
  expect(await shown).toBe(false);
  expect(ad.load).toHaveBeenCalledOnce();
});

test('after the tab has closed, nothing is loaded any more', async () => {
  const { ad } = fakeAd(0);
  // Stopping at once cancels the first load, which was due after 1000 ms.
  keepAdLoaded(ad, nothing).stop();
  await vi.advanceTimersByTimeAsync(5000);
  expect(ad.load).not.toHaveBeenCalled();
});
