import type { MapDisplayType, MapMarker } from '@/features/mapView/constants/markers';
import { useMapStore } from '../data/mapStore';
import type { MarkerSelection } from '../data/mapStoreState';

const NONE: MarkerSelection = { radomPosList: [], sortList: [], otherList: [], posList: [] };

export const useMarkerSelection = (displayType: MapDisplayType) =>
  useMapStore(state => state.markersSelected[displayType]) ?? NONE;

/** The marker that stands for a page's selection. Pictures of one post, or addresses of one card, make no cluster. */
export function useMapMarkersInfo(displayType: MapDisplayType): { marker?: MapMarker; isCluster: boolean } {
  const { sortList, radomPosList, otherList } = useMarkerSelection(displayType);
  const all = [...sortList, ...radomPosList, ...otherList];
  return { marker: all[0], isCluster: all.length > 1 };
}

/** The records of a page's selection. */
export function useMapDataListSelected(displayType: MapDisplayType) {
  const { radomPosList, sortList, otherList, posList } = useMarkerSelection(displayType);
  const recordsOf = (markers: readonly MapMarker[]) => markers.map(({ data }) => data);
  return {
    radomPosList: recordsOf(radomPosList),
    sortList: recordsOf(sortList),
    otherList: recordsOf(otherList),
    posList,
  };
}
