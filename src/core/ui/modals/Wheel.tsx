import { useImperativeHandle, useRef } from 'react';
import type { ComponentType, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ScrollView, ViewStyle } from 'react-native';
import Animated, { useAnimatedScrollHandler, useSharedValue, type SharedValue } from 'react-native-reanimated';

export interface WheelHandle {
  /** The row in the middle. */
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
  Row: ComponentType<WheelRowProps<T>>;
  ref?: Ref<WheelHandle>;
}

/** A column of rows that always comes to rest with one of them in the middle. */
export function Wheel<T>({ data, height, rowHeight, startIndex, Row, ref }: WheelProps<T>) {
  const scroll = useRef<ScrollView>(null);
  const position = useSharedValue(startIndex);
  const onScroll = useAnimatedScrollHandler(event => {
    position.set(event.contentOffset.y / rowHeight);
  });
  const turnTo = (index: number, animated: boolean) => scroll.current?.scrollTo({ y: index * rowHeight, animated });
  useImperativeHandle(ref, () => ({
    getIndex: () => Math.min(Math.max(Math.round(position.get()), 0), data.length - 1),
  }));
  return (
    <Animated.ScrollView
      ref={scroll as Ref<never>}
      onLayout={() => turnTo(startIndex, false)}
      onScroll={onScroll}
      scrollEventThrottle={16}
      snapToInterval={rowHeight}
      decelerationRate="fast"
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled
      style={[{ height, flexGrow: 0 }, styles.snapping]}
      contentContainerStyle={{ paddingVertical: (height - rowHeight) / 2 }}
    >
      {data.map((item, index) => (
        // oxlint-disable-next-line react/no-array-index-key -- a row is its place
        <View key={index} style={[{ height: rowHeight }, styles.snapped]}>
          <Row item={item} index={index} position={position} onPress={() => turnTo(index, true)} />
        </View>
      ))}
    </Animated.ScrollView>
  );
}

/** Browsers bring a row to the middle by these; Android by `snapToInterval`. */
const styles = StyleSheet.create({
  snapping: { scrollSnapType: 'y mandatory' } as ViewStyle,
  snapped: { scrollSnapAlign: 'center' } as ViewStyle,
});
