import { useState, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

interface PopInProps {
  isShown: boolean;
  style?: StyleProp<ViewStyle>;
  /** Buttons inside must be disabled while it is hidden, or the keyboard would reach them. */
  children: ReactNode;
}

const TIMING = { duration: 200 };

/** Fades and grows a button that floats over the list. Until the first time, there is no button to render. */
export function PopIn({ isShown, style, children }: PopInProps) {
  const [wasShown, setWasShown] = useState(isShown);
  if (isShown && !wasShown) setWasShown(true);
  const animated = useAnimatedStyle(() => ({
    opacity: withTiming(isShown ? 0.9 : 0, TIMING),
    transform: [{ scale: withTiming(isShown ? 1 : 0, TIMING) }],
  }));
  return (
    <Animated.View aria-hidden={!isShown} style={[style, animated]}>
      {wasShown && children}
    </Animated.View>
  );
}
