import { MapPostPrivacyType } from '@/features/map/constants/audiences';
import { getMapPostAllFilter } from '@/features/map/functions/audiences';

/** In ascending order, so that equal choices make equal requests. */
export const sorted = <Type extends number>(filter: readonly Type[]): Type[] => [...filter].sort((a, b) => a - b);

/** Whose posts are shown until the person chooses. Guests see those of strangers. */
export const getDefaultFilter = (isSignedIn: boolean): MapPostPrivacyType[] =>
  isSignedIn ? sorted(getMapPostAllFilter()) : [MapPostPrivacyType.OTHERS];
