import { useEffect } from 'react';

/**
 * `useEffect` with dependencies that the caller passes in, for hooks that take a `watched` list. A function that
 * `effect` returns is the cleanup; a returned promise is ignored.
 */
export function useWatchedEffect(effect: () => unknown, watched: readonly unknown[]) {
  const run = () => {
    const cleanUp = effect();
    return typeof cleanUp === 'function' ? () => void cleanUp() : undefined;
  };
  // oxlint-disable-next-line react/exhaustive-deps
  useEffect(run, [...watched]);
}

export const hasSameValues = (a: readonly unknown[], b: readonly unknown[]) =>
  a.length === b.length && a.every((value, index) => Object.is(value, b[index]));
