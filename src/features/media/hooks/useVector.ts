/*
 * Holds x and y as separate shared values, so that each can be animated by itself.
 */
import { useSharedValue, type SharedValue } from 'react-native-reanimated';

export type Vector = Record<'x' | 'y', SharedValue<number>>;

/** A pair of animated numbers. */
export function useVector(x = 0, y?: number): Vector {
  const sharedX = useSharedValue(x);
  // `useVector(1)` starts both at 1, while an explicit 0 for `y` is kept.
  const sharedY = useSharedValue(y ?? x);
  return { x: sharedX, y: sharedY };
}
