import { act, createRef, useImperativeHandle } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { MapViewProps } from '@/core/platform/map/types';
import { mount } from '@tests/helpers/mount';
import { ClusterMapView, type ClusterMapHandle } from './ClusterMapView';

const map = vi.hoisted(() => ({ moveCamera: vi.fn(), drag: () => {} }));
vi.mock('./MapView', () => ({
  MapView({ ref, onDrag }: MapViewProps) {
    useImperativeHandle(ref, () => ({ moveCamera: map.moveCamera }) as never);
    map.drag = () => onDrag?.();
    return null;
  },
  MapMarkerView: () => null,
}));
vi.mock('./CompassIcon', () => ({ CompassIcon: () => null }));
vi.mock('./MapZoomSlider', () => ({ MapZoomSlider: () => null }));
beforeEach(() => void map.moveCamera.mockClear());

const seoul = { latitude: 37.5, longitude: 127 };
const melbourne = { latitude: -37.8, longitude: 145 };

async function openMap() {
  const handle = createRef<ClusterMapHandle>();
  const draw = (initLocation: typeof seoul) => (
    <ClusterMapView ref={handle} fetchData={() => []} initLocation={initLocation} onMarkerPressed={() => {}} />
  );
  const view = await mount(draw(seoul));
  map.moveCamera.mockClear();
  return { handle: handle.current!, learnPosition: () => view.render(draw(melbourne)), close: view.unmount };
}

test('a position that comes late moves the map, but not away from where somebody has dragged it', async () => {
  const untouched = await openMap();
  await untouched.learnPosition();
  expect(map.moveCamera).toHaveBeenCalledWith(melbourne, 0);
  await untouched.close();

  const dragged = await openMap();
  await act(async () => map.drag());
  await dragged.learnPosition();
  expect(map.moveCamera).not.toHaveBeenCalled();
  await dragged.close();
});

test('a large cluster comes to stand above the middle, where no panel covers it', async () => {
  const { handle, close } = await openMap();
  handle.moveToCluster(seoul, true);
  const [{ latitude, longitude }] = map.moveCamera.mock.lastCall!;
  expect(latitude).toBeLessThan(seoul.latitude);
  expect(longitude).toBe(seoul.longitude);
  await close();
});
