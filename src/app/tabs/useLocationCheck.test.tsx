/*
 * Runs one mounted location check three times from the same coordinates, with only the user id
 * changing. Permission and position are fixed, so the number of reports depends on the remembered
 * position alone.
 */
import { expect, test, vi } from 'vitest';
import { setAcceptLocation } from '@/core/storage/settings';
import { setUid } from '@/core/storage/signInKeys';
import { mountHook } from '@tests/helpers/mount';
import { useLocationCheck } from './useLocationCheck';

const { report } = vi.hoisted(() => ({ report: vi.fn() }));
vi.mock('@/core/store/store', () => ({ useAppDispatch: () => () => {} }));
vi.mock('@/core/utils/actions/permissions', () => ({ isGrantedLocationPermission: async () => true }));
vi.mock('@/core/utils/actions/location', () => ({
  getCurrentLocation: async () => ({ latitude: 16, longitude: 108 }),
}));
vi.mock('@/core/utils/actions/useUpdateLocation', () => ({
  useUpdateLocation: () => ({ updateUserLocation: report }),
}));

test('a person who stays where they are is reported once, and so is the next person there', async () => {
  setAcceptLocation(true);
  const { current, unmount } = await mountHook(useLocationCheck);
  // The numbers are running totals: ada's first check reports, her second is 0 km away and adds
  // nothing, and bo's reports again despite the same place.
  for (const [uid, reports] of [
    ['ada', 1],
    ['ada', 1],
    ['bo', 2],
  ] as const) {
    setUid(uid);
    await current()();
    expect(report).toHaveBeenCalledTimes(reports);
  }
  await unmount();
});
