/*
 * Checks where a map opens while the device's position is awaited, when there is none, and when a
 * place is given. The mocked location call stores its `resolve` and the hook's `mayExplain` in
 * `device`, so a test decides when a position comes and asks for itself whether a refusal may be
 * explained.
 */
import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Position } from '@/core/platform/position/types';
import { DEFAULT_LOCATION } from '@/core/utils/globalVariable';
import { mountHook } from '@tests/helpers/mount';
import { useInitialLocation } from './useInitialLocation';

/**
 * Vitest moves `vi.mock` above the imports, so the object its factories use has to be hoisted as
 * well.
 */
const device = vi.hoisted(() => ({
  answer: (() => {}) as (position?: Position) => void,
  mayExplain: (): boolean => false,
  isScreenInFront: true,
}));
vi.mock('@react-navigation/core', async load => ({
  ...(await load<object>()),
  useIsFocused: () => device.isScreenInFront,
}));
vi.mock('@/core/utils/actions/location', () => ({
  getCurrentLocationWithPermission: (mayExplain: () => boolean) =>
    new Promise<Position | undefined>(resolve => {
      device.answer = resolve;
      device.mayExplain = mayExplain;
    }),
}));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const here = { latitude: -37.77, longitude: 144.96 };

test('a position that takes its time doesn’t keep the map closed, and still counts when it comes', async () => {
  const hook = await mountHook(useInitialLocation, undefined);
  expect(hook.current().locationState).toBeUndefined();
  // Exactly the hook's `PATIENCE`, after which the fallback fills the state that is still absent.
  await act(() => vi.advanceTimersByTimeAsync(3000));
  expect(hook.current().locationState).toEqual(DEFAULT_LOCATION);
  // A late position wins because it stands before `current` in the hook's `??` chain.
  await act(async () => device.answer(here));
  expect(hook.current().locationState).toEqual(here);
});

test('without a position the map opens at its usual place', async () => {
  const hook = await mountHook(useInitialLocation, undefined);
  await act(async () => device.answer());
  expect(hook.current().locationState).toEqual(DEFAULT_LOCATION);
});

test('a given place needs no position', async () => {
  const hook = await mountHook(useInitialLocation, here);
  expect(hook.current().locationState).toEqual(here);
});

// The flag behind this belongs to the module and isn't reset between mounts, so the order of the
// steps matters: both hidden maps must ask before the first one that is allowed to explain.
test('a refusal is explained once, by a map that is in front', async () => {
  device.isScreenInFront = false;
  await mountHook(useInitialLocation, undefined);
  expect(device.mayExplain()).toBe(false);
  device.isScreenInFront = true;
  await mountHook((isInView: boolean) => useInitialLocation(undefined, isInView), false);
  expect(device.mayExplain()).toBe(false);
  await mountHook(useInitialLocation, undefined);
  expect([device.mayExplain(), device.mayExplain()]).toEqual([true, false]);
  await mountHook(useInitialLocation, undefined);
  expect(device.mayExplain()).toBe(false);
});
