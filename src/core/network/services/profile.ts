/*
 * Binds the account endpoints to the members of one service: profile, favourites, vouchers,
 * points, stamps, follows, blocks and addresses. A path goes into the inherited `post`, or into
 * `call` where no request fields are declared, and `answers` names the shape that comes back. That
 * shape may be wrapped in `orMessage`, or given as `anything` or `unread`; a member that ends at
 * the path declares none. Product favourites take their paths from `ClientPath`, but still go
 * through the client that this instance was built with.
 */
import {
  FavouritesAnswer,
  FollowedShopsAnswer,
  GuestProfileAnswer,
  SavedVouchersAnswer,
  StampShopsAnswer,
} from '../answers/customers';
import { ProductsAnswer } from '../answers/products';
import { anything, orMessage, unread } from '../shapes';
import type { Fields, Page } from './businessRequests';
import { ClientPath } from './clientPath';
import { Service } from './Service';

/**
 * Some paths start with a slash and others don't; `post` and `call` receive them exactly as
 * written here. Keep an entry's form when changing the rest of it.
 */
export const ProfilePath = {
  FETCH_PROFILE: 'account/profile',
  UPDATE_PROFILE: 'account/profile/update',
  UPDATE_GUEST_PROFILE: 'account/profile/anonymous-update',
  UPDATE_USER_SETTING: 'account/setting/update',
  GENERAL: 'general',
  FETCH_PROFILE_WITH_PHONE: 'account/search-by-phone',
  FETCH_MORE_DATA: 'account/more',
  CLIENT_SET_REFERRAL_CODE: '/account/refer',
  CLIENT_FETCH_REFERRAL_CODE: '/account/refer-info',
  FETCH_LOCALIZE: 'get-localize',
  FETCH_TOVIK_SUPPORT: '/account/profile/tovik-supporters',
  SEARCH_USERS_BY_PHONES: '/account/search-by-phones',
  SEARCH_CUSTOMER_BY_PHONES: '/account/search-by-phones-for-customer',
  ACCOUNT_FAVORITE_BUSINESS: 'favorite/business/follow',
  ACCOUNT_UN_FAVORITE_BUSINESS: 'favorite/business/unfollow',
  FETCH_FAVOURITE_BUSINESS_LIST: 'favorite/business/following-list',
  CLIENT_SAVE_VOUCHER: 'favorite/voucher/save',
  FETCH_SAVED_VOUCHER_LIST: 'favorite/saved-voucher/list',
  FETCH_BUSINESS_BY_POINT: 'user-point/accumulated-businesses',
  FETCH_POINT_HISTORY: 'user-point/histories',
  FETCH_STAMP_TICK_BUSINESS: 'stamp/stamp-tick-businesses',
  FETCH_STAMP_TICK_HISTORY: 'stamp/business-stamp-history',
  FETCH_BUSINESS_STAMP_INFO: 'stamp/business-stamp-info',
  CLIENT_FOLLOW_USER: 'follow-user/follow',
  CLIENT_UNFOLLOW_USER: 'follow-user/unfollow',
  CLIENT_FETCH_LIST_FOLLOWER: 'follow-user/followers',
  CLIENT_FETCH_LIST_FOLLOWING: 'follow-user/followings',
  CLIENT_BLOCK_USER: '/account/block',
  CLIENT_UNBLOCK_USER: '/account/unblock',
  CLIENT_USER_BLOCKED_LIST: '/account/block-list',
  CREATE_ADDRESS: 'address/create',
  UPDATE_ADDRESS: 'address/update',
  DELETE_ADDRESS: 'address/delete',
  FETCH_ADDRESS_DETAIL: 'address/detail',
  FETCH_ADDRESS_LIST: 'address/list',
} as const;

export class ProfileApisImpl extends Service {
  // --- Profile ---

  fetchProfile = this.post(ProfilePath.FETCH_PROFILE);
  updateProfile = this.post(ProfilePath.UPDATE_PROFILE);
  /**
   * A guest's profile has an endpoint and a declared answer of its own; `updateProfile` declares
   * neither its request nor its answer.
   */
  updateGuestProfile = this.post<Fields>(ProfilePath.UPDATE_GUEST_PROFILE).answers(orMessage(GuestProfileAnswer));
  updateUserSetting = this.post(ProfilePath.UPDATE_USER_SETTING);
  fetchGeneral = this.post(ProfilePath.GENERAL);
  fetchProfileWithPhone = this.post<Fields>(ProfilePath.FETCH_PROFILE_WITH_PHONE).answers(anything);
  /**
   * In spite of its general name, this is declared to answer with `FavouritesAnswer`, so a change
   * to that shape reaches this call too.
   */
  fetchMoreData = this.post<Fields>(ProfilePath.FETCH_MORE_DATA).answers(orMessage(FavouritesAnswer));
  clientSetReferralCode = this.post<{ refer_code: string }>(ProfilePath.CLIENT_SET_REFERRAL_CODE).answers(unread);
  clientFetchReferralCode = this.call(ProfilePath.CLIENT_FETCH_REFERRAL_CODE).answers(anything);
  fetchLocalize = this.post(ProfilePath.FETCH_LOCALIZE);
  fetchTovikSupporterList = this.call(ProfilePath.FETCH_TOVIK_SUPPORT);
  /**
   * Searches by several phones, where `fetchProfileWithPhone` has the path for one. The next
   * member has a separate path for customers.
   */
  searchUsersByPhones = this.post(ProfilePath.SEARCH_USERS_BY_PHONES);
  searchCustomerByPhones = this.post(ProfilePath.SEARCH_CUSTOMER_BY_PHONES);

