/*
 * Checks which place `usePlaceUnderPin` selects, and when it reports that it is still asking,
 * while answers arrive late or out of order. The device position and the geocoding service are
 * replaced, and each question stays open until the test answers it by latitude. `openPicker`
 * mounts the hook with a fake map and returns the helpers that the tests share.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import type { Position } from '@/core/platform/position/types';
import type { GeoModel } from '@/core/utils/actions/location';
import { mountHook } from '@tests/helpers/mount';
import type { KnownLocation } from '../functions/pickedLocation';
import { usePlaceUnderPin } from './usePlaceUnderPin';

/**
 * Vitest lifts `vi.mock` above the imports, so what the factories use has to be created by
 * `vi.hoisted`.
 */
const device = vi.hoisted(() => ({ position: undefined as Position | undefined }));
/**
 * Open questions by latitude. Answered ones stay in the map, so `answers.size` counts the
 * different latitudes asked for since `openPicker`.
 */
const answers = vi.hoisted(() => new Map<number, (place: GeoModel) => void>());
vi.mock('@/core/utils/actions/location', async importActual => ({
  ...(await importActual<object>()),
  getCurrentLocationWithPermission: async () => device.position,
}));
// No last known location: without a usable place, the hook starts at `DEFAULT_LOCATION`.
vi.mock('@/core/store/store', () => ({ useAppSelector: () => undefined }));
vi.mock('../data/geoService', () => ({
  convertLatLongToAddress: (latitude: number) => new Promise<GeoModel>(resolve => void answers.set(latitude, resolve)),
}));

const at = (latitude: number) => ({ latitude, longitude: 127, latitudeDelta: 0.01, longitudeDelta: 0.01 });

async function openPicker(location?: KnownLocation, position?: Position) {
  device.position = position;
  answers.clear();
  const moveCamera = vi.fn();
  const hook = await mountHook(usePlaceUnderPin, { current: { moveCamera } }, location);
  // Answers the question for this latitude, and does nothing if there was none. `act` lets the
  // state updates after the awaited answer finish.
  const name = (latitude: number, text: string) =>
    act(async () => answers.get(latitude)?.({ latitude, longitude: 127, name: text }));
  const state = () => [hook.current().selection.name, hook.current().isAsking];
  return { hook, name, state, moveCamera };
}

test('a saved place stays where it is, even if the device knows where it stands', async () => {
  const saved = { latitude: 37, longitude: 127, name: 'Home', detail_address: 'Flat 302', ward: null };
  const { state, moveCamera } = await openPicker(saved, { latitude: 10, longitude: 10 });
  expect([state(), moveCamera.mock.calls, answers.size]).toEqual([['Home', false], [], 0]);
});

// A second question would empty the name again, so the expected 'Home' also shows that resting on
// the same spot asks nothing.
test('a place without a name is asked for it once', async () => {
  const { name, state, hook } = await openPicker({ latitude: 37, longitude: 127 });
  await name(37, 'Home');
  await act(async () => hook.current().onRest(at(37)));
  expect([state(), answers.size]).toEqual([['Home', false], 1]);
});

// The answer for 38 comes after 39 was asked, so it is dropped: the name stays undefined and
// `isAsking` stays true.
test('the map can’t be saved while it moves, nor until the newest answer is in', async () => {
  const { name, state, hook } = await openPicker({ latitude: 37, longitude: 127, name: 'Home' });
  await act(async () => hook.current().onMove(at(37.5)));
  expect(state()[1]).toBe(true);
  await act(async () => hook.current().onRest(at(38)));
  await act(async () => hook.current().onRest(at(39)));
  await name(38, 'The place before last');
  expect(state()).toEqual([undefined, true]);
  await name(39, 'The last place');
  expect(state()).toEqual(['The last place', false]);
});

// `take` makes the question for 38 outdated. The last `onRest` is the camera arriving at the place
// taken, which must not start a lookup.
test('a place from the search isn’t replaced by an answer that was still out', async () => {
  const { name, state, hook } = await openPicker({ latitude: 37, longitude: 127, name: 'Home' });
  await act(async () => hook.current().onRest(at(38)));
  await act(async () => hook.current().take({ latitude: 16, longitude: 108, name: 'Da Nang' }));
  await name(38, 'Too late');
  await act(async () => hook.current().onRest({ ...at(16), longitude: 108 }));
  expect(state()).toEqual(['Da Nang', false]);
});

// A latitude alone is no place, so the given location is passed over. Resting on the starting
// point counts as the same place and asks nothing.
test('without a place and without a position, nothing can be saved until the map is moved', async () => {
  const { name, state, hook } = await openPicker({ latitude: 37 });
  await act(async () => hook.current().onRest({ ...at(0), ...hook.current().selection }));
  expect([state(), answers.size]).toEqual([[undefined, false], 0]);
  await act(async () => hook.current().onRest(at(38)));
  await name(38, 'Found');
  expect(state()).toEqual(['Found', false]);
});
