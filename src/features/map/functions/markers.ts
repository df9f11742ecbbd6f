/*
 * Turns a record with a position into a GeoJSON point feature and picks the picture that stands
 * for a business. The two functions don't call each other: the feature takes its url from the
 * caller and never looks for one in the record.
 */
import type { NearbyBusiness } from '@/core/network/answers/nearby';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import type { MapMarker, MapMarkerFeature, MapMarkerType, MarkerRecords } from '@/features/mapView/constants/markers';

/** The kind is part of the id, so that a shop and a picture never share one. */
export const convertDataToMarker = <Kind extends MapMarkerType>(
  latitude: number,
  longitude: number,
  data: MarkerRecords[Kind],
  markerType: Kind,
  id: string,
  url?: string,
): MapMarkerFeature<Kind> => ({
  type: 'Feature',
  geometry: { type: 'Point', coordinates: [longitude, latitude] },
  properties: { id: `${markerType}-${id}`, markerType, data, url } as MapMarker<Kind>,
});

export function getMarkerBusinessUrl({ avatar, medias, post_media }: NearbyBusiness) {
  // An empty string has to fall through to the next source, which `??` would not do: with avatar
  // '' and a first media b.jpg, b.jpg is taken. Only the first media is looked at, even if it has
  // no url.
  const picture = avatar || medias?.[0]?.file_data?.url || post_media?.file_data?.url;
  return picture ? getThumbnailUrl(picture) : undefined;
}
