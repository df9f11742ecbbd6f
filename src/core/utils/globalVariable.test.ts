import { afterEach, beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers();
});
afterEach(() => void vi.useRealTimers());

test('a new start brings the flags back, but not what the device told of itself', async () => {
  const { globalVariable, resetVariable } = await import('./globalVariable');
  globalVariable.insets.bottom = 24;
  globalVariable.isInternetReachable = false;
  globalVariable.groupActive = '7';
  globalVariable.imageUrlsDownloaded.push('a.jpg');
  globalVariable.imageUrlsDownloaded = [];
  resetVariable();
  expect(globalVariable).toMatchObject({
    isInternetReachable: true,
    groupActive: '',
    insets: { bottom: 24, top: 0 },
    imageUrlsDownloaded: ['a.jpg'],
  });
});

test('the keyboard has its last height, be it 0', async () => {
  const { setKeyboardHeight } = await import('@/core/storage/settings');
  setKeyboardHeight(0);
  const { globalVariable } = await import('./globalVariable');
  expect(globalVariable.heightKeyboardShow).toBe(0);
});

test('a double tap counts once', async () => {
  const { passTapGuard } = await import('./globalVariable');
  const tap = () => passTapGuard('disableProductClick');
  expect([tap(), tap()]).toEqual([true, false]);
  vi.advanceTimersByTime(999);
  expect(tap()).toBe(false);
  vi.advanceTimersByTime(1);
  expect(tap()).toBe(true);
});
