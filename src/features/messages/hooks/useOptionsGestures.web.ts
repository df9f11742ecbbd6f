import { useRef, type MouseEvent, type TouchEvent } from 'react';
import type { ViewProps } from 'react-native';

/** In a browser the right button and the keyboard's menu key open a row's options too. */
export function useOptionsGestures(open?: () => void): { gestures: ViewProps; noteOpening: () => void } {
  const isOpenedByTouch = useRef(false);
  const gestures = {
    onContextMenu(event: MouseEvent) {
      // A long touch causes this event too, but the long press has prevented it by then.
      if (!open || event.defaultPrevented) return;
      event.preventDefault();
      open();
    },
    onTouchStart() {
      isOpenedByTouch.current = false;
    },
    // The browser takes a short hold for a tap, and would click on the popup that now lies under the finger.
    onTouchEnd(event: TouchEvent) {
      if (isOpenedByTouch.current && event.cancelable) event.preventDefault();
    },
  };
  return {
    gestures: gestures as unknown as ViewProps,
    noteOpening() {
      isOpenedByTouch.current = true;
    },
  };
}
