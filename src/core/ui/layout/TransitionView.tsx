import Animated from 'react-native-reanimated';
import type { TransitionViewProps } from './transitionViewProps';

/** A view that slides to each new `transform`, or fades to each new `opacity`. */
export const TransitionView = ({
  property = 'transform',
  duration,
  delay = 0,
  style,
  ...props
}: TransitionViewProps) => (
  <Animated.View
    {...props}
    style={[style, { transitionProperty: property, transitionDuration: duration, transitionDelay: `${delay}ms` }]}
  />
);
