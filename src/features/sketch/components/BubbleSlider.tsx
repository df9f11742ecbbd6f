/*
 * Turns a finger's place on a track into a value between two limits. Touch and move both go
 * through `slide`, which puts the value into the slider's own store and reports it; the end of the
 * drag goes through `release`, which reports the last value and empties the store. While the store
 * holds a value it hides the `value` prop, so the thumb follows the finger even if the parent
 * keeps nothing. Steps from the keys bypass the store and call both callbacks at once.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { fingerOn } from '@/core/ui/controls/fingerOn';
import { stepKeys } from '@/core/ui/controls/stepKeys';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';
import { MyTextBoldXs } from '@/core/ui/text/textVariants';

interface BubbleSliderProps {
  label: string;
  value: number;
  minimum: number;
  maximum: number;
  /** What the bubble over the thumb shows. */
  bubble: (value: number) => string;
  /** A track that widens towards the maximum. */
  isWedge?: boolean;
  /** With each move of the finger, not rounded. */
  onChange?: (value: number) => void;
  /** At the end of the drag. */
  onRelease?: (value: number) => void;
}

const THUMB = normalize(20);
const BUBBLE_WIDTH = normalize(48);

export function BubbleSlider(props: BubbleSliderProps) {
  const { label, value, minimum, maximum, bubble, isWedge = false, onChange, onRelease } = props;
  const [width, setWidth] = useState(0);
  // In a store, because a quick tap ends before its value has been rendered.
  const [drag] = useState(() => createStore<{ value?: number }>(() => ({})));
  const { value: dragged } = useStore(drag);
  const shown = dragged ?? value;
  // How far the thumb's left edge can travel: a track of 220 with a thumb of 20 leaves 200. Before
  // the first layout the width is 0, and the floor of 1 keeps `slide` from dividing by zero or a
  // negative number.
  const way = Math.max(width - THUMB, 1);
  const within = (wanted: number) => Math.min(Math.max(wanted, minimum), maximum);

  const slide = ({ x }: { x: number }) => {
    // Half a thumb is taken off so that the thumb's centre lies under the finger. With a thumb of
    // 20, a way of 200 and limits of 0 and 100, x = 110 gives 50, while x = 0 gives -5 and is held
    // at 0.
    const next = within(minimum + ((x - THUMB / 2) / way) * (maximum - minimum));
    drag.setState({ value: next });
    onChange?.(next);
  };
  const release = () => {
    const last = drag.getState().value;
    if (last === undefined) return;
    onRelease?.(last);
    drag.setState({ value: undefined });
  };
  const step = (by: 1 | -1) => {
    // A twentieth of the range, but at least 1: limits of 0 and 100 give steps of 5, limits of 1
    // and 10 steps of 1.
    const next = within(value + by * Math.max(Math.round((maximum - minimum) / 20), 1));
    onChange?.(next);
    onRelease?.(next);
  };

  const left = ((within(shown) - minimum) / (maximum - minimum)) * way;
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
        <View style={isWedge ? [styles.wedge, { borderRightWidth: width }] : styles.track} />
        <View style={[styles.thumb, { left }]}>
          {dragged !== undefined && (
            <View style={styles.bubble}>
              <MyTextBoldXs style={styles.number}>{bubble(shown)}</MyTextBoldXs>
            </View>
          )}
        </View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  slider: { flex: 1, height: normalize(32), justifyContent: 'center', cursor: 'pointer' },
  track: { height: normalize(4), borderRadius: normalize(2), backgroundColor: '#858585' },
  // A triangle, made of the borders of an empty box.
  wedge: {
    width: 0,
    height: 0,
    borderTopWidth: normalize(6),
    borderBottomWidth: normalize(6),
    borderTopColor: 'transparent',
    borderBottomColor: 'transparent',
    borderRightColor: '#858585',
  },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    borderWidth: 2,
    borderColor: 'white',
    backgroundColor: '#8653F5',
  },
  bubble: {
    ...globalStyles.center,
    position: 'absolute',
    bottom: THUMB + normalize(4),
    left: (THUMB - BUBBLE_WIDTH) / 2 - 2,
    width: BUBBLE_WIDTH,
    height: normalize(24),
    borderRadius: normalize(12),
    backgroundColor: '#8653F5',
  },
  number: { color: 'white' },
});
