/*
 * Runs real watchers and workers on a real store with the saga middleware, and fakes only the
 * service. Each test dispatches actions, answers the recorded calls by their index in `waiting`,
 * in the order it wants to examine, and then checks the store and the callbacks. Promises need a
 * turn to reach the sagas, so `settled` has to be awaited between an answer and the check. The
 * clock is fake, which lets the pauses between restarts pass at once.
 */
import { configureStore, createAction, createSlice, Tuple, type PayloadAction } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { put, take } from 'redux-saga/effects';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { progressDialogRef } from '@/core/utils/feedback';
import { nextGeneration } from '@/core/utils/generation';
import { runWatchers, type Watcher } from './watchers';
import { worker, type RowOf, type WorkerCallback } from './worker';

/** An answer without data comes as the server's message. */
type Answer = { text: string } | string;

/**
 * The payload of the test actions. The row's answer type is inferred from `callback`, which is why
 * `done` can take `text` without a check: `worker` keeps plain strings away from it.
 */
interface Question {
  id: string;
  callback?: WorkerCallback<Answer>;
}

const ask = createAction<Question>('ask');

const answers = createSlice({
  name: 'answers',
  initialState: {} as Record<string, string>,
  reducers: {
    // Merges, so that a test sees the answers to several requests side by side.
    answered: (state, { payload }: PayloadAction<Record<string, string>>) => ({ ...state, ...payload }),
    // Leaves a visible mark instead of removing the key, since a removal couldn't be told from a
    // record that was never stored.
    deleted: (state, { payload }: PayloadAction<string>) => ({ ...state, [payload]: 'deleted' }),
  },
});

function start(watchers: Watcher[]) {
  const workers = createSagaMiddleware();
  // The tuple replaces the default middleware, whose check for serializable actions would complain
  // about the callbacks in the payloads. The store has to exist before `run`, because the saga
  // middleware can't start a saga until it is mounted.
  const store = configureStore({ reducer: answers.reducer, middleware: () => new Tuple(workers) });
  workers.run(runWatchers, watchers);
  return store;
}

/** A service whose calls the test resolves or rejects by hand. */
function fakeService() {
  // One entry for each call, in the order of the calls. A request that is sent again adds a new
  // entry.
  const waiting: { id: string; answer: (text: string) => void; confirm: () => void; fail: (error: Error) => void }[] =
    [];
  // `answer` resolves with data, `confirm` with a bare message, as a server does that has nothing
  // to return.
  const call = ({ id }: Question) =>
    new Promise<Answer>((resolve, reject) =>
      waiting.push({ id, answer: text => resolve({ text }), confirm: () => resolve('Success'), fail: reject }),
    );
  return { call, waiting };
}

/**
 * Lets pending promise callbacks run without moving the clock, so no restart pause elapses by
 * accident. Works only while the fake timers are on.
 */
const settled = () => vi.advanceTimersByTimeAsync(0);

