import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { fingerOn } from '../controls/fingerOn';
import { stepKeys } from '../controls/stepKeys';
import { HeaderSize, normalize, RadiusSizes } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { useIsInFront } from '../useIsInFront';
import { AlphabetPopup } from './AlphabetPopup';
import { letterAt, slotHeight, thumbTop } from './letterTrack';

interface AlphabetFastScrollProps {
  /** The first letters of the list, in its order. */
  sectionData: readonly string[];
  /** Should scroll the list. Called once for each letter that the finger reaches. */
  onScrollToIndex?: (index: number, letter: string) => void;
  /** Called shortly after the finger lifts. */
  onHidePopup?: () => void;
  style?: StyleProp<ViewStyle>;
}

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The index of the section in view. */
    [SCROLL_THUMB]: number;
  }
}

/** Emitted by the list, with the letter's index, when it scrolls to another section. */
export const SCROLL_THUMB = 'SCROLL_THUMB';

const NONE = -1;
const HIDE_TIME = 300;
const SPRING = { duration: 500 };
/** Hit slop: the track is too thin for a finger, but more would steal touches from the list. */
const REACH = { left: 14, right: 6 };

/** Calls `onScrollToIndex` for each new letter, and `onHidePopup` shortly after release. */
function usePicking({ sectionData, onScrollToIndex, onHidePopup }: AlphabetFastScrollProps) {
  const last = useRef(NONE);
  const hiding = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(hiding.current), []);
  return {
    isTouched: () => last.current !== NONE,
    /** Returns whether the letter changed. */
    pick(index: number) {
      clearTimeout(hiding.current);
      if (index === last.current) return false;
      last.current = index;
      onScrollToIndex?.(index, sectionData[index]!);
      return true;
    },
    release() {
      clearTimeout(hiding.current);
      hiding.current = setTimeout(() => {
        last.current = NONE;
        onHidePopup?.();
      }, HIDE_TIME);
    },
  };
}

function Track(props: AlphabetFastScrollProps) {
  const { sectionData } = props;
  const { color } = useTheme();
  const isInFront = useIsInFront();
  const { isTouched, pick, release } = usePicking(props);
  const [height, setHeight] = useState(0);
  const [current, setCurrent] = useState(0);
  const thumb = useSharedValue(0);
  const track = { height, letters: sectionData.length };
  const slot = slotHeight(track);
  const topOf = (index: number) => thumbTop(index * slot, track);

  const choose = (index: number) => {
    if (!pick(index)) return;
    setCurrent(index);
    thumb.set(topOf(index));
  };
  const drag = fingerOn({
    onTouch: ({ y }) => choose(letterAt(y, track)),
    onMove({ y }) {
      thumb.set(thumbTop(y, track));
      choose(letterAt(y, track));
    },
    onEnd: release,
    reach: REACH,
  });

  useEmitter(SCROLL_THUMB, index => {
    // While the track is touched, the list is still scrolling to that letter, so ignore its events.
    if (isTouched() || !isInFront() || !(index >= 0 && index < sectionData.length)) return;
    setCurrent(index);
    thumb.set(withSpring(topOf(index), SPRING));
  });

  const step = (by: 1 | -1) => {
    // Inverted, so that "down" and "decrement" move down the list.
    choose(Math.min(Math.max(current - by, 0), sectionData.length - 1));
    release();
  };
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: thumb.get() }] }), [thumb]);
  return (
    <GestureDetector gesture={drag}>
      <View
        {...stepKeys(step)}
        role="slider"
        aria-label={`${sectionData[0]} – ${sectionData.at(-1)}`}
        aria-valuetext={sectionData[current]}
        aria-valuemin={0}
        aria-valuemax={sectionData.length - 1}
        aria-valuenow={current}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[styles.track, { backgroundColor: color.interface[30] }]}
      >
        <Animated.View style={[styles.thumb, { height: slot, backgroundColor: color.interface[60] }, place]} />
      </View>
    </GestureDetector>
  );
}

/**
 * A draggable alphabet index for a list sorted by name. Render it in the list's parent, in whose centre the current
 * letter pops up.
 */
export function AlphabetFastScroll(props: AlphabetFastScrollProps) {
  const { top } = useSafeAreaInsets();
  if (props.sectionData.length === 0) return null;
  return (
    <>
      <AlphabetPopup />
      <View pointerEvents="box-none" style={[styles.edge, { top: top + HeaderSize }, props.style]}>
        <Track {...props} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  edge: { position: 'absolute', right: 0, bottom: normalize(50), justifyContent: 'center' },
  track: {
    width: normalize(12),
    height: '100%',
    marginRight: normalize(6),
    alignItems: 'center',
    borderRadius: RadiusSizes.xs,
    overflow: 'hidden',
  },
  thumb: { width: 10, borderRadius: 5 },
});
