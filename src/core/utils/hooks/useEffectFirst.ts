import { useDidMount } from './useDidMount';

/** Runs at mount only; `_watched` is ignored. */
export const useEffectFirst = (fn: () => unknown, _watched: readonly unknown[] = []) => useDidMount(fn);
