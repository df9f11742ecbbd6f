import { act, createRef, useImperativeHandle } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { regionAt } from '@/core/platform/map/geometry';
import type { MapViewProps } from '@/core/platform/map/types';
import { SCREEN_HEIGHT, SCREEN_WIDTH } from '@/core/ui/sizes';
import { mount } from '@tests/helpers/mount';
import type { FetchMarkers } from '../hooks/useClusterDataManager';
import { ClusterMapView, type ClusterMapHandle } from './ClusterMapView';

const map = vi.hoisted(() => ({ moveCamera: vi.fn(), drag: () => {}, settle: undefined as MapViewProps['onSettle'] }));
vi.mock('./MapView', () => ({
  MapView({ ref, onDrag, onSettle }: MapViewProps) {
    useImperativeHandle(ref, () => ({ moveCamera: map.moveCamera }) as never);
    map.drag = () => onDrag?.();
    map.settle = onSettle;
    return null;
  },
  MapMarkerView: () => null,
}));
vi.mock('./CompassIcon', () => ({ CompassIcon: () => null }));
vi.mock('./MapZoomSlider', () => ({ MapZoomSlider: () => null }));
beforeEach(() => void map.moveCamera.mockClear());

const seoul = { latitude: 37.5, longitude: 127 };
const melbourne = { latitude: -37.8, longitude: 145 };

async function openMap(fetchData: FetchMarkers = () => []) {
  const handle = createRef<ClusterMapHandle>();
  const draw = (initLocation: typeof seoul) => (
    <ClusterMapView ref={handle} fetchData={fetchData} initLocation={initLocation} onMarkerPressed={() => {}} />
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

test.each([
  ['above a bar of tabs', SCREEN_HEIGHT - 60],
  ['on the whole screen', SCREEN_HEIGHT],
])('the map asks once for what it shows when it opens: %s', async (_, height) => {
  vi.useFakeTimers();
  const fetchData = vi.fn(() => []);
  const { close } = await openMap(fetchData);
  await act(() => vi.advanceTimersByTimeAsync(400));
  const size = { width: SCREEN_WIDTH, height };
  const centre = { ...seoul, longitude: seoul.longitude - 1e-10 };
  await act(async () => map.settle?.({ region: regionAt(centre, 12, size), zoom: 12, heading: 0, ...size }));
  await act(() => vi.advanceTimersByTimeAsync(400));
  expect(fetchData).toHaveBeenCalledTimes(1);
  await close();
  vi.useRealTimers();
});
