import { useEffect, useRef } from 'react';

/** The value from the previous render; undefined at the first. */
export function usePrevious<T>(value: T): T | undefined {
  'use no memo';
  // A ref, because as state a value that is new at each render would cause an endless render loop.
  const previous = useRef<T>(undefined);
  useEffect(() => {
    previous.current = value;
  });
  // oxlint-disable-next-line react/refs
  return previous.current;
}
