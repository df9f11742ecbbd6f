import { useEffect } from 'react';
import type { DimensionValue } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

export interface LineLook {
  lineThick?: number;
  /** Its length, as a share of the window or in points. */
  lineSize?: DimensionValue;
  lineBorderRadius?: number;
  lineColor?: string;
  /** Milliseconds of one sweep. */
  lineAnimationDuration?: number;
  /** "vertical" sweeps downwards. */
  lineDirection?: 'vertical' | 'horizontal';
}

interface AnimatedLineProps extends LineLook {
  width: number;
  height: number;
  /** How far it stays from the window's edges. */
  margin: number;
}

/** The line that sweeps to and fro in the scanner's window. */
export function AnimatedLine({ width, height, margin, ...look }: AnimatedLineProps) {
  const { lineThick = 2, lineSize = '80%', lineBorderRadius = 2, lineColor = 'green' } = look;
  const { lineAnimationDuration = 1500, lineDirection = 'vertical' } = look;
  const isVertical = lineDirection === 'vertical';
  const end = (isVertical ? height : width) - margin - lineThick;
  const offset = useSharedValue(margin);

  useEffect(() => {
    offset.set(margin);
    offset.set(withRepeat(withTiming(end, { duration: lineAnimationDuration }), -1, true));
    return () => cancelAnimation(offset);
  }, [offset, margin, end, lineAnimationDuration]);

  const moved = useAnimatedStyle(
    () => ({ transform: [isVertical ? { translateY: offset.get() } : { translateX: offset.get() }] }),
    [offset, isVertical],
  );
  const shape = isVertical
    ? { top: 0, width: lineSize, height: lineThick }
    : { left: 0, width: lineThick, height: lineSize };
  return (
    <Animated.View
      style={[{ position: 'absolute', borderRadius: lineBorderRadius, backgroundColor: lineColor }, shape, moved]}
    />
  );
}
