/*
 * Builds up to three requests, for businesses, posts and open chats, from one area and the choices
 * in the menu. Without a choice all kinds are wanted, and with one only the chosen kinds are.
 * `ONLY_PERSONAL` leaves out businesses in either case.
 */
import type { BusinessesNearRequest, MapImagesNearRequest } from '@/core/network/services/map';
import type { MapDisplayType } from '@/features/mapView/constants/markers';

/** What the person has chosen in the sticker menu. */
export interface StickerFilter {
  businessRequest?: Pick<BusinessesNearRequest, 'business_areas'>;
  postRequest?: Pick<MapImagesNearRequest, 'old_stuff' | 'real_estate' | 'recruitment' | 'privacy_settings_filters'>;
  /** Open chats are among the choices. */
  isFilterGroup?: boolean;
}

export interface MapArea {
  latitude: number;
  longitude: number;
  /** Kilometres. */
  radius: number;
}

/** What to ask for. The markers of a kind without a request leave the map. */
export interface MapRequests {
  businessRequest?: BusinessesNearRequest;
  postRequest?: MapImagesNearRequest;
  groupRequest?: MapArea;
}

export function makeMapRequests(
  area: MapArea | undefined,
  filter: StickerFilter,
  display: MapDisplayType,
  creatorId?: string,
): MapRequests {
  // A radius of 0 counts as no area, so nothing is asked for.
  if (!area?.radius) return {};
  const { latitude, longitude, radius } = area;
  const isFiltered = !!filter.businessRequest || !!filter.postRequest || !!filter.isFilterGroup;
  // One choice rules out the kinds that weren't chosen: with only `isFilterGroup` set, neither
  // businesses nor posts are requested.
  const isWanted = (choice: unknown) => !isFiltered || !!choice;
  const centre = { latitude, longitude };
  // Spreading `false` or undefined adds nothing, so an unwanted kind has no key at all, rather
  // than a key without a value.
  return {
    ...(display !== 'ONLY_PERSONAL' &&
      isWanted(filter.businessRequest) && {
        businessRequest: {
          ...centre,
          user_latitude: latitude,
          user_longitude: longitude,
          distance: radius,
          ...filter.businessRequest,
        },
      }),
    ...(isWanted(filter.postRequest) && {
      postRequest: { ...centre, radius, ...(creatorId && { creator_id: creatorId }), ...filter.postRequest },
    }),
    ...(isWanted(filter.isFilterGroup) && { groupRequest: { ...centre, radius } }),
  };
}
