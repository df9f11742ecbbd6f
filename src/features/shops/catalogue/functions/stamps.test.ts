/*
 * Checks the order of stamp cards, the text and switch of each state, the counting of cells and
 * the wording of rewards. The functions are called directly with partial records, and texts are
 * expected in English.
 */
import { expect, test } from 'vitest';
import { getSortStampList } from '@/features/shops/business/functions/stampOrder';
import { getRewardByIndex, getRewardValue, getStampStatus, isCanOnOffActive, isStampSelected } from './stamps';

test('cards that can be used now come first, then those that begin or end soonest', () => {
  const stamps = [
    { id: 'expired', status: 'expired', is_active: true },
    { id: 'off', status: 'active', is_active: false },
    { id: 'to come', status: 'pending', is_active: true },
    { id: 'long', status: 'active', is_active: true, start_date: '2026-01-01', end_date: '2026-12-31' },
    { id: 'short', status: 'active', is_active: true, start_date: '2026-01-01', end_date: '2026-02-01' },
  ];
  const sorted = getSortStampList(stamps);
  // The list is sorted in place and handed back, so whoever holds the array sees the new order
  // too.
  expect(sorted).toBe(stamps);
  // Short and long begin on the same day, so the earlier end decides. A card switched off still
  // stands before an expired one.
  expect(sorted.map(({ id }) => id)).toEqual(['short', 'long', 'to come', 'off', 'expired']);
});

test.each([
  [{ status: 'active', is_active: true }, 'Running', true],
  [{ status: 'pending', is_active: true }, 'Upcoming', true],
  [{ status: 'active', is_active: false }, 'Switched off', true],
  [{ status: 'expired', is_active: false }, 'Expired', false],
  [undefined, 'Expired', false],
])('the state of %o is "%s"', (stamp, text, canSwitch) => {
  // A missing card reads like an expired one, and neither can be switched.
  expect([getStampStatus(stamp), isCanOnOffActive(stamp)]).toEqual([text, canSwitch]);
});

test('cells count from 1', () => {
  expect([1, 3, 4].map(index => isStampSelected(index, 3))).toEqual([true, true, false]);
  expect(isStampSelected(1, null)).toBe(false);
  // The reward is found by its tick_index, not by its place in the array: cell 4 finds the second
  // entry.
  expect(getRewardByIndex(4, [{ tick_index: 3 }, { tick_index: 4, reward_name: 'Tea' }])?.reward_name).toBe('Tea');
});

test.each([
  ['a gift', { reward_type: 'gift', reward_name: 'Tea' }, 'Tea'],
  ['a voucher', { reward_type: 'voucher', discount_percent: 10, discount_amount_type: 'unlimited' }, '10% off'],
  [
    'a voucher with a limit',
    { reward_type: 'voucher', discount_percent: 10, maximum_discount_amount: 5000, currency: 'KRW' },
    '10% off, up to ₩ 5,000',
  ],
  ['something else', { reward_type: 'surprise' }, ''],
])('what customers read of %s', (_, reward, text) => {
  // The voucher with a limit has no discount_amount_type, so anything but "unlimited" leads to the
  // text with a maximum.
  expect(getRewardValue(reward)).toBe(text);
});
