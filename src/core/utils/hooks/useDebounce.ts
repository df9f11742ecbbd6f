import { useEffect, useState } from 'react';
import { useShadowValue } from './useShadowValue';

interface DebounceOptions {
  /** Runs the first call of a burst. */
  leading?: boolean;
  /** Runs the last call once the burst is over. */
  trailing?: boolean;
}

function debounce<Args extends unknown[]>(
  run: (...args: Args) => void,
  wait: number,
  { leading = true, trailing = false }: DebounceOptions,
) {
  let quiet: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => {
    clearTimeout(quiet);
    quiet = undefined;
  };
  const call = (...args: Args) => {
    const isFirst = quiet === undefined;
    clearTimeout(quiet);
    quiet = setTimeout(() => {
      quiet = undefined;
      if (trailing && !(leading && isFirst)) run(...args);
    }, wait);
    if (leading && isFirst) run(...args);
  };
  return { wait, call, cancel };
}

/**
 * By default the first call runs at once. Calls within `wait` of the previous one are dropped, and each restarts the
 * wait.
 */
export function useDebounce<Args extends unknown[]>(
  fn: (...args: Args) => unknown,
  wait = 1000,
  options: DebounceOptions = {},
) {
  const latest = useShadowValue(fn);
  const make = () => debounce((...args: Args) => void latest.current(...args), wait, options);
  const [debounced, setDebounced] = useState(make);
  useEffect(() => debounced.cancel, [debounced]);
  if (debounced.wait === wait) return debounced.call;
  const next = make();
  setDebounced(next);
  return next.call;
}
