/*
 * Declares the requests to the social server: friends, account, anonymous profiles, addresses,
 * settlement accounts, the point wallet, stickers and links. Each field of the class ties a path
 * to a request type and an answer shape, where these are given, through `post` or `call` inherited
 * from `Service`, and callers use the field like a method. The shapes from `../answers` are passed
 * to `answers` at run time, so they are imported as values and not with `type`. No field reads
 * another or keeps a result, so the class itself sets no order of calls.
 */
import { AddressAnswer, AddressListAnswer, PlaceDetail, type UserAddress } from '../answers/addresses';
import {
  AnonymousProfileAnswer,
  AnonymousProfileDetailAnswer,
  AnonymousProfileListAnswer,
} from '../answers/anonymousProfiles';
import {
  BankListAnswer,
  SettlementAccount,
  SettlementAccountListAnswer,
  type SettlementAccount as Account,
} from '../answers/bankAccounts';
import {
  FollowAnswer,
  FolloweesAnswer,
  FollowersAnswer,
  FriendListsAnswer,
  FriendSuggestionsAnswer,
  PeopleNearbyAnswer,
} from '../answers/friends';
import { GeneralAnswer } from '../answers/general';
import { DynamicLinkAnswer } from '../answers/links';
import { StickerTabList, UserStickerListAnswer } from '../answers/map';
import {
  ContactSyncAnswer,
  AccountSettings,
  ProfileRecord,
  ProfileVisitsAnswer,
  StatusAnswer,
  TranslationLanguagesAnswer,
  VisitorMessagesAnswer,
} from '../answers/profiles';
import { BusinessesAnswer, ShoppingMallSetting, TovikOrdersAnswer } from '../answers/shoppingMall';
import {
  PointDepositPreview,
  PointWalletAnswer,
  StickerHistoryAnswer,
  StickerReceipt,
  StickerReceiptCode,
} from '../answers/wallet';
import { orNull, unread } from '../shapes';
import { ChatPath } from './chat';
import type { PeopleNearbyRequest } from './nearbyRequests';
import { Service } from './Service';
import type { ShoppingMallChange, TovikOrderFilter } from './shoppingMallRequests';

/**
 * Two paths stand here twice: 'friend/list/following' and 'friend/list/suggestion'. In each pair
 * one name serves a typed, paged request and the other a plain `call`, so a changed path has to be
 * changed under both names. Some paths begin with a slash and others don't. Keep each as it is
 * unless you have checked how the client joins it to its base address. `as const` keeps every
 * value a literal type and makes the properties read-only for the compiler.
 */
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

/** `relationship` holds the ids of labels, joined by "_". */
export type FriendshipChange = { uid: string; relationship?: string; nickname?: string };

/** A partial update. The birthday is "YYYY-MM-DD". */
type ProfileUpdate = { name?: string; avatar?: string; birthday?: string; gender?: number; address?: object };

/**
 * What a caller supplies for an address. `id` and `display_address` belong to the stored record
 * only, so an address taken from the list has to lose both before it fits this type.
 */
export type AddressFields = Omit<UserAddress, 'id' | 'display_address'>;
/**
 * The record calls its key `id`, but requests carry it as `address_id`. The indexed type makes it
 * follow the record if the type of the id changes.
 */
type AddressKey = { address_id: UserAddress['id'] };
/** Of a new bank it is the `bank_id` that counts: the `bank` record may be that of the former one. */
export type SettlementAccountFields = Omit<Account, 'id'>;
/**
 * The same renaming as for addresses: `id` in the record becomes `bank_account_id` in a request.
 * `Account` is the type alone, imported under a second name beside the shape `SettlementAccount`.
 */
type SettlementAccountKey = { bank_account_id: Account['id'] };

/**
 * Shared by the paged requests through intersection, so the two fields lie at the top level of the
 * body beside the others and not in an object of their own.
 */
interface Page {
  page_number: number;
  page_count: number;
}
/**
 * Here the person is named by `uid`, whereas the paged profile requests use `to_user_id`. The two
 * types can't be swapped.
 */
type FollowRequest = Page & { uid: string };
/** `to_user_id` is whose profile it is about. */
type ProfilePage = Page & { to_user_id: string };

