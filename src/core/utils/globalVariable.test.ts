/*
 * Checks what a reset keeps and how long a tap guard blocks.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

// Flags live in the module, so each test imports it anew and starts from the defaults.
beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers();
});
afterEach(() => void vi.useRealTimers());

test('a reset restores the flags, but keeps the values that describe the device', async () => {
  const { globalVariable, resetVariable } = await import('./globalVariable');
  globalVariable.insets.bottom = 24;
  globalVariable.isInternetReachable = false;
  globalVariable.groupActive = '7';
  globalVariable.imageUrlsDownloaded.push('a.jpg');
  // The reset brings back the module's own array, which holds the pushed "a.jpg", not this
  // replacement.
  globalVariable.imageUrlsDownloaded = [];
  resetVariable();
  expect(globalVariable).toMatchObject({
    isInternetReachable: true,
    groupActive: '',
    insets: { bottom: 24, top: 0 },
    imageUrlsDownloaded: ['a.jpg'],
  });
});

test('a double tap counts once', async () => {
  const { passTapGuard } = await import('./globalVariable');
  const tap = () => passTapGuard('disableProductClick');
  expect([tap(), tap()]).toEqual([true, false]);
  // The guard opens at exactly 1000 ms, so 999 still blocks.
  vi.advanceTimersByTime(999);
  expect(tap()).toBe(false);
  vi.advanceTimersByTime(1);
  expect(tap()).toBe(true);
});
