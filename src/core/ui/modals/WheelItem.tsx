/*
 * Draws one wheel row whose look follows a shared value, so it changes with the turning wheel
 * without a React render. In the middle the label is opaque, dark and 1.5 times its size; from one
 * row away it is faded, grey and of normal size. A second shared value, independent of the wheel,
 * raises the label while it is pressed.
 */
import { Pressable, StyleSheet } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { globalStyles } from '../globalStyles';
import { FontSizes } from '../sizes';

interface WheelItemProps {
  label: string;
  /** The row's distance from the middle in rows: 0 there, -1 above it, 1 below. */
  animationValue: Readonly<SharedValue<number>>;
  onPress: () => void;
}

/**
 * Negative, so a pressed label moves up.
 */
const LIFT = -8;

/** A row that grows and darkens as it comes to the middle. */
export function WheelItem({ label, animationValue, onPress }: WheelItemProps) {
  const lift = useSharedValue(0);
  // Half a row away gives 0.75. Clamping keeps farther rows at 0.5; without it, a row at distance
  // 3 would come out at -0.5.
  const rowStyle = useAnimatedStyle(() => ({
    opacity: interpolate(animationValue.get(), [-1, 0, 1], [0.5, 1, 0.5], Extrapolation.CLAMP),
  }));
  // The translation stands before the scale, so the lift stays 8 points even when the label is
  // enlarged.
  const labelStyle = useAnimatedStyle(() => ({
    color: interpolateColor(animationValue.get(), [-1, 0, 1], ['#b6bbc0', '#0E0D0B', '#b6bbc0']),
    transform: [
      { translateY: lift.get() },
      { scale: interpolate(animationValue.get(), [-1, 0, 1], [1, 1.5, 1], Extrapolation.CLAMP) },
    ],
  }));
  return (
    <Pressable
      role="button"
      onPress={onPress}
      onPressIn={() => lift.set(withTiming(LIFT, { duration: 250 }))}
      onPressOut={() => lift.set(withTiming(0, { duration: 250 }))}
      style={globalStyles.fill}
    >
      <Animated.View style={[globalStyles.fill, globalStyles.center, rowStyle]}>
        <Animated.Text style={[styles.label, labelStyle]}>{label}</Animated.Text>
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  label: { ...globalStyles.fontWeightDefault, fontSize: FontSizes.lg, includeFontPadding: false },
});
