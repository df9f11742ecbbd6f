import type { Action } from '@reduxjs/toolkit';
import { buffers, runSaga, stdChannel, type Channel } from 'redux-saga';
import { actionChannel, put, take } from 'redux-saga/effects';
import { isPersonLeaving } from './personalData';
import { store } from './store';
import { runWatchers, type Watcher } from './watchers';

/**
 * Runs watchers whose code is still loading, and replays to them the actions that were dispatched until then. They
 * listen on a channel of their own, so that reducers and other watchers don't see those actions twice.
 */
export function* runLaterWatchers(loading: Promise<readonly Watcher[]>): Generator {
  const waiting = buffers.expanding<Action>();
  let isLoaded = false;
  const keep = (action: Action) => {
    // Drop the buffered actions at sign-out, so that they don't run as the next user.
    if (!isLoaded && isPersonLeaving(action)) waiting.flush();
    return true;
  };
  const actions = (yield actionChannel(keep, waiting)) as Channel<Action>;

  const watchers = (yield loading) as readonly Watcher[];
  isLoaded = true;
  const channel = stdChannel<Action>();
  runSaga({ channel, dispatch: store.dispatch, getState: store.getState }, runWatchers, watchers);
  while (true) yield put(channel, (yield take(actions)) as Action);
}
