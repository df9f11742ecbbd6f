import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { ComponentType, Ref } from 'react';
import { Easing, StyleSheet, View } from 'react-native';
import type { ScrollView, ViewStyle } from 'react-native';
import Animated, { useAnimatedScrollHandler, useSharedValue, type SharedValue } from 'react-native-reanimated';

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
  ref?: Ref<WheelHandle>;
}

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
export function Wheel<T>({ data, height, rowHeight, startIndex, turnTime, Row, ref }: WheelProps<T>) {
  const scroll = useRef<ScrollView>(null);
  const position = useSharedValue(startIndex);
  const onScroll = useAnimatedScrollHandler(event => {
    position.set(event.contentOffset.y / rowHeight);
  });
  const [turn, setTurn] = useState<{ from: number; to: number }>();

  useEffect(() => {
    if (!turn) return undefined;
    return glide(turnTime, (share, isOver) => {
      scroll.current?.scrollTo({ y: (turn.from + (turn.to - turn.from) * share) * rowHeight, animated: false });
      if (isOver) setTurn(undefined);
    });
  }, [turn, turnTime, rowHeight]);

  useImperativeHandle(ref, () => ({
    getIndex: () => Math.min(Math.max(Math.round(turn?.to ?? position.get()), 0), data.length - 1),
  }));
  return (
    <Animated.ScrollView
      ref={scroll as Ref<never>}
      onLayout={() => scroll.current?.scrollTo({ y: position.get() * rowHeight, animated: false })}
      onTouchMove={() => setTurn(undefined)}
      onScrollBeginDrag={() => setTurn(undefined)}
      onScroll={onScroll}
      scrollEventThrottle={16}
      snapToInterval={rowHeight}
      decelerationRate="fast"
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled
      style={[{ height, flexGrow: 0 }, !turn && styles.snapping]}
      contentContainerStyle={{ paddingVertical: (height - rowHeight) / 2 }}
    >
      {data.map((item, index) => (
        // oxlint-disable-next-line react/no-array-index-key -- a row is its place
        <View key={index} style={[{ height: rowHeight }, styles.snapped]}>
          <Row
            item={item}
            index={index}
            position={position}
            onPress={() => setTurn({ from: position.get(), to: index })}
          />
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
