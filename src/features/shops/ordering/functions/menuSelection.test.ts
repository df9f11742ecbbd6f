import { expect, test } from 'vitest';
import { logout } from '@/core/store/personalData';
import * as slice from '../data/orderSlice';
import {
  checkValidateOptionSelected,
  getMenuOriginPrice,
  isKeyOfMenu,
  mapMenuSizeToOrderMenuListRequest,
  type ChosenOption,
} from './menuSelection';

const soup = { id: '17', price: 50 };
const large = (quantity = 1): ChosenOption[] => [{ id: '42', option_id: 'size', quantity, price: 5 }];
const after = (...actions: Parameters<typeof slice.orderReducer>[1][]) =>
  actions.reduce<ReturnType<typeof slice.orderReducer> | undefined>(slice.orderReducer, undefined)!;
const add = (quantity: number, selectedOptions?: ChosenOption[], menu = soup, businessId = 'shop') =>
  slice.setMenuSelectorItem({ menu, quantity, selectedOptions, businessId });

test('the same choice, added four times, becomes one entry of four', () => {
  const contents = [1, 2, 3, 4].map(times => {
    const { menuSelected } = after(...Array.from({ length: times }, () => add(1, large())));
    return Object.entries(menuSelected).map(([key, { quantity, price }]) => [key, quantity, price]);
  });
  expect(contents).toEqual([
    [['17__42_1', 1, 55]],
    [['17__42_2', 2, 110]],
    [
      ['17__42_2', 2, 110],
      ['17__42_1', 1, 55],
    ],
    [['17__42_4', 4, 220]],
  ]);
});

test('a menu whose options are all left out, ordered again, is added too', () => {
  expect(after(add(2, []), add(1, [])).menuSelected).toMatchObject({ 17: { quantity: 3, price: 150 } });
});

test('a menu without options is set to its quantity, and leaves at 0', () => {
  expect(after(add(3), add(1)).menuSelected['17']).toMatchObject({ quantity: 1, price: 50 });
  expect(after(add(3), add(0)).menuSelected).toEqual({});
});

test('menus whose ids begin alike are counted, found and removed apart', () => {
  const state = after(add(2, undefined, { id: '1', price: 1 }), add(1, large()), add(4));
  expect(['1', '17', '7'].map(id => slice.menuAmountSelector(id)({ order: state }))).toEqual([2, 5, 0]);
  expect(['17', '17__42_1', '170', ''].map(key => isKeyOfMenu(key, '17'))).toEqual([true, true, false, false]);
  const left = slice.orderReducer(state, slice.removeOrderedMenus(['17']));
  expect(Object.keys(left.menuSelected)).toEqual(['1']);
});

test('the cart holds the menus of one business, and of one person', () => {
  const tea = { id: 'tea', price: 3 };
  expect(Object.keys(after(add(1), add(1, undefined, tea, 'other')).menuSelected)).toEqual(['tea']);
  expect(after(add(2), add(0, undefined, tea, 'other')).menuSelected).toHaveProperty('17');
  expect(after(add(1), logout({})).menuSelected).toEqual({});
});

test.each([
  ['a required question needs them all', true, 1, 'INVALIDATE_LESS'],
  ['another one takes fewer', false, 1, 'VALIDATED_LESS'],
  ['as many as asked for each unit', true, 6, 'VALIDATED_EQUAL'],
  ['never more', false, 7, 'INVALIDATE_GREATER'],
])('%s', (_, is_required, chosen, expected) => {
  expect(checkValidateOptionSelected({ id: 'size', is_required, total_options: 2 }, large(chosen), 3)).toBe(expected);
});

test('an order names the chosen options themselves, and a preview tells what one unit costs', () => {
  const { menuSelected } = after(add(1, large()), add(2, undefined, { id: 'tea', price: 3 }));
  expect(mapMenuSizeToOrderMenuListRequest(Object.values(menuSelected))).toEqual([
    { menu_item_id: '17', quantity: 1, selected_options: [{ option_id: '42', quantity: 1 }] },
    { menu_item_id: 'tea', quantity: 2, selected_options: undefined },
  ]);
  const unitPrice = (price: number, quantity: number) => getMenuOriginPrice({ order_data: [{ price, quantity }] });
  expect([unitPrice(20, 4), unitPrice(0.35 * 3, 3), getMenuOriginPrice({})]).toEqual([5, 0.35, 0]);
});

test('a group order keeps what a later record leaves out, and its orders stand newest first', () => {
  const order = (id: string, hour: number) => ({
    id,
    group_order_id: 'g',
    created_at: `2026-01-01T0${hour}:00:00.000Z`,
  });
  const { groupOrders, orders } = after(
    slice.insertOrUpdateGroups([{ id: 'g', status: 'IN_PROGRESS', business: { id: 'shop', name: 'Onda' } }]),
    slice.insertOrUpdateGroups([{ id: 'g', business: { id: 'shop', avatar: 'a.png' } }]),
    slice.insertOrUpdateMessageOrders({ newMessages: [order('a', 1), order('b', 2)] }),
    slice.insertOrUpdateMessageOrders({ newMessages: [order('c', 3), order('a', 4)] }),
    slice.removeMessageOrder({ orderId: 'c', groupId: 'g' }),
  );
  expect(groupOrders.g).toMatchObject({ status: 'IN_PROGRESS', business: { name: 'Onda', avatar: 'a.png' } });
  expect(orders.g!.map(({ id }) => id)).toEqual(['a', 'b']);
});

test('an order comes before an older one of the same second, and the one that it changes belongs to its group', () => {
  const order = { id: 'new', group_order_id: 'g', created_at: '2026-01-01T01:00:00.000Z' };
  const { orders } = after(
    slice.insertOrUpdateMessageOrders({ newMessages: [{ ...order, id: 'old' }] }),
    slice.insertOrUpdateMessageOrders({ newMessages: [{ id: 'changed' }, order] }),
  );
  expect(orders.g!.map(({ id }) => id)).toEqual(['new', 'old', 'changed']);
});
