import type { AnonymousProfileAnswer, AnonymousProfileListAnswer } from '../answers/anonymousProfiles';
import type {
  FollowAnswer,
  FolloweesAnswer,
  FollowersAnswer,
  FriendListsAnswer,
  FriendSuggestionsAnswer,
  PeopleNearbyAnswer,
} from '../answers/friends';
import type { GeneralAnswer } from '../answers/general';
import type { DynamicLinkAnswer } from '../answers/links';
import type {
  AccountSettings,
  ContactSyncAnswer,
  ProfileRecord,
  ProfileVisitsAnswer,
  StatusAnswer,
  TranslationLanguagesAnswer,
  VisitorMessagesAnswer,
} from '../answers/profiles';
import { ChatPath } from './chat';
import { Service } from './Service';

export const SocialPath = {
  FETCH_GENERAL: 'general',
  FETCH_LOCALIZE: 'get-localize',
  FETCH_TRANSLATION_LANGUAGES: 'translation/target-translation-languages',
  ACCEPT_REQUEST_ADD_FRIEND: 'friend/accept',
  BLOCK_FRIEND: 'friend/block',
  CANCEL_REQUEST_ADD_FRIEND: 'friend/cancel',
  DELETE_FRIEND: 'friend/delete',
  FRIEND_FOLLOW: 'friend/follow',
  FETCH_FRIEND_AND_REQUEST_LIST: 'friend/friend-and-request-list',
  FRIEND_KNOCK: 'friend/knock',
  FETCH_USER_FRIEND_LIST: 'friend/list',
  FETCH_SEARCH_FRIEND_BLOCKED: 'friend/list/blocking',
  FRIEND_FOLLOWER_LIST: 'friend/list/follower',
  FRIEND_FOLLOWING_LIST: 'friend/list/following',
  FETCH_SEARCH_FRIEND_FOLLOWING: 'friend/list/following',
  FETCH_SEARCH_FRIEND_REQUEST: 'friend/list/request',
  FETCH_FRIEND_SUGGESTION: 'friend/list/suggestion',
  FETCH_SEARCH_FRIEND_SUGGESTION: 'friend/list/suggestion',
  REJECT_REQUEST_ADD_FRIEND: 'friend/reject',
  SEND_ADD_FRIEND_REQUEST: 'friend/request',
  SEARCH_FRIEND_BY_LOCATION: 'friend/search',
  FETCH_SEARCH_FRIEND: 'friend/search/phone',
  UNBLOCK_FRIEND: 'friend/unblock',
  FRIEND_UNFOLLOW: 'friend/unfollow',
  REMOVE_SUGGESTION: 'friend/unsuggest',
  UPDATE_SHOPPING_MALL: 'account/create-shopping-mall',
  UPDATE_STATUS: 'account/create-status',
  VISITOR_MESSAGE_CREATE: 'account/create-visitor-message',
  VISITOR_MESSAGE_DELETE: 'account/delete-visitor-message',
  GET_BUSINESSES_BY_USER: 'account/get-businesses',
  FETCH_TOVIK_ORDER: 'account/get-tovik-order',
  GET_SHOPPING_MALL: 'account/get-shopping-mall',
  VISIT_PROFILE_LIST: 'account/list-view-log',
  VISITOR_MESSAGE_LIST: 'account/list-visitor-message',
  REMOVE_LOCATION: 'account/location/remove',
  UPDATE_LOCATION: 'account/location/update',
  FETCH_USER_PROFILE: 'account/profile',
  UPDATE_ACCOUNT_PROFILE: 'account/profile/update',
  REFERRAL_CODE: 'account/refer',
  SEARCH_USER_BY_PHONE: '/account/search-by-phones',
  UPDATE_USER_SETTING: 'account/setting/update',
  SYNC_CONTACTS: 'account/sync/contact',
  UPDATE_COUNTRY: 'account/update-country',
  UPDATE_CLEAR_DATA: 'account/update-need-clear-data',
  UPDATE_TARGET_LANGUAGE: 'account/update-target-language',
  VISIT_PROFILE: 'account/visit',
  CREATE_PROFILE_ANONYMOUS: 'profile-anonymous/create',
  DELETE_PROFILE_ANONYMOUS: 'profile-anonymous/delete',
  FETCH_PROFILE_ANONYMOUS_LIST: 'profile-anonymous/get-list-profile-anonymous',
  FETCH_MULTIPLE_PROFILE_ANONYMOUS_DETAIL: 'profile-anonymous/get-multiple-profile-anonymous-detail',
  FETCH_PROFILE_ANONYMOUS_DETAIL: 'profile-anonymous/get-profile-anonymous-detail',
  UPDATE_PROFILE_ANONYMOUS: 'profile-anonymous/update',
  AUTOCOMPLETE_PLACE: '/address/autocomplete-place',
  CREATE_ADDRESS: 'address/create',
  DELETE_ADDRESS: 'address/delete',
  FETCH_ADDRESS_DETAIL: 'address/detail',
  FETCH_ADDRESS_LIST: 'address/list',
  PLACE_DETAIL: '/address/place-detail',
  REVERSE_GEOCODE: '/address/reverse-geocode',
  UPDATE_ADDRESS: 'address/update',
  ADMIN_SETTLEMENT_ACCOUNT_CREATE: 'bank/account/create',
  ADMIN_SETTLEMENT_ACCOUNT_DELETE: 'bank/account/delete',
  ADMIN_SETTLEMENT_ACCOUNT_DETAIL: 'bank/account/detail',
  ADMIN_SETTLEMENT_ACCOUNT_LIST: 'bank/account/list',
  ADMIN_SETTLEMENT_ACCOUNT_UPDATE: 'bank/account/update',
  FETCH_BANK_LIST: 'bank/list',
  WALLET_TOKEN_DETAIL: 'wallet-token/detail',
  WALLET_DEPOSIT_TOKEN: 'wallet-token/preview-deposit-token',
  WALLET_TOKEN_TRANSACTION_HISTORY: 'wallet-token/transaction-history',
  WALLET_VERIFY_PAYMENT: 'iap/verify',
  STICKER_BUY: 'sticker/buy',
  FETCH_STICKER_LIST: 'sticker/filter-sticker/list',
  USER_STICKER_HISTORY_LIST: 'sticker/history/list',
  STICKER_PRE_RECEIVE: 'sticker/pre-receive',
  STICKER_RECEIVE: 'sticker/receive',
  USER_STICKER_LIST: 'sticker/user-sticker/list',
  CREATE_TOVIK_DYNAMIC_LINK: 'dynamic-link/tovik/create-with-session',
} as const;

