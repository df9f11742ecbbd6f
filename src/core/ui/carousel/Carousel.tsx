/*
 * Moves a row of cells by a single number, `position`, which counts in cells and is fractional
 * during a swipe. Dragging, `scrollTo`, the step keys and the play timer all change that number,
 * and each cell works out its own offset and scale from it. When the rounded position changes,
 * `arrive` copies it to the React state `middle`, which decides which cells are rendered, which
 * one can get the focus and what the caller is told.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { MyPressable } from '../buttons/touchables';
import { stepKeys } from '../controls/stepKeys';
import { useIsInFront } from '../useIsInFront';
import { cellCount, distanceOf, wrap } from './band';
import { bandGesture, MOVE } from './bandGesture';

/** How the cells beside the one in the middle look. */
export interface CarouselLook {
  centreScale?: number;
  neighbourScale?: number;
  /** Moves the neighbours closer by this many points; a negative value moves them away. */
  neighbourOffset?: number;
}

export interface CarouselHandle {
  scrollTo(index: number, isAnimated?: boolean): void;
  getCurrentIndex(): number;
}

export interface CarouselProps<Item> {
  data: readonly Item[];
  width: number;
  height: number;
  renderItem: (item: Item, index: number) => ReactNode;
  onPress?: (index: number, item: Item) => void;
  /** A screen reader then says the item's text, not its place. */
  hasText?: boolean;
  /** Called when another item reaches the centre. */
  onIndexChange?: (index: number) => void;
  /**
   * Read only when the carousel mounts. Use `scrollTo` or a new key to move it later.
   */
  startIndex?: number;
  isEndless?: boolean;
  isPlaying?: boolean;
  isSnapping?: boolean;
  look?: CarouselLook;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<CarouselHandle>;
}

/**
 * Milliseconds between two automatic steps.
 */
const PLAY_INTERVAL = 5000;
/** Cells further than this from the centre aren't rendered, so their pictures aren't loaded. */
const NEAR = 2;
/**
 * Presses are ignored until this many milliseconds after `releasedAt`, so that letting go of a
 * swipe doesn't also open the item.
 */
const CLICK_TIME = 100;

interface CellProps {
  /**
   * The number of cells, which is not always the number of items.
   */
  cell: number;
  count: number;
  position: SharedValue<number>;
  isEndless: boolean;
  width: number;
  look: CarouselLook;
  children: ReactNode;
}

function Cell({ cell, count, position, isEndless, width, look, children }: CellProps) {
  const { centreScale = 1, neighbourScale = 1, neighbourOffset = 0 } = look;
  // At half a cell from the centre, with a width of 300, no offset and a `neighbourScale` of 0.85,
  // a cell is moved by 150 and scaled to 0.925. Clamping keeps cells further than 1 away at 0.85
  // instead of shrinking them more.
  const place = useAnimatedStyle(() => {
    const distance = distanceOf(cell, position.get(), count, isEndless);
    const scale = interpolate(Math.abs(distance), [0, 1], [centreScale, neighbourScale], Extrapolation.CLAMP);
    return { transform: [{ translateX: distance * (width - neighbourOffset) }, { scale }] };
  }, [cell, count, position, isEndless, width, centreScale, neighbourScale, neighbourOffset]);
  // All cells are stacked on the same spot, and only the transform sets them apart.
  return <Animated.View style={[StyleSheet.absoluteFill, place]}>{children}</Animated.View>;
}

const NO_LOOK: CarouselLook = {};

