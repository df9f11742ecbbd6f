/*
 * Mounts a small component on a store with the client reducer and reads from the page what
 * useFranchiseSelected finds. The cases are no choice, an id that isn't in the list, a brand with
 * is_tovik false and a brand without that field.
 */
import { configureStore } from '@reduxjs/toolkit';
import { Provider } from 'react-redux';
import { expect, onTestFinished, test } from 'vitest';
import { registerStore } from '@/core/store/store';
import { mount } from '@tests/helpers/mount';
import { clientReducer, updateFranchiseFollowing, updateFranchiseSelected } from '../data/clientSlice';
import { useFranchiseSelected } from './useFranchises';

const Brand = () => {
  const { franchiseSelected, isTovikSelected } = useFranchiseSelected();
  return `${franchiseSelected?.name ?? 'none'} ${isTovikSelected}`;
};

test.each([
  ['', 'none true'],
  ['gone', 'none true'],
  ['soup', 'Soup false'],
  ['old', 'Old true'],
])('without a brand of its own (%s) the app keeps the platform’s colours', async (chosen, expected) => {
  const store = configureStore({ reducer: { client: clientReducer } });
  registerStore(store as never);
  const soup = { id: 'soup', name: 'Soup', is_tovik: false };
  // The third entry repeats the id 'soup' under another name, so the expected 'Soup' also proves
  // that the first match wins. 'Old' lacks is_tovik, which has to count as true.
  store.dispatch(updateFranchiseFollowing([soup, { id: 'old', name: 'Old' }, { ...soup, name: 'Twice' }]));
  store.dispatch(updateFranchiseSelected(chosen));
  const { unmount } = await mount(
    <Provider store={store}>
      <Brand />
    </Provider>,
  );
  onTestFinished(unmount);
  expect(document.body.textContent).toBe(expected);
});
