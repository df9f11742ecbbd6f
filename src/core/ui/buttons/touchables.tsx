import { useRef } from 'react';
import { Pressable, TouchableOpacity as BareTouchableOpacity, TouchableWithoutFeedback } from 'react-native';
import type {
  GestureResponderEvent,
  PressableProps,
  TouchableOpacityProps,
  TouchableWithoutFeedbackProps,
} from 'react-native';
import { forTouchable } from '../androidNames';
import { HitArea } from './HitArea';

/** The debounce time of presses: long enough for an accidental double tap, short enough for typing "11" quickly. */
export const GUARD_TIME = 300;

type PressHandler = ((event: GestureResponderEvent) => void) | null;

/** Ignores a press within `GUARD_TIME` of the last one, so that a double tap opens one screen, not two. */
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

/** For presses that must all count. */
export const TouchableOpacity = (props: TouchableOpacityProps) => <BareTouchableOpacity {...forTouchable(props)} />;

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
  <Pressable {...forTouchable({ role: 'button', ...props })} onPress={usePressGuard(onPress)} />
);

export const MyTouchableWithoutFeedback = ({ onPress, ...props }: TouchableWithoutFeedbackProps) => (
  <TouchableWithoutFeedback {...forTouchable(props)} onPress={usePressGuard(onPress)} />
);
