import { useEffect, useState } from 'react';

/** Whole seconds down to 0. Computed from the clock, because browsers throttle the timers of a hidden page. */
export function useCountdown(seconds: number) {
  const [begun, setBegun] = useState(Date.now);
  const [now, setNow] = useState(begun);
  const left = Math.max(0, seconds - Math.round(Math.max(0, now - begun) / 1000));
  const isOver = left === 0;

  useEffect(() => {
    if (isOver) return undefined;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [isOver]);

  const restart = () => {
    const start = Date.now();
    setBegun(start);
    setNow(start);
  };
  return [left, restart] as const;
}
