/*
 * Keeps the width and height from the latest layout event; both are 0 until the first.
 */
import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

export function useComponentSize() {
  const [size, setSize] = useState({ width: 0, height: 0 });
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSize({ width: layout.width, height: layout.height });
  return { size, onLayout };
}
