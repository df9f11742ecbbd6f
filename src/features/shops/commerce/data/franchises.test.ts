/*
 * Runs fetchFranchises against a store with just the client slice, while a spy on the request lets
 * each test decide what the server says and when. Brands go from the answer into the local storage
 * and the slice, and `shown` reads them back as ids, chosen brand and themes. The store and the
 * storage outlive a test, so both are emptied before each one, and a uid is set because it is the
 * key of the stored list.
 */
import { configureStore } from '@reduxjs/toolkit';
import { beforeEach, expect, test, vi } from 'vitest';
import type { FranchisesAnswer } from '@/core/network/answers/customers';
import { offlineFailure } from '@/core/network/failure';
import { clientApis } from '@/core/network/services/laterRegistry';
import { setLocalStorageItem } from '@/core/storage/keyValue';
import { clearStorageWhenLogout, setUid } from '@/core/storage/signInKeys';
import { logout } from '@/core/store/personalData';
import { registerStore } from '@/core/store/store';
import { clientReducer } from './clientSlice';
import { fetchFranchises } from './franchises';

const store = configureStore({ reducer: { client: clientReducer } });
// fetchFranchises dispatches to the registered store, so this must come before the first call.
registerStore(store as never);

const fetch = vi.spyOn(clientApis, 'fetchFollowingFranchiseBusinessList');
const brand = (id: string, theme_data?: Record<string, unknown>) => ({ id, franchise_brand_setting: { theme_data } });
const shown = () => {
  const { franchiseFollowing, franchiseIdSelected, customThemes } = store.getState().client;
  return [franchiseFollowing.map(({ id }) => id), franchiseIdSelected, customThemes];
};

beforeEach(() => {
  clearStorageWhenLogout();
  store.dispatch(logout({}));
  setUid('bo');
});

const answer: FranchisesAnswer = {
  default_businesses: [brand('own', { color: 'red' })],
  following_businesses: [brand('soup')],
};

test('the brands of the last time are shown at once, and stay when the line is gone', async () => {
  fetch.mockResolvedValueOnce(answer);
  await fetchFranchises();
  // Only the store is emptied; the stored list stays, and the next call has to show it.
  store.dispatch(logout({}));
  fetch.mockRejectedValueOnce(offlineFailure());
  // Not awaited yet: the stored brands are dispatched before the request is awaited, so they can
  // be checked while it is open.
  const asking = fetchFranchises();
  const expected = [['own', 'soup'], 'own', { own: { color: 'red' } }];
  expect(shown()).toEqual(expected);
  await asking;
  expect(shown()).toEqual(expected);

  fetch.mockResolvedValueOnce({ default_businesses: [brand('new')] });
  await fetchFranchises();
  // The list is replaced, but the choice stays 'own', because a brand is chosen only when none is.
  expect(shown()).toEqual([['new'], 'own', { own: { color: 'red' } }]);
});

test.each(['text', { default_businesses: {}, following_businesses: 5 }])(
  'an unreadable list in the storage, %o, doesn’t keep the new one away',
  async stored => {
    setLocalStorageItem('bo', stored);
    fetch.mockResolvedValueOnce(answer);
    await fetchFranchises();
    expect(shown()[0]).toEqual(['own', 'soup']);
  },
);

test('a late answer shows the next person nothing, and is not stored as theirs', async () => {
  // The resolver is kept outside the promise, so that the answer arrives after the sign-out.
  let arrive: (late: FranchisesAnswer) => void = () => {};
  fetch.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)));
  const asking = fetchFranchises();
  clearStorageWhenLogout();
  store.dispatch(logout({}));
  arrive(answer);
  await asking;
  expect(shown()).toEqual([[], '', {}]);
});
