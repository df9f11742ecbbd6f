/*
 * Returns a function that re-renders by counting up, since React may skip an unchanged state.
 */
import { useState } from 'react';

export function useForceUpdate() {
  const [, setCount] = useState(0);
  return () => setCount(count => count + 1);
}
