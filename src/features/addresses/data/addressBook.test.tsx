/*
 * Runs the address book against a real profile reducer and a fake server, which is the variable
 * book behind spies on socialApi. The tests hold back, lose or refuse single answers and then
 * check what the store holds, because races between a list and a change are where addresses could
 * vanish or come back. The last one mounts a small component to follow the ticked address through
 * the hooks.
 */
import { configureStore } from '@reduxjs/toolkit';
import { act, useEffect } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import type { AppStore } from '@/app/store';
import type { UserAddress } from '@/core/network/answers/addresses';
import { offlineFailure, RequestFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { setToken } from '@/core/storage/signInKeys';
import { profileReducer } from '@/core/store/profileSlice';
import { registerStore, store } from '@/core/store/store';
import { toastRef } from '@/core/utils/feedback';
import { nextGeneration } from '@/core/utils/generation';
import { mount } from '@tests/helpers/mount';
import { useTickedAddress } from '../hooks/useTickedAddress';
import { useUserAddressList } from '../hooks/useUserAddressList';
import { createAddress, deleteAddress, fetchAddressList, updateAddress } from './addressBook';

const home: UserAddress = { id: 'home', name: 'Wattle Street', is_default: true };
const work: UserAddress = { id: 'work', name: 'Lygon Street', is_default: false };
/** As the server has them. */
let book: UserAddress[];
/**
 * Kept beside the registered store because the Provider in the last test needs the same instance.
 */
let running: AppStore;
const ids = () => store.getState().profile.addressList.map(({ id }) => id);

// Spies are restored before new ones are set, or a one-time answer left by one test could reach
// the next. The token matters too: without a sign-in fetchAddressList returns true and asks
// nothing.
beforeEach(() => {
  vi.restoreAllMocks();
  running = configureStore({ reducer: { profile: profileReducer } }) as unknown as AppStore;
  registerStore(running);
  setToken('token');
  book = [home, work];
  vi.spyOn(socialApi, 'fetchAddressList').mockImplementation(async () => ({ addresses: [...book] }));
  vi.spyOn(socialApi, 'deleteAddress').mockImplementation(async ({ address_id }) => {
    book = book.filter(({ id }) => id !== address_id);
    // Like a server that chooses the default itself: the first address left gets it. Deleting home
    // leaves work with is_default true. Copies are made so that the shared fixtures keep their
    // values.
    book = book.map((left, i) => Object.assign({}, left, { is_default: i === 0 }));
  });
  // Replaces the whole address by what was sent, so an update of work with just a name drops its
  // is_default.
  vi.spyOn(socialApi, 'updateAddress').mockImplementation(async ({ address_id: id, ...fields }) => {
    const address = { ...fields, id };
    book = book.map(known => (known.id === id ? address : known));
    return { address };
  });
});

// The list is asked for first but answered last, with the two old addresses. createAddress notes a
// change in between, so that answer is refused and the list is asked for again; the second request
// reaches the usual fake and brings all three.
test('an address that was added while the list was under way is not lost', async () => {
  const before = [...book];
  let answer!: () => void;
  vi.mocked(socialApi.fetchAddressList).mockImplementationOnce(
    () => new Promise(resolve => (answer = () => resolve({ addresses: before }))),
  );
  vi.spyOn(socialApi, 'createAddress').mockImplementation(async fields => {
    const address = { ...fields, id: 'new' };
    book = [...book, address];
    return { address };
  });
  const fetching = fetchAddressList();
  expect(await createAddress({ name: 'Da Nang' })).toBe(true);
  answer();
  await fetching;
  expect(ids()).toEqual(['home', 'work', 'new']);
});

// In the first row the late answer is refused because of the update, and the list is fetched anew.
// In the second the generation has moved on, so the answer is dropped and the list stays empty,
// which makes the name at index 1 undefined.
test.each([
  [
    'an address that was changed meanwhile',
    () => updateAddress({ address_id: 'work', name: 'Swan Street' }),
    'Swan Street',
  ],
  ['the book of somebody who has signed out', nextGeneration, undefined],
])('a slow list never brings back %s', async (_, change, name) => {
  const before = [...book];
  let answer!: () => void;
  vi.mocked(socialApi.fetchAddressList).mockImplementationOnce(
    () => new Promise(resolve => (answer = () => resolve({ addresses: before }))),
  );
  const fetching = fetchAddressList();
  await change();
  answer();
  await fetching;
  expect(store.getState().profile.addressList[1]?.name).toBe(name);
});

// The server stores the address and then the answer is lost; with the lookup failing as well, the
// first save reports false. The second save must recognise the stored one although "Mai " came
// back as "Mai", which works because whatOf trims both sides.
test('a new address whose answer was lost is there once, however often it is saved', async () => {
  await fetchAddressList();
  const create = vi.spyOn(socialApi, 'createAddress').mockImplementation(async fields => {
    book = [...book, { ...fields, full_name: fields.full_name?.trim(), id: 'new' }];
    throw new RequestFailure('timeout');
  });
  vi.mocked(socialApi.fetchAddressList).mockRejectedValueOnce(new RequestFailure('offline'));
  const address = { full_name: 'Mai ', name: 'Da Nang' };
  expect(await createAddress(address)).toBe(false);
  await fetchAddressList();
  expect(await createAddress(address)).toBe(true);
  expect(create).toHaveBeenCalledTimes(1);
  expect(ids()).toEqual(['home', 'work', 'new']);
});

// unlessGone lets the 404 pass as success. The list is refetched without being awaited, hence the
// waitFor.
test('an address that another device has deleted counts as deleted when that is pressed here', async () => {
  await fetchAddressList();
  book = [home];
  vi.mocked(socialApi.deleteAddress).mockRejectedValueOnce(new RequestFailure('refused', { code: 404 }));
  expect(await deleteAddress({ address_id: 'work' })).toBe(true);
  await vi.waitFor(() => expect(ids()).toEqual(['home']));
});

test('without a connection, an unknown book isn’t taken for an empty one', async () => {
  const show = vi.fn();
  toastRef.current = { show, hide: vi.fn() };
  vi.mocked(socialApi.fetchAddressList).mockRejectedValueOnce(offlineFailure());
  expect(await fetchAddressList()).toBe(false);
  expect(show).toHaveBeenCalledTimes(1);
  toastRef.current = null;
});

test('the tick follows the default address, and never stays on a deleted one', async () => {
  const ticks: (string | undefined)[] = [];
  let tick!: (address: UserAddress) => void;
  function Screen() {
    const { addressList, addressDefault } = useUserAddressList();
    const chosen = useTickedAddress(addressList, addressDefault);
    // Without dependencies this runs after each commit, so tick is the latest function and the
    // last entry of ticks is what the screen shows now.
    useEffect(() => {
      tick = chosen.tick;
      ticks.push(chosen.ticked?.name ?? undefined);
    });
    return null;
  }
  const { unmount } = await mount(
    <Provider store={running}>
      <Screen />
    </Provider>,
  );
  // act flushes the state changes and effects before the last entry is read. The parameter hides
  // the fixture of the same name inside this function.
  const after = async (work: () => unknown) => {
    await act(async () => void (await work()));
    return ticks.at(-1);
  };
  expect(await after(() => {})).toBe('Wattle Street');
  expect(await after(() => tick(work))).toBe('Lygon Street');
  expect(await after(() => updateAddress({ address_id: 'work', name: 'Swan Street' }))).toBe('Swan Street');
  // Changes the server's book without the app's own functions, as another device would, and then
  // fetches it.
  const changeElsewhere = (name?: string) => {
    book = name ? [home, { ...work, name }] : [home];
    return fetchAddressList();
  };
  expect(await after(() => changeElsewhere('Acland Street'))).toBe('Acland Street');
  // Two ways of losing the ticked address differ. When it is missing from a fetched list nothing
  // is ticked, and it is ticked again once it returns; when it is deleted here, the tick goes to
  // the default address, home.
  expect(await after(() => changeElsewhere())).toBeUndefined();
  expect(await after(() => changeElsewhere('Lygon Street'))).toBe('Lygon Street');
  expect(await after(() => deleteAddress({ address_id: 'work' }))).toBe('Wattle Street');
  expect(await after(() => deleteAddress({ address_id: 'home' }))).toBeUndefined();
  await unmount();
});
