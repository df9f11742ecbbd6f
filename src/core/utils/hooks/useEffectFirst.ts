import type { EffectCallback } from 'react';
import { useDidMount } from './useDidMount';

/** Runs at mount only; `_watched` is ignored. */
export const useEffectFirst = (fn: EffectCallback, _watched: readonly unknown[] = []) => useDidMount(fn);
