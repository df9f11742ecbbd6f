// Drives the workers of a feature by a table: what each asks the back-end, what it stores, and in which order.
import { configureStore, Tuple, type Action, type Reducer } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { beforeEach, expect, test } from 'vitest';
import { RequestFailure } from '@/core/network/failure';
import { setUid } from '@/core/storage/signInKeys';
import { logout } from '@/core/store/personalData';
import { runWatchers, type Watcher } from '@/core/store/watchers';
import { progressDialogRef, toastRef } from '@/core/utils/feedback';
import { nextGeneration } from '@/core/utils/generation';

interface Question {
  path: string;
  body?: unknown;
  answer: (data: unknown) => void;
  refuse: (error: Error) => void;
}

const asked: Question[] = [];

/** Takes the place of `@/core/network/httpClient`: the test gives the answers. */
export const answeredByTest = {
  createHttpClient(base: string) {
    const ask = (path: string, body?: unknown) =>
      new Promise((answer, refuse) => {
        const service = /\/(\w+)\/[^/]*\/$/.exec(base)?.[1];
        asked.push({ path: `${service} ${path.replace(/^\//, '')}`, body, answer, refuse });
      });
    return { post: ask, get: ask };
  },
};

/** A step that stores what the server has answered. Without data it is left out, or stores the empty list. */
interface Stored {
  stored: Action[];
  empty?: Action;
}
export const stored = (...list: Action[]): Stored => ({ stored: list });
export const storedList = (of: (list: never[]) => Action, list: object[]): Stored => ({
  stored: [of(list as never[])],
  empty: of([]),
});

type Step = string | Action | Stored;

export interface WorkerCase {
  payload?: object;
  /** The service and the path. */
  asks: string;
  /** What is sent, if it isn't the payload's `request`. */
  body?: unknown;
  answer?: unknown;
  /** What is asked before that, once or more, and the answer to it. */
  asksFirst?: readonly [path: string, answer: unknown];
  course: Step[];
  /** What comes before `onFailure`, or after it. */
  refused?: (string | Action)[];
  /** What `onSuccess` gets, if it isn't the answer. */
  tells?: unknown;
  /** The same for an answer without data. */
  tellsWithoutData?: unknown;
}

const isStored = (step: Step): step is Stored => typeof step === 'object' && 'stored' in step;
const opening = ({ course }: WorkerCase) => course.filter(step => step === 'onStart' || step === 'overlay');
const settled = () => new Promise(resolve => setTimeout(resolve));

interface Workers<State> {
  watchers: readonly Watcher[];
  actions: object;
  rows: Record<string, WorkerCase>;
  reducer: Reducer<State>;
  /** What happens, in its order: callbacks, actions of the slices, the overlay. */
  log: (string | Action)[];
}

export function testWorkers<State>({ watchers, actions, rows, reducer, log }: Workers<State>) {
  const saga = createSagaMiddleware();
  const store = configureStore({
    reducer: (state: State | undefined, action: Action) => {
      // The answers to requests have the name of their slice in front.
      if (/^(business|wallet|profile)\//.test(action.type)) log.push(action);
      return reducer(state, action);
    },
    middleware: () => new Tuple(saga),
  });
  saga.run(runWatchers, watchers);

  beforeEach(() => {
    store.dispatch(logout({}));
    log.length = asked.length = 0;
    setUid('me');
    toastRef.current = null;
    progressDialogRef.current = { show: () => void log.push('overlay'), hide: () => void log.push('no overlay') };
  });

  const creators = actions as Record<string, (payload: object) => Action>;

  /** Dispatches the action and returns its request, once that has been sent. */
  async function ask(name: string, { payload, asksFirst }: WorkerCase) {
    const told: unknown[] = [];
    const callback = {
      onStart: () => void log.push('onStart'),
      onSuccess(answer: unknown) {
        log.push('onSuccess');
        told.push(answer);
      },
      onFailure(error: unknown) {
        log.push('onFailure');
        told.push(error);
      },
    };
    toastRef.current = { show: () => void log.push('toast'), hide() {} };
    store.dispatch(creators[name]!({ ...payload, callback }));
    await settled();
    if (asksFirst) expect(asked[0]?.path).toBe(asksFirst[0]);
    while (asked[0] && asked[0].path === asksFirst?.[0]) {
      asked.shift()!.answer(asksFirst[1]);
      await settled();
    }
    return { told, sent: asked[0]! };
  }

  const cases = Object.entries(rows);

  test.each(cases)('%s asks the back-end, stores the answer and calls back in its order', async (name, row) => {
    const { told, sent } = await ask(name, row);
    expect(sent.path).toBe(row.asks);
    const body = 'body' in row ? row.body : (row.payload as { request?: object } | undefined)?.request;
    expect(sent.body).toEqual(body);

    const answer = row.answer ?? { some: 'data' };
    sent.answer(answer);
    await settled();
    expect(log).toEqual(row.course.flatMap(step => (isStored(step) ? step.stored : [step])));
    expect(told).toEqual(['tells' in row ? row.tells : answer]);
    expect(asked).toHaveLength(1);
  });

  test.each(cases)(
    '%s takes an answer without data for a success, and stores no text as a record',
    async (name, row) => {
      const { told, sent } = await ask(name, row);
      sent.answer('Success');
      await settled();
      expect(log).toEqual(row.course.flatMap(step => (isStored(step) ? (step.empty ?? []) : [step])));
      expect(told).toEqual(['tellsWithoutData' in row ? row.tellsWithoutData : 'tells' in row ? row.tells : 'Success']);
    },
  );

  test.each(cases)('%s stores nothing when it is refused, and tells why', async (name, row) => {
    const { told, sent } = await ask(name, row);
    const refusal = new RequestFailure('refused', { code: 400, message: 'no' });
    sent.refuse(refusal);
    await settled();
    expect(log).toEqual([...opening(row), ...(row.refused ?? ['onFailure'])]);
    expect(told).toEqual([refusal]);
  });

  test.each(cases)('%s leaves nothing to the next person when somebody signs out meanwhile', async (name, row) => {
    const { sent } = await ask(name, row);
    nextGeneration();
    store.dispatch(logout({}));
    const left = store.getState();
    sent.answer(row.answer ?? {});
    await settled();
    expect(log.filter(step => step !== 'no overlay')).toEqual(opening(row));
    expect(store.getState()).toBe(left);
  });

  return { store, ask, settled };
}
