/*
 * Loads what a customer browses: search, home, product and shop lists, shop details, the feed,
 * advertisements and announcements. Each row picks the request's fields out of the payload, and
 * where the answer belongs in the store, `done` returns the actions that put it there. Rows
 * without `done` leave the store alone and serve only the caller. Products and shops that arrive
 * in lists go through `syncFavorite` and `syncBusinessFavorite`, and those rows are marked as
 * reading 'favourites'. Requests that fill the same place share a key, so that a late older answer
 * cannot overwrite a newer one.
 */
import { takeEvery, put } from 'redux-saga/effects';
import { businessApis, clientApis, profileApi } from '@/core/network/services/laterRegistry';
import { mapApi } from '@/core/network/services/registry';
import { updateBusinessCurrencyList } from '@/core/store/walletSlice';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { fetchBusinessCategoriesSuccess } from '@/features/shops/business/data/businessSlice';
import {
  clientGetBusinessDetailSuccess,
  fetchFavouriteProductsSuccess,
  fetchHomeDataSuccess,
  fetchHomeProductSuggestionsSuccess,
  syncBusinessFavorite,
  syncFavorite,
  toggleHomeLoading,
  updateCustomThemes,
  updateRecentSearchList,
} from '../clientSlice';
import { getRecentlyResearch } from '../recentSearch';
import * as actions from '../shoppingActions';
import { newestOnly, withoutCallback } from './newestOnly';

/**
 * Page size of searches and favourite products when the caller names none.
 */
const PAGE_SIZE = 20;

/** The country that all districts of the search belong to. */
const KOREA = 1;

/**
 * Flattens the search form into the server's fields. A district choice of `{ id: 5, children: [{
 * id: 51 }, { id: 52 }] }` becomes one area with province 5 and districts [51, 52]; without chosen
 * children no area is sent. A distance goes along only with a location, since there is nothing to
 * measure from otherwise. A search that names no page asks for page 1 with 20 entries.
 */
function searchRequest({ keyword, location, option, ...search }: actions.ProductSearch) {
  const { districts, distance_from_me, ...filters } = option ?? {};
  const { latitude, longitude } = location ?? {};
  const { search_type, page_count, page_number, parent_business_id } = search;
  const chosen = districts?.children?.map(({ id }) => id);
  return {
    search_text: keyword,
    latitude,
    longitude,
    time_areas: filters.time_areas,
    business_areas: filters.business_areas,
    number_of_stars: filters.number_of_stars,
    utilities: filters.utilities,
    search_type,
    distance_from_me: location ? distance_from_me : undefined,
    areas: chosen?.length
      ? [{ country: KOREA, specific_areas: [{ province: districts?.id, districts: chosen }] }]
      : undefined,
    page_count: page_count ?? PAGE_SIZE,
    page_number: page_number ?? 1,
    parent_business_id,
  };
}

export const watchSearch: readonly Watcher[] = [
  newestOnly(actions.searchProduct, {
    reads: 'favourites',
    call: payload => clientApis.searchProduct(searchRequest(payload)),
    // One search can find both products and shops, and each kind has its own sync action.
    done: ({ products, businesses }) => [syncFavorite(products), syncBusinessFavorite(businesses)],
  }),
  newestOnly(actions.searchSuggestion, {
    call: ({ keyword, search_type, parent_business_id }) =>
      clientApis.searchSuggestion({ keyword, search_type, parent_business_id }),
    skipsOnStart: true,
  }),
  function* watchRecentSearches() {
    // Needs no request, so it is a plain saga and not a worker row. The stored searches are read
    // anew at each action, which picks up those added since the last one.
    yield takeEvery(actions.getRecentSearchList, function* () {
      yield put(updateRecentSearchList(getRecentlyResearch()));
    });
  },
  newestOnly(actions.clientSearchNearBy, {
    // The cast only satisfies the type checker; nothing is checked at run time.
    call: payload => mapApi.nearByBusiness(withoutCallback(payload) as Parameters<typeof mapApi.nearByBusiness>[0]),
    // One change for all of them: each change runs every selector of the app.
    done: businesses => clientGetBusinessDetailSuccess(businesses),
  }),
];

