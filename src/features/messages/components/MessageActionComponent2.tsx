import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ViewStyle } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { keyboard } from '@/core/platform/keyboard';
import { viewCapture } from '@/core/platform/viewCapture';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { myEmitter } from '@/core/utils/emitter';
import { reactMessage } from '@/features/chat/data/messages/changeMessage';
import { navigateToDetail } from '../data/navigateToDetail';
import { runAction } from '../data/runAction';
import { actionsOfRow } from '../functions/messageActions';
import { isSameMessage, type MessageKey } from '../functions/messageKey';
import { useOptionsGestures } from '../hooks/useOptionsGestures';
import { useRoomTraits, type RoomTraits } from '../hooks/useRoomTraits';
import { LONG_PRESS_TIME } from './BubblePressable';
import { MessageContent } from './MessageContent';
import type { RowProps } from './rowProps';

const BOUNCE = { from: -30, spring: { stiffness: 400, damping: 5, mass: 1 } };

/** Lifts a picture of the row into the popup. Without a picture nothing opens, and the person can press again. */
async function openPopup(frame: View, { message, isMySide, isSchedule }: RowProps, room: RoomTraits) {
  keyboard.dismiss();
  const uri = await viewCapture.toDataUri(frame).catch(() => undefined);
  if (!uri) return;
  frame.measureInWindow((_x, pageOffsetY, width, height) =>
    openModal(ModalName.MESSAGE_OPTIONS_POPUP, {
      pageOffsetY,
      width,
      height,
      uri,
      isSchedule,
      isMySide,
      message,
      room,
      callback: action => void runAction(action, message, room.parentId),
      onReact: emoji => void reactMessage(message.group_id ?? '', message.message_id, emoji),
    }),
  );
}

/** Calls `handler` when the event names this message, unless another screen covers its list. */
function useRowEvent(name: 'SHOW_TOOLTIP' | 'BOUNCING_MESSAGE', message: MessageKey, handler: () => void) {
  const navigation = use(NavigationContext);
  const onEvent = useEffectEvent((key: MessageKey) => {
    if (isSameMessage(key, message) && navigation?.isFocused() !== false) handler();
  });
  useEffect(() => {
    const listener = (key: MessageKey) => onEvent(key);
    myEmitter.addListener(name, listener);
    return () => void myEmitter.off(name, listener);
  }, [name]);
}

/** Makes a whole row one touch target: a tap opens the message's screen, a long press its options. */
export function MessageActionComponent2({ children, ...row }: RowProps & { children: ReactNode }) {
  const { message, isGroupMessages } = row;
  const room = useRoomTraits();
  const frame = useRef<View>(null);
  const offset = useSharedValue(0);
  const bouncing = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));

  const hasOptions = actionsOfRow(row, room).length > 0;
  const takesHolding = hasOptions && !room.isClosed;
  const open = () => void (frame.current && openPopup(frame.current, row, room));
  const { gestures, noteOpening } = useOptionsGestures(takesHolding ? open : undefined);
  const openByHolding = () => {
    noteOpening();
    open();
  };
  useRowEvent('SHOW_TOOLTIP', message, () => hasOptions && openByHolding());
  useRowEvent('BOUNCING_MESSAGE', message, () =>
    offset.set(withSequence(withTiming(BOUNCE.from, { duration: 0 }), withSpring(0, BOUNCE.spring))),
  );

  return (
    <Animated.View style={bouncing}>
      <MyPressable
        {...gestures}
        // It holds buttons and links, which a screen reader must reach one by one.
        role={undefined}
        accessible={false}
        testID="message"
        delayLongPress={LONG_PRESS_TIME}
        onPress={room.isClosed ? undefined : () => navigateToDetail(message, isGroupMessages)}
        onLongPress={takesHolding ? openByHolding : undefined}
        style={styles.target}
      >
        <View ref={frame} collapsable={false}>
          <MessageContent {...row}>{children}</MessageContent>
        </View>
      </MyPressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // A browser would select a word on a long touch.
  target: { cursor: 'auto', userSelect: 'none' } as ViewStyle,
});
