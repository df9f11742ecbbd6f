import type { Action, ActionCreatorWithPayload, PayloadAction } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import { call, cancel, fork, put, takeEvery } from 'redux-saga/effects';
import { currentGeneration } from '@/core/utils/generation';
import type { Watcher } from './watchers';

/** Callbacks through which the dispatching screen follows the request. */
export interface WorkerCallback<Answer = unknown> {
  onStart?: () => void;
  onSuccess?: (answer: Answer) => void;
  onFailure?: (error: unknown) => void;
}

/** The response type, inferred from the action's callback. */
type AnswerTo<Payload> = Payload extends { callback?: WorkerCallback<infer Answer> } ? Answer : unknown;

export interface WorkerRow<Payload, Answer> {
  /** Uploads the files that the request refers to, and returns the request to send. */
  prepare?: (payload: Payload) => Promise<Payload>;
  call: (payload: Payload) => Promise<Answer>;
  /** Returns the actions to dispatch for the response. */
  done?: (answer: Answer, payload: Payload) => Action | Action[] | undefined;
  /** Returns the key of the requested record. A newer request with the same key cancels the older one. */
  latestOf?: (payload: Payload) => unknown;
}

/**
 * A watcher for the usual request flow: call `onStart`, upload files, call the service, dispatch the result, then call
 * `onSuccess` or `onFailure`. A response that arrives after sign-out is dropped.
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
