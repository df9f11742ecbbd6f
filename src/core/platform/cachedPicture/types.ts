import type { ImageStyle, StyleProp } from 'react-native';

export interface PictureSize {
  width: number;
  height: number;
}

export interface PictureProps {
  /** A URI, or the asset number of a bundled image. */
  source: { uri?: string } | number;
  resizeMode?: 'cover' | 'contain' | 'stretch' | 'center';
  style?: StyleProp<ImageStyle>;
  /** Called with the image's natural size. */
  onLoad?: (size: PictureSize) => void;
  onError?: () => void;
  /** Called after both success and failure. */
  onLoadEnd?: () => void;
  /** Alt text. Without it, screen readers skip the image. */
  'aria-label'?: string;
  testID?: string;
}
