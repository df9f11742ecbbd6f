/*
 * Runs the latest `fn` once the delay has passed; a changed delay or watched value restarts the
 * wait, and unmounting cancels it.
 */
import { useShadowValue } from './useShadowValue';
import { useWatchedEffect } from './useWatchedEffect';

export function useEffectDelay(fn: () => unknown, delay = 1000, watched: readonly unknown[] = []) {
  const latest = useShadowValue(fn);
  useWatchedEffect(() => {
    const timer = setTimeout(() => latest.current(), delay);
    return () => clearTimeout(timer);
  }, [delay, ...watched]);
}
