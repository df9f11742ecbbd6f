import { Children, useEffect, useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { NativeScrollEvent, NativeSyntheticEvent, ViewStyle } from 'react-native';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { globalStyles } from '../globalStyles';

interface SwipePagerProps {
  /** The index of the visible child. */
  position: number;
  /** Called when a swipe has come to rest on another page. The parent must update `position`. */
  onSettle: (position: number) => void;
  isLocked?: boolean;
  children: ReactNode;
}

/** Browsers don't report the end of a swipe, so it has ended when nothing has scrolled for this long. */
const AT_REST = 120;

/** Pages side by side that can be swiped. A page mounts when it first comes into view, and keeps its state. */
export function SwipePager({ position, onSettle, isLocked = false, children }: SwipePagerProps) {
  const scroll = useRef<ScrollView>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [isMoving, setIsMoving] = useState(false);
  const [built, setBuilt] = useState([position]);
  if (!built.includes(position)) setBuilt([...built, position]);
  const { width } = size;

  const showPosition = () => scroll.current?.scrollTo({ x: position * width, animated: false });
  useEffect(showPosition, [position, width]);
  useEffect(() => () => clearTimeout(timer.current), []);

  const settle = useShadowValue((page: number) => {
    setIsMoving(false);
    if (page !== position) onSettle(page);
  });

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const place = nativeEvent.contentOffset.x / width;
    if (!Number.isFinite(place)) return;
    const inView = [Math.floor(place + 0.01), Math.ceil(place - 0.01)];
    if (inView.some(page => !built.includes(page))) setBuilt([...new Set([...built, ...inView])]);
    setIsMoving(inView.some(page => page !== position));
    clearTimeout(timer.current);
    // A finger that rests between two pages hasn't chosen one yet.
    if (inView[0] === inView[1]) timer.current = setTimeout(() => settle.current(inView[0]!), AT_REST);
  }

  return (
    <ScrollView
      ref={scroll}
      horizontal
      pagingEnabled
      scrollEnabled={!isLocked}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onScroll={onScroll}
      onLayout={({ nativeEvent: { layout } }) =>
        layout.width > 0 && setSize({ width: layout.width, height: layout.height })
      }
      onContentSizeChange={showPosition}
      tabIndex={0}
      style={globalStyles.fill}
    >
      {Children.map(children, (page, index) => (
        <View aria-hidden={index !== position} style={[size, index !== position && !isMoving && styles.hidden]}>
          {width > 0 && built.includes(index) && page}
        </View>
      ))}
    </ScrollView>
  );
}

/** In a browser this takes a page out of the tab order. */
const styles = StyleSheet.create({ hidden: { visibility: 'hidden' } as ViewStyle });
