import { View, type ViewProps, type ViewStyle } from 'react-native';

export interface TransitionViewProps extends Omit<ViewProps, 'style'> {
  duration: number;
  style: ViewStyle;
}

/** Uses the browser's own transitions, which keeps Reanimated out of the tabs' scripts. */
export function TransitionView({ duration, style, ...props }: TransitionViewProps) {
  const transition = { transitionProperty: 'transform', transitionDuration: `${duration}ms` };
  return <View {...props} style={[style, transition as ViewStyle]} />;
}
