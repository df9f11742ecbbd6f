import { View, type ViewStyle } from 'react-native';
import type { TransitionViewProps } from './transitionViewProps';

/** Uses the browser's own transitions, which keeps Reanimated out of the tabs' scripts. */
export function TransitionView({ property = 'transform', duration, delay = 0, style, ...props }: TransitionViewProps) {
  const transition = {
    transitionProperty: property,
    transitionDuration: `${duration}ms`,
    transitionDelay: `${delay}ms`,
  };
  return <View {...props} style={[style, transition as ViewStyle]} />;
}
