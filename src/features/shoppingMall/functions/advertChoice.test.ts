import { expect, test } from 'vitest';
import { getStoredChoice, isPaymentNeeded, toShoppingMallMap } from './advertChoice';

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

test('the form starts with what is stored, and without an advert where nothing is', () => {
  const adverts = [{ type: 'TOVIK_BUSINESS' }, { type: 'LINK', value: 'https://onda.kr', is_selected: true, fee: 100 }];
  const setting = { user: { visible_shopping_mall: 'VISIBLE' }, shopping_malls: adverts };
  expect(getStoredChoice(setting, setting.user)).toEqual({ visible_shopping_mall: 'VISIBLE', type: 'LINK' });
  expect(toShoppingMallMap(setting).LINK).toBe(adverts[1]);
  expect(getStoredChoice({}, null)).toEqual({ visible_shopping_mall: 'NOT_VISIBLE', type: 'TOVIK_BUSINESS' });
  expect(Object.keys(toShoppingMallMap({}))).toEqual(['TOVIK_BUSINESS', 'LINK']);
});
