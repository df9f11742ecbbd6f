import { createStore } from 'zustand/vanilla';
import type { MapEvent } from '@/core/network/answers/map';
import { onLocalDataCleared } from '@/core/storage/clearData';

interface MapState {
  mapEventList: readonly MapEvent[];
}

const initialState: MapState = { mapEventList: [] };

/** What several map screens show at once. Nothing of it outlives a restart. */
export const mapStore = createStore<MapState>(() => initialState);

export const resetMapStore = () => mapStore.setState(initialState);

onLocalDataCleared(resetMapStore);
