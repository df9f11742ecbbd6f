import type { CSSProperties } from 'react';

/** In a browser the list is a plain element that knows none of `ScrollView`'s props. */
export const getScrollProps = (canScroll: boolean) => ({
  // The keyboard scrolls only what has the focus.
  tabIndex: 0,
  role: 'region',
  style: {
    flex: 1,
    // Horizontal drags are left to `SwipeArea`.
    touchAction: 'pan-y pinch-zoom',
    overscrollBehavior: 'none',
    overflowX: 'hidden',
    overflowY: canScroll ? 'auto' : 'hidden',
    outlineOffset: -2,
  } as CSSProperties,
});
