import type { ImageStyle, StyleProp } from 'react-native';

export interface PictureSize {
  width: number;
  height: number;
}

export interface PictureProps {
  /** An address, or the number of a picture packaged with the app. */
  source: { uri?: string } | number;
  resizeMode?: 'cover' | 'contain' | 'stretch' | 'center';
  style?: StyleProp<ImageStyle>;
  /** With the picture's own size. */
  onLoad?: (size: PictureSize) => void;
  onError?: () => void;
  /** Loaded or failed. */
  onLoadEnd?: () => void;
  /** What the picture shows; without it, screen readers pass it by. */
  'aria-label'?: string;
  testID?: string;
}
