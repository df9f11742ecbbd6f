/*
 * Checks the signed text of a transaction's points and the description of its kind.
 */
import { expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import type { PointTransaction } from '@/core/network/answers/wallet';
import { formatTokenTransaction, getWalletTokenTransactionDescription } from './transactions';

// The plus sign comes from the action, the minus sign only from the amount: SPEND with -300 gives
// "- 300V", with 300 just "300V".
test.each<[string, Partial<PointTransaction> | undefined, string]>([
  ['added points', { action: 'ADD', token_amount: 1000 }, '+1,000V'],
  ['spent points that the server counts below zero', { action: 'SPEND', token_amount: -300 }, '- 300V'],
  ['spent points without a sign', { action: 'SPEND', token_amount: 300 }, '300V'],
  ['a deposit', { action: 'DEPOSIT', token_amount: 50 }, '50V'],
  ['a part of a point', { action: 'SPEND', token_amount: -0.5 }, '- 0.5V'],
  ['nothing', undefined, '0V'],
])('%s', (_, transaction, text) => {
  expect(formatTokenTransaction(transaction as PointTransaction)).toBe(text);
});

test('a kind of transaction that this version doesn’t know shows as it is', () => {
  // The description function calls t on its own, so it is bound to keep its this.
  const describe = (transaction_type?: string) =>
    getWalletTokenTransactionDescription({ transaction_type }, i18n.t.bind(i18n));
  // The first text is the English one. A missing kind gives undefined, not an empty text.
  expect([describe('PURCHASE'), describe('LOTTERY'), describe()]).toEqual(['Recharge V', 'LOTTERY', undefined]);
});
