/*
 * Turns a finger's position on a track into a number between `minimum` and `maximum`, and that
 * number back into the thumb's place. While a drag lasts, its value sits in a small store and wins
 * over the `value` prop; the end of the drag reports it and empties the store. Arrow keys skip the
 * store and report a change and a release at once. The parent must store what it's told, or the
 * thumb returns to the old `value`.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { globalStyles } from '../globalStyles';
import { normalize } from '../sizes';
import { MyTextBoldXs } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { fingerOn } from './fingerOn';
import { stepKeys } from './stepKeys';

interface BubbleSliderProps {
  label: string;
  value: number;
  minimum: number;
  maximum: number;
  /** What the bubble over the thumb shows. */
  bubble: (value: number) => string;
  /** Otherwise the bubble shows only during a drag. */
  keepsBubble?: boolean;
  /** How far an arrow key goes. */
  keyStep?: number;
  /** Another track than a line that is filled up to the thumb. */
  renderTrack?: (width: number) => ReactNode;
  /** With each move of the finger, not rounded. */
  onChange?: (value: number) => void;
  /** At the end of the drag. */
  onRelease?: (value: number) => void;
}

/**
 * Used by the styles and by the arithmetic, so the drawn thumb and the touch mapping stay in step.
 */
const THUMB = normalize(20);
const BUBBLE_WIDTH = normalize(48);

/** A slider that shows its value in a bubble above the thumb. */
export function BubbleSlider(props: BubbleSliderProps) {
  const { label, value, minimum, maximum, bubble, keepsBubble = false, renderTrack, onChange, onRelease } = props;
  // A twentieth of the range, but at least 1: 0 to 100 gives 5, and 0 to 10 gives 1.
  const { keyStep = Math.max(Math.round((maximum - minimum) / 20), 1) } = props;
  const { color } = useTheme();
  const [width, setWidth] = useState(0);
  // In a store, because a quick tap ends before its value has been rendered.
  const [drag] = useState(() => createStore<{ value?: number }>(() => ({})));
  const { value: dragged } = useStore(drag);
  const shown = dragged ?? value;
  // How far the thumb's left edge can travel. The floor of 1 avoids a division by zero while the
  // width is still 0, before the first layout.
  const way = Math.max(width - THUMB, 1);
  const within = (wanted: number) => Math.min(Math.max(wanted, minimum), maximum);

  const slide = ({ x }: { x: number }) => {
    // Half a thumb is taken off so that the thumb's centre lands under the finger. With a thumb of
    // 20, a way of 200 and a range of 0 to 100, x = 110 gives 50, and x = 5 gives -2.5, which is
    // held at 0.
    const next = within(minimum + ((x - THUMB / 2) / way) * (maximum - minimum));
    drag.setState({ value: next });
    onChange?.(next);
  };
  const release = () => {
    const last = drag.getState().value;
    // Without a recorded touch there is nothing to report.
    if (last === undefined) return;
    onRelease?.(last);
    drag.setState({ value: undefined });
  };
  // Counts from the `value` prop, so repeated presses add up only if the parent stores each one.
  // From 98 with a step of 5 and a maximum of 100 it reports 100.
  const step = (by: 1 | -1) => {
    const next = within(value + by * keyStep);
    onChange?.(next);
    onRelease?.(next);
  };

  // The reverse of the sum in `slide`; the limit keeps the thumb on the track even if the parent
  // passes a value out of range.
  const left = ((within(shown) - minimum) / (maximum - minimum)) * way;
  const filled = { backgroundColor: color.primary };
  return (
    <GestureDetector gesture={fingerOn({ onTouch: slide, onMove: slide, onEnd: release })}>
      <View
        {...stepKeys(step)}
        role="slider"
        aria-label={label}
        aria-valuemin={minimum}
        aria-valuemax={maximum}
        aria-valuenow={Math.round(shown)}
        aria-valuetext={bubble(shown)}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={styles.slider}
      >
        {renderTrack?.(width) ?? (
          <View style={[styles.track, { backgroundColor: color.interface[30] }]}>
            <View style={[styles.track, filled, { width: left + THUMB / 2 }]} />
          </View>
        )}
        <View style={[styles.thumb, filled, { left }]}>
          {(keepsBubble || dragged !== undefined) && (
            <View style={[styles.bubble, filled]}>
              <MyTextBoldXs style={{ color: color.primaryContrast }}>{bubble(shown)}</MyTextBoldXs>
            </View>
          )}
        </View>
      </View>
    </GestureDetector>
  );
}

/**
 * The bubble is wider than the thumb, so its `left` is negative to centre it; the extra 2 makes up
 * for the thumb's border, inside which absolute children are placed.
 */
const styles = StyleSheet.create({
  slider: { flex: 1, height: normalize(32), justifyContent: 'center', cursor: 'pointer' },
  track: { height: normalize(4), borderRadius: normalize(2) },
  thumb: {
    ...globalStyles.shadow,
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    borderWidth: 2,
    borderColor: 'white',
  },
  bubble: {
    ...globalStyles.center,
    position: 'absolute',
    bottom: THUMB + normalize(4),
    left: (THUMB - BUBBLE_WIDTH) / 2 - 2,
    width: BUBBLE_WIDTH,
    height: normalize(24),
    borderRadius: normalize(12),
  },
});
