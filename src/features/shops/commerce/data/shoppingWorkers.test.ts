/*
 * Checks the shopping workers with a table that has a row for each action: the payload, the
 * request expected from it, the answer given, and the course of callbacks and stored actions that
 * follows. The payloads pass through the real workers and API classes, and only the HTTP client
 * beneath them is replaced. A course is written in order, because some workers tell the caller
 * before they store the answer and others afterwards. At the end testWorkers gets the table with
 * the watchers, the reducers and the shared log.
 */
import { combineReducers, type Action } from '@reduxjs/toolkit';
import { vi } from 'vitest';
import { fetchProfileWithPhoneSuccess, profileReducer } from '@/core/store/profileSlice';
import { updateBusinessCurrencyList } from '@/core/store/walletSlice';
import * as business from '@/features/shops/business/data/businessSlice';
import { stored, storedList, testWorkers, type WorkerCase } from '@tests/helpers/workerTable';
import * as slice from './clientSlice';
import * as actions from './shoppingActions';
import { shoppingWatchers } from './shoppingWorkers';

// Vitest lifts this call above the imports, so the workers get the replaced client although their
// import stands higher up. For the same reason the factory imports the helper by itself: names
// from the top of the file can't be relied on while it runs. Since only the HTTP client is
// replaced, the paths and bodies in the rows are those that the real API classes produce, and a
// renamed field or a changed default there shows up here.
vi.mock('@/core/network/httpClient', async () => (await import('@tests/helpers/workerTable')).answeredByTest);

/**
 * Callbacks are noted as strings and dispatched actions as objects, both in this one list. That is
 * what makes their order comparable: two separate lists couldn't tell whether `onSuccess` came
 * before or after an action. It has to stay the same array, because testWorkers is given a
 * reference to it, so empty it in place and don't assign a new one.
 */
const log: (string | Action)[] = [];
/**
 * The names of the callback's steps, as a course lists them. Not every worker reports its start:
 * searchSuggestion expects `done` alone, and fetchHomeData has its stored actions where others
 * have `start`. A row with a `refused` course spells out what a failure leads to. For
 * fetchHomeProductList that is `toggleHomeLoading(false)` and then `onFailure`, so that the home
 * screen doesn't go on loading after an error.
 */
const [start, done] = ['onStart', 'onSuccess'];
/**
 * For rows where the content of the request doesn't matter. `asking` uses it when a row gives no
 * payload, and such rows state no body of their own. With `sending` it is the other way round: the
 * flat payload itself is the expected body. The object is shared by many rows, so a worker that
 * changed its request in place would disturb the rows after it.
 */
const request = { some: 'field' };
/**
 * The same business serves as an answer and as a payload. It has a currency and a follow state
 * because it is also expected in `updateBusinessCurrencyList` and `syncBusinessFavorite`. It has
 * no theme, which is why clientViewBusinessDetail expects `customTheme: undefined` for it; giving
 * it one here would change that row.
 */
const shop = { id: 'shop', currency: 'KRW', is_following: true };
/**
 * Already a favourite, and handed on unchanged by both favourite actions. In unfavoriteProduct it
 * still says `is_favorite: true` next to `isFavorite: false`, so the new state has to be read from
 * the flag beside the product and not from the product itself.
 */
const table = { id: 'table', is_favorite: true };
/**
 * The list that most product answers contain, and the one `syncFavorite` then has to receive.
 * fetchProductDetail differs, as its answer has one product and a list of related ones: they are
 * joined with the related ones first, giving `[{ id: 'chair' }, table]`.
 */
const products = [table];

/** Nobody reads the answer. */
const unread = { tells: undefined };

/** A request of which nothing is stored. */
const asking = (asks: string, payload: object = { request }, more: Partial<WorkerCase> = {}): WorkerCase => ({
  payload,
  asks,
  course: [start, done],
  ...more,
});
/** The payload's own fields are what is sent. */
const sending = (asks: string, payload: object, more: Partial<WorkerCase> = {}) =>
  asking(asks, payload, { body: payload, ...more });

/**
 * A key is the name of an exported action, and `satisfies` turns a missing or misspelt one into a
 * compile error. Only getRecentSearchList is excluded, as it brings back stored words and has no
 * request to describe. `asks` names the service and then the path. `body` is needed where the
 * request differs from the payload: fetchHomeData has a latitude without a longitude, and only
 * `areas` goes out. `tells` is for callbacks that get something other than the whole answer, and
 * `tellsWithoutData` for what they get when there is none, such as the empty list of
 * clientSearchNearBy.
 */
