import { configureStore, createAction, createSlice, Tuple, type PayloadAction } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { put, take } from 'redux-saga/effects';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { nextGeneration } from '@/core/utils/generation';
import { runWatchers, type Watcher } from './watchers';
import { worker, type WorkerCallback } from './worker';

interface Question {
  id: string;
  callback?: WorkerCallback<string>;
}

const ask = createAction<Question>('ask');

const answers = createSlice({
  name: 'answers',
  initialState: {} as Record<string, string>,
  reducers: {
    answered: (state, { payload }: PayloadAction<Record<string, string>>) => ({ ...state, ...payload }),
  },
});

function start(watchers: Watcher[]) {
  const workers = createSagaMiddleware();
  const store = configureStore({ reducer: answers.reducer, middleware: () => new Tuple(workers) });
  workers.run(runWatchers, watchers);
  return store;
}

/** A service whose calls the test resolves or rejects by hand. */
function fakeService() {
  const waiting: { id: string; answer: (text: string) => void; fail: (error: Error) => void }[] = [];
  const call = ({ id }: Question) =>
    new Promise<string>((resolve, reject) => waiting.push({ id, answer: resolve, fail: reject }));
  return { call, waiting };
}

const settled = () => vi.advanceTimersByTimeAsync(0);

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const row = (call: (question: Question) => Promise<string>) => ({
  call,
  done: (answer: string, { id }: Question) => answers.actions.answered({ [id]: answer }),
  latestOf: ({ id }: Question) => id,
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
  waiting[2]?.answer('newest');
  waiting[1]?.fail(new Error('no'));
  waiting[0]?.answer('late');
  await settled();

  expect(store.getState()).toEqual({ a: 'newest' });
  expect(told).toEqual(['old begun', 'other begun', 'new begun', 'new done', 'other failed']);
});

test('a request made before sign-out changes nothing afterwards', async () => {
  const { call, waiting } = fakeService();
  const store = start([worker(ask, row(call))]);
  const onSuccess = vi.fn();

  store.dispatch(ask({ id: 'a', callback: { onSuccess } }));
  await settled();
  nextGeneration();
  waiting[0]?.answer('of the person before');
  await settled();

  expect(store.getState()).toEqual({});
  expect(onSuccess).not.toHaveBeenCalled();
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
      if (starts > 100) return;
      yield put({ type: 'begun' });
      throw new Error('always');
    },
  ]);

  expect(starts).toBe(2);
  await vi.advanceTimersByTimeAsync(1000 + 2000 + 4000);
  expect(starts).toBe(5);
});
