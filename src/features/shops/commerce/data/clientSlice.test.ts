/*
 * Runs lists of actions through the client reducer and compares the resulting state with the start
 * state plus the fields that should differ. Most scenarios are rows of one table, each replayed
 * from a fresh start, so their order does not matter. The search test also reads back what the
 * reducer stored outside the state. The last test reuses the actions of the whole table to fill
 * the state before a change of person empties it.
 */
import type { Action } from '@reduxjs/toolkit';
import { expect, test } from 'vitest';
import { logout } from '@/core/store/personalData';
import { loginSuccess } from '@/features/account/data/authSlice';
import * as slice from './clientSlice';
import { getRecentlyResearch } from './recentSearch';

/**
 * An undefined state with an action that no case reducer handles makes the reducer give its start
 * state, so defaults need not be repeated here.
 */
const initial = slice.clientReducer(undefined, { type: '' });
type State = typeof initial;
/**
 * Each call starts from `initial` again. The reducer works on drafts and leaves its input
 * untouched, which is why one start object can serve all tests.
 */
const after = (...actions: Action[]) => actions.reduce(slice.clientReducer, initial);

const shop = (id: string, more: object = {}) => ({ id, ...more });
const brand = (id: string, is_tovik?: boolean) => ({ id, is_tovik });
/**
 * `more` is spread last, so the same place can be sent again with changed data, as with `place: 3`
 * below.
 */
const queue = (id: string, business: string, more: object = {}) => ({ id, business: { id: business }, ...more });

/**
 * `expected` names just the fields that the actions change; the runner fills in the others from
 * `initial`.
 */
type Case = [name: string, actions: Action[], expected: Partial<State>];

/**
 * Rows often end with an action that must change nothing, such as an empty list, a null or an
 * unknown id. In the booking row, page one gives 1 and 2, and the cancelled 3 goes to the front.
 * The next page brings 2, 3 and 4, of which just 4 is new, so the order becomes 3, 1, 2, 4 and the
 * record of 3 stays canceled.
 */
