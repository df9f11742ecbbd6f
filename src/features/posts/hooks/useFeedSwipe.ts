import { useRef } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';
import { goBack } from '@/core/navigation/navigation';
import { getSwipeTarget, isSwipeStart } from '@/features/chat/functions/swipe';

/**
 * A swipe to the left goes back. `areaProps` go on the view around the list, and `exemptProps` on a view inside it that
 * scrolls sideways itself.
 */
export function useFeedSwipe(): Record<'areaProps' | 'exemptProps', ViewProps> {
  const start = useRef<{ pageX: number; pageY: number }>(undefined);
  const travelOf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
    start.current ? { dx: pageX - start.current.pageX, dy: pageY - start.current.pageY } : { dx: 0, dy: 0 };

  return {
    areaProps: {
      onStartShouldSetResponderCapture({ nativeEvent }) {
        const isMouse = (nativeEvent as { type?: string }).type === 'mousedown';
        start.current = isMouse ? undefined : { pageX: nativeEvent.pageX, pageY: nativeEvent.pageY };
        return false;
      },
      // Taking the touch over cancels the press on the card below the finger.
      onMoveShouldSetResponderCapture: event => isSwipeStart(travelOf(event)),
      onResponderRelease(event) {
        // 'options' is the room's name for a swipe to the left.
        if (getSwipeTarget(travelOf(event)) === 'options') goBack();
      },
    },
    exemptProps: {
      onStartShouldSetResponderCapture() {
        start.current = undefined;
        return false;
      },
    },
  };
}
