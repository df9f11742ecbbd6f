import { useRef } from 'react';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { Position } from '@/core/platform/position/types';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import type { ClusterMapHandle } from '@/features/mapView/components/ClusterMapView';
import type {
  MapDisplayType,
  MapMarker,
  MapMarkerFeature,
  SearchNearByType,
} from '@/features/mapView/constants/markers';
import { getValidPosition } from '@/features/mapView/functions/region';
import { getMapStore } from '../data/mapStore';

interface PlaceFound {
  lat?: number;
  long?: number;
  searchKey?: string;
  /** Of the marker that was chosen, if it was no mere place. */
  id?: string;
}

/**
 * What is selected on a map page: the markers that were tapped, or what was found by the search. With more than
 * `manyMarkers`, the panel is so high that it would cover their cluster.
 */
export function useMapSelection(display: MapDisplayType, manyMarkers: number) {
  const map = useRef<ClusterMapHandle>(null);
  const keyword = useRef<string>(undefined);
  const searchedId = useRef<string>(undefined);

  const select = (markers?: MapMarker[]) => getMapStore().updateMapMarkersSelected(display, markers);

  /** What was chosen in the search can be selected once its region has been fetched, so call it after each fetch. */
  function selectSearched(markers: readonly MapMarkerFeature[]) {
    if (!searchedId.current) return;
    const found = markers.find(({ properties }) => properties.data.id === searchedId.current);
    select(found && [found.properties]);
  }

  function onMarkerPressed(coordinate: Position, markers: MapMarker[]) {
    searchedId.current = undefined;
    select(markers);
    if (markers.length === 1) map.current?.setPositionSelected({ id: markers[0]!.data.id, location: coordinate });
    else if (markers.length > manyMarkers) map.current?.moveToCluster(coordinate, true);
  }

  /** `getMarkers` gives those that the search can find. */
  function openSearch(getMarkers: () => readonly MapMarkerFeature[], nearByType?: SearchNearByType) {
    function onPlaceSelected({ lat, long, searchKey, id }: PlaceFound) {
      keyword.current = searchKey;
      const location = getValidPosition(lat, long);
      if (!location) {
        map.current?.setPositionSelected();
        return;
      }
      searchedId.current = id;
      map.current?.setPositionSelected({ id: id ?? `${lat},${long}`, location });
      selectSearched(getMarkers());
    }
    const params = { onPlaceSelected, keyword: keyword.current, nearByType };
    navigate(ScreenConstant.MAP_SEARCH_NEAR_BY_SUGGESTION_SCREEN, params);
  }

  function onDismiss() {
    keyword.current = undefined;
    searchedId.current = undefined;
    map.current?.setPositionSelected();
  }

  // The panel may show whoever was blocked, or their pictures.
  useEmitter(EmitEventConstant.ACTION_BLOCK, () => {
    select();
    onDismiss();
  });

  return { map, select, selectSearched, onMarkerPressed, openSearch, onDismiss };
}
