import { useEffect } from 'react';

/**
 * An effect for hooks whose caller says which values count. The function is new at every drawing and may read anything,
 * so no list can be derived from it. What it returns cleans up, unless it is the promise of an asynchronous function.
 */
export function useWatchedEffect(effect: () => unknown, watched: readonly unknown[]) {
  const run = () => {
    const cleanUp = effect();
    return typeof cleanUp === 'function' ? () => void cleanUp() : undefined;
  };
  // oxlint-disable-next-line react/exhaustive-deps, react/exhaustive-effect-dependencies
  useEffect(run, [...watched]);
}

export const hasSameValues = (a: readonly unknown[], b: readonly unknown[]) =>
  a.length === b.length && a.every((value, index) => Object.is(value, b[index]));
