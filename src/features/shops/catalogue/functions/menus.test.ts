/*
 * Checks how menu items are ordered, priced, pictured and searched, on plain objects without
 * mocks. Where `toBe` compares arrays, it demands the very array that was passed in, not an equal
 * copy.
 */
import { expect, test } from 'vitest';
import { getSortMenuList, sortMenuByPosition } from '@/features/shops/business/functions/menuOrder';
import {
  filteredAdsCategoryList,
  getMenuAvatar,
  getMenuImageUrls,
  getSizeNameDisplay,
  isMenuAvailable,
} from './menuItems';

// The quantity is made whole before it is compared with zero, which is why 0.5 is not enough
// although it is above zero.
test.each([
  ['in stock', 'AVAILABLE', 3.9, true],
  ['less than one left', 'AVAILABLE', 0.5, false],
  ['no stock known', 'AVAILABLE', undefined, false],
  ['sold out by hand', 'NOT_AVAILABLE', 50, false],
])('an item can be ordered: %s', (_, status, remaining_quantity, isAvailable) => {
  expect(isMenuAvailable({ status, remaining_quantity })).toBe(isAvailable);
});

test('items without a position stand with the first', () => {
  const items = [{ id: 'b', position: 1 }, { id: 'a' }, { id: 'c', position: 0 }, { id: 'd', position: -1 }];
  // 'a' counts as position 0 and ties with 'c'; it stays ahead because equals keep their order.
  expect(sortMenuByPosition(items).map(({ id }) => id)).toEqual(['d', 'a', 'c', 'b']);
  expect(getSortMenuList(items)).toBe(items);
});

// Without sizes the lowest and the highest price are both undefined, so they are equal and the
// default of 0 is written.
test.each([
  ['several sizes', [7000, 5000, 6000], 'KRW', '₩ 5,000 ~ ₩ 7,000'],
  ['all at one price', [5000, 5000], 'KRW', '₩ 5,000'],
  ['no currency known', [1000], undefined, '1,000'],
  ['none', [], 'KRW', '₩ 0'],
])('the prices of %s', (_, prices, currency, text) => {
  expect(
    getSizeNameDisplay(
      prices.map(price => ({ price })),
      currency,
    ),
  ).toBe(text);
});

test('an empty advertising picture hides the avatar, but not the pictures', () => {
  const item = { advertise_avatar: '', avatar: 'latte.svg' };
  expect(getMenuAvatar(item)).toBe('');
  // The avatar lookup stops at the empty text because it is not null, while the list of pictures
  // skips it and goes on to the avatar.
  expect(getMenuImageUrls(item)).toEqual([expect.stringContaining('latte.svg')]);
  expect(getMenuAvatar({ avatar: 'latte.svg' })).toContain('latte.svg');
});

test('an advertised product shows its own pictures, even if it has none', () => {
  expect(getMenuImageUrls({ use_advertise_product_images: true, avatar: 'latte.svg' })).toEqual([]);
});

test('a search finds categories by their name or by their brands', () => {
  const categories = [
    { name: 'Café', brands: [{ name: 'Onda' }, { name: 'Mura' }] },
    { name: 'Books', brands: [{ name: 'Caffeine Press' }, { name: null }] },
    { name: 'Shoes' },
  ];
  expect(filteredAdsCategoryList(categories, '')).toBe(categories);
  // 'Café' matches by name and keeps both brands. 'Books' stays for one brand and loses the
  // nameless one, and 'Shoes' has nothing to match.
  expect(filteredAdsCategoryList(categories, 'caf')).toEqual([
    categories[0],
    { name: 'Books', brands: [{ name: 'Caffeine Press' }] },
  ]);
});
