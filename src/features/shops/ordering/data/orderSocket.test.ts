/*
 * Checks that orders in the store stay right when a push arrives while a request is still open,
 * and that kitchen tickets are asked for again after a timeout. Each test gets a fresh store and
 * newly registered listeners, and pushes its events by hand.
 */
import { configureStore } from '@reduxjs/toolkit';
import { beforeEach, expect, test, vi } from 'vitest';
import type { OrdersAnswer } from '@/core/network/answers/orders';
import { RequestFailure } from '@/core/network/failure';
import { orderApi } from '@/core/network/services/laterRegistry';
import socket from '@/core/network/socket/connection';
import { registerStore, store } from '@/core/store/store';
import { walletReducer } from '@/core/store/walletSlice';
import { toastRef } from '@/core/utils/feedback';
import { nextGeneration } from '@/core/utils/generation';
import { insertOrUpdateMessageOrders, orderReducer } from './orderSlice';
import { fetchGroupOrderDetail, fetchMessageOrders, registerOrderSocket } from './orderSocket';
import * as printing from './printing';

const order = (id: string, hour = 1) => ({ id, group_order_id: 'g', created_at: `2026-01-01T0${hour}:00:00.000Z` });
/**
 * Calls the registered listeners directly and waits for what they return, so a push has been
 * handled in full once this resolves.
 */
const push = (event: string, payload: object) =>
  Promise.all(socket.listeners(event).map(async listener => (listener as (given: object) => unknown)(payload)));
const stored = () => store.getState().order.orders.g?.map(({ id }) => id);

beforeEach(() => {
  registerStore(configureStore({ reducer: { order: orderReducer, wallet: walletReducer } }) as never);
  // Listeners of the test before would otherwise handle each push a second time.
  socket.off();
  registerOrderSocket();
});

test('an answer that was on its way while orders came and went changes nothing about them', async () => {
  let answer!: (orders: OrdersAnswer) => void;
  vi.spyOn(orderApi, 'fetchOrdersInGroup').mockReturnValue(new Promise(resolve => (answer = resolve)));
  store.dispatch(insertOrUpdateMessageOrders({ newMessages: [order('gone', 2), order('stale', 3)] }));
  const fetched = fetchMessageOrders('g');
  await push('KioskOrderInGroup', { order: order('new', 4), action: 'NEW_ORDER' });
  await push('KioskGroupOrder', { group_order: { id: 'g', status: 'DONE' }, remove_order_id: 'gone' });
  answer({ orders: [order('gone', 2), order('old')] });
  await fetched;
  // The order gone was removed by a push and stays out although the answer has it, stale is
  // dropped because the answer lacks it, and new is kept because it was pushed meanwhile. It is
  // from hour 4 and old from hour 1, so new comes first.
  expect(stored()).toEqual(['new', 'old']);
});

test('a group order that was closed meanwhile stays closed, and nothing is stored for the next person', async () => {
  const detail = vi.spyOn(orderApi, 'fetchGroupOrderDetail').mockImplementation(async () => {
    // Pushed before the answer returns, so its DONE must outlast the answer's IN_PROGRESS, which
    // fills in only the other fields.
    await push('KioskGroupOrder', { group_order: { id: 'g', status: 'DONE' } });
    return { id: 'g', status: 'IN_PROGRESS', last_seen: 7, currency: 'KRW' };
  });
  expect(await fetchGroupOrderDetail('g')).toMatchObject({ status: 'DONE', last_seen: 7, currency: 'KRW' });
  detail.mockImplementation(async () => {
    nextGeneration();
    return { id: 'other' };
  });
  expect(await fetchGroupOrderDetail('other')).toBeUndefined();
  expect(Object.keys(store.getState().order.groupOrders)).toEqual(['g']);
});

test('a kitchen ticket outlives a gap in the network, and a lost one is told', async () => {
  vi.useFakeTimers();
  const hear = async () => {
    const heard = push('HandleAutoPrintKitchen', { business_id: 'shop', order_ids: ['o'] });
    // The listener may be waiting to try again, so time has to move before its promise is awaited.
    await vi.advanceTimersByTimeAsync(60_000);
    await heard;
  };
  const said: unknown[] = [];
  toastRef.current = { show: ({ title }) => void said.push(title), hide() {} };
  const print = vi.spyOn(printing, 'printMultiplePOS').mockResolvedValue();
  const job = { printers: [{ auto_print_number_of_copy: 99 }], images: {} };
  const ask = vi.spyOn(orderApi, 'fetchAutoPrintKitchenImage');
  const lost = new RequestFailure('timeout');
  ask.mockRejectedValueOnce(lost).mockResolvedValueOnce(job);
  await hear();
  // The 99 copies that the printer asks for are cut to 5.
  expect(print).toHaveBeenCalledExactlyOnceWith(job, 5, true);

  ask.mockRejectedValueOnce(new RequestFailure('refused', { code: 403 }));
  await hear();
  // Two requests belong to the first ticket and one to this: a 403 is not tried again, and no
  // message is shown.
  expect([ask.mock.calls.length, said.length]).toEqual([3, 0]);

  ask.mockRejectedValue(lost);
  await hear();
  expect([print.mock.calls.length, said.length]).toEqual([1, 1]);
  vi.useRealTimers();
});