export class SocialApiImpl extends Service {
  // --- Start-up, localisation and translation ---

  fetchGeneral = this.post<object, GeneralAnswer>(SocialPath.FETCH_GENERAL);
  fetchLocalize = this.post(SocialPath.FETCH_LOCALIZE);
  fetchTranslationLanguages = this.call<TranslationLanguagesAnswer>(SocialPath.FETCH_TRANSLATION_LANGUAGES);

  // --- Friends ---

  acceptRequestAddFriend = this.post(SocialPath.ACCEPT_REQUEST_ADD_FRIEND);
  blockFriend = this.post<object, ProfileRecord>(SocialPath.BLOCK_FRIEND);
  cancelRequestAddFriend = this.post(SocialPath.CANCEL_REQUEST_ADD_FRIEND);
  deleteFriend = this.post(SocialPath.DELETE_FRIEND);
  followFriend = this.post<object, FollowAnswer>(SocialPath.FRIEND_FOLLOW);
  fetchFriendAndRequestList = this.call<FriendListsAnswer>(SocialPath.FETCH_FRIEND_AND_REQUEST_LIST);
  knockFriend = this.post(SocialPath.FRIEND_KNOCK);
  fetchUserFriendList = this.call<ProfileRecord[]>(SocialPath.FETCH_USER_FRIEND_LIST);
  fetchUserFriendListBlocked = this.call<ProfileRecord[]>(SocialPath.FETCH_SEARCH_FRIEND_BLOCKED);
  fetchFollowerList = this.post<object, FollowersAnswer>(SocialPath.FRIEND_FOLLOWER_LIST);
  fetchFollowingList = this.post<object, FolloweesAnswer>(SocialPath.FRIEND_FOLLOWING_LIST);
  fetchUserFriendListFollowing = this.call<FolloweesAnswer>(SocialPath.FETCH_SEARCH_FRIEND_FOLLOWING);
  fetchUserFriendListRequest = this.call<ProfileRecord[]>(SocialPath.FETCH_SEARCH_FRIEND_REQUEST);
  fetchFriendSuggestion = this.post<object, FriendSuggestionsAnswer>(SocialPath.FETCH_FRIEND_SUGGESTION);
  fetchUserFriendListSuggestion = this.call<FriendSuggestionsAnswer>(SocialPath.FETCH_SEARCH_FRIEND_SUGGESTION);
  rejectRequestAddFriend = this.post(SocialPath.REJECT_REQUEST_ADD_FRIEND);
  sendUserFriendRequest = this.post<object, ProfileRecord>(SocialPath.SEND_ADD_FRIEND_REQUEST);
  searchMemberByLocation = this.post<object, PeopleNearbyAnswer>(SocialPath.SEARCH_FRIEND_BY_LOCATION);
  searchFriends = this.post<object, ProfileRecord>(SocialPath.FETCH_SEARCH_FRIEND);
  unblockRequestFriend = this.post<object, ProfileRecord>(SocialPath.UNBLOCK_FRIEND);
  unfollowFriend = this.post<object, FollowAnswer>(SocialPath.FRIEND_UNFOLLOW);
  removeFriendSuggestion = this.post(SocialPath.REMOVE_SUGGESTION);
  updateFriendShip = this.post<object, ProfileRecord>(ChatPath.UPDATE_NICKNAME);

