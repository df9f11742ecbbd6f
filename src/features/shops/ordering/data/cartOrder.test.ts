/*
 * Checks where a cart goes when its main button is pressed: into an order request, a booking form,
 * a dialog or back to the caller. The server's answers are replaced by spies, while the store, the
 * dialogs' state and the request building are real. Shop screens are caught in `went` instead of
 * being opened. As `orderCart` gives back no promise, what follows a request is awaited with
 * `vi.waitFor`.
 */
import { configureStore } from '@reduxjs/toolkit';
import { beforeEach, expect, test, vi } from 'vitest';
import { businessApis, orderApi } from '@/core/network/services/laterRegistry';
import { registerStore, store } from '@/core/store/store';
import { ModalName } from '@/core/ui/modals/modalNames';
import { registerModals } from '@/core/ui/modals/modalRegistry';
import { openModals } from '@/core/utils/feedback';
import { authReducer, initAuth } from '@/features/account/data/authSlice';
import { registerShopScreens } from '@/features/shops/business/data/shopScreens';
import { clientGetBusinessDetailSuccess, clientReducer } from '@/features/shops/commerce/data/clientSlice';
import { makeEntry, type MenuSelection } from '../functions/menuSelection';
import { orderCart, type CartPurpose } from './cartOrder';
import { orderReducer } from './orderSlice';

/**
 * Filled by the screen opener registered below, for the whole file. `beforeEach` empties the array
 * in place, since the opener keeps hold of this very one.
 */
const went: [string, object][] = [];
registerShopScreens((screen, params) => void went.push([screen, params]));

/**
 * Together with the tea the cart costs 9000 + 1000 = 10000, the amount on which the booking test
 * turns.
 */
const soup = makeEntry({ id: 'soup', price: 9000 }, 1);
/**
 * The one item that must stay at the shop. It is what makes `notTakeAway` true in the popup.
 */
const tea = makeEntry({ id: 'tea', price: 1000, can_take_away: false }, 1);
const line = (menu_item_id: string) => ({ menu_item_id, quantity: 1 });
const lines = [line('soup'), line('tea')];
const table = { id: 'window' };

const sellsAs = (...business_areas: string[]) =>
  store.dispatch(clientGetBusinessDetailSuccess({ id: 'shop', business_areas }));
const order = (purpose: CartPurpose, entries: MenuSelection[] = [soup, tea]) =>
  orderCart(entries, { businessId: 'shop', ...purpose });
/**
 * Area codes that lead to three different outcomes here: a single way to order, a choice of ways,
 * and a single way that is asked about all the same.
 */
const [WHOLESALE, RESTAURANT, SALON] = ['008', '002', '005'];

/** The open dialog's name and props, once there is one. */
const dialog = () =>
  vi.waitFor(() => {
    // Takes the first open dialog. Throwing while there is none makes `vi.waitFor` try again.
    const [modal] = openModals.getState();
    if (!modal) throw new Error('no dialog');
    return modal as unknown as { name: string; props: { onPress(kind: string): void } & Record<string, unknown> };
  });

beforeEach(() => {
  const reducer = { auth: authReducer, client: clientReducer, order: orderReducer };
  registerStore(configureStore({ reducer }) as never);
  // Both the choice of a way and the booking pass through `actionLogin`, so a signed-in person is
  // needed to get beyond it.
  store.dispatch(initAuth({ loggedIn: true, uid: 'bo' }));
  registerModals({ [ModalName.KIOSK_ORDER]: () => null, [ModalName.DEPOSIT_WARNING_MODAL]: () => null });
  openModals.setState([], true);
  went.length = 0;
  // With `need_preview` true the payment stops at a screen, which lands in `went`, and no order is
  // created.
  vi.spyOn(orderApi, 'orderPreview')
    .mockReset()
    .mockResolvedValue({ preview_data: { need_preview: true } });
  const day = { working_times: [{ start_time: '10:00', end_time: '21:00' }] };
  vi.spyOn(businessApis, 'getTodayWorkingTime').mockReset().mockResolvedValue(day);
});

