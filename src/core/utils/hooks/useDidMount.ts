import { useWatchedEffect } from './useWatchedEffect';

/** What the function returns runs when the component closes. */
export const useDidMount = (fn: () => unknown) => useWatchedEffect(fn, []);
