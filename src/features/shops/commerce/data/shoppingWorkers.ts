import type { Watcher } from '@/core/store/watchers';
import * as account from './workers/account';
import * as lists from './workers/lists';
import * as purchases from './workers/purchases';
import { watchClientRate } from './workers/reviews';

/** What customers do. */
export const shoppingWatchers: readonly Watcher[] = [
  account.watchProfile,
  account.watchClientBlockUser,
  account.watchClientUnBlockUser,
  account.watchClientGetBlockedUserList,
  account.watchUpdateGuestProfile,

  lists.watchSearch,
  lists.watchHome,
  lists.watchHomeProductList,
  lists.watchBusinessLists,
  lists.watchProductList,
  lists.watchClientBusiness,
  purchases.watchClientBooking,
  purchases.watchClientVoucher,
  purchases.watchClientProduct,
  watchClientRate,
  lists.watchNewFeed,
  purchases.watchFetchClientPaymentMethod,
  lists.watchFetchAdvertiseBanner,
  lists.watchFetchAdvertiseFeatured,
  lists.watchHandleAnnouncementClientDetail,
  lists.watchClientReport,
].flat();
