import type { Action } from '@reduxjs/toolkit';
import { all, call, delay, spawn, take } from 'redux-saga/effects';

/** Listens for the actions of one feature for as long as the app runs. */
export type Watcher = () => Generator;

const LONGEST_PAUSE = 30_000;

let actionsSeen = 0;

/** Actions put by sagas don't count: a watcher that puts one and then throws would restart itself without a pause. */
const isFromOutside = (action: Action) => !('@@redux-saga/SAGA_ACTION' in action);

function* countActions() {
  while (true) {
    yield take(isFromOutside);
    actionsSeen += 1;
  }
}

/**
 * Restarts a watcher that throws. If no action was dispatched since its last start, it would loop and freeze the app,
 * so the restart backs off 1, 2, 4 ... up to 30 seconds.
 */
function* keepAlive(watcher: Watcher): Generator {
  let pause = 0;
  let failedBefore = false;
  while (true) {
    const seen = actionsSeen;
    try {
      yield call(watcher);
      return;
    } catch (error) {
      console.error('CheckWorker: a watcher failed and starts again', error);
    }
    if (failedBefore && actionsSeen === seen) {
      pause = Math.min(pause * 2 || 1000, LONGEST_PAUSE);
      yield delay(pause);
    } else {
      pause = 0;
    }
    failedBefore = true;
  }
}

/** Every watcher runs detached: one that fails stops neither the others nor the root. */
export function* runWatchers(watchers: readonly Watcher[]): Generator {
  yield spawn(countActions);
  yield all(watchers.map(watcher => spawn(keepAlive, watcher)));
}
