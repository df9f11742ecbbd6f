/*
 * Mounts the option modal on a real store with the order and client reducers, presses its confirm
 * button and looks at which entries the cart holds afterwards. It runs once with a callback and
 * once without.
 */
import { configureStore } from '@reduxjs/toolkit';
import { act } from 'react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { registerStore } from '@/core/store/store';
import { clientReducer } from '@/features/shops/commerce/data/clientSlice';
import { mount } from '@tests/helpers/mount';
import { orderReducer } from '../../data/orderSlice';
import { ClientChooseMenuOptionModal } from './ClientChooseMenuOptionModal';

test('a dish that is ordered by itself stays out of the cart, or it would be ordered twice', async () => {
  const store = configureStore({ reducer: { order: orderReducer, client: clientReducer } });
  registerStore(store as never);
  const chooseAndConfirm = async (callback?: () => void) => {
    const { unmount } = await mount(
      <Provider store={store}>
        <ClientChooseMenuOptionModal visible menu={{ id: 'soup', name: 'Soup', price: 9000 }} callback={callback} />
      </Provider>,
    );
    const buttons = [...document.querySelectorAll<HTMLElement>('[role=button]')];
    await act(async () => buttons.find(({ textContent }) => textContent === 'Add to cart')!.click());
    await unmount();
    return Object.keys(store.getState().order.menuSelected);
  };
  // Both runs share the store, so the order matters: the run with a callback must come first,
  // while the cart is still empty. The second run proves that the same press does fill the cart.
  const callback = vi.fn();
  expect(await chooseAndConfirm(callback)).toEqual([]);
  expect(callback).toHaveBeenCalledExactlyOnceWith([]);
  expect(await chooseAndConfirm()).toEqual(['soup']);
});
