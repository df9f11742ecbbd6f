import type { Action, ActionCreatorWithPayload, PayloadAction } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import { call, cancel, fork, put, takeEvery } from 'redux-saga/effects';
import { currentGeneration } from '@/core/utils/generation';
import type { Watcher } from './watchers';

/** How the screen that asked follows what happens. */
export interface WorkerCallback<Answer = unknown> {
  onStart?: () => void;
  onSuccess?: (answer: Answer) => void;
  onFailure?: (error: unknown) => void;
}

/** What an action's callback expects is what its worker has to fetch. */
type AnswerTo<Payload> = Payload extends { callback?: WorkerCallback<infer Answer> } ? Answer : unknown;

export interface WorkerRow<Payload, Answer> {
  /** Uploads what the request refers to, and gives the request as it is to be sent. */
  prepare?: (payload: Payload) => Promise<Payload>;
  call: (payload: Payload) => Promise<Answer>;
  /** What the answer changes in the store. */
  done?: (answer: Answer, payload: Payload) => Action | Action[] | undefined;
  /** Names the record that is asked about: a newer question about the same record replaces the older one. */
  latestOf?: (payload: Payload) => unknown;
}

/**
 * Watches for one action and does what nearly every worker does: tell that it started, upload files, call the service,
 * put the answer into the store, tell how it ended. An answer that comes after the person has signed out is dropped.
 */
export function worker<Payload extends { callback?: WorkerCallback<never> }>(
  action: ActionCreatorWithPayload<Payload>,
  row: WorkerRow<Payload, AnswerTo<Payload>>,
): Watcher {
  function* work({ payload }: PayloadAction<Payload>): Generator {
    const generation = currentGeneration();
    const { callback } = payload;
    try {
      callback?.onStart?.();
      const request = (row.prepare ? yield call(row.prepare, payload) : payload) as Payload;
      if (generation !== currentGeneration()) return;
      const answer = (yield call(row.call, request)) as AnswerTo<Payload>;
      if (generation !== currentGeneration()) return;
      for (const change of [row.done?.(answer, request) ?? []].flat()) yield put(change);
      callback?.onSuccess?.(answer as never);
    } catch (error) {
      if (generation === currentGeneration()) callback?.onFailure?.(error);
    }
  }

  return function* watch() {
    const running = new Map<unknown, Task>();
    yield takeEvery(action, function* (received: PayloadAction<Payload>): Generator {
      const record = row.latestOf?.(received.payload);
      if (record === undefined) {
        yield* work(received);
        return;
      }
      const older = running.get(record);
      if (older) yield cancel(older);
      const task = (yield fork(work, received)) as Task;
      running.set(record, task);
      yield task.toPromise();
      if (running.get(record) === task) running.delete(record);
    });
  };
}
