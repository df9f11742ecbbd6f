import { useRef, type ReactNode } from 'react';
import { View, type GestureResponderEvent } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { navigateToEventList, navigateToOptionChat } from '@/features/chat/data/opening/openChat';
import { getSwipeTarget, isSwipeStart } from '@/features/chat/functions/swipe';

interface SwipeAreaProps {
  groupId: string;
  onTouchDown?: (event: GestureResponderEvent) => void;
  children: ReactNode;
}

/** Dragging a mouse sideways selects text. */
const isOneFinger = ({ nativeEvent }: GestureResponderEvent) =>
  nativeEvent.touches.length === 1 && (nativeEvent as { type?: string }).type !== 'mousedown';

/** A swipe to the right opens the group's posts, one to the left its options. */
export function SwipeArea({ groupId, onTouchDown, children }: SwipeAreaProps) {
  const isInFront = useIsInFront();
  const start = useRef<{ pageX: number; pageY: number }>(undefined);
  const travelOf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
    start.current ? { dx: pageX - start.current.pageX, dy: pageY - start.current.pageY } : { dx: 0, dy: 0 };

  return (
    <View
      onStartShouldSetResponderCapture={event => {
        const { pageX, pageY } = event.nativeEvent;
        start.current = isOneFinger(event) ? { pageX, pageY } : undefined;
        onTouchDown?.(event);
        return false;
      }}
      // Taking the touch over cancels the press on the row below the finger.
      onMoveShouldSetResponderCapture={event => isSwipeStart(travelOf(event))}
      onResponderRelease={event => {
        // A touch stays with the view that it began on, also when a screen has opened above it since.
        if (!isInFront()) return;
        const target = getSwipeTarget(travelOf(event));
        if (target === 'posts') navigateToEventList(groupId);
        else if (target === 'options') navigateToOptionChat({ groupId });
      }}
      style={globalStyles.fill}
    >
      {children}
    </View>
  );
}
