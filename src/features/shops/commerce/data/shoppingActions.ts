/*
 * Declares the actions with which the customer's screens ask for shopping data or change it, and
 * types each callback by the API method that answers. Nothing is sent from here: an action only
 * carries its payload to the worker that watches for it. A payload either holds a ready `request`,
 * or has flat fields from which the worker builds one, often under other names and with defaults.
 * The API classes are imported as types only, so the method names are checked by the compiler
 * without loading those modules.
 */
import { createAction } from '@reduxjs/toolkit';
import type { BusinessModel } from '@/core/network/answers/business';
import type { ProductModel } from '@/core/network/answers/products';
import type { BusinessApiImpl } from '@/core/network/services/business';
import type { Fields, Page } from '@/core/network/services/businessRequests';
import type { ClientApisImpl } from '@/core/network/services/client';
import type { MapApiImpl } from '@/core/network/services/map';
import type { OrderApiImpl } from '@/core/network/services/order';
import type { ProfileApisImpl } from '@/core/network/services/profile';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import type { WorkerCallback } from '@/core/store/worker';

/**
 * Joins the API classes into one type, so that a call can be named by its method alone. The order,
 * map and business classes lend only the methods picked here; to use another one of theirs, add
 * its name to the `Pick`.
 */
type Api = ClientApisImpl &
  ProfileApisImpl &
  Pick<OrderApiImpl, 'fetchBookingList'> &
  Pick<MapApiImpl, 'nearByBusiness'> &
  Pick<BusinessApiImpl, 'fetchBusinessProfileHomeList' | 'fetchAdvertiseOutstandingList' | 'fetchDiscountList'>;
/**
 * Keeps the members that are methods returning a promise. A key that is mapped to `never`
 * disappears, so a misspelt name in `Asks` or `Sends`, or that of another kind of member, doesn't
 * compile.
 */
type Calls = {
  /**
   * `never[]` as the parameters lets a method match whatever arguments it takes.
   */
  [Name in keyof Api as Api[Name] extends (...args: never[]) => Promise<unknown> ? Name : never]: Api[Name];
};

/** A request whose answer goes to the callback. */
interface Asks<Call extends keyof Calls> {
  /**
   * `ReturnType` gives the method's promise and `Awaited` what it resolves to, so a changed answer
   * type reaches the callbacks without an edit here.
   */
  callback?: WorkerCallback<Awaited<ReturnType<Calls[Call]>>>;
}
/** The same, with a request that is sent as it is. */
type Sends<Call extends keyof Calls, Known = unknown> = Asks<Call> & { request: Parameters<Calls[Call]>[0] & Known };

/**
 * The two coordinates aren't tied together, so the type also allows one without the other.
 */
interface Place {
  latitude?: number;
  longitude?: number;
}

// --- Home, lists and search ---

export const fetchHomeData = createAction<
  Asks<'fetchHomeData'> & Place & { business_areas?: readonly string[]; areas?: readonly unknown[] }
>('CLIENT_FETCH_HOME_DATA');
/**
 * The string is the action's type, by which it is recognised, and it needn't resemble the
 * constant's name. Two actions with the same string would be taken for each other.
 */
export const fetchHomeProductList = createAction<Sends<'fetchHomeProductList'>>('FetchHomeProductList');
export const fetchBusinessProfileHomeList =
  createAction<Sends<'fetchBusinessProfileHomeList'>>('fetchBusinessProfileHomeList');
export const fetchAdvertiseOutstandingList = createAction<Sends<'fetchAdvertiseOutstandingList'>>(
  'FetchAdvertiseOutstandingList',
);
export const fetchDiscountList = createAction<Sends<'fetchDiscountList'>>('FetchDiscountList');
export const fetchProductSuggestions = createAction<
  Asks<'fetchProductSuggestionList'> &
    Place &
    Page & { filter_tag?: string; business_areas?: readonly string[]; isFromHome?: boolean }
>('CLIENT_FETCH_PRODUCT_SUGGESTION');
export const fetchProductDiscounts = createAction<
  Asks<'fetchProductDiscountList'> & Place & Page & { business_area?: string }
>('CLIENT_FETCH_PRODUCT_DISCOUNT');
/**
 * Has `page` and `count` instead of the fields of `Page`. They go out as `page_number` and
 * `page_count`, and a count of 0 becomes 20.
 */
export const fetchProductFavorites = createAction<
  Asks<'fetchProductFavoriteList'> & Place & { page: number; count?: number }
>('CLIENT_FETCH_PRODUCT_FAVORITE');
/**
 * When `return_all` is left out, it is sent as true.
 */