  // --- Account ---

  updateShoppingMallSetting = this.post(SocialPath.UPDATE_SHOPPING_MALL);
  updateStatus = this.post<object, StatusAnswer>(SocialPath.UPDATE_STATUS);
  visitorMessageCreate = this.post<object, StatusAnswer>(SocialPath.VISITOR_MESSAGE_CREATE);
  deleteVisitorMessage = this.post(SocialPath.VISITOR_MESSAGE_DELETE);
  fetchBusinessesByUser = this.call(SocialPath.GET_BUSINESSES_BY_USER);
  fetchTovikOrder = this.post(SocialPath.FETCH_TOVIK_ORDER);
  fetchShoppingMallSetting = this.call(SocialPath.GET_SHOPPING_MALL);
  visitProfileList = this.post<object, ProfileVisitsAnswer>(SocialPath.VISIT_PROFILE_LIST);
  visitorMessageList = this.post<object, VisitorMessagesAnswer>(SocialPath.VISITOR_MESSAGE_LIST);
  removeLocation = this.post(SocialPath.REMOVE_LOCATION);
  updateLocation = this.post(SocialPath.UPDATE_LOCATION);
  fetchUserProfile = this.post<object, ProfileRecord>(SocialPath.FETCH_USER_PROFILE);
  updateUserProfile = this.post<object, ProfileRecord>(SocialPath.UPDATE_ACCOUNT_PROFILE);
  referralCode = this.post<object, ProfileRecord>(SocialPath.REFERRAL_CODE);
  searchUsersByPhones = this.post(SocialPath.SEARCH_USER_BY_PHONE);
  accountSettingUpdate = this.post<object, AccountSettings>(SocialPath.UPDATE_USER_SETTING);
  syncContacts = this.post<object, ContactSyncAnswer>(SocialPath.SYNC_CONTACTS);
  updateCountry = this.post<object, ProfileRecord>(SocialPath.UPDATE_COUNTRY);
  updateNeedClear = this.post(SocialPath.UPDATE_CLEAR_DATA);
  updateTargetLanguage = this.post<object, ProfileRecord>(SocialPath.UPDATE_TARGET_LANGUAGE);
  visitProfile = this.post(SocialPath.VISIT_PROFILE);

