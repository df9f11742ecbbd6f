import { afterEach, beforeEach, expect, test, vi, type MockInstance } from 'vitest';
import { socialApi } from '@/core/network/services/registry';
import { permissions } from '@/core/platform/permissions';
import { position } from '@/core/platform/position';
import { PositionError, PositionErrorCode, type Positioning } from '@/core/platform/position/types';
import { setAcceptLocation } from '@/core/storage/settings';
import { setToken } from '@/core/storage/signInKeys';
import { haversineDistanceKm } from '../distance';
import { openModals } from '../feedback';
import {
  convertGeoModelToAddress,
  getCurrentLocation,
  getCurrentLocationWithPermission,
  getSmartLocation,
} from './location';
import { useUpdateLocation } from './useUpdateLocation';

const { PERMISSION_DENIED, TIMEOUT } = PositionErrorCode;
const seoul = { latitude: 37.57, longitude: 126.98 };
const late = new PositionError(TIMEOUT);

let current: MockInstance<Positioning['current']>;
beforeEach(() => {
  vi.useFakeTimers();
  current = vi.spyOn(position, 'current');
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('a time-out is worth another try, up to three in all; a refusal is not', async () => {
  const fix = { ...seoul, altitude: 30 };
  current.mockRejectedValueOnce(late).mockRejectedValueOnce(late).mockResolvedValueOnce(fix);
  expect(await getCurrentLocation({ timeout: 500, enableHighAccuracy: true })).toEqual(seoul);
  expect(current).toHaveBeenLastCalledWith({ enableHighAccuracy: false, timeout: 500, maximumAge: 600_000 });

  current.mockReset().mockRejectedValue(late);
  expect(await getCurrentLocation()).toBeUndefined();
  expect(current).toHaveBeenCalledTimes(3);

  current.mockReset().mockRejectedValue(new PositionError(PERMISSION_DENIED));
  expect(await getCurrentLocation()).toBeUndefined();
  expect(current).toHaveBeenCalledTimes(1);
});

type Watch = Parameters<Positioning['watch']>;

function watched(begin: (onPosition: Watch[1], onError: Watch[2]) => void) {
  const stop = vi.fn();
  vi.spyOn(position, 'watch').mockImplementation((_, onPosition, onError) => {
    begin(onPosition, onError);
    return stop;
  });
  return stop;
}

test.each<[string, Parameters<typeof watched>[0], object | undefined]>([
  [
    'the first report counts',
    report => void setTimeout(() => [seoul, { latitude: 0, longitude: 0 }].forEach(report)),
    seoul,
  ],
  ['a report that comes at once', report => report(seoul), seoul],
  ['errors lead to a single fix', (_, fail) => [late, late].forEach(fail), seoul],
  ['silence ends after 15 seconds', () => {}, undefined],
])('quick position: %s', async (_, begin, expected) => {
  current.mockResolvedValue(seoul);
  const stop = watched(begin);
  const found = getSmartLocation();
  await vi.advanceTimersByTimeAsync(15_000);
  expect(await found).toEqual(expected);
  expect(stop).toHaveBeenCalled();
  expect(current.mock.calls.length).toBeLessThan(2);
  expect(vi.getTimerCount()).toBe(0);
});

test('without the permission there is an explanation and no position', async () => {
  vi.spyOn(permissions, 'request').mockResolvedValue('denied');
  expect(await getCurrentLocationWithPermission()).toBeUndefined();
  expect([openModals.getState().length, current.mock.calls]).toEqual([1, []]);
});

test('the position is sent for a signed-in user who has not withdrawn consent', async () => {
  const report = vi.spyOn(socialApi, 'updateLocation').mockRejectedValue(new Error('offline'));
  const { updateUserLocation } = useUpdateLocation();
  await updateUserLocation(seoul);
  expect(report).not.toHaveBeenCalled();
  setToken('token');
  await updateUserLocation(seoul);
  expect(report).toHaveBeenCalledExactlyOnceWith(seoul);
  setAcceptLocation(false);
  await updateUserLocation(seoul);
  expect(report).toHaveBeenCalledOnce();
});

test.each([
  [[37, 127, 37, 127], 0],
  [[37, 127, 38, 127], 111.19],
  [[0, 179.5, 0, -179.5], 111.19],
  [[-87.5, 0, 87.5, 180], 20015.09],
] as const)('distance between %j', ([a, b, c, d], kilometres) => {
  expect(haversineDistanceKm(a, b, c, d)).toBeCloseTo(kilometres, 2);
});

test('a place without a ward has none', () => {
  const place = convertGeoModelToAddress({ ...seoul, country_id: 'KR', province_id: 1, ward_id: null, name: 'Home' });
  expect(place).toEqual({ ...seoul, country: 'KR', province: 1, name: 'Home' });
});
