/*
 * Plays the same accident for several kinds of things that a shop can create: the server stores
 * the thing, the answer is lost, and the form is sent again with another price. The API is
 * replaced by an object that each case fills with its own list, create and update calls. The
 * second try must then end as a change of the entry that the first one made.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { RequestFailure } from '@/core/network/failure';
import { nextGeneration } from '@/core/utils/generation';
import {
  createEventOnce,
  createMenuGroupOnce,
  createMenuItemOnce,
  createMenuOptionOnce,
  createProductOnce,
  createStampOnce,
  createVoucherOnce,
} from './createNamedOnce';

/**
 * Hoisted, because `vi.mock` is moved above the imports.
 */
const { api } = vi.hoisted(() => ({ api: {} as Record<string, (body: object) => Promise<unknown>> }));
vi.mock('@/core/network/services/laterRegistry', () => ({ businessApis: api }));

beforeEach(() => void nextGeneration());

test.each([
  ['product', createProductOnce, 'fetchBusinessProductList', 'products', 'createProduct', 'updateProduct'],
  ['event', createEventOnce, 'fetchListEvent', 'events', 'createProductEvent', 'updateEvent'],
  ['voucher', createVoucherOnce, 'fetchListVoucher', 'vouchers', 'createVoucher', 'updateVoucher'],
  ['menu group', createMenuGroupOnce, 'fetchMenuItemCategory', 'category', 'menuGroupCreate', 'menuGroupUpdate'],
  ['menu item', createMenuItemOnce, 'fetchMenuList', undefined, 'createMenuItem', 'updateMenuItem'],
  ['menu option', createMenuOptionOnce, 'fetchMenuOptions', undefined, 'createMenuOption', 'updateMenuOption'],
  ['stamp card', createStampOnce, 'adminFetchStampList', 'stamps', 'adminCreateStamp', 'adminUpdateStamp'],
])('a %s that is saved again after a lost answer exists once', async (_, create, list, field, creating, updating) => {
  // The old namesake shows that a name alone doesn't identify the copy: the second try has to
  // change the new entry, not this one.
  const stored: { id: string; name: string; price?: number }[] = [{ id: 'old', name: 'Breakfast' }];
  let isOnline = true;
  const answer = (value: unknown) =>
    isOnline ? Promise.resolve(value) : Promise.reject(new RequestFailure('unanswered'));
  api[list] = () => answer(field ? { [field]: stored } : stored);
  api[creating] = async body => {
    stored.push({ name: (body as { name: string }).name.trim(), id: 'new' });
    // Goes offline after storing, so the entry exists although the caller sees a failure.
    isOnline = false;
    return answer(undefined);
  };
  api[updating] = async body => answer(Object.assign(stored[1]!, { price: (body as { price?: number }).price }));

  await expect(create({ business_id: 'cafe', name: 'Breakfast ', price: 5 })).rejects.toThrow();
  isOnline = true;
  expect(await create({ business_id: 'cafe', name: 'Breakfast ', price: 6 })).toMatchObject({ id: 'new', price: 6 });
  expect(stored).toHaveLength(2);
});