  // --- Anonymous profiles ---

  createProfileAnonymous = this.post<object, AnonymousProfileAnswer>(SocialPath.CREATE_PROFILE_ANONYMOUS);
  deleteProfileAnonymous = this.post(SocialPath.DELETE_PROFILE_ANONYMOUS);
  fetchProfileAnonymousList = this.call<AnonymousProfileListAnswer>(SocialPath.FETCH_PROFILE_ANONYMOUS_LIST);
  fetchMultipleAnonymousDetail = this.post(SocialPath.FETCH_MULTIPLE_PROFILE_ANONYMOUS_DETAIL);
  fetchProfileAnonymousDetail = this.post<object, AnonymousProfileAnswer>(SocialPath.FETCH_PROFILE_ANONYMOUS_DETAIL);
  updateProfileAnonymous = this.post<object, AnonymousProfileAnswer>(SocialPath.UPDATE_PROFILE_ANONYMOUS);

  // --- Addresses and places ---

  placeAutoComplete = this.post(SocialPath.AUTOCOMPLETE_PLACE);
  createAddress = this.post(SocialPath.CREATE_ADDRESS);
  deleteAddress = this.post(SocialPath.DELETE_ADDRESS);
  fetchAddressDetail = this.post(SocialPath.FETCH_ADDRESS_DETAIL);
  fetchAddressList = this.call(SocialPath.FETCH_ADDRESS_LIST);
  getPlaceDetail = this.post(SocialPath.PLACE_DETAIL);
  fetchReverseGeoCode = this.post(SocialPath.REVERSE_GEOCODE);
  updateAddress = this.post(SocialPath.UPDATE_ADDRESS);

  // --- Settlement accounts and banks ---

  createSettlementAccount = this.post(SocialPath.ADMIN_SETTLEMENT_ACCOUNT_CREATE);
  deleteSettlementAccount = this.post(SocialPath.ADMIN_SETTLEMENT_ACCOUNT_DELETE);
  fetchSettlementAccountDetail = this.post(SocialPath.ADMIN_SETTLEMENT_ACCOUNT_DETAIL);
  fetchSettlementAccountList = this.post(SocialPath.ADMIN_SETTLEMENT_ACCOUNT_LIST);
  updateSettlementAccount = this.post(SocialPath.ADMIN_SETTLEMENT_ACCOUNT_UPDATE);
  fetchBankList = this.call(SocialPath.FETCH_BANK_LIST);

  // --- Point wallet and purchase verification ---

  fetchWalletDetail = this.post(SocialPath.WALLET_TOKEN_DETAIL);
  fetchWalletDepositToken = this.call(SocialPath.WALLET_DEPOSIT_TOKEN);
  fetchWalletHistory = this.post(SocialPath.WALLET_TOKEN_TRANSACTION_HISTORY);
  verifyWalletPayment = this.post(SocialPath.WALLET_VERIFY_PAYMENT);

  // --- Stickers ---

  buyUserSticker = this.post(SocialPath.STICKER_BUY);
  fetchStickerList = this.call(SocialPath.FETCH_STICKER_LIST);
  fetchUserStickerHistoryList = this.post(SocialPath.USER_STICKER_HISTORY_LIST);
  preReceiveSticker = this.post(SocialPath.STICKER_PRE_RECEIVE);
  receiveSticker = this.post(SocialPath.STICKER_RECEIVE);
  fetchUserStickerList = this.call(SocialPath.USER_STICKER_LIST);

  // --- Dynamic links ---

  createTovikDynamicLink = this.post<object, DynamicLinkAnswer>(SocialPath.CREATE_TOVIK_DYNAMIC_LINK, {
    timeout: 5000,
  });
}
