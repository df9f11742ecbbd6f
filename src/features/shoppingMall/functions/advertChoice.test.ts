import { expect, test } from 'vitest';
import { changeFor, followNewest, getStoredChoice, isPaymentNeeded, toShoppingMallMap } from './advertChoice';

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

const shop = (value: string) => ({ type: 'TOVIK_BUSINESS', value, is_selected: true });
const settingOf = (visible_shopping_mall: string, value: string) => ({
  user: { visible_shopping_mall },
  shopping_malls: [shop(value)],
});

test.each([
  ['the shop is switched off, and another was chosen', 'NOT_VISIBLE', 'old', settingOf('VISIBLE', 'new'), 'new'],
  ['another shop is chosen, and it was switched off', 'VISIBLE', 'mine', settingOf('NOT_VISIBLE', 'old'), 'mine'],
])('what two devices change at a time both stands: %s', (_, visible_shopping_mall, value, newest, saved) => {
  const edited = {
    choice: { visible_shopping_mall, type: 'TOVIK_BUSINESS' },
    adverts: { TOVIK_BUSINESS: shop(value) },
  };
  const { choice, adverts } = followNewest(settingOf('VISIBLE', 'old'), edited, newest);
  expect(changeFor(choice, adverts, newest)).toEqual({
    visible_shopping_mall: 'NOT_VISIBLE',
    type: 'TOVIK_BUSINESS',
    value: saved,
  });
});

test('a business is shown only once one has been chosen', () => {
  const choice = (visible_shopping_mall: string) => ({ visible_shopping_mall, type: 'TOVIK_BUSINESS' });
  const none = toShoppingMallMap({});
  expect([changeFor(choice('VISIBLE'), none), changeFor(choice('NOT_VISIBLE'), none)]).toEqual([
    undefined,
    choice('NOT_VISIBLE'),
  ]);
});

test('an advert whose switching on got no answer can be switched off again', () => {
  const [off, on] = [settingOf('NOT_VISIBLE', 'mine'), settingOf('VISIBLE', 'mine')];
  const switched = (visible_shopping_mall: string) => ({
    choice: { visible_shopping_mall, type: 'TOVIK_BUSINESS' },
    adverts: { TOVIK_BUSINESS: shop('mine') },
  });
  const { choice } = followNewest(off, switched('NOT_VISIBLE'), on, { seen: off, sent: switched('VISIBLE') });
  expect(choice.visible_shopping_mall).toBe('NOT_VISIBLE');
});

test('a link that was saved without an answer can be put back', () => {
  const choice = { visible_shopping_mall: 'VISIBLE', type: 'LINK' };
  const linkTo = (value: string) => ({ LINK: { type: 'LINK', value, is_selected: true } });
  const storedAs = (value: string) => ({ user: choice, shopping_malls: [linkTo(value).LINK] });
  const [boots, balls] = [storedAs('https://a.example/boots'), storedAs('https://a.example/balls')];
  const sent = { choice, adverts: linkTo('a.example/balls') };
  const again = { choice, adverts: linkTo('https://a.example/boots') };
  expect(followNewest(boots, again, balls, { seen: boots, sent })).toEqual(again);
});

test('the form starts with what is stored, and without an advert where nothing is', () => {
  const adverts = [{ type: 'TOVIK_BUSINESS' }, { type: 'LINK', value: 'https://onda.kr', is_selected: true, fee: 100 }];
  const setting = { user: { visible_shopping_mall: 'VISIBLE' }, shopping_malls: adverts };
  expect(getStoredChoice(setting, setting.user)).toEqual({ visible_shopping_mall: 'VISIBLE', type: 'LINK' });
  expect(toShoppingMallMap(setting).LINK).toBe(adverts[1]);
  expect(getStoredChoice({}, null)).toEqual({ visible_shopping_mall: 'NOT_VISIBLE', type: 'TOVIK_BUSINESS' });
  expect(Object.keys(toShoppingMallMap({}))).toEqual(['TOVIK_BUSINESS', 'LINK']);
});
