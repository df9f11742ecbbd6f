import { useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { SCREEN_WIDTH } from '@/core/ui/sizes';

/** The current page of a pager whose pages are as wide as the screen. */
export function useImageIndexChange(initialIndex: number) {
  const [currentImageIndex, setImageIndex] = useState(initialIndex);
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setImageIndex(Math.max(Math.round(nativeEvent.contentOffset.x / SCREEN_WIDTH), 0));
  return { currentImageIndex, setImageIndex, onScroll };
}
