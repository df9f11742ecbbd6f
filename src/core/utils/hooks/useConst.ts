import { useRef } from 'react';

/** The factory runs once, and again at later drawings only while it has given null. */
export function useConst<T>(factory: () => T): T {
  'use no memo';
  const kept = useRef<T | null>(null);
  if (kept.current === null) kept.current = factory();
  // oxlint-disable-next-line react/refs
  return kept.current as T;
}
