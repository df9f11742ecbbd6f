/*
 * Checks how an order is sent, paid and cleared from the cart, with the server's calls replaced by
 * spies and a fresh store for each test. `createOrder` is run directly, or through `checkPayment`
 * where the preview matters. Screens, toasts and shop screens are caught in three arrays, and a
 * test plays the customer by calling the callbacks found there. The later tests turn on lost or
 * empty answers, where the list of orders in the group has to tell whether an order was made.
 */
import { configureStore } from '@reduxjs/toolkit';
import { beforeEach, expect, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { RequestFailure } from '@/core/network/failure';
import { orderApi } from '@/core/network/services/laterRegistry';
import { database } from '@/core/storage/database/database';
import { profileReducer, updateHasSetPinCodeSuccess } from '@/core/store/profileSlice';
import { registerStore, store } from '@/core/store/store';
import type { AlertOptions } from '@/core/ui/modals/alertOptions';
import { openModals, toastRef } from '@/core/utils/feedback';
import { nextGeneration } from '@/core/utils/generation';
import { registerShopScreens } from '@/features/shops/business/data/shopScreens';
import { makePreviewOrderRequest } from '../functions/orderRequest';
import { findDefaultPaymentMethodSelected } from '../functions/payment';
import { checkPayment, createOrder } from './createOrder';
import { orderReducer, setMenuSelectorItem } from './orderSlice';

// Vitest moves this above the imports. That works although `opened` is declared further down,
// because `push` reads it only when it is called.
vi.mock('@/core/navigation/navigation', async load => ({
  ...(await load<object>()),
  push: (name: string, params: object) => opened.push({ name, ...params }),
}));

const opened: { name: string; callback?: (digest?: string) => void }[] = [];
const said: unknown[] = [];
const went: [string, object][] = [];
registerShopScreens((screen, params) => void went.push([screen, params]));
const group = { id: 'g', type: 'AT_STORE' };
const line = { menu_item_id: 'soup', quantity: 1 };
/**
 * Each call builds a new request, so a field added to one doesn't show up in the next test.
 */
const request = (more = {}) =>
  makePreviewOrderRequest('AT_STORE', { business_id: 'shop', order_data: [line], ...more });
/**
 * The ids of the items still in the cart. 'soup' is the one that gets ordered, so ['tea'] means
 * that the order counted as made, and both that it didn't.
 */
const cart = () => Object.keys(store.getState().order.menuSelected);

beforeEach(() => {
  registerStore(configureStore({ reducer: { order: orderReducer, profile: profileReducer } }) as never);
  // `went` isn't emptied here, so a test that uses it takes the last entry.
  opened.length = said.length = 0;
  toastRef.current = { show: ({ title }) => void said.push(title), hide() {} };
  store.dispatch(setMenuSelectorItem({ menu: { id: 'soup', price: 5 }, quantity: 1, businessId: 'shop' }));
  store.dispatch(setMenuSelectorItem({ menu: { id: 'tea', price: 3 }, quantity: 1, businessId: 'shop' }));
  vi.spyOn(orderApi, 'fetchOrdersInGroup').mockResolvedValue({ orders: [] });
  // The reset clears the calls of the test before, without which the counts below would add up
  // across tests.
  vi.spyOn(orderApi, 'orderCreate')
    .mockReset()
    .mockResolvedValue({ group_order: group, order: { id: 'o' } });
});

test('only what was ordered leaves the cart, and the caller gets the group order', async () => {
  const onSuccess = vi.fn();
  await createOrder({ request: request(), onSuccess });
  expect(cart()).toEqual(['tea']);
  expect(onSuccess).toHaveBeenCalledWith(group);
});

test.each([
  ['a payment page', { payment_html: '<p>', order_key: 'k' }],
  ['a card terminal', { order_key: 'k', order: { id: 'o', payment_method: { type: 'VAN_CARD' } } }],
])('an order that waits for %s stays in the cart', async (_, answer) => {
  // Neither answer has a `group_order`. It is handed back as it came, and the caller can go on to
  // the payment.
  vi.mocked(orderApi.orderCreate).mockResolvedValue(answer);
  expect(await createOrder({ request: request() })).toEqual(answer);
  expect(cart()).toEqual(['soup', 'tea']);
});

test('a second press while the first is under way orders nothing', async () => {
  // Both calls start before the first has an answer, which is the case that has to be held back.
  await Promise.all([createOrder({ request: request() }), createOrder({ request: request() })]);
  expect(orderApi.orderCreate).toHaveBeenCalledOnce();
});

test('a card payment is only sent with the PIN, and costs nothing without one', async () => {
  const paid = request({ parent_payment_method: 'TOVIK_PAY', card_id: 'card' });
  // The store knows of a PIN, so the screen to type it opens without a question before.
  store.dispatch(updateHasSetPinCodeSuccess(true));
  // Gives undefined at once, without waiting for the PIN. The order goes out later, from the
  // screen's callback.
  expect(await createOrder({ request: paid, amount: 5 })).toBeUndefined();
  await vi.waitFor(() => expect(opened).toHaveLength(1));
  expect(orderApi.orderCreate).not.toHaveBeenCalled();

  opened[0]!.callback!('digest');
  await vi.waitFor(() => expect(orderApi.orderCreate).toHaveBeenCalledOnce());
  expect(vi.mocked(orderApi.orderCreate).mock.calls[0]![0]).toMatchObject({ at_store_data: { pincode: 'digest' } });
  await vi.waitFor(() => expect(cart()).toEqual(['tea']));
  // The caller's own request doesn't keep the secret.
  expect(paid.at_store_data).not.toHaveProperty('pincode');

  // With an amount of 0 the same request is sent without a PIN screen, so `opened` stays at one.
  await createOrder({ request: paid, amount: 0 });
  expect(opened).toHaveLength(1);
  // No `card_id`: it is refused with a toast. The two calls counted below are the one with the PIN
  // and the free one.
  await createOrder({ request: request({ parent_payment_method: 'TOVIK_PAY' }), amount: 5 });
  expect([said.length, vi.mocked(orderApi.orderCreate).mock.calls.length]).toEqual([1, 2]);
});

test('who has no PIN yet sets one, and pays with it', async () => {
  // No stored profile and no flag in the store, so the person counts as having no PIN.
  const own = vi.spyOn(database, 'query').mockReturnValue({ fetch: async () => [] } as never);
  const paid = request({ parent_payment_method: 'TOVIK_PAY', card_id: 'card' });
  await createOrder({ request: paid, amount: 5 });
  // The second button leads to setting a PIN, and the first is skipped.
  const [, setUp] = await vi.waitFor(() => (openModals.getState()[0]!.props as AlertOptions).buttons!);
  setUp!.onPress!();
  expect(opened[0]).toMatchObject({ screenType: 'TYPE_SETUP' });
  // Called without a digest: setting a PIN isn't yet paying, so the payment screen has to follow
  // before anything is sent.
  opened[0]!.callback!();
  await vi.waitFor(() => expect(opened[1]).toMatchObject({ screenType: 'TYPE_PAYMENT' }));
  expect(orderApi.orderCreate).not.toHaveBeenCalled();

  // A PIN that was set on another device stands in the stored profile only.
  own.mockReturnValue({ fetch: async () => [{ has_set_pincode: true }] } as never);
  await createOrder({ request: paid, amount: 5 });
  await vi.waitFor(() => expect(opened[2]).toMatchObject({ screenType: 'TYPE_PAYMENT' }));
});

test('an order to take away is made once the customer has said when they come', async () => {
  await checkPayment({ request: makePreviewOrderRequest('TAKE_AWAY', { business_id: 'shop' }) });
  expect(orderApi.orderCreate).not.toHaveBeenCalled();
  // The waiting-time screen stands between the request and the order. The order is made only by
  // its callback, which gets the time as second argument.
  const [name, params] = went.at(-1)!;
  expect([name, params]).toEqual(['CLIENT_KIOSK_WAITING_TIME_SCREEN', expect.objectContaining({ businessId: 'shop' })]);
  const time = '2026-01-01T12:30:00.000Z';
  (params as { callback(_: unknown, time: string): void }).callback(undefined, time);
  await vi.waitFor(() => expect(orderApi.orderCreate).toHaveBeenCalledOnce());
  const { take_away_data } = vi.mocked(orderApi.orderCreate).mock.lastCall![0];
  // Going through JSON compares what would be sent, so a time held as a date object matches its
  // ISO string as well.
  expect(JSON.parse(JSON.stringify(take_away_data))).toMatchObject({ business_id: 'shop', estimate_time: time });
});

// The last two columns are the toasts and the id of the group order that is kept. Code 206 brings
// a group order along with the failure: it is stored without a toast, and its numeric id 7 becomes
// the key '7'.
test.each([
  ['refused', { code: 400, message: 'Closed' }, ['Closed'], undefined],
  ['made offline', { message: i18n.t('error_app_network_error') }, [i18n.t('error_app_network_error')], undefined],
  ['taken in part', { code: 206, message: 'Wait', data: { group_order: { id: 7 } } }, [], '7'],
])('an order that is %s says what is to be said', async (_, record, expected, waiting) => {
  vi.mocked(orderApi.orderCreate).mockRejectedValue(new RequestFailure('refused', record));
  const onError = vi.fn();
  expect(await createOrder({ request: request(), onError })).toBeUndefined();
  expect(said).toEqual(expected);
  expect(onError).toHaveBeenCalledOnce();
  expect(Object.keys(store.getState().order.groupOrders)).toEqual(waiting ? [waiting] : []);
  // Even the order taken in part leaves the cart as it was.
  expect(cart()).toEqual(['soup', 'tea']);
});

test('a preview that fails ends the payment, and one within a group order goes on', async () => {
  const preview = vi
    .spyOn(orderApi, 'orderPreview')
    .mockRejectedValueOnce(new RequestFailure('refused', { message: 'No' }));
  // The error's message is shown, and no order is created after it.
  await checkPayment({ request: request() });
  expect([said, vi.mocked(orderApi.orderCreate).mock.calls.length]).toEqual([['No'], 0]);

  // With `need_preview` false there is no screen in between, so the order is created at once.
  preview.mockResolvedValue({ preview_data: { need_preview: false, total_dish: 1 } });
  await checkPayment({ request: makePreviewOrderRequest('ORDER', { group_order_id: 'g', order_data: [line] }) });
  expect(orderApi.orderCreate).toHaveBeenCalledOnce();
});

test('a lost answer doesn’t order the same twice at a table, but the same again later does', async () => {
  // An equal order is already there before the first attempt. It must not be taken for the new
  // one, so a match by content alone wouldn't do.
  const orders = [{ id: 'first', order_data: [line] }];
  // Gives a copy each time. A list fetched earlier would otherwise grow along with `orders`, and
  // the new order couldn't be told from the old ones.
  vi.mocked(orderApi.fetchOrdersInGroup).mockImplementation(async () => ({ orders: [...orders] }));
  vi.spyOn(orderApi, 'fetchGroupOrderDetail').mockResolvedValue(group);
  // The first attempt adds order '1' and then fails, as if only the answer was lost. The second
  // adds '2' and answers.
  const create = vi.mocked(orderApi.orderCreate).mockImplementation(async () => {
    orders.push({ id: String(orders.length), order_data: [line] });
    if (orders.length === 2) throw new RequestFailure('timeout');
    return { group_order: group };
  });
  const again = makePreviewOrderRequest('ORDER', { group_order_id: 'g', order_data: [line] });
  // The failure is turned into a success: order '1' is new in the list, so it is handed back, the
  // soup leaves the cart and no toast is shown.
  expect(await createOrder({ request: again })).toMatchObject({ order: { id: '1' } });
  expect([create.mock.calls.length, cart(), said]).toEqual([1, ['tea'], []]);
  await createOrder({ request: again });
  // The same request afterwards is a new order. The server is called a second time, and the list
  // grows to three.
  expect([create.mock.calls.length, orders.length]).toEqual([2, 3]);
});

test('at a table, another size or another guest’s order isn’t taken for the one that was lost', async () => {
  const small = [{ ...line, selected_options: [{ option_id: 'small', quantity: 1 }] }];
  const large = [{ ...line, selected_options: [{ option_id: 'large', quantity: 1 }] }];
  const at = (order_data: typeof small) => makePreviewOrderRequest('ORDER', { group_order_id: 'table', order_data });
  const list = vi.mocked(orderApi.fetchOrdersInGroup);
  const create = vi.mocked(orderApi.orderCreate).mockRejectedValueOnce(new RequestFailure('timeout'));
  const another = { id: 'theirs', order_data: [line], creator: { id: 'somebody else' } };
  // The first list, from before the attempt, is empty. The ones after it hold another guest's
  // order, which is new as well but has another creator.
  list.mockResolvedValueOnce({ orders: [] }).mockResolvedValue({ orders: [another] });
  expect(await createOrder({ request: at(small) })).toBeUndefined();

  // The lost order now turns up late. The large one differs from what was lost, so it is sent all
  // the same, which makes the second call.
  list.mockResolvedValue({ orders: [another, { id: 'late', order_data: [line] }] });
  await createOrder({ request: at(large) });
  expect(create).toHaveBeenCalledTimes(2);
  // Repeating the small one finds 'late' and sends nothing. The lost attempt therefore has to be
  // remembered from one call to the next.
  expect(await createOrder({ request: at(small) })).toMatchObject({ order: { id: 'late' } });
  expect(create).toHaveBeenCalledTimes(2);
});

test('an order that the server takes without a word is made, and the same again is another one', async () => {
  // An empty answer isn't a failure: it comes back as an empty object, and the soup leaves the
  // cart.
  const create = vi.mocked(orderApi.orderCreate).mockResolvedValue('');
  const round = makePreviewOrderRequest('ORDER', { group_order_id: 'bar', order_data: [line] });
  // In the second round an equal order is already in the list. The first attempt did get its
  // answer, so nothing is taken as lost and the request goes out again.
  for (const orders of [[], [{ id: 'first', order_data: [line] }]]) {
    vi.mocked(orderApi.fetchOrdersInGroup).mockResolvedValue({ orders });
    expect(await createOrder({ request: round })).toEqual({});
  }
  expect([create.mock.calls.length, cart()]).toEqual([2, ['tea']]);
});

test('an answer after the sign-out leads nowhere', async () => {
  vi.mocked(orderApi.orderCreate).mockImplementation(async () => {
    // Ends the current session while the request is still under way, so the answer belongs to a
    // person who is no longer signed in.
    nextGeneration();
    return { group_order: group };
  });
  const onSuccess = vi.fn();
  expect(await createOrder({ request: request(), onSuccess })).toBeUndefined();
  // Neither the caller nor the store may hear of the order.
  expect([onSuccess.mock.calls.length, store.getState().order.groupOrders]).toEqual([0, {}]);
});

test('the method chosen at first may belong to a group', () => {
  const methods = [{ type: 'CASH' as const }, { type: 'MOBILE' as const, children: [{ type: 'TOSS_CARD' as const }] }];
  const toss = { type: 'TOSS_CARD', parentType: 'MOBILE' };
  // Without a type the choice isn't just the first in the list, which would be cash. The card is
  // found among the children, and `parentType` keeps the group it came from.
  expect([undefined, 'TOSS_CARD' as const].map(type => findDefaultPaymentMethodSelected(type, methods))).toEqual([
    toss,
    toss,
  ]);
  // With no methods on offer even a named one gives undefined.
  expect(findDefaultPaymentMethodSelected('CASH', [])).toBeUndefined();
});
