/*
 * Runs one shared value from 0 to 1 in each round and reads the scale for that progress off the
 * beat table.
 */
import { useEffect, type ReactNode } from 'react';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { HEART_BEAT, HEART_BEAT_ROUND } from '../constants/heartBeat';

const MOMENTS = HEART_BEAT.map(([moment]) => moment);
const SIZES = HEART_BEAT.map(([, size]) => size);

/** Its content beats like a heart. */
export function Beating({ children }: { children: ReactNode }) {
  const progress = useSharedValue(0);
  useEffect(() => {
    // Repeats without end (-1). The easing is linear because the table holds the rhythm; a curve
    // here would shift its moments.
    progress.set(withRepeat(withTiming(1, { duration: HEART_BEAT_ROUND, easing: Easing.linear }), -1));
  }, [progress]);
  const beat = useAnimatedStyle(
    () => ({ transform: [{ scale: interpolate(progress.get(), MOMENTS, SIZES) }] }),
    [progress],
  );
  return <Animated.View style={beat}>{children}</Animated.View>;
}
