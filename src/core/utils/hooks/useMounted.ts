import { useRef } from 'react';
import { hasSameValues, useWatchedEffect } from './useWatchedEffect';

/** Runs at each change of a watched value, never at mount. */
export function useMounted(fn: () => unknown, watched: readonly unknown[] = []) {
  const last = useRef(watched);
  useWatchedEffect(() => {
    if (hasSameValues(last.current, watched)) return undefined;
    last.current = watched;
    return fn();
  }, watched);
}