const cases: Case[] = [
  [
    'a page that has moved on meanwhile doubles no product, and the first page begins anew',
    [
      slice.fetchHomeProductSuggestionsSuccess({ page: 1, products: [shop('old')] }),
      slice.fetchHomeProductSuggestionsSuccess({ page: 1, products: [shop('a', { name: 'A' }), shop('b')] }),
      slice.fetchHomeProductSuggestionsSuccess({ page: 2, products: [shop('a'), shop('c')] }),
    ],
    { suggestionProducts: [shop('a', { name: 'A' }), shop('b'), shop('c')] },
  ],
  [
    'nor a booking',
    [
      slice.fetchClientBookingSuccess({ response: { bookings: [{ id: '1' }, { id: '2' }] }, isFirst: true }),
      slice.clientCancelBookingSuccess({ id: '3', state: 'canceled' }),
      slice.fetchClientBookingSuccess({
        response: { bookings: [{ id: '2' }, { id: '3' }, { id: '4' }] },
        isFirst: false,
      }),
    ],
    { clientBookings: [{ id: '3', state: 'canceled' }, { id: '1' }, { id: '2' }, { id: '4' }] },
  ],
  [
    'a reviewed booking can’t be reviewed again',
    [
      slice.fetchClientBookingSuccess({
        response: {
          bookings: [
            { id: '7', can_review: true },
            { id: '8', can_review: true },
          ],
        },
        isFirst: true,
      }),
      slice.clientReviewSuccess({ booking: '7' }),
      slice.clientReviewSuccess({}),
    ],
    {
      clientBookings: [
        { id: '7', can_review: false },
        { id: '8', can_review: true },
      ],
    },
  ],
  [
    'every list tells which products are marked, and says nothing of the others',
    [
      slice.toggleFavoriteProductSuccess({ isFavorite: true, product: shop('a') }),
      slice.toggleFavoriteProductSuccess({ isFavorite: true, product: shop('b') }),
      slice.syncFavorite([shop('a', { is_favorite: false }), shop('b'), shop('c', { is_favorite: true })]),
      slice.syncFavorite(null),
    ],
    { favoriteProductIdList: ['b', 'c'], favoriteProductList: [shop('b'), shop('a')] },
  ],
  [
    'every list tells which shops are followed, and a known one keeps its place and record',
    [
      slice.favoriteBusinessSuccess({ business: shop('a', { number_of_follow: 4 }) }),
      slice.favoriteBusinessSuccess({ business: shop('b') }),
      slice.syncBusinessFavorite([
        shop('b', { is_following: false }),
        shop('a', { is_following: true }),
        shop('c', { is_following: true }),
        shop('d'),
      ]),
    ],
    { favouriteBusinessList: [shop('a', { number_of_follow: 5 }), shop('c', { is_following: true })] },
  ],
  [
    'who leaves the chosen brand goes back to the platform’s own',
    [
      slice.updateFranchiseFollowing([brand('soup', false), brand('own', true)]),
      slice.updateFranchiseSelected('soup'),
      slice.unFavoriteBusinessSuccess({ business: shop('soup') }),
      slice.updateFranchiseFollowing([]),
      slice.updateFranchiseSelected(''),
    ],
    { franchiseIdSelected: 'own', franchiseFollowing: [brand('soup', false), brand('own', true)] },
  ],
  [
    'who leaves a queue still sees how long others wait there',
    [
      slice.clientAddOrUpdateQueue({ response: queue('1', 'a') }),
      slice.clientAddOrUpdateQueue({ response: queue('2', 'b') }),
      slice.clientAddOrUpdateQueue({ response: queue('1', 'a', { place: 3 }) }),
      slice.clientRemoveQueue({ response: { id: '2', waiting_queue_data: 9 } }),
      slice.clientRemoveQueue({ response: { id: 'unknown' } }),
    ],
    { queues: [queue('1', 'a', { place: 3 }), { business: { id: 'b' }, waiting_queue_data: 9 }] },
  ],
  [
    'a second place in a queue takes that of the cancelled one',
    [
      slice.clientAddOrUpdateQueue({ response: queue('1', 'a') }),
      slice.clientRemoveQueue({ response: { id: '1' } }),
      slice.clientAddOrUpdateQueue({ response: queue('2', 'a') }),
    ],
    { queues: [queue('2', 'a')] },
  ],
  [
    'the vouchers that run out are counted apart',
    [
      slice.fetchVouchersSavedSuccess({ response: { total: 5 } }),
      slice.fetchVouchersSavedSuccess({ under_expired: true, response: { total: 2 } }),
    ],
    { numberVoucher: 5, numberVoucherAboutToExpire: 2 },
  ],
  [
    'a shop without colours keeps those that are known',
    [
      slice.updateCustomThemes([{ businessId: 'a', customTheme: { color: 1 } }]),
      slice.updateCustomThemes([{ businessId: 'a' }, { businessId: '', customTheme: {} }]),
    ],
    { customThemes: { a: { color: 1 } } },
  ],
  [
    'a vote is cast once, in the group of its shop',
    [
      slice.updateBusinessVote({ businessId: 'b' }),
      slice.fetchBusinessVoteList([{ business: [shop('a')], can_vote: true }, { business: [shop('b')] }]),
      slice.updateBusinessVote({ businessId: 'b' }),
    ],
    {
      businessVoteList: [
        { business: [shop('a')], can_vote: true },
        { business: [shop('b')], voted_business_id: 'b', can_vote: false, is_voted: true },
      ],
    },
  ],
];

// Spreading `initial` under `expected` also makes a row fail when a reducer touches a field that
// the row does not name.
test.each(cases)('%s', (_, actions, expected) => {
  expect(after(...actions)).toEqual({ ...initial, ...expected });
});

// The second "soup" moves to the front instead of being listed twice, and the empty word is
// ignored. When "cake" arrives there are six words, so "tea", by then the oldest, drops out;
// removing "wine" then leaves four. The last check feeds the stored words into a fresh state, as a
// restart would.
test('the five newest words of a search are kept, and stored', () => {
  const words = ['soup', 'tea', 'wine', 'soup', '', 'rice', 'bread', 'cake'];
  const state = after(...words.map(word => slice.addRecentSearch(word)), slice.removeRecentSearch('wine'));
  expect(state.recentSearchList).toEqual(['cake', 'bread', 'rice', 'soup']);
  expect(getRecentlyResearch()).toEqual(state.recentSearchList);
  expect(after(slice.updateRecentSearchList(getRecentlyResearch())).recentSearchList).toEqual(state.recentSearchList);
});

// The actions of all rows run in one go, and `toggleHomeLoading(true)` adds a field that the rows
// leave alone. Signing out and signing in must each bring back the start state, since either can
// come first when the person changes.
test.each([logout({}), loginSuccess({ uid: 'bo' })])('nothing is left to the next person after $type', action => {
  expect(after(...cases.flatMap(([, actions]) => actions), slice.toggleHomeLoading(true), action)).toEqual(initial);
});
