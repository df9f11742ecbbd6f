/*
 * Checks that camera moves made before the map's library has arrived aren't lost. The store behind
 * `mapCode` is replaced by one that the test fills itself, which fixes the order: mount, two
 * moves, then the library.
 */
import { act, createRef, useImperativeHandle } from 'react';
import { expect, test, vi } from 'vitest';
import type { MapHandle, MapViewProps } from '@/core/platform/map/types';
import { mount } from '@tests/helpers/mount';
import { MapView } from './MapView';

/**
 * `vi.mock` runs before the imports, so what its factory shares with the test has to come from
 * `vi.hoisted`. `arrive` does nothing until the factory has put the store's setter in its place.
 */
const library = vi.hoisted(() => ({ arrive: (_code: object) => {} }));
vi.mock('../data/mapCode', async () => {
  const { createStore } = await import('zustand/vanilla');
  const state = createStore<{ value?: object }>(() => ({}));
  library.arrive = value => state.setState({ value });
  return { mapCode: { state }, loadMap() {} };
});

test('a map that is told where to go while its library loads opens there, and obeys from then on', async () => {
  const map = createRef<MapHandle>();
  const view = await mount(<MapView ref={map} initialCamera={{ latitude: 37.5, longitude: 127, zoom: 12 }} />);
  await act(async () => map.current!.moveCamera({ zoom: 15 }));
  await act(async () => map.current!.moveCamera({ latitude: -37.8, longitude: 145 }));

  const opened = vi.fn();
  const handle = { moveCamera: vi.fn() };
  function DeviceMap({ ref, initialCamera }: MapViewProps) {
    useImperativeHandle(ref, () => handle);
    opened(initialCamera);
    return null;
  }
  await act(async () => library.arrive({ MapView: DeviceMap }));
  expect(opened).toHaveBeenLastCalledWith({ latitude: -37.8, longitude: 145, zoom: 15 });
  // The ref has changed hands: later moves go straight to the library's map.
  expect(map.current).toBe(handle);
  await view.unmount();
});