/**
 * Everything but `data.id` is required, so both link flags must be stated even when they are
 * false. The request that sends this is the only one in the class with options of its own, a
 * timeout of 5000.
 */
export interface TovikLinkRequest {
  qr_type: string;
  /**
   * `lang` must be given even for a link that has no id.
   */
  data: { id?: string; lang: string };
  need_short_link: boolean;
  need_fallback_link: boolean;
}

/**
 * The fields are initialised in the order written, after the constructor of `Service` has
 * returned, so whatever `post` and `call` need must be set up there. Being instance fields, they
 * are created anew for each object and are not on the prototype: a subclass can't reach them
 * through `super`. A field without `answers` has no shape declared here, and one with `unread`
 * names no record for the caller to use.
 */
export class SocialApiImpl extends Service {
  // --- Start-up, localisation and translation ---

  fetchGeneral = this.post<{ device_id?: string; device_name?: string }>(SocialPath.FETCH_GENERAL).answers(
    GeneralAnswer,
  );
  /**
   * Neither a request type nor a shape is declared, so this class tells the compiler nothing about
   * what is sent or what comes back. The same holds for the other bare `post` fields.
   */
  fetchLocalize = this.post(SocialPath.FETCH_LOCALIZE);
  /**
   * `call` is used where there is no request type to give, here and in the rest of the class.
   */
  fetchTranslationLanguages = this.call(SocialPath.FETCH_TRANSLATION_LANGUAGES).answers(TranslationLanguagesAnswer);

  // --- Friends ---

  acceptRequestAddFriend = this.post<{ uid: string }>(SocialPath.ACCEPT_REQUEST_ADD_FRIEND).answers(unread);
  /**
   * Blocking is undone by `unblockRequestFriend`, which takes the same `uid`. Neither returns the
   * changed lists, so a caller that shows them has to update or fetch them itself.
   */
  blockFriend = this.post<{ uid: string }>(SocialPath.BLOCK_FRIEND).answers(unread);
  cancelRequestAddFriend = this.post<{ uid: string }>(SocialPath.CANCEL_REQUEST_ADD_FRIEND).answers(unread);
  deleteFriend = this.post<{ uid: string }>(SocialPath.DELETE_FRIEND).answers(unread);
  /**
   * The answer may be null here and in `unfollowFriend`, so check it before reading a field. The
   * other friend actions that take only a `uid` use `unread` instead.
   */
  followFriend = this.post<{ uid: string }>(SocialPath.FRIEND_FOLLOW).answers(orNull(FollowAnswer));
  /**
   * One answer holds both friends and requests, so a screen that needs the two doesn't have to
   * combine separate calls.
   */
  fetchFriendAndRequestList = this.call(SocialPath.FETCH_FRIEND_AND_REQUEST_LIST).answers(FriendListsAnswer);
  knockFriend = this.post<{ uid: string }>(SocialPath.FRIEND_KNOCK).answers(unread);
  fetchUserFriendList = this.call(SocialPath.FETCH_USER_FRIEND_LIST);
  fetchUserFriendListBlocked = this.call(SocialPath.FETCH_SEARCH_FRIEND_BLOCKED);
  /**
   * Followers and followees take the same request but have different answer shapes, so code that
   * handles one list can't take the other without a conversion.
   */
  fetchFollowerList = this.post<FollowRequest>(SocialPath.FRIEND_FOLLOWER_LIST).answers(FollowersAnswer);
  fetchFollowingList = this.post<FollowRequest>(SocialPath.FRIEND_FOLLOWING_LIST).answers(FolloweesAnswer);
  /**
   * Reaches the same path as `fetchFollowingList`, but sends no person and no page and has no
   * shape. Use the other one where a typed, paged list is needed.
   */
  fetchUserFriendListFollowing = this.call(SocialPath.FETCH_SEARCH_FRIEND_FOLLOWING);
  fetchUserFriendListRequest = this.call(SocialPath.FETCH_SEARCH_FRIEND_REQUEST);
  fetchFriendSuggestion = this.post<Page>(SocialPath.FETCH_FRIEND_SUGGESTION).answers(FriendSuggestionsAnswer);
  /**
   * Shares its path with `fetchFriendSuggestion`, which adds paging and a shape.
   */
  fetchUserFriendListSuggestion = this.call(SocialPath.FETCH_SEARCH_FRIEND_SUGGESTION);
  rejectRequestAddFriend = this.post<{ uid: string }>(SocialPath.REJECT_REQUEST_ADD_FRIEND).answers(unread);
  /**
   * Unlike the neighbouring actions, this one also requires a `source`. It is a plain string, so
   * the compiler won't catch a misspelt one.
   */
  sendUserFriendRequest = this.post<{ uid: string; source: string }>(SocialPath.SEND_ADD_FRIEND_REQUEST).answers(
    unread,
  );
  searchMemberByLocation = this.post<PeopleNearbyRequest>(SocialPath.SEARCH_FRIEND_BY_LOCATION).answers(
    PeopleNearbyAnswer,
  );
  /**
   * Takes one phone number and answers with a single profile, not a list, despite the plural name.
   */
  searchFriends = this.post<{ phone: string }>(SocialPath.FETCH_SEARCH_FRIEND).answers(ProfileRecord);
  unblockRequestFriend = this.post<{ uid: string }>(SocialPath.UNBLOCK_FRIEND).answers(unread);
  unfollowFriend = this.post<{ uid: string }>(SocialPath.FRIEND_UNFOLLOW).answers(orNull(FollowAnswer));
  removeFriendSuggestion = this.post<{ uid: string }>(SocialPath.REMOVE_SUGGESTION).answers(unread);
  /**
   * The path comes from `ChatPath`, yet the request goes out through the client of this service.
   * The instance in `registry.ts` therefore sends it to `SOCIAL_URL` and not to `CHAT_URL`.
   * Someone who changes `ChatPath.UPDATE_NICKNAME` for the chat server changes this request too.
   */
  updateFriendShip = this.post<FriendshipChange>(ChatPath.UPDATE_NICKNAME).answers(unread);

