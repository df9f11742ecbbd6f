import { Image } from 'react-native';
import type { PictureProps } from './types';

/** Relies on the browser's HTTP cache. */
export const CachedPicture = ({ onLoad, onError, ...props }: PictureProps) => (
  <Image
    {...props}
    onLoad={({ nativeEvent }) => {
      const { naturalWidth, naturalHeight } = (nativeEvent as unknown as { target: HTMLImageElement }).target;
      onLoad?.({ width: naturalWidth, height: naturalHeight });
    }}
    onError={() => onError?.()}
  />
);
