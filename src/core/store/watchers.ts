import type { Action } from '@reduxjs/toolkit';
import { all, call, delay, spawn, take } from 'redux-saga/effects';

/** Listens for the actions of one feature for as long as the app runs. */
export type Watcher = () => Generator;

const LONGEST_PAUSE = 30_000;

let actionsSeen = 0;

/** The runner marks what workers put. That doesn't count: a watcher that puts something and fails would keep itself going. */
const isFromOutside = (action: Action) => !('@@redux-saga/SAGA_ACTION' in action);

function* countActions() {
  while (true) {
    yield take(isFromOutside);
    actionsSeen += 1;
  }
}

/**
 * Keeps a watcher alive. One that fails starts again at once; but if nothing has happened since its last start, it would
 * fail like that for ever and freeze the app, so then it waits 1, 2, 4 ... up to 30 seconds.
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
