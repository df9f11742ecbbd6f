import { useSyncExternalStore } from 'react';
import { appState } from '@/core/platform/appState';
import { addDays, formatDateDefaultServer, getNowClean } from '@/core/utils/dates';

/** A device that sleeps stops its timers, so the day is also looked up when the app comes back. */
function watchMidnight(onChange: () => void) {
  const waitForMidnight = () => setTimeout(atMidnight, addDays(getNowClean(), 1).valueOf() - Date.now());
  const atMidnight = () => {
    timer = waitForMidnight();
    onChange();
  };
  let timer = waitForMidnight();
  const stopWatchingApp = appState.onChange(onChange);
  return () => {
    clearTimeout(timer);
    stopWatchingApp();
  };
}

/** Today as "YYYY-MM-DD", also after midnight. */
export const useToday = () => useSyncExternalStore(watchMidnight, () => formatDateDefaultServer(new Date())!);
