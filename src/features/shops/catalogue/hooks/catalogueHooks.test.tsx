/*
 * Runs the catalogue's hooks and one settings component inside a real React tree with a real
 * business reducer, while the network calls are replaced by spies. Data from the server is played
 * by dispatching success actions or by settling a promise by hand, so each test decides when an
 * answer arrives. The store, the toast and dialog refs, the modals and the emitter are shared by
 * the tests, which is why setup and cleanup matter here.
 */
import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/core';
import { combineReducers, configureStore, type Action } from '@reduxjs/toolkit';
import { act, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { offlineFailure, RequestFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { logout } from '@/core/store/personalData';
import type { AlertOptions } from '@/core/ui/modals/alertOptions';
import { myEmitter } from '@/core/utils/emitter';
import { closeAllModals, openModals, progressDialogRef, toastRef } from '@/core/utils/feedback';
import { BusinessCategoryType } from '@/features/shops/business/constants/businessCategoryType';
import { RoleType } from '@/features/shops/business/constants/roles';
import { updateProduct } from '@/features/shops/business/data/businessActions';
import { businessReducer } from '@/features/shops/business/data/businessReducer';
import {
  createOrUpdateProductCategorySuccess,
  fetchBusinessDetailSuccess,
  fetchPriceAdjustmentSuccess,
} from '@/features/shops/business/data/businessSlice';
import { mount } from '@tests/helpers/mount';
import { BusinessAdsVoucherSetting } from '../components/BusinessAdsVoucherSetting';
import type { FormProduct } from '../functions/productForm';
import { useAdminGiveReward } from './useAdminGiveReward';
import { useDeleteVoucher } from './useDeleteVoucher';
import { useProductForm, type ProductFormState } from './useProductForm';

/** The real one is animated, which needs a browser. */
vi.mock('@/core/ui/controls/MySwitchView', () => ({
  // A plain button keeps the contract of the switch: isOn can be read from aria-checked, and a
  // click asks for the opposite value.
  MySwitchView: ({ isOn, onToggle }: { isOn: boolean; onToggle: (isOn: boolean) => void }) => (
    <button role="switch" aria-checked={isOn} onClick={() => onToggle(!isOn)} />
  ),
}));

const store = configureStore({
  reducer: combineReducers({ business: businessReducer }),
  // Actions such as updateProduct carry callbacks, which are not serializable and would set off
  // this check.
  middleware: getDefaults => getDefaults({ serializableCheck: false }),
});
/**
 * The async act lets effects and the renders they cause finish, so the form can be read right
 * after the await.
 */
const change = (...actions: Action[]) => act(async () => actions.forEach(action => store.dispatch(action)));
/**
 * Just enough of a navigation object for these tests. It answers that there is no screen to go
 * back to.
 */
const navigation = { canGoBack: () => false } as unknown as NavigationProp<ParamListBase>;
const draw = (node: ReactNode) =>
  mount(
    <Provider store={store}>
      <NavigationContext value={navigation}>{node}</NavigationContext>
    </Provider>,
  );

/**
 * Collects the titles of the toasts, in the order they are shown.
 */
const told: string[] = [];
const hotel = { id: 'hotel', role: RoleType.OWNER, business_areas: [BusinessCategoryType.HOTEL] };

beforeEach(() => {
  // One store serves all tests, so what the last one loaded is cleared first. A business left over
  // would spoil the test that starts without one.
  store.dispatch(logout({}));
  told.length = 0;
  toastRef.current = { show: ({ title }) => void told.push(title), hide() {} };
  // These promises never settle, so price rules and categories reach the form only when a test
  // dispatches them.
  vi.spyOn(businessApis, 'fetchPriceAdjustmentList').mockReturnValue(new Promise(() => {}));
  vi.spyOn(businessApis, 'fetchProductCategoryList').mockReturnValue(new Promise(() => {}));
  vi.spyOn(businessApis, 'fetchBusinessProductList').mockResolvedValue({ products: [] });
});
afterEach(() => void vi.restoreAllMocks());

/**
 * Mounts useProductForm in a tiny component and hands out functions that read its newest state at
 * the moment of the call. Without productUpdate the form is for a new product.
 */
async function openForm(productUpdate?: FormProduct) {
  const seen: { state?: ProductFormState } = {};
  function Form() {
    const state = useProductForm({ businessId: 'hotel', productUpdate });
    // The ref is a new function on each render, so React calls it again after each commit and
    // seen.state follows the latest render.
    return <i ref={() => void (seen.state = state)} />;
  }
  const { unmount } = await draw(<Form />);
  return {
    unmount,
    values: () => seen.state!.form.values,
    submit: () => act(async () => seen.state!.submit()),
    // The current set is looked up inside act, so a change is not made through a function from an
    // older render.
    set: (...changes: Parameters<ProductFormState['set']>) => act(async () => seen.state!.set(...changes)),
  };
}

/**
 * Builds the answer with price rules that are all marked as suggested by default.
 */
const suggest = (...ids: string[]) =>
  fetchPriceAdjustmentSuccess({ businessId: 'hotel', data: ids.map(id => ({ id, product_suggest_default: true })) });

test('a suggested price rule that the owner has removed does not come back', async () => {
  store.dispatch(fetchBusinessDetailSuccess(hotel));
  const form = await openForm();
  await change(suggest('new year'));
  expect(form.values().price_adjustments).toEqual(['new year']);
  // The owner removes the suggestion. The next answer holds it again beside a new one, and only
  // "summer" may be added, so comparing with the current values alone would not be enough.
  await form.set({ price_adjustments: [] });
  await change(suggest('new year', 'summer'));
  expect(form.values().price_adjustments).toEqual(['summer']);
  await form.unmount();
});

test('a stored product keeps its kind until its business is known, and gets no suggestions', async () => {
  // The suggestion is in the store before the form opens, so an empty price_adjustments later
  // shows that a stored product refuses it, not that it came too late.
  store.dispatch(suggest('new year'));
  const form = await openForm({ id: 'room', type: 'STAY_ONLY' });
  expect(form.values().type).toBe('STAY_ONLY');
  await change(fetchBusinessDetailSuccess(hotel));
  expect(form.values()).toMatchObject({ type: 'STAY_ONLY', price_adjustments: [] });
  // STAY_ONLY fits a hotel but not a restaurant, so the kind is cleared once the business turns
  // out to be one.
  await change(fetchBusinessDetailSuccess({ ...hotel, business_areas: [BusinessCategoryType.RESTAURANT] }));
  expect(form.values().type).toBe('');
  await form.unmount();
});

test('categories that arrive late fill a new room', async () => {
  store.dispatch(fetchBusinessDetailSuccess(hotel));
  const form = await openForm();
  const productCategoryList = [{ id: 'double', price_per_day: 120_000 }];
  // The form is already open when the category arrives, and both its id and its daily price must
  // still be filled in.
  await change(createOrUpdateProductCategorySuccess({ businessId: 'hotel', productCategoryList, isOverriding: true }));
  expect(form.values()).toMatchObject({ category_ids: ['double'], price_per_day_settings: [{ price: 120_000 }] });
  await form.unmount();
});

test('a product that could not be saved says so, and can be sent again', async () => {
  let isCovered = false;
  // Stands in for the progress dialog and records only whether it covers the screen.
  progressDialogRef.current = { show: () => void (isCovered = true), hide: () => void (isCovered = false) };
  store.dispatch(fetchBusinessDetailSuccess({ ...hotel, business_areas: [BusinessCategoryType.RESTAURANT] }));
  // The spy must be in place before the form is drawn, because useDispatch hands out the store's
  // dispatch as it is at render time. The real dispatch still runs.
  const dispatch = vi.spyOn(store, 'dispatch');
  const form = await openForm({ id: 'table', name: 'Table 3', type: 'ALLOW_BOOKING' });
  await form.submit();
  const sent = dispatch.mock.calls.map(([action]) => action).find(updateProduct.match)!;
  // This store has nothing that sends the request, so the dialog stays up until the callback is
  // called by hand below.
  expect([sent.payload.product.product_id, isCovered]).toEqual(['table', true]);
  await act(async () => sent.payload.callback!.onFailure!(offlineFailure()));
  // One toast, and the dialog is gone, so the owner can press again.
  expect([told.length, isCovered]).toEqual([1, false]);
  progressDialogRef.current = null;
  await form.unmount();
});

test('a deleted voucher leaves the list that it was in', async () => {
  const Deleter = () => {
    const { adminDeleteVoucher } = useDeleteVoucher();
    return <button onClick={() => adminDeleteVoucher({ voucher_id: 'rain', status: 'active', businessId: 'hotel' })} />;
  };
  const dispatch = vi.spyOn(store, 'dispatch');
  const { unmount } = await draw(<Deleter />);
  await act(async () => document.querySelector('button')!.click());
  // The first click only opens a question. Nothing may be dispatched before it is confirmed.
  expect(dispatch).not.toHaveBeenCalled();
  // The alert is the topmost modal, and its last button is the one that confirms.
  const { buttons } = openModals.getState().at(-1)!.props as AlertOptions;
  await act(async () => buttons!.at(-1)!.onPress!());
  const asked = { request: { voucher_id: 'rain' }, status: 'active', businessId: 'hotel' };
  // The status and the business travel along with the id, since they tell which list the voucher
  // has to leave.
  expect(dispatch.mock.lastCall![0]).toMatchObject({ payload: asked });
  // Modals are kept outside the mounted tree, so unmounting would leave them open.
  closeAllModals();
  await unmount();
});

test('a switch that could not be saved goes back', async () => {
  store.dispatch(fetchBusinessDetailSuccess(hotel));
  let answer!: { resolve: (setting: object) => void; reject: (error: unknown) => void };
  // Each call stores the functions that settle its own promise, so a second press replaces the
  // answer of the first.
  vi.spyOn(businessApis, 'updateVoucherSetting').mockImplementation(
    () => new Promise((resolve, reject) => void (answer = { resolve: resolve as never, reject })),
  );
  const { unmount } = await draw(<BusinessAdsVoucherSetting businessId="hotel" />);
  const isOn = () => document.querySelector('[role=switch]')!.getAttribute('aria-checked');
  const press = () => act(async () => document.querySelector<HTMLElement>('[role=switch]')!.click());

  await press();
  // The switch moves at once, while the request is still open.
  expect(isOn()).toBe('true');
  await act(async () => answer.reject(new RequestFailure('refused', { code: 400, message: 'Not yours' })));
  // The refusal turns it back and shows the server's own message.
  expect([isOn(), told]).toEqual(['false', ['Not yours']]);

  await press();
  await act(async () => answer.resolve({ allow_display_nearby_voucher: true }));
  // The second request is accepted, so the switch stays where the press has put it.
  expect(isOn()).toBe('true');
  await unmount();
});

test('a reward that could not be given is not reported as given', async () => {
  const give = vi.spyOn(businessApis, 'giveRewardToCustomer');
  const given = vi.fn();
  myEmitter.addListener('UPDATE_REWARD_STAMP', given);
  const Giver = () => {
    const { handleGiveRewardToCustomer } = useAdminGiveReward('hotel', 'card', 'emma');
    return <button onClick={() => void handleGiveRewardToCustomer({ id: 'tea' })} />;
  };
  const { unmount } = await draw(<Giver />);
  const press = () => act(async () => document.querySelector('button')!.click());

  give.mockRejectedValue(new RequestFailure('refused', { code: 400, message: 'Already given' }));
  await press();
  // The refusal is told once, and the listeners hear nothing.
  expect([told, given.mock.calls]).toEqual([['Already given'], []]);
  give.mockResolvedValue({ id: 'card' });
  await press();
  // The single reward goes out as a list of one, together with the card and the customer.
  expect(give).toHaveBeenLastCalledWith({ stamp_id: 'card', reward_ids: ['tea'], uid: 'emma' });
  expect(given).toHaveBeenCalledWith({ data: { id: 'card' } });
  // Restoring the mocks does not touch the emitter, so the listener has to be removed by hand.
  myEmitter.off('UPDATE_REWARD_STAMP', given);
  await unmount();
});
