/*
 * Runs the business selectors and hooks in mounted components against a real store with the
 * business reducer. No request is sent: a middleware records what is asked for, and the test plays
 * the server by dispatching success actions or calling the recorded callbacks. The store and the
 * two logs are shared by all tests, so they are reset before each one.
 */
import { combineReducers, configureStore, Tuple, type Action, type Middleware } from '@reduxjs/toolkit';
import { act, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import { RequestFailure } from '@/core/network/failure';
import { logout } from '@/core/store/personalData';
import { useAppSelector } from '@/core/store/store';
import { toastRef } from '@/core/utils/feedback';
import { mount } from '@tests/helpers/mount';
import { BusinessCategoryType } from '../constants/businessCategoryType';
import { RoleType } from '../constants/roles';
import { getBusinessDetail } from '../data/businessActions';
import { businessReducer } from '../data/businessReducer';
import {
  fetchBusinessCategoriesSuccess,
  fetchBusinessDetailSuccess,
  getAllBusinessSuccess,
} from '../data/businessSlice';
import { businessProductsListActive, getBusinessCategories, myBusinessList } from '../data/selectors';
import { useAdmin } from './useAdmin';
import { useBusinessDetail } from './useBusinessDetail';

type Asked = ReturnType<typeof getBusinessDetail>['payload'];
/**
 * The payload of each request for a detail, in order, with its callbacks.
 */
const asked: Asked[] = [];
/**
 * Toast titles and the results given to `done` share one list, so their order can be checked too.
 */
const told: string[] = [];

const store = configureStore({
  reducer: combineReducers({
    business: businessReducer,
    // Changes with every action, so the root state is a new object each time and the selectors
    // have to run again even if the business slice stayed the same.
    other: (count = 0) => count + 1,
  }),
  // Replaces the default middleware altogether, so nothing reacts to a request except this
  // recorder.
  middleware: () =>
    new Tuple<Middleware[]>(() => next => action => {
      if (getBusinessDetail.match(action)) asked.push(action.payload);
      return next(action);
    }),
});
/**
 * `act` lets React finish the renders that the actions cause before the test goes on.
 */
const change = (...actions: Action[]) => act(async () => actions.forEach(action => store.dispatch(action)));
const draw = (node: ReactNode) => mount(<Provider store={store}>{node}</Provider>);

beforeEach(() => {
  store.dispatch(logout({}));
  // Emptied in place, because the middleware and the toast hold on to these same arrays.
  asked.length = told.length = 0;
  toastRef.current = { show: ({ title }) => void told.push(title), hide() {} };
});

/**
 * What a business needs to appear in `myBusinessList`. The one called 'closed' has neither field
 * and is left out.
 */
const open = { state: 'validated', is_active: true };

test('only a change of its own list draws a reader again', async () => {
  const render = vi.fn();
  function Reader() {
    render();
    const [categories, businesses] = [useAppSelector(getBusinessCategories()), useAppSelector(myBusinessList())];
    const products = useAppSelector(state => businessProductsListActive(state, 'shop'));
    return `${categories.length} ${businesses.length} ${products?.length}`;
  }
  const { unmount } = await draw(<Reader />);
  await change(
    fetchBusinessCategoriesSuccess([{ type: BusinessCategoryType.HOTEL }, { type: BusinessCategoryType.COMPANY }]),
    getAllBusinessSuccess({ myBusinessList: [{ id: 'shop', ...open }, { id: 'closed' }], isRefresh: true }),
  );
  // One of the two categories and one of the two businesses remain, and a shop whose products were
  // never loaded has no list at all.
  expect(document.body.textContent).toBe('1 1 undefined');
  // Forgets the renders that the real changes caused, so only those after the next line count.
  render.mockClear();
  // Both actions renew the root state. A selector that built a new array each time would draw the
  // reader again here.
  await change({ type: 'of another slice' }, { type: 'of another slice' });
  expect(render).not.toHaveBeenCalled();
  await unmount();
});

test.each([
  ['a detail outranks the list', RoleType.STAFF, RoleType.OWNER, false],
  ['the list will do', undefined, RoleType.ADMIN, true],
  ['support manages everything', RoleType.TOVIK_SUPPORT, undefined, true],
  ['an unknown business', undefined, undefined, false],
])('who manages a business: %s', async (_, detailRole, listRole, expected) => {
  // Compared with undefined, so that a role whose number is 0 would be stored as well. In the
  // first row both are stored, and STAFF from the detail wins over OWNER from the list.
  if (detailRole !== undefined) store.dispatch(fetchBusinessDetailSuccess({ id: 'shop', role: detailRole }));
  if (listRole !== undefined) {
    store.dispatch(getAllBusinessSuccess({ myBusinessList: [{ id: 'shop', role: listRole }], isRefresh: true }));
  }
  let isAdmin: boolean | undefined;
  function Caller() {
    const answer = useAdmin('shop');
    // The ref runs when the drawing is committed, so the answer is noted outside of rendering.
    return <i ref={() => void (isAdmin = answer)} />;
  }
  const { unmount } = await draw(<Caller />);
  expect(isAdmin).toBe(expected);
  await unmount();
});

/**
 * Mounting it may fetch by itself. A click always makes a silent fetch of 'shop' and logs what
 * `done` gets.
 */
function Detail({ id, force }: { id?: string; force?: boolean }) {
  const { business, fetchBusinessDetail } = useBusinessDetail(id, force);
  return (
    <button
      onClick={() => fetchBusinessDetail('shop', true, result => void told.push(`done ${JSON.stringify(result)}`))}
    >
      {business?.name}
    </button>
  );
}

test('a stored business is fetched only by those who insist on it', async () => {
  store.dispatch(fetchBusinessDetailSuccess({ id: 'shop' }));
  // The first view insists by default but has no id, and the second finds its business stored, so
  // neither asks.
  const views = [await draw(<Detail />), await draw(<Detail id="shop" force={false} />)];
  expect(asked).toEqual([]);
  // 'cafe' isn't stored and is fetched without insisting. 'shop' is stored, but the default
  // insists.
  views.push(await draw(<Detail id="cafe" force={false} />), await draw(<Detail id="shop" />));
  expect(asked).toMatchObject([
    { businessId: 'cafe', hasOverlay: true },
    { businessId: 'shop', hasOverlay: true },
  ]);
  for (const view of views) await view.unmount();
});

test('a silent fetch asks for no overlay, and a failure is told once', async () => {
  store.dispatch(fetchBusinessDetailSuccess({ id: 'shop' }));
  const view = await draw(<Detail id="shop" force={false} />);
  await act(async () => document.querySelector('button')!.click());
  expect(asked[0]!.hasOverlay).toBe(false);
  // The callbacks are called by hand in place of an answer from the server.
  asked[0]!.callback!.onSuccess!({ id: 'shop' });
  asked[0]!.callback!.onFailure!(new RequestFailure('refused', { code: 400, message: 'Not yours' }));
  // A failure shows its message once as a toast and then hands it to `done`. The quotes come from
  // JSON and tell the two entries apart.
  expect(told).toEqual(['done {"id":"shop"}', 'Not yours', 'done "Not yours"']);
  await view.unmount();
});
