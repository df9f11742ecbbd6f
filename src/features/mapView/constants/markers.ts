import type { GroupRecord } from '@/core/network/answers/groups';
import type { MapImage } from '@/core/network/answers/map';
import type { CardOnMap, NearbyBusiness, PersonOnMap } from '@/core/network/answers/nearby';

export const MapMarkerType = {
  BUSINESS: 'BUSINESS',
  /** A picture of a map post. */
  ALBUM: 'ALBUM',
  USER_PROFILE: 'USER_PROFILE',
  BUSINESS_CARD: 'BUSINESS_CARD',
  /** An open chat. */
  COMMUNITY: 'COMMUNITY',
} as const;
export type MapMarkerType = keyof typeof MapMarkerType;

/** The map pages. Each has its own selection of markers. */
export const MapDisplayType = {
  /** One person's own posts. */
  ONLY_PERSONAL: 'ONLY_PERSONAL',
  POST_LIST: 'POST_LIST',
  /** Business cards and people. */
  BUSINESS_CARD: 'BUSINESS_CARD',
} as const;
export type MapDisplayType = keyof typeof MapDisplayType;

export const SearchNearByType = {
  BUSINESS_AND_PLACE: 'BUSINESS_AND_PLACE',
  MAP_POST: 'MAP_POST',
  BUSINESS_CARD: 'BUSINESS_CARD',
} as const;
export type SearchNearByType = keyof typeof SearchNearByType;

/** The server's record of a point, by its kind. */
export interface MarkerRecords {
  ALBUM: MapImage & { /** How many pictures of its post a panel's tile stands for. */ total?: number };
  BUSINESS: NearbyBusiness;
  COMMUNITY: GroupRecord;
  USER_PROFILE: PersonOnMap;
  BUSINESS_CARD: CardOnMap & { total?: number };
}

/** `MapMarker` is any point; `MapMarker<'ALBUM'>` a picture's. */
export type MapMarker<Kind extends MapMarkerType = MapMarkerType> = {
  [K in Kind]: { id: string; markerType: K; data: MarkerRecords[K]; url?: string };
}[Kind];

/** A point in GeoJSON form, as the clusterer takes it. */
export interface MapMarkerFeature<Kind extends MapMarkerType = MapMarkerType> {
  type: 'Feature';
  geometry: { type: 'Point'; /** Longitude, then latitude. */ coordinates: [number, number] };
  properties: MapMarker<Kind>;
}

/** What the map draws: a point, or a cluster with the look of one of its points. */
export type MapMarkerItem = MapMarker & {
  coordinate: { latitude: number; longitude: number };
  /** Only a cluster has these: how many different things it holds, and the clusterer's id. */
  pointsCount?: number;
  clusterId?: number;
};
