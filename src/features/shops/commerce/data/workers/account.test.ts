/*
 * Runs the block and guest-profile watchers in a real store whose reducer keeps nothing, so the
 * test looks only at effects outside the store: emitter events, device storage and callbacks. Both
 * API calls are replaced by promises that the test answers by hand, which leaves room to sign the
 * person out between request and answer.
 */
import { configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { expect, test, vi } from 'vitest';
import { profileApi } from '@/core/network/services/laterRegistry';
import { clearStorageWhenLogout, getUid, getUserName, setUid } from '@/core/storage/signInKeys';
import { runWatchers } from '@/core/store/watchers';
import { myEmitter } from '@/core/utils/emitter';
import { clientBlockUser, updateGuestProfile } from '../shoppingActions';
import { watchClientBlockUser, watchUpdateGuestProfile } from './account';

const saga = createSagaMiddleware();
const store = configureStore({ reducer: () => null, middleware: () => new Tuple(saga) });
saga.run(runWatchers, [watchClientBlockUser, watchUpdateGuestProfile]);

/**
 * The emitter listener and the success callbacks write to this one list, so their order can be
 * compared.
 */
const events: unknown[] = [];
myEmitter.addListener('ACTION_BLOCK', ({ uid }) => void events.push(uid));
/**
 * A timer fires only after the pending promise callbacks have run, so by then the sagas have gone
 * as far as they can.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));

test.each([
  ['a guest’s new name is kept on the device, and a block is announced, before the caller hears of it', false],
  ['neither happens once the person has signed out', true],
])('%s', async (_, hasSignedOut) => {
  events.length = 0;
  setUid('guest');
  const answers: (() => void)[] = [];
  const later = <T>(answer: T) => new Promise<T>(resolve => answers.push(() => resolve(answer)));
  vi.spyOn(profileApi, 'updateGuestProfile').mockReturnValue(later({ user: { id: 'known', name: 'Bo' } }));
  vi.spyOn(profileApi, 'clientBlockUser').mockReturnValue(later('Success'));
  // Reads storage at the moment of the callback, so 'known Bo' proves that id and name were
  // written before the caller heard.
  const onSuccess = () => void events.push(`${getUid()} ${getUserName()}`);
  store.dispatch(updateGuestProfile({ request: { name: 'Bo' }, callback: { onSuccess } }));
  store.dispatch(clientBlockUser({ request: { uid: 'troll' }, callback: { onSuccess } }));
  await settled();

  // Both requests are already under way here, and their answers still arrive afterwards; storage
  // must stay cleared all the same.
  if (hasSignedOut) clearStorageWhenLogout();
  for (const answer of answers) answer();
  await settled();
  expect(events).toEqual(hasSignedOut ? [] : ['known Bo', 'troll', 'known Bo']);
  expect(getUid()).toBe(hasSignedOut ? undefined : 'known');
});
