import { isLoggedApp } from '@/core/storage/signInKeys';
import { MapDisplayType } from '@/features/mapView/constants/markers';
import { ALL_AUDIENCES, MapPostFilterType, MapPostPrivacyType } from '../constants/audiences';

const { ALL, MINE, FRIENDS, FAMILY, COLLEAGUE, WORK, OTHERS } = MapPostPrivacyType;

/** The audiences by which a feed can be filtered. */
export const getMapPostAllFilter = () => [OTHERS, MINE, FRIENDS, FAMILY, COLLEAGUE, WORK];

/** The audiences that the writer of a post can choose. The post itself always adds `MINE`. */
export const getMapPostAllFilterIgnoreMine = () => [ALL, FRIENDS, FAMILY, COLLEAGUE, WORK, OTHERS];

/** The buckets of the map store to which a post of this audience belongs. */
export function getCorrectPostType(audience: MapPostPrivacyType): MapPostFilterType[] | undefined {
  if (audience === ALL) return [MapPostFilterType.ALL, MapPostFilterType.MINE];
  return audience === FRIENDS || audience === MINE ? [MapPostFilterType.MINE] : undefined;
}

/** The audiences that a query asks for when the person has chosen none. */
export function getStoryFilter(display: MapDisplayType): MapPostPrivacyType[] {
  if (display === MapDisplayType.ONLY_PERSONAL) return [MINE];
  return isLoggedApp() ? [...ALL_AUDIENCES] : [OTHERS];
}
