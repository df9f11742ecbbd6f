/*
 * Connects a customer's account actions to the profile API: followed shops, saved vouchers,
 * profiles and followers, points and stamps, blocking, and the guest's own details. In each row
 * `call` turns the payload into a request, `accepted` works from the payload alone, and `done`
 * works from the answer with the payload beside it. Rows marked as changing or reading
 * 'favourites' share that name with rows in the list and purchase workers, so the spelling has to
 * agree. Rows built with `worker` directly do without the rule that a newer request cancels the
 * older one.
 */
import { profileApi } from '@/core/network/services/laterRegistry';
import { setUid, setUserName } from '@/core/storage/signInKeys';
import { fetchProfileWithPhoneSuccess } from '@/core/store/profileSlice';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { isPlainRecord } from '@/core/utils/values';
import {
  favoriteBusinessSuccess,
  fetchListFavouriteBusinessSuccess,
  fetchVouchersSavedSuccess,
  saveVoucherSuccess,
  syncFavorite,
  unFavoriteBusinessSuccess,
} from '../clientSlice';
import * as actions from '../shoppingActions';
import { newestOnly, withoutCallback } from './newestOnly';

/**
 * Merges this event into the emitter's payload types, so that both the emit below and the
 * listeners elsewhere are checked for a `uid`.
 */
declare module '@/core/utils/emitter' {
  interface EventPayloads {
    ACTION_BLOCK: { uid: string };
  }
}

/**
 * Used as `page_count` when the caller names none, so that a single request covers the list.
 */
const ALL = 999_999;

const favourites: readonly Watcher[] = [
  newestOnly(actions.favoriteBusiness, {
    changes: 'favourites',
    call: ({ business }) => profileApi.favouriteBusiness({ business_id: business.id }),
    // The store gets the shop from the payload and not from the answer, so callers must pass the
    // whole business although only its id is sent.
    accepted: ({ business }) => favoriteBusinessSuccess({ business }),
    callbackFirst: 'onSuccess',
  }),
  newestOnly(actions.unFavoriteBusiness, {
    changes: 'favourites',
    call: ({ business }) => profileApi.unFavouriteBusiness({ business_id: business.id }),
    accepted: ({ business }) => unFavoriteBusinessSuccess({ business }),
    callbackFirst: 'onSuccess',
  }),
  newestOnly(actions.fetchListFavoriteBusiness, {
    reads: 'favourites',
    call: ({ page_number, page_count = ALL }) => profileApi.fetchFavouriteBusinessList({ page_number, page_count }),
    // `isClear` is not sent to the server; it goes from the caller straight to the reducer with
    // the shops.
    done: ({ following_business }, { isClear }) =>
      fetchListFavouriteBusinessSuccess({ businesses: following_business, isClear }),
    skipsOnStart: true,
  }),
  newestOnly(actions.fetchDataMore, {
    reads: 'favourites',
    call: ({ latitude, longitude }) => profileApi.fetchMoreData({ latitude, longitude }),
    // One answer feeds both favourite products and followed shops, and either part may be missing.
    // `isClear` is true only if no shops came. With shops it is false and they join the known
    // ones: an answer with 'a' and then one with 'b' leave both in the list.
    done: ({ favorite_products, following_business }) => {
      const businesses = following_business?.businesses ?? [];
      return [
        syncFavorite(favorite_products?.products),
        fetchListFavouriteBusinessSuccess({ businesses, isClear: businesses.length === 0 }),
      ];
    },
    skipsOnStart: true,
    callbackFirst: 'onSuccess',
  }),
  newestOnly(actions.saveVoucher, {
    call: ({ voucher_id }) => profileApi.requestSaveVoucher({ voucher_id }),
    accepted: ({ voucher_id }) => saveVoucherSuccess({ voucher_id }),
    skipsOnStart: true,
  }),
  worker(actions.fetchSavedVoucherList, {
    call: ({ under_expired, page_count, page_number }) =>
      profileApi.fetchSavedListVoucher({ under_expired, page_count, page_number }),
    // The answer does not go alone: `under_expired` tells the reducer which of the two voucher
    // lists was asked for.
    done: (response, { under_expired }) => fetchVouchersSavedSuccess({ under_expired, response }),
    // The two lists have separate keys, so asking for one does not make a running request for the
    // other out of date. A missing `under_expired` counts as 'all'.
    newestOf: ({ under_expired }) => (under_expired ? 'about to expire' : 'all'),
  }),
];

