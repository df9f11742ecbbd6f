/*
 * Checks how the guest sign-in from `fetchGeneral` behaves when answers come late or out of order.
 * A small store runs the real watchers and reducers, while the network call is replaced by
 * promises that each test settles itself. The store is shared by the tests; the stored keys and
 * the waiting answers are cleared before each one.
 */
import { configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { beforeEach, expect, test, vi } from 'vitest';
import type { GeneralAnswer } from '@/core/network/answers/general';
import { socialApi } from '@/core/network/services/registry';
import {
  clearStorageWhenLogout,
  getToken,
  getTokenAnonymous,
  saveAuthValidateResponse,
} from '@/core/storage/signInKeys';
import { profileReducer } from '@/core/store/profileSlice';
import { runWatchers } from '@/core/store/watchers';
import { getDeviceId, getDeviceName } from '@/core/utils/identity';
import { authReducer, loginSuccess } from '@/features/account/data/authSlice';
import { customerWatchers, fetchGeneral } from './customerWorkers';

const saga = createSagaMiddleware();
const reducer = { auth: authReducer, profile: profileReducer };
const store = configureStore({ reducer, middleware: () => new Tuple(saga) });
// The watchers can start once the store exists, because the middleware has to be mounted before a
// saga runs.
saga.run(runWatchers, customerWatchers);

/**
 * One resolver per request, in the order of asking, so a test can answer the second before the
 * first.
 */
const answers: ((answer: GeneralAnswer) => void)[] = [];
const fetch = vi.spyOn(socialApi, 'fetchGeneral');
beforeEach(() => {
  answers.length = 0;
  fetch.mockReset().mockImplementation(() => new Promise(answer => answers.push(answer)));
  clearStorageWhenLogout();
});

/**
 * A timer fires after the pending promise callbacks, which gives the saga time to take its next
 * steps.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));
const guest: GeneralAnswer = { version: 7, anonymous: { token: 'guest', uid: 'g' } };
const signInAsBo = () => {
  saveAuthValidateResponse({ token: 'bo', uid: 'bo' });
  store.dispatch(loginSuccess({ uid: 'bo' }));
};

async function ask() {
  // Notes token and uid at the moment of the call, which shows that both were in place before the
  // caller was told.
  const onSuccess = vi.fn(() => void states.push([getTokenAnonymous(), store.getState().auth.uid]));
  const states: unknown[][] = [];
  store.dispatch(fetchGeneral({ request: { device_name: 'another' }, callback: { onSuccess } }));
  await settled();
  return { onSuccess, states };
}

test('a device without a sign-in becomes the guest that the server says, before anybody is told', async () => {
  const { states } = await ask();
  expect(fetch.mock.calls).toEqual([[{ device_id: getDeviceId(), device_name: getDeviceName() }]]);
  expect(getDeviceName()).not.toBe('');
  answers[0]!(guest);
  await settled();
  expect(states).toEqual([['guest', 'g']]);
});

test.each([
  ['signed in', signInAsBo],
  [
    'signed out and in',
    () => {
      // Clearing first makes sure that a sign-out in between does not let the old answer through.
      clearStorageWhenLogout();
      signInAsBo();
    },
  ],
])('a late answer makes no guest of somebody who has %s meanwhile', async (_, signIn) => {
  await ask();
  signIn();
  answers[0]!(guest);
  await settled();
  expect([getToken(), getTokenAnonymous() ?? '', store.getState().auth.uid]).toEqual(['bo', '', 'bo']);
});

test('of two questions the newer one is answered', async () => {
  // `ask` returns while its request is still open, so both questions are waiting when the newer
  // one is answered first.
  const [older, newer] = [await ask(), await ask()];
  answers[1]!(guest);
  answers[0]!({ version: 7, anonymous: { token: 'older', uid: 'older' } });
  await settled();
  expect([older, newer].map(({ onSuccess }) => onSuccess.mock.calls.length)).toEqual([0, 1]);
  expect(getTokenAnonymous()).toBe('guest');
});