// Only the last row depends on the shop's area. The first also has a table, and shows that an open
// group order goes before it.
test.each<[string, CartPurpose, object]>([
  [
    'into the group order that is open',
    { groupId: 'g', tableData: table },
    { action: 'ORDER', group_order_data: { group_order_id: 'g', order_data: lines } },
  ],
  ['at a table', { tableData: table }, { action: 'STAY', stay_data: { table_id: 'window', order_data: lines } }],
  [
    'in the one way that the shop offers',
    { needShowModalAction: true, isInWorkingTime: true },
    { action: 'SHIPPING', shipping_data: { business_id: 'shop', order_data: lines } },
  ],
])('a cart is ordered %s', async (_, purpose, request) => {
  sellsAs(WHOLESALE);
  order(purpose);
  await vi.waitFor(() => expect(orderApi.orderPreview).toHaveBeenCalledOnce());
  // `toMatchObject` lets the request carry further fields, so only the part that tells the
  // purposes apart is fixed.
  expect(vi.mocked(orderApi.orderPreview).mock.calls[0]![0]).toMatchObject(request);
});

test('nothing is ordered with an empty cart, and a mere choice goes to whoever asked', () => {
  const onMenuSelected = vi.fn();
  // The group order is looked at first, so an empty cart ends there and doesn't fall through to
  // the callback.
  order({ groupId: 'g', onMenuSelected }, []);
  expect(orderApi.orderPreview).not.toHaveBeenCalled();
  expect(onMenuSelected).not.toHaveBeenCalled();
  // The tea with quantity 0 is dropped, and the callback gets the soup alone.
  order({ onMenuSelected }, [soup, { ...tea, quantity: 0 }]);
  expect(onMenuSelected).toHaveBeenCalledExactlyOnceWith([soup]);
});

test('a booking needs its least amount, and gets the cart as it is', async () => {
  const booking = { tableData: table, isBookingNow: true, request_payment_method: 'pay_first' };
  // The cart costs 10000, one less than asked, so the warning opens instead of the form.
  order({ ...booking, minimumDeposit: 10_001 });
  expect(await dialog()).toMatchObject({
    name: ModalName.DEPOSIT_WARNING_MODAL,
    props: { description: expect.stringContaining('₩ 10,001') },
  });
  expect(went).toEqual([]);

  // A price equal to the least amount is enough, as only a lower one is refused.
  order({ ...booking, minimumDeposit: 10_000 });
  const expected = { productId: 'window', order_data: [soup, tea], totalPrice: 10_000, is_pre_payment: true };
  expect(went).toEqual([['CLIENT_BOOKING_CREATE', expect.objectContaining(expected)]]);

  // In floating point 1.15 × 3 is 3.4499999999999997, which would fall short of 3.45. The total
  // has to be rounded before it is compared and handed on.
  const inCents = [makeEntry({ id: 'roll', price: 1.15 }, 3)];
  order({ ...booking, minimumDeposit: 3.45, currency: 'AUD' }, inCents);
  expect(went[1]).toEqual(['CLIENT_BOOKING_CREATE', expect.objectContaining({ totalPrice: 3.45 })]);
});

test('where there is a choice the customer is asked, and what must stay at the shop is said', async () => {
  sellsAs(RESTAURANT);
  order({ needShowModalAction: true });
  const { name, props } = await dialog();
  expect([name, props.notTakeAway]).toEqual([ModalName.KIOSK_ORDER, true]);
  expect(orderApi.orderPreview).not.toHaveBeenCalled();

  // The popup's own callback carries the cart on. Until it is called, no preview may be asked for.
  props.onPress('AT_STORE');
  const request = expect.objectContaining({ action: 'AT_STORE' });
  await vi.waitFor(() => expect(orderApi.orderPreview).toHaveBeenCalledExactlyOnceWith(request));
});

test.each([
  [
    'a closed shop says when it opens',
    WHOLESALE,
    { name: 'MyAlert', props: { message: expect.stringContaining('10:00~21:00') } },
  ],
  ['a salon asks even about its only way', SALON, { name: ModalName.KIOSK_ORDER }],
])('%s', async (_, area, expected) => {
  sellsAs(area);
  // `isInWorkingTime` is left out, which counts as closed. The salon still gets the popup, because
  // that is decided before the opening times matter.
  order({ needShowModalAction: true });
  expect(await dialog()).toMatchObject(expected);
  expect(orderApi.orderPreview).not.toHaveBeenCalled();
});

test('a second press during the preview orders nothing more', async () => {
  order({ tableData: table });
  // Pressed again before the first preview has answered. Waiting for the screen afterwards shows
  // that the first press still came to its end.
  order({ tableData: table });
  await vi.waitFor(() => expect(went).toHaveLength(1));
  expect(orderApi.orderPreview).toHaveBeenCalledOnce();
});
