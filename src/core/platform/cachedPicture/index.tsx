/*
 * Draws a picture with expo-image, translating React Native's names for props and events into that
 * library's.
 */
import { Image } from 'expo-image';
import type { PictureProps } from './types';

/**
 * With `none`, a picture keeps its own size, even where it is larger than its box.
 */
const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'none' } as const;

/** An image with a memory and disk cache. Animated images play. */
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
