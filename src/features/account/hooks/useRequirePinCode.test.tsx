/*
 * Checks that an action needing a PIN runs at once for a person who has one, and otherwise waits
 * until a first PIN is set. A small screen component exposes the hook's function as a press, with
 * a mock standing for the action. The PIN can become known in two ways, through the Redux store
 * after a PIN request or through the profile in the database, and the tests cover both.
 */
import { configureStore } from '@reduxjs/toolkit';
import { act, useEffect } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import type { AppStore } from '@/app/store';
import '@/core/storage/tables/schema';
import { navigate } from '@/core/navigation/navigation';
import { RequestFailure } from '@/core/network/failure';
import { authApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { setUid } from '@/core/storage/signInKeys';
import { profileReducer } from '@/core/store/profileSlice';
import { registerStore } from '@/core/store/store';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { mount, mountHook } from '@tests/helpers/mount';
import { usePinCodeSetup, usePinCodeValidate } from './usePinCode';
import { useRequirePinCode } from './useRequirePinCode';

// With the spy option the real navigation functions still run, and their calls are recorded.
vi.mock('@/core/navigation/navigation', { spy: true });

beforeEach(async () => {
  // The navigation spies belong to the module and outlive a test, so their calls are cleared
  // before "once" is counted again.
  vi.clearAllMocks();
  setUid('me');
  await database.reset();
});

/** A screen that is to lock a chat. */
async function openScreen() {
  // A new store for each screen keeps a PIN noted in one test from counting in the next. It is
  // registered as well as provided, so that code outside the components reaches the same store.
  const store = configureStore({ reducer: { profile: profileReducer } });
  registerStore(store as unknown as AppStore);
  const lock = vi.fn();
  let press!: () => void;
  function Screen() {
    const requirePinCode = useRequirePinCode();
    // Without a dependency list the effect runs after each render, so press holds the function
    // that knows the latest PIN state.
    useEffect(() => void (press = () => requirePinCode(lock)));
    return null;
  }
  const { unmount } = await mount(
    <Provider store={store}>
      <Screen />
    </Provider>,
  );
  // The wrapper looks press up when it is called; handing out press itself would freeze the
  // function of the first render.
  return { lock, press: () => press(), unmount };
}

test('who has no PIN sets one first; it goes on once the server has it, and isn’t asked for again', async () => {
  const { lock, press, unmount } = await openScreen();
  press();
  expect(navigate).toHaveBeenCalledWith('PinCodeSetupScreen', expect.objectContaining({ screenType: 'TYPE_SETUP' }));
  const { callback } = vi.mocked(navigate).mock.lastCall![1] as { callback: () => void };
  const pinScreen = await mountHook(usePinCodeSetup, 'TYPE_SETUP', callback);
  const typePin = () => act(() => pinScreen.current().pinCodeSetUp({ pincode: 'digest' }));

  // The first attempt fails and the second succeeds, which shows that the action waits for the
  // server's answer and not just for the typing.
  vi.spyOn(authApi, 'pinCodeSetup').mockRejectedValueOnce(new RequestFailure('offline')).mockResolvedValueOnce();
  await typePin();
  expect(lock).not.toHaveBeenCalled();
  await typePin();
  expect(lock).toHaveBeenCalledOnce();

  press();
  expect(lock).toHaveBeenCalledTimes(2);
  // Still the one call from the first press: the second press ran the action directly.
  expect(navigate).toHaveBeenCalledOnce();
  await pinScreen.unmount();
  await unmount();
});

test('a PIN that was set on another device counts once it has been typed here', async () => {
  const { lock, press, unmount } = await openScreen();
  const pinScreen = await mountHook(usePinCodeValidate);
  vi.spyOn(authApi, 'pinCodeValidate').mockResolvedValueOnce(true);
  await act(() => pinScreen.current().pinCodeValidate({ pincode: 'digest' }));
  press();
  expect(lock).toHaveBeenCalledOnce();
  await pinScreen.unmount();
  await unmount();
});

test('a PIN that was set on another device counts', async () => {
  await SocialStoreImpl.insertOrUpdateProfiles([{ id: 'me', user: { id: 'me' }, has_set_pincode: true }]);
  const { lock, press, unmount } = await openScreen();
  // The stored profile arrives some time after mounting. Until then a press only navigates, so the
  // action's count stays at zero and the attempt is repeated; the first press that finds the PIN
  // brings it to one.
  await vi.waitFor(async () => {
    await act(() => database.write());
    press();
    expect(lock).toHaveBeenCalledOnce();
  });
  await unmount();
});
