import type { StyleProp, ViewStyle } from 'react-native';
import { StreetMap } from '@/core/platform/map';
import { PlainGround } from './PlainGround';

export const STREET_ZOOM = 20;

interface MapPreviewProps {
  latitude: number;
  longitude: number;
  style?: StyleProp<ViewStyle>;
}

/** A still map with a point at its centre. It doesn't follow the reader's own position. */
export function MapPreview({ latitude, longitude, style }: MapPreviewProps) {
  const point = { latitude, longitude };
  return StreetMap ? (
    <StreetMap center={point} zoom={STREET_ZOOM} style={style} />
  ) : (
    <PlainGround point={point} style={style} />
  );
}
