import type { ViewProps, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

export interface TransitionViewProps extends Omit<ViewProps, 'style'> {
  /** Milliseconds that a change of `transform` takes. */
  duration: number;
  style: ViewStyle;
}

/** A view that slides to each new `transform`. */
export const TransitionView = ({ duration, style, ...props }: TransitionViewProps) => (
  <Animated.View {...props} style={{ ...style, transitionProperty: 'transform', transitionDuration: duration }} />
);
