import { spawn } from 'redux-saga/effects';
import { runLaterWatchers } from '@/core/store/laterWatchers';
import { runWatchers, type Watcher } from '@/core/store/watchers';

/** Starts the features' watchers: some at once, the others when their code has loaded. */
export function* rootSaga(atStart: readonly Watcher[], later: Promise<readonly Watcher[]>): Generator {
  yield spawn(runLaterWatchers, later);
  yield* runWatchers(atStart);
}
