import { useRef, useState, type RefObject } from 'react';
import type { MapHandle, MapRegion } from '@/core/platform/map/types';
import type { Position } from '@/core/platform/position/types';
import { useAppSelector } from '@/core/store/store';
import {
  convertGeoModelToAddress,
  getCurrentLocationWithPermission,
  type GeoModel,
} from '@/core/utils/actions/location';
import { latest } from '@/core/utils/generation';
import { DEFAULT_LOCATION } from '@/core/utils/globalVariable';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { convertLatLongToAddress } from '../data/geoService';
import { firstOnMap, isSamePlace, type KnownLocation, type PickedLocation } from '../functions/pickedLocation';

export const PICKER_ZOOM = 15;

const withoutNulls = (place: KnownLocation & Position) =>
  Object.fromEntries(Object.entries(place).filter(([, value]) => value !== null)) as unknown as PickedLocation;

/** The newest question wins, also over one that has been asked before and is answered later. */
const newQuestion = () => latest('the place under the pin');

/**
 * The place in the middle of the map, with its name. It starts with `location`; only without one does it look up where
 * the person is.
 */
export function usePlaceUnderPin(map: RefObject<MapHandle | null>, location: KnownLocation | null | undefined) {
  const lastKnown = useAppSelector(state => state.main.location);
  const found = firstOnMap(location);
  const given = found && withoutNulls(found);
  const [selection, setSelection] = useState<PickedLocation>(() => {
    const { latitude, longitude } = firstOnMap(lastKnown) ?? DEFAULT_LOCATION;
    return given ?? { latitude, longitude };
  });
  const [isAsking, setIsAsking] = useState(false);
  /** The map has left the selected place, and hasn't come to rest. */
  const [isMoving, setIsMoving] = useState(false);
  const wasDragged = useRef(false);

  async function choose({ latitude, longitude }: Position) {
    const isNewest = newQuestion();
    setSelection({ latitude, longitude });
    setIsAsking(true);
    const place = await convertLatLongToAddress(latitude, longitude);
    if (!isNewest()) return;
    setSelection(convertGeoModelToAddress(place));
    setIsAsking(false);
  }

  const moveMap = ({ latitude, longitude }: Position) =>
    map.current?.moveCamera({ latitude, longitude, zoom: PICKER_ZOOM, heading: 0, pitch: 0 });

  async function goToMyLocation() {
    const position = await getCurrentLocationWithPermission();
    if (!position) return;
    moveMap(position);
    void choose(position);
  }

  async function start() {
    if (given) return void (given.name || choose(given));
    const position = await getCurrentLocationWithPermission();
    // Somebody who has moved the map in the meantime knows better.
    if (!position || wasDragged.current) return;
    moveMap(position);
    void choose(position);
  }
  useDidMount(() => void start());

  return {
    selection,
    isAsking: isAsking || isMoving,
    goToMyLocation,
    onDrag() {
      wasDragged.current = true;
    },
    onMove: (region: MapRegion) => setIsMoving(!isSamePlace(region, selection)),
    onRest(region: MapRegion) {
      setIsMoving(false);
      if (!isSamePlace(region, selection)) void choose(region);
    },
    /** Takes a place that the search has found. */
    take(place: GeoModel) {
      newQuestion();
      wasDragged.current = true;
      setIsAsking(false);
      setSelection(convertGeoModelToAddress(place));
      moveMap(place);
    },
  };
}
