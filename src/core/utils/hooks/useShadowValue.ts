import { useLayoutEffect, useRef } from 'react';

/** For listeners and timers that outlive a drawing: read it there, never while drawing. */
export function useShadowValue<T>(value: T) {
  const shadow = useRef(value);
  useLayoutEffect(() => {
    shadow.current = value;
  }, [value]);
  return shadow;
}
