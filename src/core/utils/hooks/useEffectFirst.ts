import { useDidMount } from './useDidMount';

/** Runs at the start only, whatever becomes of the values that the caller watches. */
export const useEffectFirst = (fn: () => unknown, _watched: readonly unknown[] = []) => useDidMount(fn);
