import { useEffect, useRef } from 'react';

/** The value of the drawing before, nothing at the first. */
export function usePrevious<T>(value: T): T | undefined {
  'use no memo';
  // Kept as state, a value that is made anew at each drawing would cause the next one, without end.
  const previous = useRef<T>(undefined);
  useEffect(() => {
    previous.current = value;
  });
  // oxlint-disable-next-line react/refs
  return previous.current;
}
