/*
 * Turns a touch or a key press on a horizontal bar into a value from 0 to 1. The value itself
 * belongs to the parent: the thumb moves once the new value comes back as a prop.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { fingerOn } from '../controls/fingerOn';
import { stepKeys } from '../controls/stepKeys';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { Shade } from './Shade';
import { Thumb, THUMB } from './Thumb';

interface ColorSliderProps {
  label: string;
  /** From 0 to 1. */
  value: number;
  colors: readonly { color: string; opacity?: number }[];
  onChange: (value: number) => void;
}

const THICKNESS = normalize(25);
const REACH = { top: 10, bottom: 10 };

const within = (value: number) => Math.min(Math.max(value, 0), 1);

/** A bar of colours with a thumb on it. */
export function ColorSlider({ label, value, colors, onChange }: ColorSliderProps) {
  const { color } = useTheme();
  const [width, setWidth] = useState(0);
  // The thumb's centre travels the width less one thumb, so it never sticks out. The minimum of 1
  // avoids dividing by zero or a negative number before the first layout.
  const way = Math.max(width - THUMB, 1);
  // With a width of 224 and a thumb of 24, x = 112 gives (112 - 12) / 200 = 0.5. Touches beyond
  // the ends are clamped.
  const slide = ({ x }: { x: number }) => onChange(within((x - THUMB / 2) / way));
  return (
    <GestureDetector gesture={fingerOn({ onTouch: slide, onMove: slide, reach: REACH })}>
      <View
        {...stepKeys(by => onChange(within(value + by / 20)))}
        role="slider"
        aria-label={label}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={Math.round(value * 100)}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={[styles.bar, { backgroundColor: color.interface[0], borderColor: color.interface[30] }]}
      >
        <Shade colors={colors} />
        <Thumb x={value * way + THUMB / 2} y={THICKNESS / 2} />
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  bar: { height: THICKNESS, borderRadius: THICKNESS / 2, overflow: 'hidden' },
});
