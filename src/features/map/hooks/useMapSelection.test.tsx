import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import type { MapMarkerFeature } from '@/features/mapView/constants/markers';
import { mountHook } from '@tests/helpers/mount';
import { getMapStore } from '../data/mapStore';
import { convertDataToMarker } from '../functions/markers';
import { useMapSelection } from './useMapSelection';

const search = vi.hoisted(() => ({
  onPlaceSelected: undefined as unknown as (place: { lat?: number; long?: number; id?: string }) => void,
}));
vi.mock('@/core/navigation/navigation', () => ({
  navigate: (_: string, params: typeof search) => void Object.assign(search, params),
}));

const shop = (id: string): MapMarkerFeature => convertDataToMarker(37.5, 127, { id }, 'BUSINESS', id);
const selected = () => getMapStore().markersSelected.POST_LIST?.radomPosList.map(({ data }) => data.id);

test('a shop from the search is selected once the map has it, until something else is tapped', async () => {
  getMapStore().reset();
  const hook = await mountHook(useMapSelection, 'POST_LIST', 9);
  const { openSearch, selectSearched, onMarkerPressed } = hook.current();
  openSearch(() => []);
  search.onPlaceSelected({ lat: 37.5, long: 127, id: 'found' });
  expect(selected()).toBeUndefined();
  selectSearched([shop('other'), shop('found')]);
  expect(selected()).toEqual(['found']);

  onMarkerPressed({ latitude: 37.5, longitude: 127 }, [shop('other').properties]);
  selectSearched([shop('other'), shop('found')]);
  expect(selected()).toEqual(['other']);
  myEmitter.emit(EmitEventConstant.ACTION_BLOCK, { uid: 'bo' });
  expect(selected(), 'it may be whoever was blocked').toBeUndefined();
  await hook.unmount();
});
