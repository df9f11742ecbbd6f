/*
 * Runs handleGetQrDetail against mocked network services and a store with the real order reducer,
 * and checks where each kind of code leads. Two lists shared by the tests collect the effects:
 * opened screens and toast titles go into one, the actions of created orders into the other. A
 * hook before each test sets up the store, the registries and the mocks anew and empties both
 * lists.
 */
import { configureStore } from '@reduxjs/toolkit';
import { beforeEach, expect, test, vi } from 'vitest';
import type { ShopCode } from '@/core/network/answers/shopCodes';
import { RequestFailure } from '@/core/network/failure';
import { businessApis, orderApi } from '@/core/network/services/laterRegistry';
import { registerStore } from '@/core/store/store';
import { ModalName } from '@/core/ui/modals/modalNames';
import { registerModals } from '@/core/ui/modals/modalRegistry';
import { openModals, toastRef } from '@/core/utils/feedback';
import { registerShopScreens } from '@/features/shops/business/data/shopScreens';
import { orderReducer } from './orderSlice';
import { handleGetQrDetail } from './scanShopCode';

const went: string[] = [];
const ordered: unknown[] = [];
const business = { id: 'cafe', business_areas: ['002'] };
const latte = { id: 'latte', options: [{ id: 'milk', name: 'Milk' }] };
const looksFirst = { preview_for_use_benefit_at_the_counter: true };

beforeEach(() => {
  registerStore(configureStore({ reducer: { order: orderReducer } }) as never);
  registerModals({ [ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL]: () => null });
  registerShopScreens(screen => void went.push(screen));
  openModals.setState([], true);
  // Emptied in place, because the callbacks and mocks push into these same arrays.
  went.length = ordered.length = 0;
  toastRef.current = { show: ({ title }) => void went.push(title), hide() {} };
  // This empty preview calls for no look beforehand, so the plain benefit case goes straight on to
  // creating its order.
  vi.spyOn(orderApi, 'orderPreview').mockResolvedValue({ preview_data: {} });
  vi.spyOn(orderApi, 'fetchOrdersInGroup').mockResolvedValue({ orders: [] });
  vi.spyOn(orderApi, 'orderCreate').mockImplementation(async request => {
    ordered.push(request.action);
    return { group_order: { id: 'g', type: request.action } };
  });
});

// The columns are the title, the code as the server answers it, the booking if there is one, the
// actions expected to be ordered, and what is expected in `went`.
test.each<[string, ShopCode, string | undefined, string[], string[]]>([
  ['a shop opens its page', { type: 'BUSINESS', data: business }, undefined, [], ['BUSINESS_CLIENT_DETAIL_SCREEN']],
  [
    'a table seats the guest',
    { type: 'TABLE', data: { id: 't', business_id: 'cafe', business } },
    undefined,
    ['STAY'],
    ['MESSAGE_ORDER_SCREEN'],
  ],
  [
    'a table seats whoever has booked it',
    { type: 'TABLE', data: { id: 't', business } },
    'booking',
    ['STAY'],
    ['MESSAGE_ORDER_SCREEN'],
  ],
  [
    'a benefit is ordered',
    { type: 'BENEFIT', data: { business, menu_item: { id: 'tea' } } },
    undefined,
    ['BENEFIT'],
    ['PAYMENT_SUCCESS_SCREEN'],
  ],
  [
    'a benefit is looked at first where the shop wants that',
    { type: 'MENU_ITEM', data: { business, menu_item: { id: 'tea' }, user_benefit_setting: looksFirst } },
    undefined,
    [],
    ['KIOSK_PRE_PAYMENT_SCREEN'],
  ],
])('the code of %s', async (_, code, bookingId, actions, screens) => {
  vi.spyOn(businessApis, 'fetchQrcodeDetail').mockResolvedValue(code);
  await handleGetQrDetail({ id: 'code' }, bookingId);
  // Waiting is needed because the benefit branch is not awaited by handleGetQrDetail, so its order
  // may come after the call has returned.
  await vi.waitFor(() => expect([ordered, went]).toEqual([actions, screens]));
});

test('a benefit with options asks for them, and a code that fails says why', async () => {
  const data = { business, menu_item: latte, user_benefit_setting: looksFirst };
  const fetch = vi.spyOn(businessApis, 'fetchQrcodeDetail').mockResolvedValue({ type: 'BENEFIT', data });
  await handleGetQrDetail({ id: 'code' });
  // The latte has an option, so the modal comes before the payment screen.
  expect(openModals.getState()[0]).toMatchObject({ name: ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL });

  // Each rejection holds for one call. 415 leads to the locked screen, while 404 takes the general
  // way and shows its message as a toast.
  fetch.mockRejectedValueOnce(new RequestFailure('refused', { code: 415, message: 'Locked' }));
  await handleGetQrDetail({ id: 'code' });
  fetch.mockRejectedValueOnce(new RequestFailure('refused', { code: 404, message: 'Unknown code' }));
  await handleGetQrDetail({ id: 'code' });
  expect(went).toEqual(['QR_LOCKED_SCREEN', 'Unknown code']);
});
