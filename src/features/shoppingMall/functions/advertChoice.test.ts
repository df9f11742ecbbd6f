import { expect, test } from 'vitest';
import { changeFor, getStoredChoice, isPaymentNeeded, toShoppingMallMap } from './advertChoice';

const paid = { visible_shopping_expired_at: '2027-01-10T00:00:00Z', visible_shopping_remaining_duration: 12 };

test.each([
  ['a link that was never paid', 'VISIBLE', 'LINK', {}, true],
  ['a link whose period is over', 'VISIBLE', 'LINK', { ...paid, visible_shopping_remaining_duration: 0 }, true],
  ['a link whose period runs', 'VISIBLE', 'LINK', paid, false],
  ['a link that isn’t shown', 'NOT_VISIBLE', 'LINK', {}, false],
  ['a business', 'VISIBLE', 'TOVIK_BUSINESS', {}, false],
])('whether saving costs points: %s', (_, visible_shopping_mall, type, owner, isNeeded) => {
  expect(isPaymentNeeded({ visible_shopping_mall, type }, owner)).toBe(isNeeded);
});

test.each([
  ['an advert without a link can be switched off', 'NOT_VISIBLE', '', { type: 'TOVIK_BUSINESS', value: 'shop' }],
  ['but not be shown', 'VISIBLE', '', undefined],
  ['a link is kept while it isn’t shown', 'NOT_VISIBLE', 'onda.kr', { type: 'LINK', value: 'https://onda.kr' }],
])('%s', (_, visible_shopping_mall, value, saved) => {
  const shop = { type: 'TOVIK_BUSINESS', value: 'shop', is_selected: true };
  const adverts = { TOVIK_BUSINESS: shop, LINK: { type: 'LINK', value } };
  const change = changeFor({ visible_shopping_mall, type: 'LINK' }, adverts, { shopping_malls: [shop] });
  expect(change).toEqual(saved && { visible_shopping_mall, ...saved });
});

test('the form starts with what is stored, and without an advert where nothing is', () => {
  const adverts = [{ type: 'TOVIK_BUSINESS' }, { type: 'LINK', value: 'https://onda.kr', is_selected: true, fee: 100 }];
  const setting = { user: { visible_shopping_mall: 'VISIBLE' }, shopping_malls: adverts };
  expect(getStoredChoice(setting, setting.user)).toEqual({ visible_shopping_mall: 'VISIBLE', type: 'LINK' });
  expect(toShoppingMallMap(setting).LINK).toBe(adverts[1]);
  expect(getStoredChoice({}, null)).toEqual({ visible_shopping_mall: 'NOT_VISIBLE', type: 'TOVIK_BUSINESS' });
  expect(Object.keys(toShoppingMallMap({}))).toEqual(['TOVIK_BUSINESS', 'LINK']);
});
