import { expect, test } from 'vitest';
import { BusinessCategoryType } from '@/features/shops/business/constants/businessCategoryType';
import {
  canGroupOrder,
  getConditionMessageOrder,
  getPriceOrderDisplay,
  isGroupOrderComplete,
  isVibrating,
  needGoToPreview,
} from './groupOrders';

const HOTEL = { business: { id: 'inn', business_areas: [BusinessCategoryType.HOTEL] } };

test.each([
  ['a visit that is paid', { type: 'STAY', status: 'DONE' }, true],
  ['food that is ready but not taken', { type: 'TAKE_AWAY', status: 'DONE' }, false],
  ['food that has been taken', { type: 'TAKE_AWAY', status: 'DELIVERED' }, true],
  ['a delivery that nobody accepted', { type: 'SHIPPING', status: 'BOOM' }, true],
])('%s: is it over?', (_, group, expected) => expect(isGroupOrderComplete(group)).toBe(expected));

test('a hotel’s guest orders only once there, everybody else while the order runs', () => {
  const running = { status: 'IN_PROGRESS', type: 'BOOKING' };
  const groups = [running, { ...running, ...HOTEL }, { ...running, ...HOTEL, type: 'STAY' }, { status: 'DONE' }];
  expect(groups.map(canGroupOrder)).toEqual([true, false, true, false]);
});

test('only the side that is called hears it', () => {
  const called = ['STAFF', 'CUSTOMER', '', undefined].map(calling =>
    [true, false].map(is_staff => isVibrating({ calling, is_staff })),
  );
  expect(called).toEqual([
    [true, false],
    [false, true],
    [false, false],
    [false, false],
  ]);
});

test('an order that changes another one shows what it adds, or what is to be paid', () => {
  const changed = { total_price: 70, amount: 65, ref_order: { id: 'before', total_price: 50 } };
  expect([false, true].map(isWhole => getPriceOrderDisplay(isWhole, changed))).toEqual([20, 65]);
  expect(getPriceOrderDisplay(true, { total_price: 70, amount: 65 })).toBe(70);
});

test('a request to cancel is taken back by the guest and decided by the shop', () => {
  const buttons = [true, false].map(isBusiness => {
    const shown = getConditionMessageOrder({ status: 'PENDING_CANCEL', can_cancel: true }, isBusiness);
    return [shown.isShowBusinessCancelButton, shown.isShowRecallOrder, shown.isShowCancelButton(true, 'AT_STORE')];
  });
  expect(buttons).toEqual([
    [true, false, false],
    [false, true, false],
  ]);
});

test('what a group order has agreed on decides whether it is paid first, else the shop’s setting for its kind', () => {
  const settings = { takeOutRequestPaymentMethod: 'pay_first', requestPaymentMethod: 'pay_later' };
  const paysFirst = [
    { orderType: 'TAKE_AWAY' },
    { orderType: 'SHIPPING' },
    { orderType: 'STAY' },
    { orderType: 'TAKE_AWAY', group: { request_payment_method: 'pay_later' } },
  ].map(order => needGoToPreview({ ...settings, ...order }));
  expect(paysFirst).toEqual([true, false, false, false]);
});
