import type { ViewProps } from 'react-native';
import Animated, { FadeIn, FadeInUp, FadeOut, FadeOutUp } from 'react-native-reanimated';

interface FadingViewProps extends ViewProps {
  duration: number;
  /** Also slides in from above, and back up. */
  fromAbove?: boolean;
}

/** Fades in when it mounts and out when it unmounts. */
export const FadingView = ({ duration, fromAbove, ...props }: FadingViewProps) => (
  <Animated.View
    entering={fromAbove ? FadeInUp.duration(duration) : FadeIn.duration(duration)}
    exiting={fromAbove ? FadeOutUp.duration(duration) : FadeOut.duration(duration)}
    {...props}
  />
);
