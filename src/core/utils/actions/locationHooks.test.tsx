import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { permissions } from '@/core/platform/permissions';
import { position } from '@/core/platform/position';
import { storage } from '@/core/storage/keyValue';
import { HOME_ADDRESS_SELECTED } from '@/core/storage/settings';
import { mountHook } from '@tests/helpers/mount';
import { useLocationPermission } from './useLocationPermission';
import { useSelectedLocation } from './useSelectedLocation';

test('the home area lies in Korea until the person says otherwise', async () => {
  const home = await mountHook(useSelectedLocation);
  expect(home.current().selectedLocation).toEqual({ country: 'KR' });
  expect(JSON.parse(storage.get(HOME_ADDRESS_SELECTED)!)).toEqual({ country: 'KR' });

  const other = await mountHook(useSelectedLocation);
  await act(async () => other.current().setSelectedLocation({ country: 'VN', provinces: [4] }));
  expect(home.current().selectedLocation).toEqual({ country: 'VN', provinces: [4] });
  await act(async () => storage.set(HOME_ADDRESS_SELECTED, '{"country":"","provinces":[5]}'));
  expect(home.current().selectedLocation).toEqual({ country: 'KR', provinces: [5] });
});

test('the position counts as allowed until it has been looked up', async () => {
  vi.spyOn(position, 'isServiceOn').mockResolvedValue(true);
  let answer: (result: 'denied') => void = () => {};
  vi.spyOn(permissions, 'check').mockReturnValue(new Promise(resolve => void (answer = resolve)));
  const hook = await mountHook(useLocationPermission);
  expect(hook.current().isGranted).toBe(true);
  await act(async () => answer('denied'));
  expect(hook.current().isGranted).toBe(false);

  vi.spyOn(permissions, 'request').mockResolvedValue('granted');
  const callback = vi.fn();
  await act(async () => hook.current().requestPermission(callback));
  expect([callback.mock.calls, hook.current().isGranted]).toEqual([[[true]], true]);
});