const people: readonly Watcher[] = [
  newestOnly(actions.fetchProfileWithPhone, {
    call: ({ phone, business_id }) => profileApi.fetchProfileWithPhone({ phone, business_id }),
    // Anything but a plain record, such as a bare string, leaves the stored profile as it is.
    done: profile => (isPlainRecord(profile) ? fetchProfileWithPhoneSuccess(profile) : undefined),
    skipsOnStart: true,
  }),
  newestOnly(actions.followUser, { call: ({ uid }) => profileApi.clientFollowUser({ uid }) }),
  newestOnly(actions.unFollowUser, { call: ({ uid }) => profileApi.clientUnFollowUser({ uid }) }),
  newestOnly(actions.fetchListFollower, {
    // The callback lies among the request's own fields in this payload, so it has to be taken out
    // before the rest is sent.
    call: payload => profileApi.clientFetchListFollower(withoutCallback(payload)),
  }),
  newestOnly(actions.fetchListFollowing, {
    call: payload => profileApi.clientFetchListFollowing(withoutCallback(payload)),
  }),
];

const pointsAndStamps: readonly Watcher[] = [
  newestOnly(actions.fetchBusinessListByPointUse, {
    call: payload => profileApi.fetchBusinessByPoint(withoutCallback(payload)),
  }),
  newestOnly(actions.fetchPointHistory, { call: payload => profileApi.fetchPointHistory(withoutCallback(payload)) }),
  newestOnly(actions.fetchStampTickBusiness, {
    // The answer can be a string instead of a record. It becomes an empty list here, so whoever
    // receives the result can rely on an array.
    async call({ request }) {
      const answer = await profileApi.fetchStampTickBusiness(request);
      return typeof answer === 'string' ? [] : answer.businesses;
    },
  }),
  worker(actions.fetchStampTickHistory, { call: ({ request }) => profileApi.fetchStampTickHistory(request) }),
];

/**
 * Spread into one flat list because `shoppingWatchers` flattens a single level; a nested array
 * would reach the runner as if it were a watcher.
 */
export const watchProfile: readonly Watcher[] = [...favourites, ...people, ...pointsAndStamps];

export const watchClientBlockUser = newestOnly(actions.clientBlockUser, {
  call: ({ request }) => profileApi.clientBlockUser(request),
  // The uid comes from the request, and listeners hear of the block before the caller's
  // `onSuccess` runs.
  accepted: ({ request }) => myEmitter.emit(EmitEventConstant.ACTION_BLOCK, { uid: request.uid }),
});
export const watchClientUnBlockUser = newestOnly(actions.clientUnBlockUser, {
  call: ({ request }) => profileApi.clientUnBlockUser(request),
});
export const watchClientGetBlockedUserList = newestOnly(actions.clientGetBlockedUserList, {
  call: ({ request }) => profileApi.clientGetBlockedUserList(request),
});

export const watchUpdateGuestProfile = newestOnly(actions.updateGuestProfile, {
  call: ({ request }) => profileApi.updateGuestProfile(request),
  // Writes to device storage and returns no action, so the store does not change. The server's id
  // replaces the one held so far, for example 'guest' becomes 'known'. Without a user in the
  // answer, both stored values stay.
  done({ user }) {
    if (!user) return;
    setUserName(user.name);
    setUid(user.id);
  },
});
