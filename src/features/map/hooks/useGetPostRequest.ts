/*
 * Remembers the map's area and the chosen stickers, and builds each request from both. A change of
 * either replaces its own half and fetches at once, so moving the map keeps the filter and
 * filtering keeps the area.
 */
import { useRef } from 'react';
import type { Position } from '@/core/platform/position/types';
import type { MapDisplayType } from '@/features/mapView/constants/markers';
import { makeMapRequests, type MapArea, type StickerFilter } from '../functions/mapQuery';
import { useFetchMapData, type OnMarkersChanged } from './useFetchMapData';

/** Asks for what the last region and the last sticker filter want together. */
export function useGetPostRequest(display: MapDisplayType, onChanged: OnMarkersChanged, creatorId?: string) {
  const { fetchData, getBusinessMarkers } = useFetchMapData(display, onChanged);
  // Refs rather than state: a new value is there for the fetch in the same call and causes no
  // render.
  const area = useRef<MapArea>(undefined);
  const filter = useRef<StickerFilter>({});

  // Before the first region is known the area is undefined, and it is passed on like that if a
  // filter is chosen first.
  const fetchAll = () => fetchData(makeMapRequests(area.current, filter.current, display, creatorId));

  return {
    /** `radius` in kilometres. */
    fetchDataFromMapChanged({ latitude, longitude }: Position, _zoom: number, radius: number) {
      area.current = { latitude, longitude, radius };
      return fetchAll();
    },
    fetchDataFromFilterChanged(chosen: StickerFilter) {
      filter.current = chosen;
      return fetchAll();
    },
    fetchAgain: fetchAll,
    getBusinessMarkers,
  };
}
