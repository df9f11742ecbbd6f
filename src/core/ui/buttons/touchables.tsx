import { useRef } from 'react';
import { Pressable, TouchableOpacity, TouchableWithoutFeedback } from 'react-native';
import type {
  GestureResponderEvent,
  PressableProps,
  TouchableOpacityProps,
  TouchableWithoutFeedbackProps,
} from 'react-native';
import { withAnimated } from '../layout/withAnimated';
import { HitArea } from './HitArea';

/** Long enough for a finger that trembles, short enough for a code typed fast ("11"). */
export const GUARD_TIME = 300;

type PressHandler = ((event: GestureResponderEvent) => void) | null;

/** Lets a press through unless it follows another one too soon: a double tap opens one screen, not two. */
function usePressGuard(onPress?: PressHandler) {
  const lastPress = useRef(-GUARD_TIME);
  if (!onPress) return undefined;
  return (event: GestureResponderEvent) => {
    const now = performance.now();
    if (now - lastPress.current < GUARD_TIME) return;
    lastPress.current = now;
    onPress(event);
  };
}

/** The app's usual touchable. */
export function MyTouchableOpacity({ children, onPress, ...props }: TouchableOpacityProps) {
  return (
    <TouchableOpacity role="button" activeOpacity={0.6} {...props} onPress={usePressGuard(onPress)}>
      <HitArea slop={props.hitSlop} />
      {children}
    </TouchableOpacity>
  );
}

export const MyPressable = ({ onPress, ...props }: PressableProps) => (
  <Pressable role="button" {...props} onPress={usePressGuard(onPress)} />
);

export const MyTouchableWithoutFeedback = ({ onPress, ...props }: TouchableWithoutFeedbackProps) => (
  <TouchableWithoutFeedback {...props} onPress={usePressGuard(onPress)} />
);

export const MyTouchableOpacityAnimated = withAnimated(TouchableOpacity);
