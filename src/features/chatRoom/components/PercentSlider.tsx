/*
 * Turns a finger's place along a track, or a key press, into a whole number between two bounds and
 * hands it to the caller. The caller owns the value and passes it back in, which moves the thumb,
 * the filled track and the bubble. The component itself remembers just its measured width.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { fingerOn } from '@/core/ui/controls/fingerOn';
import { stepKeys } from '@/core/ui/controls/stepKeys';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';
import { MyTextBoldXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface PercentSliderProps {
  label: string;
  value: number;
  minimum: number;
  maximum: number;
  onChange: (value: number) => void;
}

const THUMB = normalize(22);
const BUBBLE_WIDTH = normalize(48);
const KEY_STEP = 10;

/** A slider of whole percents, with its value in a bubble above the thumb. */
export function PercentSlider({ label, value, minimum, maximum, onChange }: PercentSliderProps) {
  const { color } = useTheme();
  const [width, setWidth] = useState(0);
  // How far the thumb's left edge can travel. Until the first layout the width is 0, and the floor
  // of 1 keeps slide from dividing by zero or a negative.
  const way = Math.max(width - THUMB, 1);
  // Clamping comes last, so a finger or key step past an end gives the bound itself: 95 plus a
  // step of 10 becomes 100 if that is the maximum.
  const change = (wanted: number) => onChange(Math.min(Math.max(Math.round(wanted), minimum), maximum));
  // Half a thumb is taken off to put the thumb's centre under the finger. With a 22 wide thumb, a
  // 222 wide slider and bounds of 0 and 100, x = 111 gives 100 / 200 of the range, so 50.
  const slide = ({ x }: { x: number }) => change(minimum + ((x - THUMB / 2) / way) * (maximum - minimum));
  // The inverse of slide. The maximum must lie above the minimum, as their difference is the
  // divisor.
  const left = ((value - minimum) / (maximum - minimum)) * way;
  const filled = { backgroundColor: color.primary };

  return (
    <GestureDetector gesture={fingerOn({ onTouch: slide, onMove: slide })}>
      <View
        {...stepKeys(by => change(value + by * KEY_STEP))}
        role="slider"
        aria-label={label}
        aria-valuemin={minimum}
        aria-valuemax={maximum}
        aria-valuenow={Math.round(value)}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={styles.slider}
      >
        <View style={[styles.track, { backgroundColor: color.interface[30] }]}>
          <View style={[styles.track, filled, { width: left + THUMB / 2 }]} />
        </View>
        <View style={[styles.thumb, filled, { left }]}>
          <View style={[styles.bubble, filled]}>
            <MyTextBoldXs style={{ color: color.primaryContrast }}>{`${Math.round(value)}%`}</MyTextBoldXs>
          </View>
        </View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  slider: { flex: 1, height: normalize(44), justifyContent: 'center' },
  track: { height: normalize(4), borderRadius: normalize(2) },
  thumb: { ...globalStyles.shadow, position: 'absolute', width: THUMB, height: THUMB, borderRadius: THUMB / 2 },
  bubble: {
    ...globalStyles.center,
    position: 'absolute',
    bottom: THUMB + normalize(6),
    left: (THUMB - BUBBLE_WIDTH) / 2,
    width: BUBBLE_WIDTH,
    height: normalize(22),
    borderRadius: normalize(11),
  },
});
