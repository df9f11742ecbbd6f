import { useWatchedEffect } from './useWatchedEffect';

/** The function is the one of the first drawing. */
export const useUnMount = (fn: () => unknown) => useWatchedEffect(() => () => void fn(), []);
