/*
 * Checks that a map mounted while hidden puts off opening and then starts from the merged camera.
 * Visibility is faked on the element prototype, and the library is replaced by a mock.
 */
import { createRef } from 'react';
import { expect, test, vi } from 'vitest';
import { mount, waitToSee } from '@tests/helpers/mount';
import { BrowserMap } from './BrowserMap.web';
import type { MapHandle } from './types';

/**
 * It returns undefined, so nothing from the empty `maplibre-gl` mock gets constructed.
 */
const openLibrary = vi.hoisted(() => vi.fn());
vi.mock('maplibre-gl', () => ({}));
vi.mock('./openLibrary', () => ({ openLibrary, LEVELS_AHEAD: 1 }));
vi.mock('./streets', () => ({}));

test('a hidden map opens once it is seen, where it was told to go in the meantime', async () => {
  let isShown = false;
  HTMLElement.prototype.checkVisibility = () => isShown;
  const map = createRef<MapHandle>();
  const start = { latitude: 37.5, longitude: 127, zoom: 12 };
  const view = await mount(<BrowserMap ref={map} initialCamera={start} label="Map" language="en" />);
  map.current!.moveCamera({ latitude: -37.8, longitude: 145 });
  expect(openLibrary).not.toHaveBeenCalled();

  isShown = true;
  await waitToSee(() => expect(openLibrary).toHaveBeenCalled());
  // Longitude comes first. The move gave no zoom, so the initial 12 stays, less one level ahead:
  // 11.
  expect(openLibrary.mock.lastCall![0]).toMatchObject({ center: [145, -37.8], zoom: 11 });
  await view.unmount();
});
