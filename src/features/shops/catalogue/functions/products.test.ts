/*
 * Checks the functions behind product lists, product details, addresses and the amenity picker by
 * comparing their results with literal values. The cases pass minimal objects, so a field left out
 * is often the very thing under test. Labels come from the shared i18n instance and are expected
 * in English. Each test builds its own input, so they can run in any order.
 */
import { expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { lightTheme } from '@/core/ui/theme/theme';
import { sortProductsByType } from '@/features/shops/business/functions/productOrder';
import { sortUtility } from './amenityOrder';
import { getCreateDisplayAddress } from './newAddress';
import { canRentByHour, canRentByNight, getDynamicLinkProduct, isTableEmptyQr } from './productRules';
import {
  getDisplayAddress,
  getOpenDate,
  getOpenTimeVoucher,
  getProductDisplayName,
  getProductInfo,
  getProductStatusData,
} from './productTexts';

const { t } = i18n;
/**
 * Prints each sorted pair as one string, so an expectation reads as a plain list. A missing type
 * is printed as the word undefined, hence "undefined 2" at the end.
 */
const sorted = (...products: [type: string | undefined, code: string][]) =>
  products
    .map(([type, code]) => ({ type, code }))
    .sort(sortProductsByType)
    .map(({ type, code }) => `${type} ${code}`);

test('rooms stand in the order of their kind, then of their numbers', () => {
  // Codes count as numbers here: as strings, "10" would come before "9". A room without a type
  // goes last, even after INACTIVE.
  expect(
    sorted(['INACTIVE', '1'], ['STAY_ONLY', '3'], ['RENT_AND_STAY', '10'], ['RENT_AND_STAY', '9'], [undefined, '2']),
  ).toEqual(['RENT_AND_STAY 9', 'RENT_AND_STAY 10', 'STAY_ONLY 3', 'INACTIVE 1', 'undefined 2']);
});

test('mixed codes have one order, whatever order they come in', () => {
  const codes = ['2', '10', '1a', 'A2', 'A10', ''].map((code): [string, string] => ['INACTIVE', code]);
  // Array sorting is stable, so two codes that the comparator called equal would keep their input
  // order, and the forward and the reversed run would differ.
  expect(sorted(...codes)).toEqual(sorted(...codes.toReversed()));
});

test.each([
  ['whole', 0, 'Room 101'],
  ['only its end', 3, '101'],
  ['shorter than asked for', 20, 'Room 101'],
])('the name of a product: %s', (_, length, shown) => {
  // Spaces around the name must go before the end is cut off: the last three characters of the raw
  // name are "01 ", not "101".
  expect(getProductDisplayName({ name: '  Room 101 ' }, length)).toBe(shown);
});

test.each([
  ['closed', {}, 'Closed'],
  ['open', { open_time: { start_time: '09:00', end_time: '18:00' } }, '09:00 ~ 18:00'],
  ['with an end only', { open_time: { end_time: '18:00' } }, ' ~ 18:00'],
])('opening hours: %s', (_, info, value) => {
  // Without open_time the place reads as closed, but half of one is still shown, with nothing
  // before the tilde.
  expect(getOpenDate(t, { info }).value).toBe(value);
});

test('a voucher without an end says so in its second line', () => {
  const { value } = getOpenTimeVoucher(t, { start_time: '2026-03-14T12:30:00' });
  expect(value).toBe('From 03/14/2026 12:30\nUntil No end date');
  expect(getOpenTimeVoucher(t)).toEqual({ key: '', value: '' });
});

test.each([
  ['the whole one is missing', { display_address: '', short_address: 'Mapo' }, true, ''],
  ['the short one is empty on purpose', { short_address: '', name: 'Seoul' }, false, ''],
  ['only a name', { name: 'Seoul' }, false, 'Seoul'],
])('an address: %s', (_, address, isFull, shown) => {
  // Only a missing field falls through to the next one. An empty short_address is an answer in
  // itself, so "Seoul" is not shown in its place.
  expect(getDisplayAddress(address, isFull)).toBe(shown);
});

test('the address of a new business goes from the small to the large', () => {
  const regions = getCreateDisplayAddress({ province: 1 });
  // The region text is taken from the function itself, so the name of province 1 is not fixed
  // here. This check rules out an empty text or a leading separator before the text is reused
  // below.
  expect(regions).toMatch(/^\w/);
  expect(getCreateDisplayAddress({ name: '12 Riverside', province: 1 })).toBe(`12 Riverside, ${regions}`);
  expect(getCreateDisplayAddress()).toBe('');
});

test('the details of a product leave out what is unknown', () => {
  const product = { business: { name: 'Onda' }, info: { capacity: 4, close_dates: ['2026-03-14'] } };
  const rows = getProductInfo(product, true, t);
  expect(rows.map(({ key }) => key)).toEqual(['Business', 'Opening hours', 'Days off', 'Address', 'Capacity']);
  // Index 2 is the row of days off in the order checked just above.
  expect(rows[2]!.value).toBe('03/14/2026');
  expect(getProductInfo(product, false, t)).toHaveLength(3);
  expect(getProductInfo(undefined, true, t)).toEqual([]);
});

test('a product of a kind that the app does not know counts as served', () => {
  expect(getProductStatusData({ type: 'NEW_KIND' }, t, lightTheme)).toEqual({ color: '#00A379', title: 'Available' });
});

test('QR codes: four free places until there is one', () => {
  const links = ['https://example.com', null];
  // The same array must come back, not an equal copy. One link is enough to keep it, even beside a
  // null.
  expect(getDynamicLinkProduct(links)).toBe(links);
  expect(getDynamicLinkProduct([])).toEqual([null, null, null, null]);
  expect([links, [null, ''], undefined].map(isTableEmptyQr)).toEqual([false, true, true]);
});

test.each([
  ['RENT_AND_STAY', true, true],
  ['STAY_ONLY', true, false],
  ['RENT_ONLY', false, true],
  ['ALLOW_BOOKING', false, false],
  [undefined, false, false],
])('%s can be rented by night: %s, by hour: %s', (type, night, hour) => {
  expect([canRentByNight(type), canRentByHour(type)]).toEqual([night, hour]);
});

test('picked amenities come first, the latest pick leading, then those that are used most', () => {
  const [wifi, water, bath, tv] = [
    { id: 'wifi', count: 90 },
    { id: 'water', count: 2, updated_at: '2026-01-02' },
    { id: 'bath' },
    { id: 'tv', count: 2, updated_at: '2026-01-05' },
  ];
  const picked = [
    { id: 'bath', selected_at: '2026-02-01' },
    { id: 'water', selected_at: '2026-02-02' },
  ];
  // Water was picked a day after bath, so it leads, and both stand before wifi in spite of its 90
  // uses. In the second call tv and water tie at 2 uses, and the later updated_at puts tv first.
  expect(sortUtility([wifi, bath, water, tv], picked)).toEqual([water, bath, wifi, tv]);
  expect(sortUtility([water, wifi, tv])).toEqual([wifi, tv, water]);
});
