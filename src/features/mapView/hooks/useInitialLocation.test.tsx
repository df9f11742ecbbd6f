import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Position } from '@/core/platform/position/types';
import { DEFAULT_LOCATION } from '@/core/utils/globalVariable';
import { mountHook } from '@tests/helpers/mount';
import { useInitialLocation } from './useInitialLocation';

const device = vi.hoisted(() => ({ answer: (() => {}) as (position?: Position) => void }));
vi.mock('@/core/utils/actions/location', () => ({
  getCurrentLocationWithPermission: () =>
    new Promise<Position | undefined>(resolve => {
      device.answer = resolve;
    }),
}));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const here = { latitude: -37.77, longitude: 144.96 };

test('a position that takes its time doesn’t keep the map closed, and still counts when it comes', async () => {
  const hook = await mountHook(useInitialLocation, undefined);
  expect(hook.current().locationState).toBeUndefined();
  await act(() => vi.advanceTimersByTimeAsync(3000));
  expect(hook.current().locationState).toEqual(DEFAULT_LOCATION);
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
