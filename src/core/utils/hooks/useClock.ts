import { useSyncExternalStore } from 'react';
import { appState } from '@/core/platform/appState';
import { formatDateDefaultServer, getRelativeTimeDisplayString, type DateInput } from '@/core/utils/dates';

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

/** One timer for all that is on the screen, and none while nothing there depends on the time. */
function subscribe(listener: () => void) {
  listeners.add(listener);
  stop ??= watchClock();
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    stop?.();
    stop = undefined;
  };
}

/**
 * What follows from the time, such as whether something has expired. `read` may look at the clock, which a component
 * must not do while it renders: what it shows would stay as it was.
 */
export const useByClock = <T extends string | number | boolean | undefined>(read: () => T) =>
  useSyncExternalStore(subscribe, read, read);

/** Today as "YYYY-MM-DD". */
export const useToday = () => useByClock(() => formatDateDefaultServer(new Date())!);

/** "5 minutes ago" */
export const useTimeAgo = (date: DateInput) => useByClock(() => getRelativeTimeDisplayString(date));