/** A horizontally swipeable row of equal-sized cells. */
export function Carousel<Item>({ ref, ...props }: CarouselProps<Item>) {
  const { data, width, startIndex = 0, isPlaying = false, isSnapping = true, look = NO_LOOK } = props;
  // A single item has nothing to wrap around to, so it is treated as a row with two ends.
  const isEndless = (props.isEndless ?? false) && data.length > 1;
  const count = cellCount(data.length, isEndless);
  const position = useSharedValue(startIndex);
  const start = useSharedValue(0);
  const releasedAt = useSharedValue(0);
  const isHeld = useSharedValue(false);
  const [middle, setMiddle] = useState(startIndex);
  const isInFront = useIsInFront();
  // Undefined means there is no end to stop at. An empty list gives 0, not -1.
  const last = isEndless ? undefined : Math.max(data.length - 1, 0);

  // `middle` keeps the unwrapped place, while the caller gets an index into `data`.
  const arrive = (place: number) => {
    setMiddle(place);
    props.onIndexChange?.(wrap(place, data.length));
  };
  // Rounding switches the middle cell halfway through a swipe: 1.4 still counts as 1, and 1.6 as
  // 2.
  useAnimatedReaction(
    () => Math.round(position.get()),
    (place, before) => {
      // `before` is null on the first run, so the starting place isn't reported as a change. The
      // reaction runs on the UI thread, and React state must be set on the RN thread.
      if (before !== null && place !== before) scheduleOnRN(arrive, place);
    },
    [position, arrive],
  );

  // Stops at the ends unless the carousel is endless: with 5 items, a move to 7 goes to 4.
  const moveTo = (place: number, isAnimated = true) => {
    const target = last === undefined ? place : Math.min(Math.max(place, 0), last);
    position.set(isAnimated ? withTiming(target, MOVE) : target);
  };
  // With 4 items and `middle` at 9, the wrapped index is 1, so `scrollTo(2)` goes to 9 - 1 + 2 =
  // 10 and doesn't run back through two laps.
  useImperativeHandle(ref, () => ({
    // In an endless carousel the position keeps growing, so scroll within the current lap.
    scrollTo: (index, isAnimated) => moveTo(middle - wrap(middle, data.length) + index, isAnimated),
    getCurrentIndex: () => wrap(middle, data.length),
  }));

  // An effect event sees the latest `middle` without restarting the timer. A step that comes due
  // while the screen is covered or the row is held is skipped, not made up later. Without
  // wrapping, playback rests at the last item, because `moveTo` stops there.
  const playOn = useEffectEvent(() => {
    if (isInFront() && !isHeld.get()) moveTo(middle + 1);
  });
  const mayPlay = isPlaying && data.length > 1;
  useEffect(() => {
    if (!mayPlay) return undefined;
    const timer = setInterval(playOn, PLAY_INTERVAL);
    return () => clearInterval(timer);
  }, [mayPlay]);

  const drag = bandGesture({ position, start, releasedAt, isHeld }, { width, last, isSnapping });
  const press = (index: number) => {
    if (Date.now() - releasedAt.get() > CLICK_TIME) props.onPress?.(index, data[index]!);
  };
  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View style={[{ width, height: props.height, overflow: 'hidden' }, props.style]}>
        {Array.from({ length: count }, (_, cell) => {
          // Measured from `middle`, not from `position`, so React renders only when the middle
          // cell changes and not on every frame of a swipe.
          const distance = distanceOf(cell, middle, count, isEndless);
          if (Math.abs(distance) > NEAR) return null;
          // Several cells can show the same item: with 3 items, cells 2 and 5 both show index 2.
          const index = cell % data.length;
          // Only this cell can be reached by Tab, responds to the step keys and is exposed to
          // screen readers.
          const isCurrent = distance === 0;
          return (
            <Cell key={cell} {...{ cell, count, position, isEndless, width, look }}>
              <MyPressable
                {...(isCurrent && data.length > 1 && stepKeys(by => moveTo(middle + by)))}
                role={props.onPress ? 'button' : 'group'}
                aria-label={props.hasText ? undefined : `${index + 1} / ${data.length}`}
                aria-hidden={!isCurrent}
                // The browser would scroll a hidden cell into view when it gets the focus.
                tabIndex={isCurrent ? 0 : -1}
                onPress={() => press(index)}
                style={StyleSheet.absoluteFill}
              >
                {props.renderItem(data[index]!, index)}
              </MyPressable>
            </Cell>
          );
        })}
      </View>
    </GestureDetector>
  );
}
