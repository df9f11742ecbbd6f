import { useRef } from 'react';

/** The factory runs once, and again on later renders only while it has returned null. */
export function useConst<T>(factory: () => T): T {
  'use no memo';
  const kept = useRef<T | null>(null);
  if (kept.current === null) kept.current = factory();
  // oxlint-disable-next-line react/refs
  return kept.current as T;
}