  // --- Account ---

  updateShoppingMallSetting = this.post<ShoppingMallChange>(SocialPath.UPDATE_SHOPPING_MALL).answers(unread);
  /**
   * Shares its answer shape with `visitorMessageCreate`: a status and a message left on a profile
   * are read in the same way.
   */
  updateStatus = this.post<{ content: string }>(SocialPath.UPDATE_STATUS).answers(StatusAnswer);
  visitorMessageCreate = this.post<{ content: string; to_user_id: string }>(SocialPath.VISITOR_MESSAGE_CREATE).answers(
    StatusAnswer,
  );
  /**
   * Needs the id of the message only. The owner of the profile, which `visitorMessageCreate`
   * requires, is not sent.
   */
  deleteVisitorMessage = this.post<{ visitor_message_id: string }>(SocialPath.VISITOR_MESSAGE_DELETE).answers(unread);
  fetchBusinessesByUser = this.call(SocialPath.GET_BUSINESSES_BY_USER).answers(BusinessesAnswer);
  /**
   * The filter and the page are merged into one flat body. All five fields are required, so a
   * caller without a filter still has to choose dates and a list of statuses.
   */
  fetchTovikOrder = this.post<TovikOrderFilter & Page>(SocialPath.FETCH_TOVIK_ORDER).answers(TovikOrdersAnswer);
  fetchShoppingMallSetting = this.call(SocialPath.GET_SHOPPING_MALL).answers(ShoppingMallSetting);
  /**
   * Both profile lists want `to_user_id`, but `visitProfile` names the person
   * `profile_owner_user_id`.
   */
  visitProfileList = this.post<ProfilePage>(SocialPath.VISIT_PROFILE_LIST).answers(ProfileVisitsAnswer);
  visitorMessageList = this.post<ProfilePage>(SocialPath.VISITOR_MESSAGE_LIST).answers(VisitorMessagesAnswer);
  /** Both are empty. */
  removeLocation = this.post<{ latitude: ''; longitude: '' }>(SocialPath.REMOVE_LOCATION).answers(unread);
  /**
   * Coordinates are numbers here, while `removeLocation` accepts nothing but empty strings. The
   * types keep a caller from clearing the location by way of this request.
   */
  updateLocation = this.post<{ latitude: number; longitude: number }>(SocialPath.UPDATE_LOCATION).answers(unread);
  /**
   * The `uid` may be left out or null, so a caller can hand on an optional id without testing it
   * first.
   */
  fetchUserProfile = this.post<{ uid?: string | null }>(SocialPath.FETCH_USER_PROFILE).answers(ProfileRecord);
  /**
   * Each field is optional, so send just the changed ones; even an empty object satisfies the
   * type. The answer is a `ProfileRecord`, the same shape as from `fetchUserProfile`, so one
   * handler can take both.
   */
  updateUserProfile = this.post<ProfileUpdate>(SocialPath.UPDATE_ACCOUNT_PROFILE).answers(ProfileRecord);
  referralCode = this.post<{ refer_code: string }>(SocialPath.REFERRAL_CODE).answers(unread);
  searchUsersByPhones = this.post(SocialPath.SEARCH_USER_BY_PHONE);
  /**
   * `AccountSettings` serves as both the type of the request and the shape of the answer. A field
   * added to it for reading therefore also becomes part of what callers may send.
   */
  accountSettingUpdate = this.post<AccountSettings>(SocialPath.UPDATE_USER_SETTING).answers(AccountSettings);
  syncContacts = this.post<{ contacts: { phone: string; name: string }[] }>(SocialPath.SYNC_CONTACTS).answers(
    ContactSyncAnswer,
  );
  /**
   * This and `updateTargetLanguage` answer with a `ProfileRecord`, as `updateUserProfile` does,
   * while `updateNeedClear` returns no profile.
   */
  updateCountry = this.post<{ country: string }>(SocialPath.UPDATE_COUNTRY).answers(ProfileRecord);
  updateNeedClear = this.post<{ need_clear_data: boolean }>(SocialPath.UPDATE_CLEAR_DATA).answers(unread);
  updateTargetLanguage = this.post<{ target_language: string }>(SocialPath.UPDATE_TARGET_LANGUAGE).answers(
    ProfileRecord,
  );
  visitProfile = this.post<{ profile_owner_user_id: string }>(SocialPath.VISIT_PROFILE).answers(unread);