export const watchHome: readonly Watcher[] = [
  worker(actions.fetchHomeData, {
    reads: 'favourites',
    // Without a latitude, the longitude and `business_areas` are left out as well, because
    // spreading undefined adds no keys. `areas` is sent either way.
    call: ({ latitude, longitude, business_areas, areas }) =>
      clientApis.fetchHomeData({ ...(latitude && { latitude, longitude, business_areas }), areas }),
    // One answer serves two slices: the home data goes to the client slice, the categories to the
    // business slice, as an empty list if there are none.
    done: home => [
      fetchHomeDataSuccess(home),
      fetchBusinessCategoriesSuccess(home.categories ?? []),
      syncFavorite(home.suggestion_products),
      syncFavorite(home.discounting_products),
    ],
    // A constant key makes all home requests rivals, so a late answer for the previous place
    // cannot replace the home of the new one.
    newestOf: () => 'home',
    skipsOnStart: true,
  }),
  worker(actions.fetchProductSuggestions, {
    reads: 'favourites',
    call: ({ page_number, page_count, latitude, longitude, filter_tag, business_areas }) =>
      clientApis.fetchProductSuggestionList({
        page_number,
        page_count,
        latitude,
        longitude,
        filter_tag,
        business_areas,
      }),
    // Only the home screen keeps its suggestions in the store and has a loading flag to end. For
    // other screens the products are just synced.
    done: ({ products }, { isFromHome, page_number = 1 }) => [
      ...(isFromHome
        ? [fetchHomeProductSuggestionsSuccess({ page: page_number, products }), toggleHomeLoading(false)]
        : []),
      syncFavorite(products),
    ],
    // Ends the loading state on failure too; otherwise the home screen would go on loading.
    failed: (_, { isFromHome }) => (isFromHome ? toggleHomeLoading(false) : undefined),
    // Home requests fill one list, so they compete whatever their filter. Elsewhere the key is
    // filter and page, such as 'near 2', so pages 1 and 2 of one filter can be under way together.
    newestOf: ({ isFromHome, filter_tag, page_number }) => (isFromHome ? 'home' : `${filter_tag} ${page_number}`),
  }),
  newestOnly(actions.fetchProductDiscounts, {
    reads: 'favourites',
    call: ({ business_area, latitude, longitude, page_number, page_count }) =>
      clientApis.fetchProductDiscountList({ business_area, latitude, longitude, page_number, page_count }),
    done: ({ products }) => syncFavorite(products),
  }),
  newestOnly(actions.fetchProductFavorites, {
    reads: 'favourites',
    // This payload says `page` and `count` where the server wants `page_number` and `page_count`.
    // A count that is missing or 0 becomes 20.
    call: ({ latitude, longitude, page, count }) =>
      profileApi.fetchProductFavoriteList({ latitude, longitude, page_number: page, page_count: count || PAGE_SIZE }),
    done: ({ products }, { page }) => [fetchFavouriteProductsSuccess({ page, products }), syncFavorite(products)],
  }),
];

export const watchHomeProductList = newestOnly(actions.fetchHomeProductList, {
  reads: 'favourites',
  call: ({ request }) => clientApis.fetchHomeProductList(request),
  // Fills the same suggestion list as `fetchProductSuggestions` does for the home screen. A
  // request without a page number is stored as page 1.
  done: ({ products }, { request }) => [
    fetchHomeProductSuggestionsSuccess({ page: request.page_number ?? 1, products }),
    toggleHomeLoading(false),
    syncFavorite(products),
  ],
  failed: () => toggleHomeLoading(false),
});

