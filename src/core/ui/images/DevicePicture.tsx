import { Image } from 'react-native';
import type { PictureProps } from '@/core/platform/cachedPicture/types';

/** A local image, downscaled while decoding, because camera photos are far larger than the screen. */
export const DevicePicture = ({ onLoad, onError, ...props }: PictureProps) => (
  <Image
    {...props}
    resizeMethod="resize"
    onLoad={({ nativeEvent: { source } }) => onLoad?.({ width: source.width, height: source.height })}
    onError={() => onError?.()}
  />
);
