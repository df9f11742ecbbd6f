/*
 * Shows the success icon with a ring that grows and fades behind it, over and over. One shared
 * value, `progress`, runs from 0 to 1 after mounting, and the animated style derives both opacity
 * and scale from it, so the two can't drift apart.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';
import { globalStyles } from '../globalStyles';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { SuccessPicture } from './signs';

const SIZE = normalize(100);
const ROUND_TIME = 1200;

/** The success icon with a repeating ripple. */
export function SuccessAnimation() {
  const { color } = useTheme();
  const progress = useSharedValue(0);
  useEffect(() => {
    // The count of -1 repeats without end, and each round starts again from 0 instead of running
    // backwards. The jump is not seen, because the ring is fully transparent at 1.
    progress.set(withRepeat(withTiming(1, { duration: ROUND_TIME, easing: Easing.out(Easing.quad) }), -1));
  }, [progress]);
  // Halfway through a round the easing has `progress` at 0.75, which gives opacity 0.25 and scale
  // 0.9.
  const ring = useAnimatedStyle(
    () => ({ opacity: 1 - progress.get(), transform: [{ scale: 0.6 + 0.4 * progress.get() }] }),
    [progress],
  );
  return (
    <View style={styles.frame}>
      <Animated.View style={[styles.ring, { borderColor: color.secondaryGreen }, ring]} />
      <SuccessPicture />
    </View>
  );
}

/**
 * The ring fills the square frame, and a radius of half of `SIZE` makes it a circle.
 */
const styles = StyleSheet.create({
  frame: { ...globalStyles.center, width: SIZE, height: SIZE },
  ring: { ...StyleSheet.absoluteFill, borderWidth: normalize(3), borderRadius: SIZE / 2 },
});