export const clientViewBusinessDetail = createAction<
  Asks<'clientGetDetailBusiness'> & { business_id?: string; return_all?: boolean } & Fields
>('CLIENT_DETAIL_BUSINESS');
export const fetchProductListInBusiness = createAction<Sends<'fetchProductsInBusiness'>>('CLIENT_GET_PRODUCT_LIST');

/** What a customer looks for. */
export interface ProductSearch extends Page {
  /**
   * Goes out as `search_text`.
   */
  keyword?: string;
  location?: Place | null;
  /**
   * The filters are nested here, but the request has its own form: province 11 with the districts
   * 1 and 2 becomes `areas: [{ country: 1, specific_areas: [{ province: 11, districts: [1, 2] }]
   * }]`.
   */
  option?: {
    /**
     * `unknown` means that the compiler checks nothing about the value, here and in the filters
     * below, so a wrong form goes unnoticed until the request is built or answered.
     */
    distance_from_me?: unknown;
    /** A province, with the chosen districts. */
    districts?: { id?: string | number; children?: readonly { id: string | number }[] } | null;
    time_areas?: unknown;
    business_areas?: unknown;
    number_of_stars?: unknown;
    utilities?: unknown;
  } | null;
  search_type?: string;
  parent_business_id?: string;
}
/**
 * Without page fields, page 1 with 20 entries is asked for.
 */
export const searchProduct = createAction<Asks<'searchProduct'> & ProductSearch>('SEARCH_PRODUCT');
export const searchSuggestion = createAction<
  Asks<'searchSuggestion'> & { keyword: string; search_type?: string; parent_business_id?: string }
>('CLIENT_SEARCH_SUGGESTION');
/** Brings the stored words back. */
export const getRecentSearchList = createAction<{ callback?: undefined }>('CLIENT_GET_RECENT_SEARCH_LIST');
export const clientSearchNearBy = createAction<
  Asks<'nearByBusiness'> &
    Place & {
      business_area?: string;
      /**
       * A pair of its own beside the coordinates of `Place`, so one search can carry two
       * positions.
       */
      user_latitude?: number;
      user_longitude?: number;
      distance?: number;
      keyword?: string;
      parent_business_id?: string;
    }
>('CLIENT_SEARCH_NEAR_BY');

export const fetchClientNewFeedList = createAction<
  Asks<'fetchNewFeedData'> & Page & { business_areas?: readonly string[] }
>('CLIENT_FETCH_BUSINESS_NEW_FEED');
export const fetchUserNewFeedList = createAction<Asks<'fetchUserNewFeedData'> & Page & { uid: string }>(
  'CLIENT_FETCH_USER_NEW_FEED_LIST',
);
export const clientLikeNewFeed = createAction<Asks<'clientLikeNewFeed'> & { review_id: string }>(
  'CLIENT_LIKE_NEW_FEED',
);
export const clientUnLikeNewFeed = createAction<Asks<'clientUnLikeNewFeed'> & { review_id: string }>(
  'CLIENT_UN_LIKE_NEW_FEED',
);
/**
 * There is nothing to fill in, but the payload type is still an object, so it is dispatched with
 * `{}` when no callback is needed.
 */
export const fetchAdvertiseBanner = createAction<Asks<'fetchAdvertiseBanner'>>('FetchAdvertiseBanner');
export const fetchAdvertiseFeatured = createAction<Sends<'fetchAdvertiseFeatured'>>('FetchAdvertiseFeatured');
export const announcementClientDetail =
  createAction<Sends<'clientFetchAnnouncementDetail'>>('announcementClientDetail');
export const clientReport = createAction<Sends<'clientReport'>>('ClientReport');

// --- Bookings, products and vouchers ---

export const fetchClientBookingDetail = createAction<Asks<'fetchBookingDetail'> & { booking_id: string }>(
  'CLIENT_FETCH_BOOKING_DETAIL',
);

/**
 * All fields are optional, so the compiler accepts a booking without a product, a date or a
 * person. Whoever fills in the form has to see that it is complete.
 */
export interface NewBooking {
  product_id?: string;
  number_of_adults?: number;
  number_of_child?: number;
  arrival_date?: string;
  /**
   * A time of day as text, such as '12:00'.
   */
  arrival_time?: string;
  voucher_id?: string;
  use_points?: number;
  booking_person_name?: string;
  booking_person_phone?: string;
  note?: string;
  reward_ids?: readonly string[];
  order_id?: string;
  order_data?: readonly object[];
  payment_method?: string;
  booking_at?: string;
}
export const clientCreateBooking = createAction<Asks<'createBooking'> & NewBooking>('CLIENT_CREATE_BOOKING');
/**
 * The page number also tells the slice how to take the answer: with `page_number: 1` it is stored
 * with `isFirst: true`.
 */
