/*
 * Runs all shopping watchers against the real client reducer while every API call waits for the
 * test to answer it. The tests can therefore answer out of order and check which answers reach the
 * state: an older one of the same kind must not, while answers for different shops and further
 * pages must. Store and saga are shared by all tests, so each one starts with a logout and an
 * empty queue.
 */
import { configureStore, Tuple, type Action } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { beforeEach, expect, test, vi } from 'vitest';
import { clientApis, orderApi, profileApi } from '@/core/network/services/laterRegistry';
import { logout } from '@/core/store/personalData';
import { runWatchers } from '@/core/store/watchers';
import { clientReducer } from '../clientSlice';
import * as actions from '../shoppingActions';
import { shoppingWatchers } from '../shoppingWorkers';

const saga = createSagaMiddleware();
const store = configureStore({ reducer: { client: clientReducer }, middleware: () => new Tuple(saga) });
saga.run(runWatchers, shoppingWatchers);

type State = ReturnType<typeof clientReducer>;

/** Whatever is asked waits in this list for its answer. */
const asked: { body: unknown; answer: (data: never) => void }[] = [];
/**
 * Lets dispatched actions reach the API, or answers reach the reducer, before the test goes on.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));

beforeEach(() => {
  store.dispatch(logout({}));
  asked.length = 0;
  for (const api of [clientApis, profileApi, orderApi]) {
    // The cast allows access by name, so each listed function can be replaced without naming it
    // here.
    const calls = api as unknown as Record<string, (body: unknown) => unknown>;
    for (const name of Object.keys(calls).filter(key => typeof calls[key] === 'function')) {
      // Requests queue in the order they were made, each with the function that resolves its own
      // promise.
      vi.spyOn(calls, name).mockImplementation(body => new Promise(answer => asked.push({ body, answer })));
    }
  }
});

/**
 * With `isFromHome` both requests share one key, although their filter tags differ.
 */
const home = { isFromHome: true, page_number: 1 };
const named = (name: string) => ({ id: 'shop', name });
const products = (...ids: string[]) => ({ products: ids.map(id => ({ id })) });
const total = (count: number) => ({ total: count });

// The columns are the title, the older and the newer action, the answer to each in that order,
// what to read from the state, and the value expected there.
test.each<[string, Action, Action, object, object, (state: State) => unknown, unknown]>([
  [
    'the home of another place',
    actions.fetchHomeData({ latitude: 1 }),
    actions.fetchHomeData({ latitude: 2 }),
    { place: 'old' },
    { place: 'new' },
    ({ homeData }) => homeData.place,
    'new',
  ],
  [
    'the suggestions of another filter',
    actions.fetchProductSuggestions({ ...home, filter_tag: 'cheap' }),
    actions.fetchProductSuggestions({ ...home, filter_tag: 'near' }),
    products('cheap'),
    products('near'),
    ({ suggestionProducts }) => suggestionProducts,
    [{ id: 'near' }],
  ],
  [
    'how a shop was before',
    actions.clientViewBusinessDetail({ business_id: 'shop' }),
    actions.clientViewBusinessDetail({ business_id: 'shop' }),
    named('Old'),
    named('New'),
    ({ business }) => business.shop?.name,
    'New',
  ],
  [
    'an old number of vouchers',
    actions.fetchSavedVoucherList({}),
    actions.fetchSavedVoucherList({}),
    total(1),
    total(2),
    ({ numberVoucher }) => numberVoucher,
    2,
  ],
])('a late answer with %s changes nothing', async (_, first, second, early, late, read, expected) => {
  for (const question of [first, second]) store.dispatch(question);
  await settled();
  // The newer question is answered first and the older one last. If the last to arrive simply won,
  // the state would end with the old value, 'cheap' instead of 'near'. `asked[1]` exists because
  // the second request goes out while the first is still open.
  asked[1]!.answer(late as never);
  await settled();
  asked[0]!.answer(early as never);
  await settled();
  expect(read(store.getState().client)).toEqual(expected);
});

test('what is asked of two shops at once is all kept', async () => {
  for (const business_id of ['a', 'b']) {
    store.dispatch(
      actions.clientViewBusinessDetail({ business_id, return_all: business_id === 'a' ? undefined : false }),
    );
  }
  await settled();
  expect(asked.map(({ body }) => body)).toEqual([
    { business_id: 'a', return_all: true },
    { business_id: 'b', return_all: false },
  ]);
  // Answers in reverse but to the right question: index 0 gives 'b' to `asked[1]`, index 1 gives
  // 'a' to `asked[0]`.
  for (const [index, id] of ['b', 'a'].entries()) asked[1 - index]!.answer({ id } as never);
  await settled();
  expect(Object.keys(store.getState().client.business).toSorted()).toEqual(['a', 'b']);
});

test('a further page of bookings follows the first, and followed shops join those that are known', async () => {
  for (const page_number of [1, 2]) {
    store.dispatch(actions.fetchClientBookings({ request: { page_number } }));
    await settled();
    // Taking the only open request off the queue leaves it empty for the next round.
    asked.pop()!.answer({ bookings: [{ id: `${page_number}` }] } as never);
    await settled();
  }
  for (const id of ['a', 'b']) {
    // Each answer names a single shop, so finding both at the end shows that the second answer did
    // not replace the first.
    store.dispatch(actions.fetchDataMore({}));
    await settled();
    asked.pop()!.answer({ following_business: { businesses: [{ id }] } } as never);
    await settled();
  }
  const { clientBookings, favouriteBusinessList } = store.getState().client;
  expect([clientBookings, favouriteBusinessList].map(list => list.map(({ id }) => id))).toEqual([
    ['1', '2'],
    ['a', 'b'],
  ]);
});
