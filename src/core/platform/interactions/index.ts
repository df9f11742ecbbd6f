import type { Interactions } from './types';

/** In milliseconds. Longer than a screen transition. */
const LONGEST_WAIT = 500;

export const interactions: Interactions = {
  runAfter(task) {
    let idle: number | undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const callOff = () => {
      clearTimeout(timer);
      if (idle !== undefined) cancelIdleCallback(idle);
    };
    const run = () => {
      callOff();
      task();
    };
    // A separate timer, not the idle callback's `timeout`: tasks run by that can overtake earlier ones.
    if (typeof requestIdleCallback === 'function') idle = requestIdleCallback(run);
    timer = setTimeout(run, idle === undefined ? 1 : LONGEST_WAIT);
    return callOff;
  },
};
