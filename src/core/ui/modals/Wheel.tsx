import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { ComponentType, Ref } from 'react';
import { Easing, StyleSheet, View } from 'react-native';
import type { ScrollView, ViewProps, ViewStyle } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedScrollHandler,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { stepKeys } from '../controls/stepKeys';

export interface WheelHandle {
  /** The index of the centre row, or of the row being scrolled to. */
  getIndex(): number;
}

export interface WheelRowProps<T> {
  item: T;
  index: number;
  /** The index in the middle, with fractions while the wheel turns. */
  position: SharedValue<number>;
  /** Brings the row to the middle. */
  onPress: () => void;
}

interface WheelProps<T> {
  data: readonly T[];
  height: number;
  rowHeight: number;
  startIndex: number;
  /** How long scrolling a pressed row to the centre takes, in milliseconds. */
  turnTime: number;
  Row: ComponentType<WheelRowProps<T>>;
  /** Called with a pressed row at once, and with the centre row when scrolling has stopped. It may repeat an index. */
  onSettle?: (index: number) => void;
  /** Called with true when a finger starts to drag the wheel, and with false when it lets go. */
  onDrag?: (isDragging: boolean) => void;
  /** Makes the wheel one adjustable control with this label and value, which the arrow keys turn. */
  accessibility?: ViewProps;
  ref?: Ref<WheelHandle>;
}

/** Browsers don't report the end of a fling, so a wheel has settled when it hasn't scrolled for this long. */
const AT_REST = { duration: 120, reduceMotion: ReduceMotion.Never };

const slowingDown = Easing.out(Easing.exp);

/** Calls `onFrame` with the eased progress and returns a cancel function. Needed because `scrollTo` has no duration. */
function glide(time: number, onFrame: (share: number, isOver: boolean) => void) {
  const begun = performance.now();
  let frame = requestAnimationFrame(function move() {
    const passed = (performance.now() - begun) / time;
    if (passed >= 1) return onFrame(1, true);
    onFrame(slowingDown(passed), false);
    frame = requestAnimationFrame(move);
  });
  return () => cancelAnimationFrame(frame);
}

/** A scrollable column that snaps one row to the centre. */
export function Wheel<T>({ ref, ...props }: WheelProps<T>) {
  const { data, height, rowHeight, startIndex, turnTime, Row, onSettle, onDrag } = props;
  const scroll = useRef<ScrollView>(null);
  const position = useSharedValue(startIndex);
  const restTimer = useSharedValue(0);
  const [turn, setTurn] = useState<{ from: number; to: number }>();

  const withinRows = (index: number) => Math.min(Math.max(Math.round(index), 0), data.length - 1);
  const getIndex = () => withinRows(turn?.to ?? position.get());
  // The animation that calls this may have started before the last render.
  const reportIndex = useShadowValue(() => onSettle?.(getIndex()));
  const settle = () => reportIndex.current();
  const turnTo = (index: number) => {
    setTurn({ from: position.get(), to: withinRows(index) });
    onSettle?.(withinRows(index));
  };
  const onScroll = useAnimatedScrollHandler(event => {
    position.set(event.contentOffset.y / rowHeight);
    // Each scroll event replaces the running animation, so only the last one finishes.
    restTimer.set(0);
    restTimer.set(
      withTiming(1, AT_REST, isFinished => {
        if (isFinished) scheduleOnRN(settle);
      }),
    );
  });

  useEffect(() => {
    if (!turn) return undefined;
    return glide(turnTime, (share, isOver) => {
      const place = turn.from + (turn.to - turn.from) * share;
      scroll.current?.scrollTo({ y: place * rowHeight, animated: false });
      // The scroll event comes later, and until then `getIndex` would give a row that the wheel has left.
      position.set(place);
      if (isOver) setTurn(undefined);
    });
  }, [turn, turnTime, rowHeight, position]);

  useImperativeHandle(ref, () => ({ getIndex }));
  return (
    <Animated.ScrollView
      {...(props.accessibility && {
        role: 'slider',
        ...props.accessibility,
        ...stepKeys(by => turnTo(getIndex() + by)),
      })}
      ref={scroll as Ref<never>}
      onLayout={() => scroll.current?.scrollTo({ y: position.get() * rowHeight, animated: false })}
      onTouchMove={() => setTurn(undefined)}
      onScrollBeginDrag={() => {
        setTurn(undefined);
        onDrag?.(true);
      }}
      onScrollEndDrag={() => onDrag?.(false)}
      onMomentumScrollBegin={() => onDrag?.(false)}
      onScroll={onScroll}
      scrollEventThrottle={16}
      snapToInterval={rowHeight}
      decelerationRate="fast"
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled
      fadingEdgeLength={rowHeight}
      style={[{ height, flexGrow: 0 }, !turn && styles.snapping]}
      contentContainerStyle={{ paddingVertical: (height - rowHeight) / 2 }}
    >
      {data.map((item, index) => (
        // oxlint-disable-next-line react/no-array-index-key -- a row is its place
        <View key={index} style={[{ height: rowHeight }, styles.snapped]}>
          <Row item={item} index={index} position={position} onPress={() => turnTo(index)} />
        </View>
      ))}
    </Animated.ScrollView>
  );
}

/** CSS scroll snapping for browsers; Android uses `snapToInterval`. */
const styles = StyleSheet.create({
  snapping: { scrollSnapType: 'y mandatory' } as ViewStyle,
  snapped: { scrollSnapAlign: 'center' } as ViewStyle,
});