  // --- Favourites ---

  favouriteBusiness = this.post<{ business_id: string }>(ProfilePath.ACCOUNT_FAVORITE_BUSINESS).answers(anything);
  unFavouriteBusiness = this.post<{ business_id: string }>(ProfilePath.ACCOUNT_UN_FAVORITE_BUSINESS).answers(anything);
  fetchFavouriteBusinessList = this.post<Page>(ProfilePath.FETCH_FAVOURITE_BUSINESS_LIST).answers(
    orMessage(FollowedShopsAnswer),
  );
  /**
   * This and the next two members use `ClientPath`, yet `laterRegistry.ts` builds this class on
   * the profile client and `ClientApisImpl` on the business one. Moving them to that class would
   * send the requests through a client made from another URL.
   */
  requestProductFavorite = this.post<{ product_id: string }>(ClientPath.CLIENT_PRODUCT_FAVORITE).answers(unread);
  requestProductUnFavorite = this.post<{ product_id: string }>(ClientPath.CLIENT_PRODUCT_UNFAVORITE).answers(unread);
  fetchProductFavoriteList = this.post<Page & Fields>(ClientPath.CLIENT_FETCH_PRODUCT_FAVORITE).answers(
    orMessage(ProductsAnswer),
  );

  // --- Vouchers ---

  requestSaveVoucher = this.post<{ voucher_id: string }>(ProfilePath.CLIENT_SAVE_VOUCHER).answers(anything);
  fetchSavedListVoucher = this.post<Page & Fields>(ProfilePath.FETCH_SAVED_VOUCHER_LIST).answers(
    orMessage(SavedVouchersAnswer),
  );

  // --- Points ---

  fetchBusinessByPoint = this.post<Page & Fields>(ProfilePath.FETCH_BUSINESS_BY_POINT).answers(anything);
  fetchPointHistory = this.post<Page & Fields>(ProfilePath.FETCH_POINT_HISTORY).answers(anything);

  // --- Stamps ---

  fetchStampTickBusiness = this.post<Fields>(ProfilePath.FETCH_STAMP_TICK_BUSINESS).answers(
    orMessage(StampShopsAnswer),
  );
  /**
   * `anything` stands where a shape would, so this line names no fields of the answer, unlike
   * `fetchStampTickBusiness` with its `StampShopsAnswer`.
   */
  fetchStampTickHistory = this.post<Fields>(ProfilePath.FETCH_STAMP_TICK_HISTORY).answers(anything);
  fetchBusinessStampInfo = this.post(ProfilePath.FETCH_BUSINESS_STAMP_INFO);

  // --- Follows ---

  clientFollowUser = this.post<{ uid: string }>(ProfilePath.CLIENT_FOLLOW_USER).answers(anything);
  clientUnFollowUser = this.post<{ uid: string }>(ProfilePath.CLIENT_UNFOLLOW_USER).answers(anything);
  clientFetchListFollower = this.post<Page & Fields>(ProfilePath.CLIENT_FETCH_LIST_FOLLOWER).answers(anything);
  clientFetchListFollowing = this.post<Page & Fields>(ProfilePath.CLIENT_FETCH_LIST_FOLLOWING).answers(anything);

  // --- Blocks ---

  clientBlockUser = this.post<{ uid: string } & Fields>(ProfilePath.CLIENT_BLOCK_USER).answers(anything);
  /**
   * Unlike in `clientBlockUser`, the type here doesn't spell out `uid`, so the caller has to see
   * to the fields.
   */
  clientUnBlockUser = this.post<Fields>(ProfilePath.CLIENT_UNBLOCK_USER).answers(anything);
  clientGetBlockedUserList = this.post<Fields>(ProfilePath.CLIENT_USER_BLOCKED_LIST).answers(anything);

  // --- Addresses ---

  createAddress = this.post(ProfilePath.CREATE_ADDRESS);
  updateAddress = this.post(ProfilePath.UPDATE_ADDRESS);
  deleteAddress = this.post(ProfilePath.DELETE_ADDRESS);
  fetchAddressDetail = this.post(ProfilePath.FETCH_ADDRESS_DETAIL);
  /**
   * The list is fetched with `call` and declares no request; the other address members use `post`.
   */
  fetchAddressList = this.call(ProfilePath.FETCH_ADDRESS_LIST);
}
