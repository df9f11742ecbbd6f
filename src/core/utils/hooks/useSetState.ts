/*
 * Keeps an object in state and merges changes into it, one level deep: `{ b: 3 }` turns `{ a: 1,
 * b: 2 }` into `{ a: 1, b: 3 }`.
 */
import { useState } from 'react';

export function useSetState<S extends object>(initial: S) {
  const [state, set] = useState(initial);
  const [setState] = useState(() => (changes: Partial<S> | ((previous: S) => Partial<S>)) => {
    set(previous => ({ ...previous, ...(typeof changes === 'function' ? changes(previous) : changes) }));
  });
  return { state, setState, resetState: () => set(initial) };
}
