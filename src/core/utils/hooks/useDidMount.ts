import { useWatchedEffect } from './useWatchedEffect';

/** A function that `fn` returns runs at unmount. */
export const useDidMount = (fn: () => unknown) => useWatchedEffect(fn, []);
