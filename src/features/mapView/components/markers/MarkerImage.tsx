/*
 * Adapts `MyImage` for markers: the address may be missing, and `isFastImage` follows the caller's
 * props, so they can't switch it off.
 */
import type { ReactNode } from 'react';
import { MyImage, type MyImageProps } from '@/core/ui/images/MyImage';

interface MarkerImageProps extends Omit<MyImageProps, 'source' | 'childrenError'> {
  source: { uri?: string };
  /** Shown while there is no picture. */
  errorImage: ReactNode;
}

export const MarkerImage = ({ errorImage, ...props }: MarkerImageProps) => (
  <MyImage {...props} isFastImage childrenError={errorImage} />
);
