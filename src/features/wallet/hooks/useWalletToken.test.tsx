import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/core';
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { PointWalletAnswer } from '@/core/network/answers/wallet';
import { RequestFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { mount, unmountAll } from '@tests/helpers/mount';
import { useWalletToken } from './useWalletToken';

vi.mock('@/core/platform/interactions', () => ({ interactions: { runAfter: (work: () => void) => work() } }));

const focused = { isFocused: () => true, addListener: () => () => {} } as unknown as NavigationProp<ParamListBase>;
const answers: ((answer: PointWalletAnswer | Promise<never>) => void)[] = [];

beforeEach(async () => {
  await unmountAll();
  answers.length = 0;
  vi.spyOn(socialApi, 'fetchWalletDetail').mockImplementation(() => new Promise(resolve => void answers.push(resolve)));
});

const holding = (total_token: number): PointWalletAnswer => ({
  wallet: { total_token },
  transactions: [{ id: 'welcome', token_amount: 100 }],
});

async function openWallet(includeHistory?: boolean) {
  const seen: ReturnType<typeof useWalletToken>[] = [];
  function Screen() {
    seen.push(useWalletToken('ann', includeHistory));
    return null;
  }
  await mount(
    <NavigationContext value={focused}>
      <Screen />
    </NavigationContext>,
  );
  return () => seen.at(-1)!;
}

test('the balance from before a purchase, answered last, doesn’t hide the new one', async () => {
  const wallet = await openWallet();
  await act(async () => void wallet().fetchWalletDetail());
  await act(async () => answers[1]!(holding(600)));
  await act(async () => answers[0]!(holding(100)));
  expect(wallet().walletToken).toEqual({ total_token: 600 });
});

test('a history without news stays the same list, so its reader keeps their place', async () => {
  const wallet = await openWallet();
  await act(async () => answers[0]!(holding(100)));
  const before = wallet().wallet?.transactions;
  await act(async () => void wallet().fetchWalletDetail());
  await act(async () => answers[1]!(holding(100)));
  expect(wallet().wallet?.transactions).toBe(before);
});

test('why the wallet couldn’t be fetched is shown until it has been, and an older failure says nothing', async () => {
  const wallet = await openWallet();
  const fail = () => Promise.reject(new RequestFailure('refused', { code: 500, message: 'Closed for the night' }));
  await act(async () => answers[0]!(fail()));
  expect(wallet().error).toBe('Closed for the night');
  await act(async () => void wallet().fetchWalletDetail());
  await act(async () => void wallet().fetchWalletDetail());
  await act(async () => answers[2]!(holding(100)));
  await act(async () => answers[1]!(fail()));
  expect(wallet().error).toBeUndefined();
});

test.each([
  ['the wallet follows what changes', true, 2],
  ['a form that shows the balance isn’t covered by the overlay for it', false, 1],
])('%s', async (_, includeHistory, times) => {
  await openWallet(includeHistory);
  await act(async () => myEmitter.emit(EmitEventConstant.REFRESH_WALLET, {}));
  expect(answers).toHaveLength(times);
});