export const watchBusinessLists: readonly Watcher[] = [
  worker(actions.fetchBusinessProfileHomeList, {
    reads: 'favourites',
    call: ({ request }) => businessApis.fetchBusinessProfileHomeList(request),
    // Loading ends here on success and in `failed` otherwise, so both outcomes clear the flag.
    accepted: () => toggleHomeLoading(false),
    done: ({ businesses }) => syncBusinessFavorite(businesses),
    failed: () => toggleHomeLoading(false),
    callbackFirst: 'onSuccess',
  }),
  newestOnly(actions.fetchAdvertiseOutstandingList, {
    reads: 'favourites',
    call: ({ request }) => businessApis.fetchAdvertiseOutstandingList(request),
    done: ({ businesses }) => syncBusinessFavorite(businesses),
  }),
  newestOnly(actions.fetchDiscountList, {
    reads: 'favourites',
    call: ({ request }) => businessApis.fetchDiscountList(request),
    done: ({ businesses }) => syncBusinessFavorite(businesses),
  }),
];

/**
 * Has no `done`: the products go to the caller and are not kept in the store.
 */
export const watchProductList = newestOnly(actions.fetchProductListInBusiness, {
  call: ({ request }) => clientApis.fetchProductsInBusiness(request),
});

export const watchClientBusiness = worker(actions.clientViewBusinessDetail, {
  reads: 'favourites',
  // Only an undefined `return_all` becomes true; an explicit false is sent as it is. The default
  // is added after the spread because destructuring has taken the field out of the payload.
  call: ({ return_all = true, ...payload }) =>
    clientApis.clientGetDetailBusiness({ ...withoutCallback(payload), return_all }),
  // One shop updates four places: its details, its favourite state, the wallet's currencies and
  // its theme. The last three take lists, hence the arrays of one. A shop without a franchise
  // brand passes an undefined theme.
  done: business => [
    clientGetBusinessDetailSuccess(business),
    syncBusinessFavorite([business]),
    updateBusinessCurrencyList({ businessList: [business] }),
    updateCustomThemes([{ businessId: business.id, customTheme: business.franchise_brand_setting?.theme_data }]),
  ],
  // Keyed by shop: of two requests for the same shop only the newer counts, while two shops opened
  // at once are both kept.
  newestOf: ({ business_id }) => String(business_id),
});

/**
 * The feed is not kept in the store; pages and likes are answered to the caller alone.
 */
export const watchNewFeed: readonly Watcher[] = [
  newestOnly(actions.fetchClientNewFeedList, {
    call: ({ page_number, page_count, business_areas }) =>
      clientApis.fetchNewFeedData({ page_number, page_count, business_areas }),
  }),
  newestOnly(actions.fetchUserNewFeedList, {
    call: ({ uid, page_number, page_count }) => clientApis.fetchUserNewFeedData({ uid, page_number, page_count }),
  }),
  newestOnly(actions.clientLikeNewFeed, { call: ({ review_id }) => clientApis.clientLikeNewFeed({ review_id }) }),
  newestOnly(actions.clientUnLikeNewFeed, { call: ({ review_id }) => clientApis.clientUnLikeNewFeed({ review_id }) }),
];

export const watchFetchAdvertiseBanner = newestOnly(actions.fetchAdvertiseBanner, {
  call: () => clientApis.fetchAdvertiseBanner(),
});
export const watchFetchAdvertiseFeatured = newestOnly(actions.fetchAdvertiseFeatured, {
  call: ({ request }) => clientApis.fetchAdvertiseFeatured(request),
});
export const watchHandleAnnouncementClientDetail = worker(actions.announcementClientDetail, {
  call: ({ request }) => clientApis.clientFetchAnnouncementDetail(request),
});
/**
 * Built with `worker` directly, so that sending a second report does not cancel one still on its
 * way.
 */
export const watchClientReport = worker(actions.clientReport, {
  call: ({ request }) => clientApis.clientReport(request),
});
