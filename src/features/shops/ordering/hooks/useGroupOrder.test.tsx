/*
 * Checks that useGroupOrder fetches a group and shows it, and that a failed fetch alerts the guest
 * only when the server says the group is gone and nothing of it is stored. Table renders the
 * hook's result as plain text over a real store, while a spy on orderApi plays the server.
 */
import { configureStore } from '@reduxjs/toolkit';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import { offlineFailure, RequestFailure } from '@/core/network/failure';
import { orderApi } from '@/core/network/services/laterRegistry';
import { registerStore, store } from '@/core/store/store';
import { walletReducer } from '@/core/store/walletSlice';
import { openModals } from '@/core/utils/feedback';
import { clientReducer } from '@/features/shops/commerce/data/clientSlice';
import { mount } from '@tests/helpers/mount';
import { insertOrUpdateGroups, orderReducer } from '../data/orderSlice';
import { useGroupOrder } from './useGroupOrder';

/**
 * One store serves all the tests, so groups stay in it from one test to the next. The cases
 * therefore use different group ids.
 */
const created = configureStore({ reducer: { order: orderReducer, client: clientReducer, wallet: walletReducer } });

const Table = ({ groupId }: { groupId: string }) => useGroupOrder(groupId, true)?.table_data?.name ?? 'no table';
const show = (groupId: string) =>
  mount(
    <Provider store={created}>
      <Table groupId={groupId} />
    </Provider>,
  );

beforeEach(() => {
  vi.restoreAllMocks();
  // The fetch reads the registered store and the component gets its store from Provider, so both
  // must be the same one.
  registerStore(created as never);
  // An alert left from an earlier case would be counted in the next.
  openModals.setState([], true);
});

test('a group order is fetched and shown', async () => {
  vi.spyOn(orderApi, 'fetchGroupOrderDetail').mockResolvedValue({ id: 'new', table_data: { name: 'Window' } });
  await show('new');
  await vi.waitFor(() => expect(document.body.textContent).toBe('Window'));
});

// Each row gives a name, the group id, the failure of the fetch and the number of alerts expected.
test.each([
  ['the server has no such group', 'gone', new RequestFailure('refused', { code: 404 }), 1],
  ['the device is offline', 'unknown', offlineFailure(), 0],
  ['the group is stored here', 'stored', new RequestFailure('refused', { code: 404 }), 0],
])('only a group that is gone sends the guest away: %s', async (_, groupId, failure, alerts) => {
  // Runs for each row, but only the last one asks for this id; for the others the group stays
  // unknown.
  store.dispatch(insertOrUpdateGroups([{ id: 'stored', table_data: { name: 'Garden' } }]));
  const fetched = vi.spyOn(orderApi, 'fetchGroupOrderDetail').mockRejectedValue(failure);
  await show(groupId);
  expect(fetched).toHaveBeenCalledOnce();
  expect(openModals.getState()).toHaveLength(alerts);
});