  // --- Anonymous profiles ---

  createProfileAnonymous = this.post<{ name: string; avatar?: string }>(SocialPath.CREATE_PROFILE_ANONYMOUS).answers(
    AnonymousProfileAnswer,
  );
  deleteProfileAnonymous = this.post(SocialPath.DELETE_PROFILE_ANONYMOUS);
  fetchProfileAnonymousList = this.call(SocialPath.FETCH_PROFILE_ANONYMOUS_LIST).answers(AnonymousProfileListAnswer);
  fetchMultipleAnonymousDetail = this.post(SocialPath.FETCH_MULTIPLE_PROFILE_ANONYMOUS_DETAIL);
  fetchProfileAnonymousDetail = this.post<{ id: string }>(SocialPath.FETCH_PROFILE_ANONYMOUS_DETAIL).answers(
    AnonymousProfileDetailAnswer,
  );
  /**
   * `name` is required even if only the avatar changes, so send the current name along. Creating a
   * profile answers with a shape but updating doesn't, so the new state must come from the
   * caller's own values or from `fetchProfileAnonymousDetail`.
   */
  updateProfileAnonymous = this.post<{ id: string; name: string; avatar?: string }>(
    SocialPath.UPDATE_PROFILE_ANONYMOUS,
  ).answers(unread);

  // --- Addresses and places ---

  placeAutoComplete = this.post(SocialPath.AUTOCOMPLETE_PLACE);
  createAddress = this.post<AddressFields>(SocialPath.CREATE_ADDRESS).answers(AddressAnswer);
  deleteAddress = this.post<AddressKey>(SocialPath.DELETE_ADDRESS).answers(unread);
  fetchAddressDetail = this.post(SocialPath.FETCH_ADDRESS_DETAIL);
  fetchAddressList = this.call(SocialPath.FETCH_ADDRESS_LIST).answers(AddressListAnswer);
  getPlaceDetail = this.post(SocialPath.PLACE_DETAIL);
  /**
   * Answers with one `PlaceDetail` for the coordinates. `getPlaceDetail` has no shape, so its
   * result can't be assumed to have the same type.
   */
  fetchReverseGeoCode = this.post<{ latitude: number; longitude: number }>(SocialPath.REVERSE_GEOCODE).answers(
    PlaceDetail,
  );
  /**
   * The id is added to the full `AddressFields`, which are not made optional as those of
   * `ProfileUpdate` are. Start from the existing address and change it, without `id` and
   * `display_address`.
   */
  updateAddress = this.post<AddressFields & AddressKey>(SocialPath.UPDATE_ADDRESS).answers(AddressAnswer);

