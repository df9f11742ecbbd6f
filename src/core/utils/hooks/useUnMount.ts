/*
 * Runs the latest render's `fn` when the component unmounts.
 */
import { useEffect, useEffectEvent } from 'react';

export function useUnMount(fn: () => void) {
  const run = useEffectEvent(fn);
  useEffect(() => () => run(), []);
}