const rows = {
  // --- Home, lists and search ---
  fetchHomeData: {
    payload: { latitude: 0, business_areas: ['001'], areas: [] },
    asks: 'business client/home/data',
    body: { areas: [] },
    answer: { suggestion_products: products },
    course: [
      stored(
        slice.fetchHomeDataSuccess({ suggestion_products: products }),
        business.fetchBusinessCategoriesSuccess([]),
        slice.syncFavorite(products),
        slice.syncFavorite(undefined),
      ),
      done,
    ],
  },
  fetchHomeProductList: {
    payload: { request: { page_number: 2 } },
    asks: 'business client/product/home-list',
    answer: { products },
    course: [
      start,
      stored(
        slice.fetchHomeProductSuggestionsSuccess({ page: 2, products }),
        slice.toggleHomeLoading(false),
        slice.syncFavorite(products),
      ),
      done,
    ],
    refused: [slice.toggleHomeLoading(false), 'onFailure'],
  },
  fetchBusinessProfileHomeList: {
    payload: { request },
    asks: 'business client/profile/home-list',
    answer: { businesses: [shop] },
    course: [start, done, slice.toggleHomeLoading(false), stored(slice.syncBusinessFavorite([shop]))],
    refused: [slice.toggleHomeLoading(false), 'onFailure'],
  },
  fetchAdvertiseOutstandingList: {
    payload: { request },
    asks: 'business client/advertise/outstanding',
    answer: { businesses: [shop] },
    course: [start, stored(slice.syncBusinessFavorite([shop])), done],
  },
  fetchDiscountList: {
    payload: { request },
    asks: 'business client/profile/discounting-list',
    answer: { businesses: [shop] },
    course: [start, stored(slice.syncBusinessFavorite([shop])), done],
  },
  fetchProductSuggestions: sending(
    'business client/product/suggestion-list',
    { page_number: 1, page_count: 9 },
    { answer: { products }, course: [start, stored(slice.syncFavorite(products)), done] },
  ),
  fetchProductDiscounts: sending(
    'business client/product/discounting-list',
    { business_area: '001', page_number: 1 },
    { answer: { products }, course: [start, stored(slice.syncFavorite(products)), done] },
  ),
  fetchProductFavorites: {
    payload: { page: 1, count: 0 },
    asks: 'profile favorite/product/list',
    body: { page_number: 1, page_count: 20 },
    answer: { products },
    course: [
      start,
      stored(slice.fetchFavouriteProductsSuccess({ page: 1, products }), slice.syncFavorite(products)),
      done,
    ],
  },
  clientViewBusinessDetail: {
    payload: { business_id: 'shop' },
    asks: 'business client/profile/detail',
    body: { business_id: 'shop', return_all: true },
    answer: shop,
    course: [
      start,
      stored(
        slice.clientGetBusinessDetailSuccess(shop),
        slice.syncBusinessFavorite([shop]),
        updateBusinessCurrencyList({ businessList: [shop] }),
        slice.updateCustomThemes([{ businessId: 'shop', customTheme: undefined }]),
      ),
      done,
    ],
  },
  fetchProductListInBusiness: asking('business client/product/list'),
  searchProduct: {
    payload: {
      keyword: 'soup',
      option: { distance_from_me: 5, districts: { id: 11, children: [{ id: 1 }, { id: 2 }] } },
    },
    asks: 'business client/advance-search',
    body: {
      search_text: 'soup',
      areas: [{ country: 1, specific_areas: [{ province: 11, districts: [1, 2] }] }],
      page_count: 20,
      page_number: 1,
    },
    answer: { products, businesses: [shop] },
    course: [start, stored(slice.syncFavorite(products), slice.syncBusinessFavorite([shop])), done],
  },
  searchSuggestion: sending('business client/search/suggestion', { keyword: 'so' }, { course: [done] }),
  clientSearchNearBy: sending(
    'social map/search/near-by-business',
    { latitude: 37, longitude: 127, distance: 3 },
    {
      answer: [shop],
      course: [start, storedList(slice.clientGetBusinessDetailSuccess, [shop]), done],
      tellsWithoutData: [],
    },
  ),
  fetchClientNewFeedList: sending('business client/news-feed/v2', { page_number: 1 }),
  fetchUserNewFeedList: sending('business client/review/v2/user-reviews', { uid: 'bo', page_number: 1 }),
  clientLikeNewFeed: sending('business client/review/v2/like', { review_id: 'r' }, unread),
  clientUnLikeNewFeed: sending('business client/review/v2/unlike', { review_id: 'r' }, unread),
  fetchAdvertiseBanner: asking('business client/advertise/banner', {}),
  fetchAdvertiseFeatured: asking('business client/product/outstanding-list'),
  announcementClientDetail: asking('business client/announcement/detail'),
  clientReport: asking('business client/report/create/v2'),

  // --- Bookings, products and vouchers ---
  fetchClientBookingDetail: sending('business client/booking/detail', { booking_id: 'b' }),
  clientCreateBooking: sending('business client/booking/create', { product_id: 'table', arrival_time: '12:00' }),
  fetchClientBookings: {
    payload: { request: { page_number: 1 } },
    asks: 'order booking/list',
    answer: { bookings: [{ id: 'b' }] },
    course: [
      start,
      stored(slice.fetchClientBookingSuccess({ response: { bookings: [{ id: 'b' }] }, isFirst: true })),
      done,
    ],
  },
  clientCancelBooking: {
    payload: { request: { booking_id: 'b', cancel_reason: 'Rain', other: 1 } },
    asks: 'business client/booking/cancel',
    body: { booking_id: 'b', cancel_reason: 'Rain' },
    answer: { id: 'b' },
    course: [start, stored(slice.clientCancelBookingSuccess({ id: 'b' })), done],
  },
  fetchVouchers: asking('business client/voucher/list'),
  getVoucherByCode: asking(
    'business client/voucher/get-by-code',
    { code: 'A', product_id: 'table', business_id: 'shop' },
    { body: { code: 'A', product_id: 'table' } },
  ),
  clientFetchVoucherDetail: asking(
    'business client/voucher/detail',
    { voucherId: 'v' },
    { body: { voucher_id: 'v' }, answer: { id: 'v' } },
  ),
  clientFetchStampList: sending('business client/exchangeable-rewards', { business_id: 'shop', page_number: 1 }),
  clientFetchListVoucherOrder: asking('business client/voucher/order-voucher-list'),
  fetchProductDetail: {
    payload: { productId: 'table' },
    asks: 'business client/product/detail',
    body: { product_id: 'table', view_source: 'customer' },
    answer: { product: table, related_products: [{ id: 'chair' }] },
    course: [start, done, stored(slice.syncFavorite([{ id: 'chair' }, table]))],
  },
  fetchProductBookingDetail: asking(
    'business client/product/booking-product',
    { productId: 'table' },
    { body: { product_id: 'table' } },
  ),
  favoriteProduct: {
    ...unread,
    payload: { product: table },
    asks: 'profile favorite/product/favorite',
    body: { product_id: 'table' },
    course: [start, slice.toggleFavoriteProductSuccess({ isFavorite: true, product: table }), done],
  },
  unfavoriteProduct: {
    ...unread,
    payload: { product: table },
    asks: 'profile favorite/product/unfavorite',
    body: { product_id: 'table' },
    course: [start, slice.toggleFavoriteProductSuccess({ isFavorite: false, product: table }), done],
  },
  productViewed: asking('business client/product/view', { productId: 'table' }, { body: { product_id: 'table' } }),
  fetchProductsByVoucherId: {
    payload: { voucher_id: 'v', page_number: 1 },
    asks: 'business client/product/voucher-product-list',
    body: { voucher_id: 'v', page_number: 1, only_include_allow_booking: true },
    answer: { products },
    course: [start, done, stored(slice.syncFavorite(products))],
  },
  fetchPaymentMethodList: sending('business client/payment/method/list', { order_id: 'o' }),

  // --- Reviews ---
  fetchClientBookNotRatedYetList: asking(
    'business client/review/not-yet-reviewed-list',
    { page: 2 },
    { body: { page_number: 2, page_count: 20 } },
  ),
  fetchClientBookRatedList: asking(
    'business client/review/list',
    { page: 1 },
    { body: { page_number: 1, page_count: 20 } },
  ),
  clientCreateBookRateComment: {
    payload: { request: { booking_id: 'b', message: ' Good ', menu_review: [], imagesSelected: [], note: undefined } },
    asks: 'business client/review/create',
    body: { booking_id: 'b', message: 'Good' },
    answer: { booking: 'b' },
    course: [start, stored(slice.clientReviewSuccess({ booking: 'b' })), done],
  },
  clientUpdateBookRateComment: {
    payload: { request: { review_id: 'r', message: 'Fine', images: [{ url: 'a' }] } },
    asks: 'business client/review/update',
    body: { review_id: 'r', message: 'Fine', images: [] },
    answer: { booking: 'b', review_id: 'r', message: 'Fine' },
    course: [
      start,
      stored(
        slice.clientReviewSuccess({ booking: 'b', message: 'Fine' }),
        business.updateBusinessListReviewSuccess({
          review_id: 'r',
          response: { booking: 'b', message: 'Fine', review_id: 'r' } as never,
        }),
      ),
      done,
    ],
  },
  clientDeleteBookRateComment: sending(
    'business client/review/delete',
    { review_id: 'r' },
    { ...unread, course: [start, done, business.deleteBusinessListReviewSuccess({ review_id: 'r' })] },
  ),
  fetchClientBusinessRateList: asking('business client/review/business-review-list'),
  fetchClientProductRateList: asking('business client/review/product-review-list'),

  // --- The person's account ---
  fetchProfileWithPhone: sending(
    'profile account/search-by-phone',
    { phone: '1', business_id: 'shop' },
    { answer: { uid: 'bo' }, course: [stored(fetchProfileWithPhoneSuccess({ uid: 'bo' })), done] },
  ),
  favoriteBusiness: {
    payload: { business: shop },
    asks: 'profile favorite/business/follow',
    body: { business_id: 'shop' },
    course: [start, done, slice.favoriteBusinessSuccess({ business: shop })],
  },
  unFavoriteBusiness: {
    payload: { business: shop },
    asks: 'profile favorite/business/unfollow',
    body: { business_id: 'shop' },
    course: [start, done, slice.unFavoriteBusinessSuccess({ business: shop })],
  },
  fetchListFavoriteBusiness: {
    payload: { page_number: 1, isClear: true },
    asks: 'profile favorite/business/following-list',
    body: { page_number: 1, page_count: 999_999 },
    answer: { following_business: [shop] },
    course: [stored(slice.fetchListFavouriteBusinessSuccess({ businesses: [shop], isClear: true })), done],
  },
  fetchDataMore: {
    payload: { latitude: 37, longitude: 127 },
    asks: 'profile account/more',
    body: { latitude: 37, longitude: 127 },
    answer: {},
    course: [
      done,
      stored(slice.syncFavorite(undefined), slice.fetchListFavouriteBusinessSuccess({ businesses: [], isClear: true })),
    ],
  },
  saveVoucher: sending(
    'profile favorite/voucher/save',
    { voucher_id: 'v' },
    { course: [slice.saveVoucherSuccess({ voucher_id: 'v' }), done] },
  ),
  fetchSavedVoucherList: sending(
    'profile favorite/saved-voucher/list',
    { under_expired: true, page_number: 1 },
    {
      answer: { total: 3 },
      course: [start, stored(slice.fetchVouchersSavedSuccess({ under_expired: true, response: { total: 3 } })), done],
    },
  ),
  fetchBusinessListByPointUse: sending('profile user-point/accumulated-businesses', { keyword: 'a' }),
  fetchPointHistory: sending('profile user-point/histories', { business_id: 'shop' }),
  followUser: sending('profile follow-user/follow', { uid: 'bo' }),
  unFollowUser: sending('profile follow-user/unfollow', { uid: 'bo' }),
  fetchListFollower: sending('profile follow-user/followers', { uid: 'bo', page_number: 1 }),
  fetchListFollowing: sending('profile follow-user/followings', { uid: 'bo', page_number: 1 }),
  fetchStampTickBusiness: asking(
    'profile stamp/stamp-tick-businesses',
    { request },
    { answer: { businesses: [shop] }, tells: [shop], tellsWithoutData: [] },
  ),
  fetchStampTickHistory: asking('profile stamp/business-stamp-history'),
  clientBlockUser: asking('profile account/block', { request: { uid: 'bo' } }),
  clientUnBlockUser: asking('profile account/unblock'),
  clientGetBlockedUserList: asking('profile account/block-list'),
  updateGuestProfile: asking('profile account/profile/anonymous-update', { request }, { answer: {} }),
} satisfies Record<Exclude<keyof typeof actions, 'getRecentSearchList'>, WorkerCase>;

// The rows are matched to the actions by name, so renaming an action means renaming its row. The
// reducers are the real ones, under the state keys `client`, `business` and `profile`; a worker
// that reads the state needs them under the names its selectors use. The wallet's reducer isn't
// among them, so `updateBusinessCurrencyList` is checked as a dispatched action and not by what it
// leaves in the wallet. A worker that stores into a further slice needs its reducer added here if
// the result in the state matters.
testWorkers({
  watchers: shoppingWatchers,
  actions,
  rows,
  reducer: combineReducers({
    client: slice.clientReducer,
    business: business.businessSlice.reducer,
    profile: profileReducer,
  }),
  log,
});
