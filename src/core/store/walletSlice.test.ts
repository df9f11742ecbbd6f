import { expect, test } from 'vitest';
import { logout } from '@/core/store/personalData';
import {
  registerCardSuccess,
  updateBusinessCurrencyList,
  updateCurrencyList,
  updateWalletPoint,
  walletReducer,
} from './walletSlice';

type Action = Parameters<typeof walletReducer>[1];

const after = (...actions: Action[]) => actions.reduce(walletReducer, walletReducer(undefined, { type: '' }));

test('what is missing in an answer leaves the stored values alone', () => {
  const won = { id: 'KRW' };
  const before = after(updateCurrencyList({ currencyList: [won] }), updateWalletPoint({ businessId: 'a', point: 5 }));
  const unchanged = [
    updateCurrencyList({ currencyList: [] }),
    updateWalletPoint({ businessId: '', point: 7 }),
    updateBusinessCurrencyList({ businessList: undefined }),
  ].reduce(walletReducer, before);
  expect(unchanged).toEqual(before);
});

test('of two records of one business the later one holds', () => {
  const businessList = [
    { id: 'a', currency: 'KRW' },
    { id: 'a', currency: 'VND' },
  ];
  expect(after(updateBusinessCurrencyList({ businessList })).currency).toEqual({ a: 'VND' });
});

test('a sign-out forgets the balances and the cards', () => {
  const filled = [updateWalletPoint({ businessId: 'a', point: 5 }), registerCardSuccess({ card: { id: 'card' } })];
  expect(after(...filled)).not.toEqual(after());
  expect(after(...filled, logout({}))).toEqual(after());
});
