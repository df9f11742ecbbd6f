import type { Interactions } from './types';

/** In milliseconds. Longer than a change of screens takes. */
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
    // Not the idle call's own time limit: tasks that run by it may overtake earlier ones.
    if (typeof requestIdleCallback === 'function') idle = requestIdleCallback(run);
    timer = setTimeout(run, idle === undefined ? 1 : LONGEST_WAIT);
    return callOff;
  },
};