beforeEach(() => {
  vi.useFakeTimers();
  // Failing watchers and callbacks are logged, and several tests provoke them on purpose.
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * The usual row: it stores the text under the question's id, and a newer question with the same id
 * cancels the older one.
 */
const row = (call: (question: Question) => Promise<Answer>): RowOf<Question> => ({
  call,
  done: ({ text }, { id }) => answers.actions.answered({ [id]: text }),
  latestOf: ({ id }) => id,
});

test('a worker calls its callbacks, and only the newest request for a record counts', async () => {
  const { call, waiting } = fakeService();
  const store = start([worker(ask, row(call))]);
  const told: string[] = [];
  const callback = (name: string) => ({
    onStart: () => told.push(`${name} begun`),
    onSuccess: () => told.push(`${name} done`),
    onFailure: () => told.push(`${name} failed`),
  });

  store.dispatch(ask({ id: 'a', callback: callback('old') }));
  store.dispatch(ask({ id: 'b', callback: callback('other') }));
  store.dispatch(ask({ id: 'a', callback: callback('new') }));
  await settled();
  // The calls are 0 for the old 'a', 1 for 'b' and 2 for the new 'a'. The old one was cancelled
  // when the new one came, so its late answer neither stores anything nor calls `onSuccess` or
  // `onFailure`. The different id keeps 'b' out of this.
  waiting[2]?.answer('newest');
  waiting[1]?.fail(new Error('no'));
  waiting[0]?.answer('late');
  await settled();

  expect(store.getState()).toEqual({ a: 'newest' });
  expect(told).toEqual(['old begun', 'other begun', 'new begun', 'new done', 'other failed']);
});

test('a request made before sign-out changes nothing afterwards, unless nobody needs to be signed in for it', async () => {
  const { call, waiting } = fakeService();
  const anybodys = createAction<Question>('anybodys');
  const store = start([worker(ask, row(call)), worker(anybodys, { ...row(call), outlivesSignOut: true })]);
  const onSuccess = vi.fn();

  store.dispatch(ask({ id: 'a', callback: { onSuccess } }));
  store.dispatch(anybodys({ id: 'b', callback: { onSuccess } }));
  await settled();
  // Stands for the sign-out: what `latest()` handed out before it no longer counts. Both requests
  // are on their way by now, so only `outlivesSignOut` makes a difference between them.
  nextGeneration();
  for (const { answer } of waiting) answer('late');
  await settled();

  expect(store.getState()).toEqual({ b: 'late' });
  expect(onSuccess.mock.calls).toEqual([[{ text: 'late' }]]);
});

test('an answer without data stores nothing, except what follows from the request', async () => {
  const { call, waiting } = fakeService();
  const store = start([
    worker(ask, { ...row(call), accepted: ({ id }) => (id === 'b' ? answers.actions.deleted(id) : undefined) }),
  ]);
  const onSuccess = vi.fn();

  for (const id of ['a', 'b']) store.dispatch(ask({ id, callback: { onSuccess } }));
  await settled();
  // The answer is the string 'Success' and the row has no `noData`, so `done` is skipped for both.
  // `accepted` still runs and marks 'b', and `onSuccess` gets the message itself.
  for (const { confirm } of waiting) confirm();
  await settled();

  expect(store.getState()).toEqual({ b: 'deleted' });
  expect(onSuccess.mock.calls).toEqual([['Success'], ['Success']]);
});

test('every request for a list is answered, but a late page doesn’t replace a newer one', async () => {
  const { call, waiting } = fakeService();
  // Without `latestOf` nothing is cancelled, so both callbacks are told. `newestOf` only decides
  // who may write: 'a' is answered last, but 'ab' was asked later and keeps the list.
  const store = start([
    worker(ask, { call, done: ({ text }) => answers.actions.answered({ list: text }), newestOf: () => 'list' }),
  ]);
  const onSuccess = vi.fn();

  for (const id of ['a', 'ab']) store.dispatch(ask({ id, callback: { onSuccess } }));
  await settled();
  waiting[1]?.answer('found for ab');
  waiting[0]?.answer('found for a');
  await settled();

  expect(store.getState()).toEqual({ list: 'found for ab' });
  expect(onSuccess).toHaveBeenCalledTimes(2);
});

test('a list that was asked for before a change and answered after it is fetched again', async () => {
  const { call, waiting } = fakeService();
  const change = createAction<Question>('change');
  const store = start([
    worker(ask, { call, done: ({ text }) => answers.actions.answered({ list: text }), reads: 'soups' }),
    worker(change, { call, changes: 'soups' }),
  ]);
  const onSuccess = vi.fn();

  store.dispatch(ask({ id: 'list', callback: { onSuccess } }));
  store.dispatch(change({ id: 'new soup' }));
  await settled();
  waiting[1]?.answer('made');
  await settled();
  // The change succeeded after this list was requested, so the worker drops the answer and calls
  // the service again, which adds entry 2. Until that is answered, the store stays empty and
  // `onSuccess` waits.
  waiting[0]?.answer('without the new soup');
  await settled();
  expect(store.getState()).toEqual({});
  waiting[2]?.answer('with the new soup');
  await settled();

  expect(store.getState()).toEqual({ list: 'with the new soup' });
  expect(onSuccess).toHaveBeenCalledExactlyOnceWith({ text: 'with the new soup' });
});

test('a callback that throws makes no failure of a success, and the next request still runs', async () => {
  const { call, waiting } = fakeService();
  // With `callbackFirst`, the callback throws before the answer is stored. If the error got
  // through, 'a' would be missing from the store and `onFailure` would be called for a success.
  const store = start([worker(ask, { ...row(call), callbackFirst: 'onSuccess' })]);
  const onFailure = vi.fn(() => {
    throw new Error('in the screen');
  });
  // `getMockImplementation` returns the bare throwing function, so errors from `onStart` and
  // `onSuccess` aren't recorded as calls of `onFailure`.
  const callback = {
    onStart: onFailure.getMockImplementation(),
    onSuccess: onFailure.getMockImplementation(),
    onFailure,
  };

  store.dispatch(ask({ id: 'a', callback }));
  store.dispatch(ask({ id: 'b', callback }));
  await settled();
  waiting[0]?.answer('stored');
  waiting[1]?.fail(new Error('refused'));
  await settled();
  store.dispatch(ask({ id: 'c', callback }));
  await settled();
  waiting[2]?.answer('stored, too');
  await settled();

  expect(store.getState()).toEqual({ a: 'stored', c: 'stored, too' });
  expect(onFailure.mock.calls).toEqual([[new Error('refused')]]);
});

test('the loading overlay goes when the person signs out, and before the callback can show it again', async () => {
  const shown: string[] = [];
  progressDialogRef.current = { show: () => void shown.push('shown'), hide: () => void shown.push('hidden') };
  // The ref is shared by the whole module, so it must be emptied even if an expectation fails.
  onTestFinished(() => void (progressDialogRef.current = null));
  const { call, waiting } = fakeService();
  const store = start([worker(ask, { ...row(call), hasOverlay: true })]);

  store.dispatch(ask({ id: 'a', callback: { onSuccess: () => shown.push('told') } }));
  await settled();
  waiting[0]?.answer('stored');
  await settled();
  store.dispatch(ask({ id: 'b', callback: { onSuccess: () => shown.push('told') } }));
  await settled();
  nextGeneration();
  waiting[1]?.answer('late');
  await settled();

  // The first three entries belong to 'a': the overlay is lifted before the callback. The last two
  // belong to 'b', which the sign-out leaves without a 'told'.
  expect(shown).toEqual(['shown', 'hidden', 'told', 'shown', 'hidden']);
});

test('a watcher that fails starts again and goes on, and leaves the others alone', async () => {
  const { call, waiting } = fakeService();
  let handled = 0;
  const faulty: Watcher = function* () {
    while (true) {
      yield take('poke');
      handled += 1;
      if (handled === 1) throw new Error('once');
    }
  };
  const store = start([faulty, worker(ask, row(call))]);

  store.dispatch({ type: 'poke' });
  // Follows the failure at once. The first restart has no pause, so the watcher is already
  // listening again and this action isn't lost.
  store.dispatch({ type: 'poke' });
  store.dispatch(ask({ id: 'a' }));
  await settled();
  waiting[0]?.answer('there');
  await settled();

  expect(handled).toBe(2);
  expect(store.getState()).toEqual({ a: 'there' });
});

test('a watcher that fails whenever it starts waits longer each time and never freezes the app', async () => {
  let starts = 0;
  start([
    function* () {
      starts += 1;
      // Ends the watcher if the pauses ever stop working, so that the test fails instead of
      // hanging.
      if (starts > 100) return;
      yield put({ type: 'begun' });
      throw new Error('always');
    },
  ]);

  // The first restart is immediate. The action put before each error comes from a saga and doesn't
  // count, so the second failure starts the pauses: 1, 2 and 4 seconds bring starts 3, 4 and 5.
  expect(starts).toBe(2);
  await vi.advanceTimersByTimeAsync(1000 + 2000 + 4000);
  expect(starts).toBe(5);
});
