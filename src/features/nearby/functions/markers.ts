import type { CardOnMap, PersonOnMap } from '@/core/network/answers/nearby';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { convertDataToMarker } from '@/features/map/functions/markers';
import type { MapMarkerFeature } from '@/features/mapView/constants/markers';
import { getValidPosition } from '@/features/mapView/functions/region';

/* A list, because a record without a position has no marker. */

export function personMarker(person: PersonOnMap): MapMarkerFeature<'USER_PROFILE'>[] {
  const at = getValidPosition(person.location?.latitude, person.location?.longitude);
  if (!at) return [];
  const picture = getThumbnailUrl(person.user?.avatar);
  return [convertDataToMarker(at.latitude, at.longitude, person, 'USER_PROFILE', person.id, picture)];
}

export function cardMarker(card: CardOnMap): MapMarkerFeature<'BUSINESS_CARD'>[] {
  const at = getValidPosition(card.address?.latitude, card.address?.longitude);
  if (!at) return [];
  const picture = getThumbnailUrl(card.business_card?.avatar);
  const id = `${card.business_card_id}-${card.id}`;
  return [convertDataToMarker(at.latitude, at.longitude, card, 'BUSINESS_CARD', id, picture)];
}
