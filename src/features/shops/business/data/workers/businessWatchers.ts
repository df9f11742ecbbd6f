import type { Watcher } from '@/core/store/watchers';
import { watchCreateAnnouncement, watchHandleAnnouncementCustomerList, watchUpdateAnnouncement } from './announcements';
import {
  watchAdminBillManage,
  watchAdminRewardPointAndStampKiosk,
  watchHandleBusinessCancelBill,
  watchHandleBusinessRecallCancelBill,
} from './bills';
import {
  watchAdminBusinesses,
  watchAdminStatistic,
  watchFetchBusinessCategories,
  watchLinkBusinessQr,
  watchUpdateBusinessSetting,
} from './businesses';
import { watchEventManager } from './events';
import {
  watchAdminMenu,
  watchCreateMenuOption,
  watchDeleteMenuOption,
  watchDuplicateMenuOption,
  watchFetchMenuOption,
  watchFetchSuggestionAvatarMenu,
  watchUpdateMenuOption,
} from './menus';
import { watchCustomerCare, watchMemberManager } from './people';
import {
  watchAdminProduct,
  watchAutoDuplicateProduct,
  watchBusiness,
  watchCreateBusinessUtility,
  watchDuplicateProduct,
  watchFetchBusinessUtilities,
  watchGetAdsCategoryList,
  watchGetAdsCategoryProductList,
  watchProductGenerateCode,
} from './products';
import { watchAdminStampSaga } from './stamps';
import { watchTimetables } from './timetables';
import { watchAdminBonusPointSaga, watchAdminBookingManager, watchAdminRating } from './visits';
import { watchHandleDeleteVoucher, watchVoucherManager } from './vouchers';

/** What a business is, and when it is open. */
const watchAdminManager: readonly Watcher[] = [...watchAdminBusinesses, ...watchTimetables];

/** Everything about a business that is sent to the back-end. Each action has one worker. */
export const businessWatchers: readonly Watcher[] = [
  ...watchBusiness,
  ...watchAdminManager,
  ...watchMemberManager,
  ...watchEventManager,
  ...watchVoucherManager,
  ...watchAdminProduct,
  watchDuplicateProduct,
  watchAdminStatistic,
  ...watchAdminBookingManager,
  ...watchAdminRating,
  ...watchAdminBonusPointSaga,
  ...watchAdminStampSaga,
  ...watchCustomerCare,
  ...watchAdminMenu,
  watchAdminRewardPointAndStampKiosk,
  ...watchAdminBillManage,
  watchFetchBusinessUtilities,
  watchCreateBusinessUtility,
  watchGetAdsCategoryList,
  watchGetAdsCategoryProductList,
  watchFetchBusinessCategories,
  watchAutoDuplicateProduct,
  watchFetchMenuOption,
  watchCreateMenuOption,
  watchUpdateMenuOption,
  watchDeleteMenuOption,
  watchProductGenerateCode,
  watchUpdateBusinessSetting,
  watchLinkBusinessQr,
  watchFetchSuggestionAvatarMenu,
  watchHandleBusinessCancelBill,
  watchHandleBusinessRecallCancelBill,
  watchHandleDeleteVoucher,
  watchDuplicateMenuOption,
  watchHandleAnnouncementCustomerList,
  watchCreateAnnouncement,
  watchUpdateAnnouncement,
];