  // --- Settlement accounts and banks ---

  createSettlementAccount = this.post<SettlementAccountFields>(SocialPath.ADMIN_SETTLEMENT_ACCOUNT_CREATE).answers(
    SettlementAccount,
  );
  deleteSettlementAccount = this.post<SettlementAccountKey>(SocialPath.ADMIN_SETTLEMENT_ACCOUNT_DELETE).answers(unread);
  fetchSettlementAccountDetail = this.post(SocialPath.ADMIN_SETTLEMENT_ACCOUNT_DETAIL);
  /**
   * `undefined` as the request type says that there is no body, although the request is made with
   * `post` and not with `call`.
   */
  fetchSettlementAccountList = this.post<undefined>(SocialPath.ADMIN_SETTLEMENT_ACCOUNT_LIST).answers(
    SettlementAccountListAnswer,
  );
  updateSettlementAccount = this.post<SettlementAccountFields & SettlementAccountKey>(
    SocialPath.ADMIN_SETTLEMENT_ACCOUNT_UPDATE,
  ).answers(SettlementAccount);
  fetchBankList = this.call(SocialPath.FETCH_BANK_LIST).answers(BankListAnswer);

  // --- Point wallet and purchase verification ---

  fetchWalletDetail = this.post<{ uid?: string; include_history: boolean; page_count: number }>(
    SocialPath.WALLET_TOKEN_DETAIL,
  ).answers(PointWalletAnswer);
  /**
   * Takes no amount or other input, so the preview can't be asked for a particular deposit.
   */
  fetchWalletDepositToken = this.call(SocialPath.WALLET_DEPOSIT_TOKEN).answers(PointDepositPreview);
  fetchWalletHistory = this.post(SocialPath.WALLET_TOKEN_TRANSACTION_HISTORY);
  /**
   * `payment_type` must be one of the two upper-case literals. `data` can be any object, so the
   * compiler doesn't check that its fields suit the chosen type. No wallet comes back: a new
   * balance has to be read with `fetchWalletDetail`.
   */
  verifyWalletPayment = this.post<{ payment_type: 'GOOGLE' | 'APPLE'; data: object }>(
    SocialPath.WALLET_VERIFY_PAYMENT,
  ).answers(unread);

  // --- Stickers ---

  buyUserSticker = this.post(SocialPath.STICKER_BUY);
  fetchStickerList = this.call(SocialPath.FETCH_STICKER_LIST).answers(StickerTabList);
  /**
   * The page may be left out by passing `undefined`, but a request with only one of the two
   * numbers is rejected by the compiler.
   */
  fetchUserStickerHistoryList = this.post<{ page_number: number; page_count: number } | undefined>(
    SocialPath.USER_STICKER_HISTORY_LIST,
  ).answers(StickerHistoryAnswer);
  preReceiveSticker = this.post<{ sticker_id: string }>(SocialPath.STICKER_PRE_RECEIVE).answers(StickerReceiptCode);
  /**
   * Requires `verify_value` and `verify_code` beside the sticker's id, whereas `preReceiveSticker`
   * needs the id alone and answers with a `StickerReceiptCode`.
   */
  receiveSticker = this.post<{ sticker_id: string; verify_value: string; verify_code: string }>(
    SocialPath.STICKER_RECEIVE,
  ).answers(StickerReceipt);
  fetchUserStickerList = this.call(SocialPath.USER_STICKER_LIST).answers(UserStickerListAnswer);

  // --- Dynamic links ---

  createTovikDynamicLink = this.post<TovikLinkRequest>(SocialPath.CREATE_TOVIK_DYNAMIC_LINK, {
    timeout: 5000,
  }).answers(DynamicLinkAnswer);
}
