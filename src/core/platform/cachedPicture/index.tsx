import { Image } from 'expo-image';
import type { PictureProps } from './types';

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'none' } as const;

/** A picture that is fetched once and then kept on the device; moving ones move. */
export const CachedPicture = ({ resizeMode = 'cover', onLoad, onError, ...props }: PictureProps) => (
  <Image
    {...props}
    accessible={Boolean(props['aria-label'])}
    accessibilityLabel={props['aria-label']}
    contentFit={fits[resizeMode]}
    cachePolicy="memory-disk"
    onLoad={({ source: { width, height } }) => onLoad?.({ width, height })}
    onError={() => onError?.()}
  />
);
