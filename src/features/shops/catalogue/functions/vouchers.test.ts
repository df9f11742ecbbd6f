/*
 * Checks the voucher texts: badge, discount with unit, order condition, bill line and time left.
 * The first tests need only plain records, while the expiry tests depend on a stopped clock. The
 * hooks that stop it stand further down but run around each test in the file.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import {
  getDiscountVoucher,
  getExpirationText,
  getSaleOffDisplay,
  getValueConditionVoucher,
  getVoucherValueAndUnit,
} from './voucherTexts';

const fixed = { discount_type: 'fixed', currency: 'KRW' };
const percent = { discount_type: 'by_percent', currency: 'KRW' };

test.each([
  ['an amount', { ...fixed, discount_amount: 5000 }, '₩ 5,000'],
  ['no amount yet', fixed, '₩ 0'],
  ['a percentage', { ...percent, discount_percent: 10 }, '10%'],
  ['no voucher', undefined, ''],
  ['a record without fields', {}, ''],
])('the badge of %s', (_, voucher, text) => {
  expect(getSaleOffDisplay(voucher)).toBe(text);
});

test('a percentage wins over an amount where both are written with their unit', () => {
  expect(getVoucherValueAndUnit({ ...percent, discount_percent: 1500, discount_amount: 5 })).toBe('1,500%');
  expect(getVoucherValueAndUnit({ ...fixed, discount_amount: 5000 })).toBe('₩ 5,000');
});

test.each([
  ['fixed', { ...fixed, minimum_order_value: 20_000 }, 'For orders from ₩ 20,000'],
  ['percentage', { ...percent, maximum_discount_amount: 3000 }, 'For orders from ₩ 0, up to ₩ 3,000 off'],
  ['percentage without a limit', percent, 'For orders from ₩ 0'],
])('the condition of a voucher: %s', (_, voucher, text) => {
  expect(getValueConditionVoucher(voucher)).toBe(text);
});

test('a line of a bill shows only what is taken off', () => {
  expect([5000, 0, -5, null].map(amount => getDiscountVoucher(amount, 'KRW'))).toEqual(['- ₩ 5,000', '', '', '']);
});

// Months count from 0, so this is noon on 14 March, local time. With a running clock, "exactly a
// day" would slip below 24 hours before the function reads the time.
beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 2, 14, 12) }));
afterEach(() => vi.useRealTimers());

test.each([
  ['over', -0.1, 'Expired'],
  ['almost a day', 23.9, 'Hours left: 23'],
  ['exactly a day', 24, 'Days left: 1'],
  ['just under four days', 95, 'Days left: 3'],
  ['four days', 96, 'Ends: 03/18/2026'],
])('what is left of a voucher: %s', (_, hours, text) => {
  // The end is built from the stopped clock, so 96 hours later is noon on 18 March.
  const end = new Date(Date.now() + hours * 3_600_000).toISOString();
  expect(getExpirationText(end, i18n.t)).toBe(text);
});

test('a voucher without an end never ends', () => {
  expect(getExpirationText(undefined, i18n.t)).toBe('Ends: never');
});
