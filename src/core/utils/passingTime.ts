import { appState } from '@/core/platform/appState';

const MINUTE = 60_000;
const listeners = new Set<() => void>();
let stop: (() => void) | undefined;

/**
 * At every full minute, so a new day begins on time. A single timer set for midnight would come late on a device that
 * has slept, and wrong after a change of its clock or time zone.
 */
function watchClock() {
  const tell = () => listeners.forEach(listener => listener());
  const wait = () => setTimeout(tick, MINUTE - (Date.now() % MINUTE));
  const tick = () => {
    timer = wait();
    tell();
  };
  let timer = wait();
  const stopWatchingApp = appState.onChange(tell);
  return () => {
    clearTimeout(timer);
    stopWatchingApp();
  };
}

/**
 * Calls the listener whenever something that depends on the time may have changed. There is one timer for all, and none
 * while nobody listens.
 */
export function watchTime(listener: () => void) {
  listeners.add(listener);
  stop ??= watchClock();
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    stop?.();
    stop = undefined;
  };
}
