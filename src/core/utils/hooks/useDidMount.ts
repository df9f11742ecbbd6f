import { useEffect, useEffectEvent, type EffectCallback } from 'react';

/** A function that `fn` returns runs at unmount. */
export function useDidMount(fn: EffectCallback) {
  const run = useEffectEvent(fn);
  useEffect(() => run(), []);
}
