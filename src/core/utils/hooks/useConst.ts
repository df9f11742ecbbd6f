import { useState } from 'react';

/** The factory runs once, and again at later drawings only while it has given null. */
export function useConst<T>(factory: () => T): T {
  const [value, setValue] = useState(factory);
  if (value !== null) return value;
  const next = factory();
  if (next !== null) setValue(() => next);
  return next;
}
