import { useWatchedEffect } from './useWatchedEffect';

/** Runs the `fn` of the first render at unmount. */
export const useUnMount = (fn: () => unknown) => useWatchedEffect(() => () => void fn(), []);