export const fetchClientBookings = createAction<Sends<'fetchBookingList'>>('FETCH_CLIENT_BOOKING_LIST');
/**
 * `Known` names the fields that go out. Another one, such as `other: 1`, is accepted in the
 * request but dropped before sending, so a new field needs a change in the worker too.
 */
export const clientCancelBooking =
  createAction<
    Sends<'clientCancelBooking', { booking_id: string; cancel_reason?: string; cancel_reason_type?: string }>
  >('CLIENT_BOOKING_CANCEL');

export const fetchVouchers = createAction<Sends<'fetchVoucherList'>>('CLIENT_FETCH_VOUCHERS');
/**
 * When both ids are given, only the product's is sent: code 'A' with product 'table' and business
 * 'shop' goes out without the shop.
 */
export const getVoucherByCode = createAction<
  Asks<'getVoucherByCode'> & { code: string; product_id?: string; business_id?: string }
>('CLIENT_GET_VOUCHER_BY_CODE');
/**
 * `voucherId` is sent as `voucher_id`, so the payload can't be forwarded as it is.
 */
export const clientFetchVoucherDetail = createAction<Asks<'fetchVoucherDetail'> & { voucherId: string }>(
  'CLIENT_FETCH_VOUCHER_DETAIL',
);
export const clientFetchStampList = createAction<
  Asks<'fetchStampList'> &
    Page & { business_id?: string; booking_id?: string; order_id?: string; order_data?: readonly object[] }
>('CLIENT_FETCH_STAMP_LIST');
export const clientFetchListVoucherOrder =
  createAction<Sends<'clientFetchListVoucherOrder'>>('ClientFetchListVoucherOrder');

/**
 * Without a `source`, the request says `view_source: 'customer'`.
 */
export const fetchProductDetail = createAction<
  Asks<'fetchProductDetail'> & Place & { productId: string; source?: string }
>('CLIENT_PRODUCT_DETAIL');
export const fetchProductBookingDetail = createAction<
  Asks<'fetchBookingProductDetail'> & Place & { productId: string; order_id?: string }
>('CLIENT_PRODUCT_BOOKING_DETAIL');
/**
 * Takes the whole product although only its id is sent, because the slice gets the product
 * together with the new state.
 */
export const favoriteProduct = createAction<Asks<'requestProductFavorite'> & { product: ProductModel }>(
  'CLIENT_PRODUCT_FAVORITE',
);
export const unfavoriteProduct = createAction<Asks<'requestProductUnFavorite'> & { product: ProductModel }>(
  'CLIENT_PRODUCT_UNFAVORITE',
);
export const productViewed = createAction<Asks<'requestProductViewed'> & { productId: string }>(
  'CLIENT_PRODUCT_VIEWED',
);
/**
 * The request also gets `only_include_allow_booking: true`, which the payload doesn't show.
 */
export const fetchProductsByVoucherId = createAction<
  Asks<'fetchProductByVoucherId'> & Place & Page & { voucher_id: string }
>('FETCH_PRODUCTS_BY_VOUCHER_ID');
export const fetchPaymentMethodList = createAction<Asks<'fetchPaymentMethodList'> & { order_id?: string }>(
  'fetchPaymentMethodList',
);

// --- Reviews ---

/** `imagesSelected` are the pictures in the order of the form. */
type EditedReview = Fields & {
  /**
   * Trimmed before it is sent: ' Good ' goes out as 'Good'.
   */
  message?: string;
  images?: readonly UploadFile[];
  imagesSelected?: readonly UploadFile[];
};

/**
 * Takes only a page; the page size of 20 is added when the request is built. The list of rated
 * bookings below works the same way.
 */
export const fetchClientBookNotRatedYetList = createAction<Asks<'fetchClientBookNotRatedYetList'> & { page: number }>(
  'CLIENT_BOOK_NOTE_RATE_YET',
);
export const fetchClientBookRatedList = createAction<Asks<'fetchClientBookRatedList'> & { page: number }>(
  'CLIENT_BOOK_RATED_LIST',
);
/**
 * Empty lists, such as a `menu_review` without entries, are left out of the new review.
 */
