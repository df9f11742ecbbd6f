import { RequestFailure } from '@/core/network/failure';
import { latest } from '@/core/utils/generation';
import { inTurn } from '@/core/utils/inTurn';

/** Throws once the person has signed out or the data was cleared. Call it before each write. */
export type StopIfUnwanted = () => void;

export function watchSignOut(): StopIfUnwanted {
  const isWanted = latest();
  return () => {
    if (!isWanted()) throw new RequestFailure('cancelled');
  };
}

/**
 * Rows and day lists are read, changed and written back with waits in between, so changes must run one at a time.
 * `work` must not wait for another turn: that one would wait for this one.
 */
export function inPlannerTurn<T>(work: (stopIfUnwanted: StopIfUnwanted) => Promise<T>): Promise<T> {
  const stopIfUnwanted = watchSignOut();
  return inTurn('planner storage', () => {
    stopIfUnwanted();
    return work(stopIfUnwanted);
  });
}
