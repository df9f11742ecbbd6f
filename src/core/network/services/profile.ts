import { unread } from '../shapes';
import { ClientPath } from './client';
import { Service } from './Service';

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
  updateGuestProfile = this.post(ProfilePath.UPDATE_GUEST_PROFILE);
  updateUserSetting = this.post(ProfilePath.UPDATE_USER_SETTING);
  fetchGeneral = this.post(ProfilePath.GENERAL);
  fetchProfileWithPhone = this.post(ProfilePath.FETCH_PROFILE_WITH_PHONE);
  fetchMoreData = this.post(ProfilePath.FETCH_MORE_DATA);
  clientSetReferralCode = this.post<{ refer_code: string }>(ProfilePath.CLIENT_SET_REFERRAL_CODE).answers(unread);
  clientFetchReferralCode = this.call(ProfilePath.CLIENT_FETCH_REFERRAL_CODE);
  fetchLocalize = this.post(ProfilePath.FETCH_LOCALIZE);
  fetchTovikSupporterList = this.call(ProfilePath.FETCH_TOVIK_SUPPORT);
  searchUsersByPhones = this.post(ProfilePath.SEARCH_USERS_BY_PHONES);
  searchCustomerByPhones = this.post(ProfilePath.SEARCH_CUSTOMER_BY_PHONES);

  // --- Favourites ---

  favouriteBusiness = this.post(ProfilePath.ACCOUNT_FAVORITE_BUSINESS);
  unFavouriteBusiness = this.post(ProfilePath.ACCOUNT_UN_FAVORITE_BUSINESS);
  fetchFavouriteBusinessList = this.post(ProfilePath.FETCH_FAVOURITE_BUSINESS_LIST);
  requestProductFavorite = this.post(ClientPath.CLIENT_PRODUCT_FAVORITE);
  requestProductUnFavorite = this.post(ClientPath.CLIENT_PRODUCT_UNFAVORITE);
  fetchProductFavoriteList = this.post(ClientPath.CLIENT_FETCH_PRODUCT_FAVORITE);

  // --- Vouchers ---

  requestSaveVoucher = this.post(ProfilePath.CLIENT_SAVE_VOUCHER);
  fetchSavedListVoucher = this.post(ProfilePath.FETCH_SAVED_VOUCHER_LIST);

  // --- Points ---

  fetchBusinessByPoint = this.post(ProfilePath.FETCH_BUSINESS_BY_POINT);
  fetchPointHistory = this.post(ProfilePath.FETCH_POINT_HISTORY);

  // --- Stamps ---

  fetchStampTickBusiness = this.post(ProfilePath.FETCH_STAMP_TICK_BUSINESS);
  fetchStampTickHistory = this.post(ProfilePath.FETCH_STAMP_TICK_HISTORY);
  fetchBusinessStampInfo = this.post(ProfilePath.FETCH_BUSINESS_STAMP_INFO);

  // --- Follows ---

  clientFollowUser = this.post(ProfilePath.CLIENT_FOLLOW_USER);
  clientUnFollowUser = this.post(ProfilePath.CLIENT_UNFOLLOW_USER);
  clientFetchListFollower = this.post(ProfilePath.CLIENT_FETCH_LIST_FOLLOWER);
  clientFetchListFollowing = this.post(ProfilePath.CLIENT_FETCH_LIST_FOLLOWING);

  // --- Blocks ---

  clientBlockUser = this.post(ProfilePath.CLIENT_BLOCK_USER);
  clientUnBlockUser = this.post(ProfilePath.CLIENT_UNBLOCK_USER);
  clientGetBlockedUserList = this.post(ProfilePath.CLIENT_USER_BLOCKED_LIST);

  // --- Addresses ---

  createAddress = this.post(ProfilePath.CREATE_ADDRESS);
  updateAddress = this.post(ProfilePath.UPDATE_ADDRESS);
  deleteAddress = this.post(ProfilePath.DELETE_ADDRESS);
  fetchAddressDetail = this.post(ProfilePath.FETCH_ADDRESS_DETAIL);
  fetchAddressList = this.call(ProfilePath.FETCH_ADDRESS_LIST);
}