export const clientCreateBookRateComment = createAction<Asks<'createBookRateComment'> & { request: EditedReview }>(
  'CLIENT_CREATE_BOOK_RATE_COMMENT',
);
/**
 * The answer is stored twice: in the client slice, and in the business slice's review list under
 * its `review_id`.
 */
export const clientUpdateBookRateComment = createAction<Asks<'updateBookRateComment'> & { request: EditedReview }>(
  'CLIENT_UPDATE_BOOK_RATE_COMMENT',
);
export const clientDeleteBookRateComment = createAction<Asks<'deleteBookRateComment'> & { review_id: string }>(
  'CLIENT_DELETE_BOOK_RATE_COMMENT',
);
export const fetchClientBusinessRateList = createAction<Sends<'fetchClientBusinessRateList'>>(
  'CLIENT_FETCH_BUSINESS_RATE_LIST',
);
export const fetchClientProductRateList = createAction<Sends<'fetchClientProductRateList'>>(
  'CLIENT_FETCH_PRODUCT_RATE_LIST',
);

// --- The person's account ---

export const fetchProfileWithPhone = createAction<
  Asks<'fetchProfileWithPhone'> & { phone: string; business_id?: string }
>('FETCH_PROFILE_WITH_PHONE');
/**
 * As with products, the id is sent and the whole business goes to the slice.
 */
export const favoriteBusiness = createAction<Asks<'favouriteBusiness'> & { business: BusinessModel }>(
  'FAVOURITE_BUSINESS',
);
export const unFavoriteBusiness = createAction<Asks<'unFavouriteBusiness'> & { business: BusinessModel }>(
  'UN_FAVOURITE_BUSINESS',
);
/**
 * `isClear` isn't sent; it reaches the slice with the businesses. Without a page size, 999,999
 * entries are asked for, so that one page holds the list.
 */
export const fetchListFavoriteBusiness = createAction<
  Asks<'fetchFavouriteBusinessList'> & Page & { isClear?: boolean }
>('FAVOURITE_BUSINESS_LIST');
/**
 * An answer without favourites counts too: `{}` is stored as an empty list of businesses with
 * `isClear: true`.
 */
export const fetchDataMore = createAction<Asks<'fetchMoreData'> & Place>('FETCH_MORE_DATA');
export const saveVoucher = createAction<Asks<'requestSaveVoucher'> & { voucher_id: string }>('CLIENT_SAVE_VOUCHER');
/**
 * `under_expired` is sent and is also handed to the slice beside the answer.
 */
export const fetchSavedVoucherList = createAction<Asks<'fetchSavedListVoucher'> & Page & { under_expired?: boolean }>(
  'CLIENT_SAVED_VOUCHER_LIST',
);
export const fetchBusinessListByPointUse = createAction<Asks<'fetchBusinessByPoint'> & Page & { keyword?: string }>(
  'CLIENT_FETCH_USER_POINT_BUSINESS_LIST',
);
export const fetchPointHistory = createAction<Asks<'fetchPointHistory'> & Page & { business_id: string }>(
  'CLIENT_FETCH_POINT_HISTORY',
);
export const followUser = createAction<Asks<'clientFollowUser'> & { uid: string }>('CLIENT_FOLLOW_USER');
export const unFollowUser = createAction<Asks<'clientUnFollowUser'> & { uid: string }>('CLIENT_UNFOLLOW_USER');
export const fetchListFollower = createAction<Asks<'clientFetchListFollower'> & Page & { uid: string }>(
  'CLIENT_FETCH_LIST_FOLLOWER',
);
export const fetchListFollowing = createAction<Asks<'clientFetchListFollowing'> & Page & { uid: string }>(
  'CLIENT_FETCH_LIST_FOLLOWING',
);
/** The callback gets the list of businesses. */
export const fetchStampTickBusiness = createAction<{
  request: Fields;
  /**
   * Written out instead of using `Sends`, because the callback gets the inner `businesses` and not
   * the whole answer; when there is no data, it gets an empty list.
   */
  callback?: WorkerCallback<readonly BusinessModel[] | null | undefined>;
}>('fetchStampTickBusiness');
export const fetchStampTickHistory = createAction<Sends<'fetchStampTickHistory'>>('fetchStampTickHistory');
export const clientBlockUser = createAction<Sends<'clientBlockUser'>>('ClientBlockUser');
export const clientUnBlockUser = createAction<Sends<'clientUnBlockUser'>>('ClientUnBlockUser');
export const clientGetBlockedUserList = createAction<Sends<'clientGetBlockedUserList'>>('ClientGetBlockedUserList');
export const updateGuestProfile = createAction<Sends<'updateGuestProfile'>>('UpdateGuestProfile');
