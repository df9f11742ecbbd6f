import type { MapRegion } from '@/core/platform/map/types';
import type { Position } from '@/core/platform/position/types';

const EARTH_RADIUS_KM = 6371;

/** The search radius around a region's centre, in whole kilometres: 0 at street level. */
export const getRadiusFromRegion = ({ latitudeDelta }: MapRegion, factor = 1.5) =>
  Math.trunc(((latitudeDelta / 2) * Math.PI * EARTH_RADIUS_KM * factor) / 180) || 0;

export const calculateZoomFromRegion = ({ longitudeDelta }: MapRegion) => Math.round(Math.log2(360 / longitudeDelta));

export function getInitialRegion({ latitude, longitude }: Position, zoom: number): MapRegion {
  const span = 360 / 2 ** zoom;
  return { latitude, longitude, latitudeDelta: span, longitudeDelta: span };
}

/** The level that requests carry. It is up to 1.5 above the camera's own, which the map reports. */
export const getZoomFromRegion = ({ longitudeDelta }: MapRegion, windowWidth: number) =>
  Math.ceil(Math.log2((360 * windowWidth) / 256 / longitudeDelta) + 0.5);

/** A position that can stand on the map, else undefined: outside records carry missing, empty and absurd ones. */
export function getValidPosition(latitude: unknown, longitude: unknown): Position | undefined {
  const isWithin = (value: unknown, limit: number): value is number =>
    typeof value === 'number' && Math.abs(value) <= limit;
  return isWithin(latitude, 90) && isWithin(longitude, 180) ? { latitude, longitude } : undefined;
}
