import { useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { normalize } from '@/core/ui/sizes';

const FOOTER = normalize(52);

interface GridAreaProps {
  /** How many tiles it holds. */
  count: number;
  /** There is a button below the tiles. */
  hasFooter: boolean;
  maxHeight: number;
  children: ReactNode;
}

/**
 * A windowed list has no height of its own: this gives the grid that of its rows, up to a limit and to
 * what the panel has left on a low screen.
 */
export function GridArea({ count, hasFooter, maxHeight, children }: GridAreaProps) {
  const [width, setWidth] = useState(0);
  const rows = Math.ceil(count / 3) * (width / 3);
  return (
    <View
      // A hidden panel reports 0, and must keep its list.
      onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setWidth(layout.width)}
      style={{ flexShrink: 1, height: Math.min(rows + (hasFooter ? FOOTER : 0), maxHeight) }}
    >
      {width > 0 && children}
    </View>
  );
}
