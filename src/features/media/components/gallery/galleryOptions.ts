import type { SharedValue } from 'react-native-reanimated';

export interface GalleryOptions {
  doubleTapScale: number;
  /** The longest time between the two taps, in milliseconds. */
  doubleTapInterval: number;
  maxScale: number;
  pinchEnabled: boolean;
  /** Both swiping between items and panning a zoomed one. */
  swipeEnabled: boolean;
  doubleTapEnabled: boolean;
  /** A zoomed item can't be swiped away. With the next option, its neighbours don't come into view either. */
  disableTransitionOnScaledImage: boolean;
  hideAdjacentImagesOnScaledImage: boolean;
  disableVerticalSwipe: boolean;
  disableSwipeUp: boolean;
  loop: boolean;
  onSwipeToClose?: () => void;
  onTap?: () => void;
  onDoubleTap?: (targetScale: number) => void;
  onLongPress?: () => void;
  onPanStart?: () => void;
  onScaleStart?: (scale: number) => void;
  onScaleEnd?: (scale: number) => void;
  onScaleChange?: (scale: number) => void;
  /** Limits `onScaleChange` to scales strictly between the two. */
  onScaleChangeRange?: { start: number; end: number };
  /** Runs on the UI thread, so it must be a worklet. */
  onTranslationYChange?: (distance: number, shouldClose: boolean) => void;
}

export const DEFAULT_OPTIONS: GalleryOptions = {
  doubleTapScale: 3,
  doubleTapInterval: 500,
  maxScale: 6,
  pinchEnabled: true,
  swipeEnabled: true,
  doubleTapEnabled: true,
  disableTransitionOnScaledImage: false,
  hideAdjacentImagesOnScaledImage: false,
  disableVerticalSwipe: false,
  disableSwipeUp: false,
  loop: false,
};

/** The row of items, of which a few are mounted. */
export interface Strip {
  translateX: SharedValue<number>;
  currentIndex: SharedValue<number>;
  length: number;
  /** The size of the gallery, and of each item. */
  width: number;
  height: number;
  /** An item's width plus the gap to the next. */
  step: number;
  /** -1 in a right-to-left layout. */
  direction: number;
}

/** Glides to an item without overshooting. */
export const springConfig = { damping: 800, mass: 1, stiffness: 250, overshootClamping: true };
