import { useNavigation } from '@react-navigation/core';
import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

type Measured = Pick<LayoutChangeEvent['currentTarget'], 'measure'>;

/** In a browser, only the native event has the view. */
const viewOf = ({ currentTarget, nativeEvent }: LayoutChangeEvent) =>
  currentTarget ?? (nativeEvent as unknown as { target: Measured }).target;

/**
 * `start` and `top` are the view's place in its parent; `end` and `bottom` are the place of the same corner, the top
 * left, on the screen. Overlays are placed from `bottom`.
 */
export function useComponentCoordinate() {
  const navigation = useNavigation();
  const [size, setSize] = useState({ start: 0, top: 0, width: 0, height: 0, end: 0, bottom: 0 });
  const onLayout = (event: LayoutChangeEvent) => {
    // A covered screen's position is unreliable.
    if (!navigation.isFocused()) return;
    viewOf(event).measure((start, top, width, height, end, bottom) =>
      setSize({ start, top, width, height, end, bottom }),
    );
  };
  return { size, onLayout };
}
