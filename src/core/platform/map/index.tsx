/*
 * Picks one family of map, marker and picture when the module loads, so the three can't be mixed:
 * Google's with a key, the keyless one without.
 */
import { GoogleMap, GoogleMarker, GooglePicture } from './GoogleMap';
import { KeylessMap, KeylessPicture } from './KeylessMap';
import { PlacedMarker } from './PlacedMarker';

const hasKey = Boolean(process.env.EXPO_PUBLIC_GOOGLE_MAPS_KEY);

export const MapView = hasKey ? GoogleMap : KeylessMap;
export const MapMarkerView = hasKey ? GoogleMarker : PlacedMarker;
export const MapPicture = hasKey ? GooglePicture : KeylessPicture;
