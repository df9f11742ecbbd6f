import { View } from 'react-native';
import type { Insets } from 'react-native';

/** Browsers have no `hitSlop`, so an invisible child extends beyond the button's edge. */
export function HitArea({ slop }: { slop?: Insets | number | null }) {
  if (!slop) return null;
  const {
    top = 0,
    left = 0,
    bottom = 0,
    right = 0,
  } = typeof slop === 'number' ? { top: slop, left: slop, bottom: slop, right: slop } : slop;
  return <View style={{ position: 'absolute', top: -top, left: -left, bottom: -bottom, right: -right }} />;
}
