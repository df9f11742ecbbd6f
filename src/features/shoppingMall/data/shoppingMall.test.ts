import { afterEach, expect, test, vi } from 'vitest';
import { socialApi } from '@/core/network/services/registry';
import { links } from '@/core/platform/links';
import * as feedback from '@/core/utils/feedback';
import { isShowShoppingMall, openShoppingMall } from './shoppingMall';

afterEach(() => vi.restoreAllMocks());

const shop = { id: 'b1', name: 'Onda' };

test.each([
  ['a link, as it was typed', { type: 'LINK', value: 'https://shop.example' }, 'https://shop.example', 0],
  [
    'a business by the link that it came with',
    { value: 'b1', tovik_session_dynamic_link: 'https://known.example' },
    'https://known.example',
    0,
  ],
  ['a business by a link made for it', { type: 'TOVIK_BUSINESS', value: 'b1' }, 'https://made.example', 1],
])('opens %s', async (_, advert, address, requests) => {
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  const make = vi
    .spyOn(socialApi, 'createTovikDynamicLink')
    .mockResolvedValue({ dynamic_link: 'https://made.example' });
  await openShoppingMall({ ...advert, value_data: {} });
  expect([open, make].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);

  await openShoppingMall({ ...advert, value_data: shop });
  expect(open.mock.calls).toEqual([[address]]);
  expect(make).toHaveBeenCalledTimes(requests);
});

test.each([
  ['LINK', 'sms:+821055550001'],
  ['LINK', 'onda.kr'],
  ['TOVIK_BUSINESS', ''],
])('a %s without a web address (%j) opens nothing, and shows nobody’s session', async (type, address) => {
  const open = vi.spyOn(links, 'open');
  const alert = vi.spyOn(feedback, 'showAlertDialog');
  const toast = vi.spyOn(feedback, 'showError');
  vi.spyOn(socialApi, 'createTovikDynamicLink').mockResolvedValue({ dynamic_link: 'intent://session' });
  await openShoppingMall({ type, value: address, value_data: shop });
  expect(open).not.toHaveBeenCalled();
  expect([alert.mock.calls.length, toast.mock.calls.length]).toEqual(type === 'LINK' ? [1, 0] : [0, 1]);
});

test.each([
  [undefined, false],
  [{}, false],
  [{ value: 'https://shop.example', value_data: {} }, false],
  [{ value_data: shop }, true],
])('the advert %j is shown: %s', (advert, isShown) => {
  expect(isShowShoppingMall(advert)).toBe(isShown);
});
