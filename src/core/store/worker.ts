/**
 * The workers that carry a request to the back-end are rows of tables:
 *
 *     worker(addWorkingTime, {
 *       call: ({ request }) => businessApis.addWorkingTime(request),
 *       done: (response, { request }) => updateWorkingTimeSuccess({ businessId: request.business_id, response }),
 *       latestOf: ({ request }) => request.business_id,
 *     }),
 *
 * A row says only what departs from the usual course: `onStart`, the request, the actions that store the answer, then
 * `onSuccess` or `onFailure`. `done` is for what the server has answered, `accepted` for what follows from the request
 * alone, such as a deletion. Type a write's answer with `orMessage`, so that one without data doesn't count as a
 * failure. Callers may reuse their payload, and answers are frozen once they are stored: copy before you change either.
 */
import type { Action, ActionCreatorWithPayload, PayloadAction } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import { call, cancel, fork, put, takeEvery } from 'redux-saga/effects';
import { nextMoment } from '@/core/utils/answerOrder';
import { holdLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import type { Watcher } from './watchers';

/** Callbacks through which the dispatching screen follows the request. */
export interface WorkerCallback<Answer = unknown> {
  onStart?: () => void;
  onSuccess?: (answer: Answer) => void;
  onFailure?: (error: unknown) => void;
}

/** The response type, inferred from the action's callback. */
type AnswerTo<Payload> = Payload extends { callback?: WorkerCallback<infer Answer> } ? Answer : unknown;

/** An answer without data comes as the server's message. */
type DataOf<Answer> = Exclude<Answer, string>;

type Changes = Action | Action[] | undefined | void;

export interface WorkerRow<Payload, Answer> {
  /** Uploads the files that the request refers to, and returns the payload to go on with. */
  prepare?: (payload: Payload) => Promise<Payload>;
  call: (payload: Payload) => Promise<Answer>;
  /** Returns the actions that follow from the request, whatever the server answers. */
  accepted?: (payload: Payload) => Changes;
  /** Returns the actions that store the answer. An answer without data stores nothing. */
  done?: (answer: DataOf<Answer>, payload: Payload) => Changes;
  /** What `done` gets if the answer has no data: an empty list, where a list is due. */
  noData?: DataOf<Answer>;
  failed?: (error: unknown, payload: Payload) => Changes;
  /** What `onSuccess` gets in place of the answer. */
  tells?: (answer: Answer) => Answer;

  /** Returns the key of the requested record. A newer request with the same key cancels the older one. */
  latestOf?: (payload: Payload) => unknown;
  /** For requests that fill the same list. All are answered, but only the newest with this key changes the store. */
  newestOf?: (payload: Payload) => string;

  /**
   * The kind of records that the answer lists. If a request that `changes` this kind succeeds meanwhile, the answer may
   * be older than the change, and the list is requested again.
   */
  reads?: string;
  changes?: string;

  /** For requests that nobody needs to be signed in for. The sign-out may end while one is on its way. */
  outlivesSignOut?: boolean;

  /** The callback that is called before the actions are dispatched, not after them. */
  callbackFirst?: 'onSuccess' | 'onFailure';
  skipsOnStart?: boolean;
  /** Shows the loading overlay while the request runs, and lifts it when a newer one cancels it. */
  hasOverlay?: boolean | ((payload: Payload) => boolean | undefined);
}

/** The request has already succeeded or failed, so an error in the screen's callback must not change that. */
function tell(callback: () => void) {
  try {
    callback();
  } catch (error) {
    console.error('CheckWorker: a callback failed', error);
  }
}

/** The row for an action with this payload. */
export type RowOf<Payload> = WorkerRow<Payload, AnswerTo<Payload>>;

/** When records of each kind were last changed. */
const changedAt = new Map<string, number>();

/**
 * Runs a request for each action. Unless the row says otherwise, what comes after a sign-out changes nothing and calls
 * nobody.
 */
export function worker<Payload extends { callback?: WorkerCallback<never> }>(
  action: ActionCreatorWithPayload<Payload>,
  row: RowOf<Payload>,
): Watcher {
  function* dispatchAll(changes: Changes[]) {
    for (const change of changes.flat()) if (change) yield put(change);
  }

  function changesFor(answer: AnswerTo<Payload>, payload: Payload) {
    const data = typeof answer === 'string' ? row.noData : (answer as DataOf<typeof answer>);
    const hasData = typeof answer !== 'string' || row.noData !== undefined;
    return [row.accepted?.(payload), hasData ? row.done?.(data!, payload) : undefined];
  }

  function* ask(request: Payload, isWanted: () => boolean) {
    for (;;) {
      const askedAt = nextMoment();
      const answer = (yield call(row.call, request)) as AnswerTo<Payload>;
      const isOutdated = row.reads !== undefined && (changedAt.get(row.reads) ?? 0) > askedAt;
      if (!isOutdated || !isWanted()) return answer;
    }
  }

  function* work({ payload }: PayloadAction<Payload>): Generator {
    const isSignedIn = row.outlivesSignOut ? () => true : latest();
    const { callback } = payload;
    let uncover = () => {};

    try {
      const isNewest = row.newestOf ? latest(`${action.type} ${row.newestOf(payload)}`) : isSignedIn;
      if (!row.skipsOnStart) tell(() => callback?.onStart?.());
      if (typeof row.hasOverlay === 'function' ? row.hasOverlay(payload) : row.hasOverlay) {
        uncover = holdLoading();
      }
      const request = (row.prepare ? yield call(row.prepare, payload) : payload) as Payload;
      if (!isSignedIn()) return;
      const answer = yield* ask(request, isNewest);
      if (!isSignedIn()) return;
      if (row.changes) changedAt.set(row.changes, nextMoment());

      const succeed = () => tell(() => callback?.onSuccess?.((row.tells?.(answer) ?? answer) as never));
      const changes = isNewest() ? changesFor(answer, request) : [];
      if (row.callbackFirst === 'onSuccess') succeed();
      if (isSignedIn()) yield* dispatchAll(changes);
      uncover();
      if (row.callbackFirst !== 'onSuccess') succeed();
    } catch (error) {
      if (!isSignedIn()) return;
      const fail = () => tell(() => callback?.onFailure?.(error));
      const changes = [row.failed?.(error, payload)];
      uncover();
      if (row.callbackFirst === 'onFailure') fail();
      yield* dispatchAll(changes);
      if (row.callbackFirst !== 'onFailure') fail();
    } finally {
      uncover();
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
