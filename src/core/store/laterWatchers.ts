import type { Action } from '@reduxjs/toolkit';
import { buffers, runSaga, stdChannel, type Channel } from 'redux-saga';
import { actionChannel, put, take } from 'redux-saga/effects';
import { isPersonLeaving } from './personalData';
import { store } from './store';
import { runWatchers, type Watcher } from './watchers';

/** If the code never loads, the oldest actions are dropped so that memory doesn't grow without end. */
const MOST_KEPT = 1000;

/**
 * Pass it to `createAction` for an action that carries a secret and whose watcher runs from the start. Such an action
 * isn't kept in memory for the later watchers.
 */
export const withoutReplay = <Payload>(payload: Payload) => ({ payload, meta: { withoutReplay: true } });

type KeptAction = Action & { meta?: { withoutReplay?: boolean } };

/**
 * Runs watchers whose code is still loading, and replays to them the actions that were dispatched until then. They
 * listen on a channel of their own, so that reducers and other watchers don't see those actions twice.
 */
export function* runLaterWatchers(loading: Promise<readonly Watcher[]>): Generator {
  const waiting = buffers.expanding<Action>();
  let isLoaded = false;
  let kept = 0;
  const keep = (action: KeptAction) => {
    if (isLoaded) return true;
    if (action.meta?.withoutReplay) return false;
    // Drop the buffered actions at sign-out, so that they don't run as the next user.
    if (isPersonLeaving(action)) kept -= waiting.flush().length;
    if (kept < MOST_KEPT) kept += 1;
    else waiting.take();
    return true;
  };
  const actions = (yield actionChannel(keep, waiting)) as Channel<Action>;

  const watchers = (yield loading) as readonly Watcher[];
  isLoaded = true;
  const channel = stdChannel<Action>();
  runSaga({ channel, dispatch: store.dispatch, getState: store.getState }, runWatchers, watchers);
  while (true) yield put(channel, (yield take(actions)) as Action);
}
