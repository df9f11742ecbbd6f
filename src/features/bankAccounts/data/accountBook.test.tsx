import { configureStore } from '@reduxjs/toolkit';
import { act, useEffect } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import type { AppStore } from '@/app/store';
import type { SettlementAccount } from '@/core/network/answers/bankAccounts';
import { RequestFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { logout } from '@/core/store/personalData';
import { profileReducer } from '@/core/store/profileSlice';
import { registerStore, store } from '@/core/store/store';
import { nextGeneration } from '@/core/utils/generation';
import { mount } from '@tests/helpers/mount';
import { useChosenAccount } from '../hooks/useChosenAccount';
import { useUserSettlementAccountList } from '../hooks/useUserSettlementAccountList';
import { createAccount, deleteAccount, fetchSettlementAccounts, updateAccount } from './accountBook';

const account = (id: string, is_default = false): SettlementAccount => ({
  id,
  bank: { id: 'bank-1' },
  bank_account_number: `000-${id}`,
  account_holder: 'Noor',
  is_default,
});
/** As the server has them. */
let book: SettlementAccount[];
let running: AppStore;
const ids = () => store.getState().profile.settlementAccountList?.map(({ id }) => id);

beforeEach(() => {
  vi.restoreAllMocks();
  running = configureStore({ reducer: { profile: profileReducer } }) as unknown as AppStore;
  registerStore(running);
  book = [account('1'), account('2', true), account('3')];
  vi.spyOn(socialApi, 'fetchSettlementAccountList').mockImplementation(async () => ({ items: [...book] }));
  vi.spyOn(socialApi, 'deleteSettlementAccount').mockImplementation(async ({ bank_account_id }) => {
    book = book.filter(({ id }) => id !== bank_account_id);
  });
  vi.spyOn(socialApi, 'updateSettlementAccount').mockImplementation(async ({ bank_account_id: id, ...fields }) => {
    const updated = { ...fields, id };
    book = book.map(known => (known.id === id ? updated : known));
    return updated;
  });
  vi.spyOn(socialApi, 'createSettlementAccount').mockImplementation(async ({ bank_id, ...fields }) => {
    const created = { ...fields, bank: { id: bank_id! }, id: String(book.length + 1) };
    book = [...book, created];
    return created;
  });
});

const fourth = { bank_id: 'bank-2', bank_account_number: '000-4', account_holder: 'Noor' };

test('an account whose answer was lost is there once, however often it is saved', async () => {
  await fetchSettlementAccounts();
  expect(ids()).toEqual(['2', '1', '3']);
  const create = vi.mocked(socialApi.createSettlementAccount);
  const succeed = create.getMockImplementation()!;
  create.mockImplementationOnce(async fields => {
    await succeed(fields);
    vi.mocked(socialApi.fetchSettlementAccountList).mockRejectedValueOnce(new RequestFailure('offline'));
    throw new RequestFailure('timeout');
  });
  expect(await createAccount(fourth)).toBe(false);
  expect(await createAccount(fourth)).toBe(true);
  expect(create).toHaveBeenCalledTimes(1);
  expect(ids()).toEqual(['2', '1', '3', '4']);
});

test('a slow list never brings back the number that was corrected', async () => {
  await fetchSettlementAccounts();
  const old = [...book];
  let arrive!: () => void;
  vi.mocked(socialApi.fetchSettlementAccountList).mockImplementationOnce(
    () => new Promise(resolve => (arrive = () => resolve({ items: old }))),
  );
  const fetching = fetchSettlementAccounts();
  await updateAccount({ ...account('3'), bank_account_id: '3', bank_account_number: '000-33' });
  arrive();
  await fetching;
  const numbers = store.getState().profile.settlementAccountList?.map(known => known.bank_account_number);
  expect(numbers).toEqual(['000-2', '000-1', '000-33']);
});

test('nobody finds the accounts of whoever has signed out, not even by a slow answer', async () => {
  await fetchSettlementAccounts();
  const fetching = fetchSettlementAccounts();
  nextGeneration();
  running.dispatch(logout({}));
  await fetching;
  expect(ids()).toBeUndefined();
});

test('money goes to the account that was ticked, whatever happens to the list', async () => {
  const ticks: (string | null | undefined)[] = [];
  let choose!: (account: SettlementAccount) => void;
  function Screen() {
    const { settlementAccountList = [] } = useUserSettlementAccountList(false);
    const selection = useChosenAccount(settlementAccountList);
    useEffect(() => {
      choose = selection.choose;
      ticks.push(selection.chosen?.bank_account_number);
    });
    return null;
  }
  const { unmount } = await mount(
    <Provider store={running}>
      <Screen />
    </Provider>,
  );
  const after = async (work: () => unknown) => {
    await act(async () => void (await work()));
    return ticks.at(-1);
  };
  expect(await after(() => {}), 'the default one at first').toBe('000-2');
  expect(await after(() => choose(account('3')))).toBe('000-3');
  expect(await after(() => createAccount(fourth)), 'another was added').toBe('000-3');
  const corrected = { ...account('3'), bank_account_id: '3', bank_account_number: '000-33' };
  expect(await after(() => updateAccount(corrected)), 'its number was corrected').toBe('000-33');
  expect(await after(() => deleteAccount({ bank_account_id: '1' })), 'another was deleted').toBe('000-33');
  expect(await after(() => deleteAccount({ bank_account_id: '3' })), 'it was deleted').toBe('000-2');
  await unmount();
});
