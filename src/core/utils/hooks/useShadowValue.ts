import { useLayoutEffect, useRef } from 'react';

/** The latest value, for listeners and timers that outlive a render. Don't read it during render. */
export function useShadowValue<T>(value: T) {
  const shadow = useRef(value);
  useLayoutEffect(() => {
    shadow.current = value;
  }, [value]);
  return shadow;
}
