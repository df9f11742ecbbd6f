/*
 * Calls the latest `fn` every `delay` milliseconds; a new `fn` keeps the timer running, a new
 * `delay` restarts it.
 */
import { useEffect } from 'react';
import { useShadowValue } from './useShadowValue';

export function useInterval(fn: () => unknown, delay: number) {
  const latest = useShadowValue(fn);
  useEffect(() => {
    const timer = setInterval(() => latest.current(), delay);
    return () => clearInterval(timer);
  }, [delay, latest]);
}
