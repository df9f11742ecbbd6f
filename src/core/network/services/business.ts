import { PlaceDetail, PlaceSuggestionsAnswer } from '../answers/addresses';
import { WorkingDay } from '../answers/booking';
import {
  BusinessModel,
  BusinessSettings,
  FollowedBusinessesAnswer,
  LinkedQrAnswer,
  MyBusinessesAnswer,
  ShopRecord,
} from '../answers/business';
import {
  MenuAnswer,
  MenuGroupModel,
  MenuItemModel,
  MenuItemsAnswer,
  MenuOptionModel,
  MenuOptionsAnswer,
} from '../answers/menus';
import {
  BusinessEventModel,
  EventsAnswer,
  PriceAdjustmentsAnswer,
  ProductCategoriesAnswer,
  ProductModel,
  ProductsAnswer,
} from '../answers/products';
import { ReviewModel, ReviewsAnswer } from '../answers/reviews';
import { ShopCodeAnswer } from '../answers/shopCodes';
import { BusinessMemberModel, CustomersAnswer, MembersAnswer, RemovedMembersAnswer } from '../answers/shopPeople';
import { StampModel, StampsAnswer } from '../answers/stamps';
import { BookingTimeModel, BreakTimeModel, CloseDateModel, WorkingTimeModel } from '../answers/timetables';
import { VoucherModel, VouchersAnswer, VoucherSettings } from '../answers/vouchers';
import { AnnouncementChannelListAnswer } from '../answers/wallet';
import { anyRecord, anything, list, listOrNone, ofChange, orElse, orMessage } from '../shapes';
import { addressToSend, appendFile } from '../upload/appendFile';
import type {
  BusinessChange,
  EventChange,
  Fields,
  MemberChange,
  MenuItemChange,
  NewMenuItem,
  NewProduct,
  OfShop,
  Page,
  ProductChange,
  QrExport,
} from './businessRequests';
import { OrderPath } from './order';
import { line, Service } from './Service';

export const BusinessPath = {
  FETCH_STATISTIC: '/owner/profile/report',
  CREATE_BUSINESS: 'owner/profile/create',
  GET_MY_BUSINESS: 'owner/profile/list',
  FETCH_FRANCHISE_BUSINESS_LIST: 'owner/profile/franchise-business-list',
  UPDATE_PIN_BUSINESS: 'owner/profile/update-pin',
  GET_BUSINESS_DETAIL: 'owner/profile/detail',
  RUN_BUSINESS: 'owner/profile/request-validate',
  DELETE_BUSINESS: 'owner/profile/delete',
  SEND_DELETE_BUSINESS_FEEDBACK: 'owner/profile/send-delete-feedback',
  FETCH_REFUSE_BUSINESS: 'owner/profile/refuse-reasons',
  UPDATE_BUSINESS: 'owner/profile/update',
  VALIDATE_TABLET_PIN_CODE: 'owner/profile/validate-pincode',
  CHANGE_TABLET_PIN_CODE: 'owner/profile/change-pincode',
  UPDATE_STAY_TIME: 'owner/setting/stay-time-settings',
  FETCH_CLOSE_DATE_LIST: 'owner/setting/close-date/list',
  DELETE_CLOSE_DATE: 'owner/setting/close-date/delete',
  ADD_CLOSE_DATE: 'owner/setting/close-date/add',
  FETCH_WORKING_LIST_DAY: '/owner/setting/working-time/list',
  ADD_WORKING_TIME: '/owner/setting/working-time/add',
  UPDATE_WORKING_TIME: '/owner/setting/working-time/update',
  SET_ACTIVE_WORKING_TIME: '/owner/setting/working-time/active',
  DELETE_WORKING_TIME: '/owner/setting/working-time/delete',
  FETCH_BREAK_TIME_LIST: '/owner/setting/break-time/list',
  ADD_BREAK_TIME: '/owner/setting/break-time/add',
  UPDATE_BREAK_TIME: '/owner/setting/break-time/update',
  SET_ACTIVE_BREAK_TIME: '/owner/setting/break-time/active',
  DELETE_BREAK_TIME: '/owner/setting/break-time/delete',
  FETCH_BOOKING_TIME: '/owner/setting/booking-time/list',
  ADD_BOOKING_TIME: '/owner/setting/booking-time/add',
  DELETE_BOOKING_TIME: '/owner/setting/booking-time/delete',
  UPDATE_VOUCHER_SETTING: 'owner/setting/update-voucher-settings',
  ADMIN_SAVE_REWARD_SETTING: '/owner/setting/reward-setting',
  BUSINESS_SETTING: 'owner/setting/update-settings',
  FETCH_REWARD_SETTING: 'owner/setting/get-reward-settings',
  UPDATE_BUSINESS_NOTIFICATION_SETTING: 'owner/setting/update-notifications',
  UPDATE_BUSINESS_PAYMENT_VAN_SETTING: 'owner/setting/update-payment-settings',
  UPDATE_BUSINESS_KITCHEN_SETTING: 'owner/setting/auto-complete-kitchen-settings',
  UPDATE_BUSINESS_KIOSK_SETTING: 'owner/setting/auto-finish-kiosk-settings',
  IMPORT_MEMBER: 'owner/member/import',
  GET_ALL_MEMBER_MANAGER: 'owner/member/list',
  GET_ALL_MEMBER_BY_ROLE_MANAGER: 'owner/member/list-by-role',
  ADD_MEMBER_MANAGER: 'owner/member/add',
  DELETE_MEMBER_MANAGER: 'owner/member/remove',
  LEAVE_BUSINESS: 'owner/member/leave',
  UPDATE_BUSINESS_MEMBER: 'owner/member/update',
  FETCH_ALL_MEMBER_BENEFIT_LIST: 'owner/member/list-for-benefit',
  IMPORT_ROLE: 'owner/role/import',
  CREATE_ROLE: 'owner/role/create',
  UPDATE_ROLE: 'owner/role/update',
  DELETE_ROLE: 'owner/role/delete',
  FETCH_ROLE_DETAIL: 'owner/role/detail',
  FETCH_ROLE_LIST: 'owner/role/list',
  UPDATE_PIN_ROLE: 'owner/role/update-pin',
  CREATE_PRODUCT_CATEGORY: 'owner/product/category/create',
  UPDATE_PRODUCT_CATEGORY: 'owner/product/category/update',
  DELETE_PRODUCT_CATEGORY: 'owner/product/category/delete',
  FETCH_PRODUCT_CATEGORY_DETAIL: 'owner/product/category/detail',
  FETCH_PRODUCT_CATEGORY_LIST: 'owner/product/category/list',
  FETCH_ALL_PRODUCT_BY_CATEGORY_LIST: 'owner/product/category/all',
  FETCH_BUSINESS_PRODUCT_LIST: 'owner/product/list',
  CREATE_PRODUCT: 'owner/product/create',
  DUPLICATE_PRODUCT: 'owner/product/duplicate',
  GENERATE_PRODUCT_CODE: 'owner/product/generate-code',
  UPDATE_PRODUCT: 'owner/product/update',
  DELETE_PRODUCT: 'owner/product/delete',
  FETCH_PRODUCT_SELECTOR_FOR_ID: '/owner/product/event-product-ids',
  FETCH_PRODUCT_SELECTOR_DETAIL: '/client/product/event-product-list',
  RELEASE_TABLET: 'owner/product/release-tablet',
  PRODUCT_FILTER: 'client/product/filter',
  CREATE_PRODUCT_PRICE_ADJUSTMENT: 'owner/product/price-adjustment/create',
  UPDATE_PRODUCT_PRICE_ADJUSTMENT: 'owner/product/price-adjustment/update',
  DELETE_PRODUCT_PRICE_ADJUSTMENT: 'owner/product/price-adjustment/delete',
  FETCH_PRICE_ADJUSTMENT_LIST: 'owner/product/price-adjustment/list',
  FETCH_PRICE_ADJUSTMENT_DETAIL: 'owner/product/price-adjustment/detail',
  VALIDATE_PRODUCT_PRICE_ADJUSTMENT: 'owner/product/price-adjustment/validate',
  CREATE_FACILITY: 'owner/facility/create',
  UPDATE_FACILITY: 'owner/facility/update',
  DELETE_FACILITY: 'owner/facility/delete',
  FETCH_FACILITY_DETAIL: 'owner/facility/detail',
  FETCH_FACILITY_LIST: 'owner/facility/list',
  FETCH_BUSINESS_UTILITIES: 'owner/utility/list',
  CREATE_PRODUCT_UTILITY: 'owner/utility/create',
  CREATE_MENU_ITEM: 'owner/menu/item/create',
  UPDATE_MENU_ITEM: 'owner/menu/item/update',
  DELETE_MENU_ITEM: 'owner/menu/item/delete',
  FETCH_MENU_ITEM_DETAIL: 'owner/menu/item/detail',
  FETCH_SUGGESTION_AVATAR_MENU: 'owner/menu/avatar-list',
  CHANGE_STATUS_MENU_ITEM: 'owner/menu/item/change-status',
  MENU_GROUP_CREATE: 'owner/menu/category/create',
  MENU_GROUP_UPDATE: 'owner/menu/category/update',
  FETCH_MENU_GROUP_DETAIL: 'owner/menu/category/detail',
  FETCH_CATEGORIES_BUSINESS: 'owner/menu/category/list',
  FETCH_MENU_LIST: 'owner/menu/item/list',
  FETCH_MENU_ITEM_CATEGORY: 'owner/menu/item/category',
  GROUP_MENU_CHANGE_ORDER: 'owner/menu/category/change-order',
  DELETE_GROUP_MENU: 'owner/menu/category/delete',
  FETCH_MENU_OPTIONS: 'owner/menu/option/list',
  CREATE_MENU_OPTION: 'owner/menu/option/create',
  UPDATE_MENU_OPTION: 'owner/menu/option/update',
  DELETE_MENU_OPTION: 'owner/menu/option/delete',
  DUPLICATE_MENU_OPTION: 'owner/menu/option/duplicate',
  FETCH_MENU_REVENUE_STATISTIC: 'owner/menu/get-revenue-statistic',
  FETCH_OWNER_MENU_AVATAR_LIST: 'owner/menu/option-avatar-list',
  CREATE_PRODUCT_EVENT: '/owner/event/create',
  FETCH_LIST_EVENT: '/owner/event/list',
  FETCH_EVENT_DETAIL: '/client/event/detail',
  DELETE_EVENT: '/owner/event/delete',
  UPDATE_EVENT: '/owner/event/update',
  FETCH_EVENT_DETAIL_OWNER: '/owner/event/detail',
  CREATE_VOUCHER: '/owner/voucher/create',
  FETCH_VOUCHER_DEFAULT_CODE: '/owner/voucher/generate-code',
  UPDATE_VOUCHER: '/owner/voucher/update',
  FETCH_LIST_VOUCHER: '/owner/voucher/list',
  FETCH_VOUCHER_DETAIL: '/owner/voucher/detail',
  DELETE_VOUCHER: '/owner/voucher/delete',
  ADMIN_CREATE_STAMP: '/owner/stamp/create',
  ADMIN_UPDATE_STAMP: '/owner/stamp/update',
  ADMIN_UPDATE_STATUS_STAMP: '/owner/stamp/update-status',
  ADMIN_FETCH_STAMP: '/owner/stamp/detail',
  FETCH_HISTORY_TEM_FOR_OWNER: 'owner/stamp/user-stamp-histories',
  ADMIN_DELETE_STAMP: 'owner/stamp/delete',
  FETCH_STAMP_LIST: '/owner/stamp/list',
  ADMIN_FETCH_REWARD_STAMP_LIST: '/owner/stamp/reward-stamp-list',
  FETCH_EXTRA_USER_STAMP_LIST: 'owner/stamp/extra-stamp-user-list',
  FETCH_USER_STAMP_DETAIL: '/owner/stamp/user-stamp-detail',
  CREATE_REWARD: 'owner/reward/create',
  UPDATE_REWARD: 'owner/reward/update',
  DELETE_REWARD: 'owner/reward/delete',
  FETCH_REWARD_DETAIL: 'owner/reward/detail',
  FETCH_REWARD_LIST: 'owner/reward/list',
  GIVE_REWARD_TO_CUSTOMER: 'owner/reward/reward-for-stamp',
  FETCH_USER_BUSINESS_REWARD_LIST: 'owner/reward/user-business-reward-list',
  FETCH_BUSINESS_REWARDS_STATISTIC: 'owner/reward/reward-statistic',
  CREATE_BENEFIT: 'owner/benefit/create',
  UPDATE_BENEFIT: 'owner/benefit/update',
  DELETE_BENEFIT: 'owner/benefit/delete',
  FETCH_BENEFIT_DETAIL: 'owner/benefit/detail',
  FETCH_BENEFIT_LIST: 'owner/benefit/list',
  FETCH_BENEFIT_STATISTIC_DETAIL: 'owner/benefit/statistic/detail',
  FETCH_ALL_MEMBER_BENEFIT_STATISTIC: 'owner/benefit/statistic',
  FETCH_MY_BENEFIT: 'owner/benefit/my-benefit',
  FETCH_EXPORT_EXCEL_BENEFIT_LIST: 'owner/benefit/statistic/excel',
  EXPORT_EXCEL_BENEFIT_DOWNLOAD: 'owner/benefit/statistic/excel/download',
  FETCH_BENEFIT_DASHBOARD: 'owner/benefit/dashboard',
  UPDATE_BENEFIT_SETTING: 'owner/benefit/settings',
  FETCH_BENEFIT_MEMBER_LIST: 'owner/benefit/member/list',
  FETCH_BENEFIT_STATISTIC_LIST: 'owner/benefit/statistic/list',
  FETCH_ADMIN_BOOKING_LIST: 'owner/booking/list',
  FETCH_ADMIN_BOOKING_DETAIL: 'owner/booking/detail',
  CONFIRM_BOOKING: 'owner/booking/confirm',
  ADMIN_CANCEL_BOOKING: 'owner/booking/cancel',
  ADMIN_REWARD_POINT: 'owner/booking/reward',
  ADMIN_REPLY_RATING: 'owner/review/reply-create',
  FETCH_ADMIN_BUSINESS_RATE_LIST: 'owner/review/business-review-list',
  FETCH_RATING_DETAIL: 'owner/review/detail',
  FETCH_ADMIN_BONUS_POINT: 'owner/user-point/booked-users',
  FETCH_ADMIN_BONUS_POINT_HISTORY: 'owner/user-point/histories',
  FETCH_BOOKED_CUSTOMER: 'owner/customer/booked-customers',
  FETCH_BOOMED_CUSTOMER: 'owner/customer/boomed-customers',
  FETCH_CUSTOMER_DETAIL: 'owner/customer/detail',
  SEARCH_CUSTOMER_BY_PHONE: 'owner/customer/search-by-phone-for-customer',
  SET_CUSTOMER_TYPE: 'owner/customer/set-type',
  SET_RANK_OF_CUSTOMER: 'owner/customer/update-rank',
  UPDATE_CUSTOMER_RANK: 'owner/customer/update-customers-rank',
  FETCH_ANNOUNCEMENT_CUSTOMER_LIST: 'owner/customer/list',
  CALCULATE_CALL_FEE: 'owner/customer/calculate-call-fee',
  CALL_CUSTOMER: 'owner/customer/call',
  BUSINESS_REQUEST_CANCEL_BILL: 'bill/refund',
  BUSINESS_ACCEPT_CANCEL_ORDER: 'owner/order/accept-cancel',
  BUSINESS_REJECT_CANCEL_ORDER: 'owner/order/reject-cancel',
  BUSINESS_REQUEST_RECALL_CANCEL_BILL: 'bill/cancel-refund',
  ADMIN_REWARD_POINT_AND_STAMP_FOR_KIOSK: 'bill/reward',
  ADMIN_UPDATE_SUMMARY: 'owner/order/summary/update',
  FETCH_BILL_LIST_BY_TYPE: 'bill/statistic/by-time',
  FETCH_BILL_STATISTIC_REWARD: 'owner/order/statistic/reward',
  ADMIN_BILL_STATISTIC_POINT: 'order/statistic/point',
  FETCH_BILL_LIST_BY_PRODUCT: 'owner/order/statistic/by-product',
  FETCH_BILL_LIST_ORDER: 'owner/order/product/list',
  SET_ORDER_TAKEN: 'owner/order/taken',
  FETCH_BUSINESS_ORDER_LIST: 'order/get-list',
  CHECK_WORKING_TIME: 'order/check-working-time',
  ADMIN_FETCH_PRINTER: 'owner/printer/list',
  ADD_PRINTER: 'owner/printer/add',
  DELETE_PRINTER: 'owner/printer/delete',
  UPDATE_PRINTER: 'owner/printer/update',
  FETCH_PRINTER_SETTING: 'owner/printer/setting/get',
  UPDATE_PRINTER_SETTING: 'owner/printer/setting/update',
  CHECK_PRINTER: 'owner/printer/check-printer',
  LINK_QUEUE_QR_CODE: 'owner/qr/link-queue',
  LINK_BUSINESS_QR_CODE: 'owner/qr/link-business',
  GENERATE_QR_CODE_PRINT: 'owner/qr/templates',
  EXPORT_LIST_TEMPLATE_QRCODE: 'owner/qr/export',
  FETCH_QRCODE_DETAIL: 'owner/qr/detail',
  CANCEL_QUEUE: 'owner/queue/cancel',
  CONFIRM_QUEUE_DONE: 'owner/queue/confirm',
  FETCH_QUEUE_DETAIL: 'owner/queue/detail',
  FETCH_QUEUE_LIST: 'owner/queue/list',
  CREATE_ANNOUNCEMENT: 'owner/announcement/create',
  UPDATE_ANNOUNCEMENT: 'owner/announcement/update',
  DELETE_ANNOUNCEMENT: 'owner/announcement/delete',
  FETCH_ANNOUNCEMENT_DETAIL: 'owner/announcement/detail',
  FETCH_TABLET_ANNOUNCE_LIST: 'owner/publishing/list',
  CREATE_TABLET_ANNOUNCE: 'owner/publishing/create',
  UPDATE_TABLET_ANNOUNCE: 'owner/publishing/update',
  DELETE_TABLET_ANNOUNCE: 'owner/publishing/delete',
  FETCH_ANNOUNCEMENT_LIST: 'owner/announcement/list',
  FETCH_ANNOUNCEMENT_CHANNEL_LIST: 'owner/announcement/channel-list',
  CALCULATE_ANNOUNCEMENT_FEE: 'owner/announcement/calculate-fee',
  GET_ADS_CATEGORY_LIST: 'owner/advertise/category/list',
  GET_ADS_CATEGORY_PRODUCT_LIST: 'owner/advertise/product/list',
  REVERSE_GEOCODE: 'owner/address/reverse-geocode',
  SEARCH_NEAR_BY_SUGGESTION: 'client/search/near-by-suggestion',
  PLACE_AUTO_COMPLETE: 'owner/address/autocomplete-place',
  GET_PLACE_DETAIL: 'owner/address/place-detail',
  FETCH_HOME_BANNER_LIST: 'owner/home-banner/list',
  UPDATE_HOME_BANNER_ORDER_LIST: 'owner/home-banner/change-order',
  CREATE_HOME_BANNER: 'owner/home-banner/create',
  FETCH_HOME_BANNER_DETAIL: 'owner/home-banner/detail',
  UPDATE_HOME_BANNER: 'owner/home-banner/update',
  DELETE_HOME_BANNER: 'owner/home-banner/delete',
  GODDS_MALL_CREATE: 'owner/home-banner/create',
  GODDS_MALL_UPDATE: 'owner/home-banner/update',
  GODDS_MALL_DELETE: 'owner/home-banner/delete',
  GODDS_MALL_CHANGE_ORDER: 'owner/home-banner/change-order',
  GODDS_MALL_LIST: 'owner/home-banner/list',
  GODDS_MALL_DETAIL: 'owner/home-banner/detail',
  CREATE_NEWS: 'owner/news/create',
  FETCH_NEWS_DETAIL: 'owner/news/detail',
  DELETE_NEWS: 'owner/news/delete',
  FETCH_NEWS_LIST: 'owner/news/list',
  UPDATE_NEWS_ORDER_LIST: 'owner/news/change-order',
  UPDATE_NEWS: 'owner/news/update',
  CREATE_FRANCHISE_POST: 'owner/post/create',
  UPDATE_FRANCHISE_POST: 'owner/post/update',
  DELETE_FRANCHISE_POST: 'owner/post/delete',
  CHANGE_FRANCHISE_POST_ORDER: 'owner/post/change-order',
  FETCH_FRANCHISE_POST_LIST: 'owner/post/list',
  FETCH_FRANCHISE_POST_DETAIL: 'owner/post/detail',
  UPDATE_FRANCHISE_THEME_SETTING: 'owner/franchise-brand/update-setting',
  FRANCHISE_BRAND_LIST: 'owner/franchise-brand/displayed-nationwide-branch-list',
  FRANCHISE_BRAND_HOT_LIST: 'owner/franchise-brand/displayed-hot-place-list',
  FETCH_FRANCHISE_LIST: 'owner/franchise-brand/branch-business-list',
  FRANCHISE_UPDATE_BRAND_DISPLAY: 'owner/franchise-brand/set-displayed-nationwide-branch',
  FRANCHISE_UPDATE_BRAND_HOT_DISPLAY: 'owner/franchise-brand/set-displayed-hot-place',
  FRANCHISE_UPDATE_BRAND_ORDER: 'owner/franchise-brand/change-displayed-nationwide-branch-order',
  FRANCHISE_UPDATE_BRAND_HOT_ORDER: 'owner/franchise-brand/change-displayed-nationwide-branch-order',
  FETCH_BUSINESS_CATEGORIES: 'client/business-areas',
  FETCH_BUSINESS_PROFILE_HOME_LIST: 'client/profile/home-list',
  FETCH_HOME_FRANCHISE_FOLLOWING_LIST: 'client/profile/franchise-following-list',
  UPDATE_HOME_FRANCHISE_FOLLOWING_LIST: 'client/franchise-brand/update-following-pin',
  FETCH_DISCOUNT_LIST: 'client/profile/discounting-list',
  FETCH_ADVERTISE_OUTSTANDING_LIST: 'client/advertise/outstanding',
  GET_TODAY_WORKING_TIME: '/client/business-working-time',
} as const;

interface ImportRequest {
  business_id: string | number;
  /** A picked spreadsheet. */
  file: { uri?: string | null; url?: string | null; name?: string | null; type?: string | null };
}

export type BenefitSettingChange = { business_id: string; benefit_link?: string };

export class BusinessApiImpl extends Service {
  private async importList(path: string, { business_id, file }: ImportRequest) {
    const form = new FormData();
    form.append('business_id', String(business_id));
    await appendFile(form, 'file', { ...file, uri: await addressToSend(file.uri || file.url || '') });
    return this.apis.post(path, form);
  }

  // --- Business profile and tablet PIN ---

  fetchStatistic = this.post<{ business_id: string; from_date?: string; to_date?: string }>(
    BusinessPath.FETCH_STATISTIC,
  ).answers(anything);
  createBusiness = this.post<Fields>(BusinessPath.CREATE_BUSINESS).answers(ofChange(BusinessModel));
  getMyBusiness = this.post<Page>(BusinessPath.GET_MY_BUSINESS).answers(orMessage(MyBusinessesAnswer));
  /** Sends an empty record, whatever it is given. */
  fetchFranchiseBusinessList = line((_request?: object) =>
    this.apis.post(BusinessPath.FETCH_FRANCHISE_BUSINESS_LIST, {}),
  );
  updatePinBusiness = this.post(BusinessPath.UPDATE_PIN_BUSINESS);
  getBusinessDetail = this.post<{ business_id: string }>(BusinessPath.GET_BUSINESS_DETAIL).answers(
    orMessage(BusinessModel),
  );
  runBusiness = this.post<{ business_id: string }>(BusinessPath.RUN_BUSINESS).answers(ofChange(BusinessModel));
  deleteBusiness = this.post<{ business_id: string }>(BusinessPath.DELETE_BUSINESS).answers(anything);
  sendDeleteBusinessFeedback = this.post<{ business_id: string; delete_reason_type?: unknown; delete_reason?: string }>(
    BusinessPath.SEND_DELETE_BUSINESS_FEEDBACK,
  ).answers(anything);
  fetchRefuseBusiness = this.post<{ business_id: string }>(BusinessPath.FETCH_REFUSE_BUSINESS).answers(anything);
  updateBusiness = this.post<BusinessChange>(BusinessPath.UPDATE_BUSINESS).answers(ofChange(BusinessModel));
  /** The PINs are digests. */
  validateTabletPinCode = this.post<{ business_id: string; pincode: string }>(
    BusinessPath.VALIDATE_TABLET_PIN_CODE,
  ).answers(anything);
  changeTabletPinCode = this.post<{ business_id: string; old_pincode: string; new_pincode: string }>(
    BusinessPath.CHANGE_TABLET_PIN_CODE,
  ).answers(anything);

  // --- Opening, closing, break, booking and stay times ---

  updateStayTime = this.post(BusinessPath.UPDATE_STAY_TIME);
  fetchCloseDateList = this.post<OfShop>(BusinessPath.FETCH_CLOSE_DATE_LIST).answers(
    orMessage(listOrNone(CloseDateModel)),
  );
  deleteCloseDate = this.post<OfShop<{ dates: readonly string[] }>>(BusinessPath.DELETE_CLOSE_DATE).answers(anything);
  addCloseDate = this.post<OfShop>(BusinessPath.ADD_CLOSE_DATE).answers(ofChange(list(CloseDateModel)));
  fetchWorkingListDay = this.post<OfShop>(BusinessPath.FETCH_WORKING_LIST_DAY).answers(
    orMessage(listOrNone(WorkingTimeModel)),
  );
  addWorkingTime = this.post<OfShop>(BusinessPath.ADD_WORKING_TIME).answers(ofChange(WorkingTimeModel));
  updateWorkingTime = this.post<OfShop>(BusinessPath.UPDATE_WORKING_TIME).answers(ofChange(WorkingTimeModel));
  setActiveWorkingTime = this.post<{ working_time_id: string; is_active: boolean } & Fields>(
    BusinessPath.SET_ACTIVE_WORKING_TIME,
  ).answers(anything);
  deleteWorkingTime = this.post<OfShop<{ working_time_ids: readonly string[] }>>(
    BusinessPath.DELETE_WORKING_TIME,
  ).answers(anything);
  fetchBreakTimeList = this.post<OfShop>(BusinessPath.FETCH_BREAK_TIME_LIST).answers(
    orMessage(listOrNone(BreakTimeModel)),
  );
  addBreakTime = this.post<OfShop>(BusinessPath.ADD_BREAK_TIME).answers(ofChange(BreakTimeModel));
  updateBreakTime = this.post<OfShop>(BusinessPath.UPDATE_BREAK_TIME).answers(ofChange(BreakTimeModel));
  setActiveBreakTime = this.post<{ break_time_id: string; is_active: boolean } & Fields>(
    BusinessPath.SET_ACTIVE_BREAK_TIME,
  ).answers(anything);
  deleteBreakTime = this.post<OfShop<{ break_time_ids: readonly string[] }>>(BusinessPath.DELETE_BREAK_TIME).answers(
    anything,
  );
  fetchBookingTime = this.post<OfShop>(BusinessPath.FETCH_BOOKING_TIME).answers(
    orMessage(listOrNone(BookingTimeModel)),
  );
  addBookingTime = this.post<OfShop<{ booking_times: readonly string[] }>>(BusinessPath.ADD_BOOKING_TIME).answers(
    anything,
  );
  deleteBookingTime = this.post<OfShop<{ booking_times: readonly string[] }>>(BusinessPath.DELETE_BOOKING_TIME).answers(
    anything,
  );

  // --- Settings ---

  updateVoucherSetting = this.post<OfShop>(BusinessPath.UPDATE_VOUCHER_SETTING).answers(ofChange(VoucherSettings));
  adminSaveRewardSetting = this.post<OfShop>(BusinessPath.ADMIN_SAVE_REWARD_SETTING).answers(anything);
  updateReceiveNotification = this.post(BusinessPath.BUSINESS_SETTING);
  updateBusinessSetting = this.post<OfShop>(BusinessPath.BUSINESS_SETTING).answers(ofChange(BusinessSettings));
  fetchRewardSetting = this.post(BusinessPath.FETCH_REWARD_SETTING);
  updateBusinessNotificationSetting = this.post(BusinessPath.UPDATE_BUSINESS_NOTIFICATION_SETTING);
  updateBusinessPaymentVanSetting = this.post(BusinessPath.UPDATE_BUSINESS_PAYMENT_VAN_SETTING);
  updateBusinessKitchenSetting = this.post(BusinessPath.UPDATE_BUSINESS_KITCHEN_SETTING);
  updateBusinessKioskSetting = this.post(BusinessPath.UPDATE_BUSINESS_KIOSK_SETTING);

  // --- Members ---

  importMember = line((request: ImportRequest) => this.importList(BusinessPath.IMPORT_MEMBER, request));
  getAllMemberManager = this.post<{ business_id: string } & Page>(BusinessPath.GET_ALL_MEMBER_MANAGER).answers(
    orMessage(MembersAnswer),
  );
  getAllMemberByRoleManager = this.post(BusinessPath.GET_ALL_MEMBER_BY_ROLE_MANAGER);
  addMemberManager = this.post<{ business_id: string; members: readonly unknown[] }>(
    BusinessPath.ADD_MEMBER_MANAGER,
  ).answers(ofChange(list(BusinessMemberModel)));
  deleteMemberManager = this.post<{ business_id: string; members: readonly string[] }>(
    BusinessPath.DELETE_MEMBER_MANAGER,
  ).answers(ofChange(RemovedMembersAnswer));
  leaveBusiness = this.post(BusinessPath.LEAVE_BUSINESS);
  updateBusinessMember = this.post<MemberChange>(BusinessPath.UPDATE_BUSINESS_MEMBER).answers(
    ofChange(BusinessMemberModel),
  );
  fetchAllMemberBenefitList = this.post(BusinessPath.FETCH_ALL_MEMBER_BENEFIT_LIST);

  // --- Roles ---

  importRole = line((request: ImportRequest) => this.importList(BusinessPath.IMPORT_ROLE, request));
  createRole = this.post(BusinessPath.CREATE_ROLE);
  updateRole = this.post(BusinessPath.UPDATE_ROLE);
  deleteRole = this.post(BusinessPath.DELETE_ROLE);
  fetchRoleDetail = this.post(BusinessPath.FETCH_ROLE_DETAIL);
  fetchRoleList = this.post(BusinessPath.FETCH_ROLE_LIST);
  updatePinRole = this.post(BusinessPath.UPDATE_PIN_ROLE);

  // --- Products and product categories ---

  createProductCategory = this.post(BusinessPath.CREATE_PRODUCT_CATEGORY);
  updateProductCategory = this.post(BusinessPath.UPDATE_PRODUCT_CATEGORY);
  deleteProductCategory = this.post(BusinessPath.DELETE_PRODUCT_CATEGORY);
  fetchProductCategoryDetail = this.post(BusinessPath.FETCH_PRODUCT_CATEGORY_DETAIL);
  fetchProductCategoryList = this.post<{ business_id: string }>(BusinessPath.FETCH_PRODUCT_CATEGORY_LIST).answers(
    ProductCategoriesAnswer,
  );
  fetchAllProductByCategoryList = this.post(BusinessPath.FETCH_ALL_PRODUCT_BY_CATEGORY_LIST);
  fetchBusinessProductList = this.post<{ business_id: string; keyword: string } & Page>(
    BusinessPath.FETCH_BUSINESS_PRODUCT_LIST,
  ).answers(orMessage(ProductsAnswer));
  createProduct = this.post<NewProduct>(BusinessPath.CREATE_PRODUCT).answers(ofChange(ProductModel));
  duplicateProduct = this.post<Fields>(BusinessPath.DUPLICATE_PRODUCT).answers(anything);
  generateProductCode = this.post<{ business_id: string }>(BusinessPath.GENERATE_PRODUCT_CODE).answers(anything);
  updateProduct = this.post<ProductChange>(BusinessPath.UPDATE_PRODUCT).answers(ofChange(ProductModel));
  deleteProduct = this.post<{ product_id: string } & Fields>(BusinessPath.DELETE_PRODUCT).answers(anything);
  fetchProductSelectorForId = this.post<{ event_id?: string } & Page>(
    BusinessPath.FETCH_PRODUCT_SELECTOR_FOR_ID,
  ).answers(anything);
  fetchProductSelectorDetail = this.post<{ event_id?: string; view_source?: string } & Page>(
    BusinessPath.FETCH_PRODUCT_SELECTOR_DETAIL,
  ).answers(anything);
  releaseTablet = this.post(BusinessPath.RELEASE_TABLET);
  productFilter = this.post(BusinessPath.PRODUCT_FILTER);

  // --- Price adjustments ---

  createProductPriceAdjustment = this.post(BusinessPath.CREATE_PRODUCT_PRICE_ADJUSTMENT);
  updateProductPriceAdjustment = this.post(BusinessPath.UPDATE_PRODUCT_PRICE_ADJUSTMENT);
  deleteProductPriceAdjustment = this.post(BusinessPath.DELETE_PRODUCT_PRICE_ADJUSTMENT);
  fetchPriceAdjustmentList = this.post<{ business_id: string }>(BusinessPath.FETCH_PRICE_ADJUSTMENT_LIST).answers(
    PriceAdjustmentsAnswer,
  );
  fetchPriceAdjustmentDetail = this.post(BusinessPath.FETCH_PRICE_ADJUSTMENT_DETAIL);
  validateProductPriceAdjustment = this.post(BusinessPath.VALIDATE_PRODUCT_PRICE_ADJUSTMENT);

  // --- Utilities and facilities ---

  createFacility = this.post(BusinessPath.CREATE_FACILITY);
  updateFacility = this.post(BusinessPath.UPDATE_FACILITY);
  deleteFacility = this.post(BusinessPath.DELETE_FACILITY);
  fetchFacilityDetail = this.post(BusinessPath.FETCH_FACILITY_DETAIL);
  fetchFacilityList = this.post(BusinessPath.FETCH_FACILITY_LIST);
  fetchBusinessUtilities = this.post<Fields>(BusinessPath.FETCH_BUSINESS_UTILITIES).answers(anything);
  createProductUtility = this.post<Fields>(BusinessPath.CREATE_PRODUCT_UTILITY).answers(anything);

  // --- Menu categories, items and options ---

  createMenuItem = this.post<NewMenuItem>(BusinessPath.CREATE_MENU_ITEM).answers(ofChange(MenuItemModel));
  updateMenuItem = this.post<MenuItemChange>(BusinessPath.UPDATE_MENU_ITEM).answers(ofChange(MenuItemModel));
  deleteMenuItem = this.post<{ menu_item_id: string; category_id?: string } & Fields>(
    BusinessPath.DELETE_MENU_ITEM,
  ).answers(anything);
  fetchMenuItemDetail = this.post<{ menu_item_id: string } & Fields>(BusinessPath.FETCH_MENU_ITEM_DETAIL).answers(
    orMessage(MenuItemModel),
  );
  fetchSuggestionAvatarMenu = this.post<Fields>(BusinessPath.FETCH_SUGGESTION_AVATAR_MENU).answers(anything);
  changeStatusMenuItem = this.post<{ menu_item_id: string; is_active: boolean; category_id?: string } & Fields>(
    BusinessPath.CHANGE_STATUS_MENU_ITEM,
  ).answers(anything);
  menuGroupCreate = this.post<OfShop>(BusinessPath.MENU_GROUP_CREATE).answers(ofChange(MenuGroupModel));
  menuGroupUpdate = this.post<{ category_id: string } & Fields>(BusinessPath.MENU_GROUP_UPDATE).answers(
    ofChange(MenuGroupModel),
  );
  fetchMenuGroupDetail = this.post<{ category_id: string } & Fields>(BusinessPath.FETCH_MENU_GROUP_DETAIL).answers(
    orMessage(MenuGroupModel),
  );
  fetchCategoriesBusiness = this.post<Fields>(BusinessPath.FETCH_CATEGORIES_BUSINESS).answers(anything);
  fetchMenuList = this.post<OfShop>(BusinessPath.FETCH_MENU_LIST).answers(orMessage(MenuItemsAnswer));
  fetchMenuItemCategory = this.post<OfShop>(BusinessPath.FETCH_MENU_ITEM_CATEGORY).answers(orMessage(MenuAnswer));
  groupMenuChangeOrder = this.post<{ categories: readonly { category_id: string; position: number }[] } & Fields>(
    BusinessPath.GROUP_MENU_CHANGE_ORDER,
  ).answers(anything);
  deleteGroupMenu = this.post<{ category_id: string } & Fields>(BusinessPath.DELETE_GROUP_MENU).answers(anything);
  fetchMenuOptions = this.post<Fields>(BusinessPath.FETCH_MENU_OPTIONS).answers(orMessage(MenuOptionsAnswer));
  createMenuOption = this.post<OfShop>(BusinessPath.CREATE_MENU_OPTION).answers(ofChange(MenuOptionModel));
  updateMenuOption = this.post<Fields>(BusinessPath.UPDATE_MENU_OPTION).answers(ofChange(MenuOptionModel));
  deleteMenuOption = this.post<{ option_id: string } & Fields>(BusinessPath.DELETE_MENU_OPTION).answers(anything);
  duplicateMenuOption = this.post<Fields>(BusinessPath.DUPLICATE_MENU_OPTION).answers(ofChange(list(MenuOptionModel)));
  fetchMenuRevenueStatistic = this.post(BusinessPath.FETCH_MENU_REVENUE_STATISTIC);
  fetchOwnerMenuAvatarList = this.post(BusinessPath.FETCH_OWNER_MENU_AVATAR_LIST);

  // --- Events ---

  createProductEvent = this.post<OfShop>(BusinessPath.CREATE_PRODUCT_EVENT).answers(ofChange(BusinessEventModel));
  fetchListEvent = this.post<{ business_id: string } & Page>(BusinessPath.FETCH_LIST_EVENT).answers(
    orMessage(EventsAnswer),
  );
  fetchEventDetail = this.post<{ event_id: string; view_source?: string }>(BusinessPath.FETCH_EVENT_DETAIL).answers(
    anything,
  );
  deleteEvent = this.post<{ event_id: string }>(BusinessPath.DELETE_EVENT).answers(anything);
  updateEvent = this.post<EventChange>(BusinessPath.UPDATE_EVENT).answers(ofChange(BusinessEventModel));
  fetchEventDetailOwner = this.post<{ event_id: string }>(BusinessPath.FETCH_EVENT_DETAIL_OWNER).answers(anything);

  // --- Vouchers ---

  createVoucher = this.post<OfShop>(BusinessPath.CREATE_VOUCHER).answers(ofChange(VoucherModel));
  fetchVoucherDefaultCode = this.post<Fields>(BusinessPath.FETCH_VOUCHER_DEFAULT_CODE).answers(anything);
  updateVoucher = this.post<Fields>(BusinessPath.UPDATE_VOUCHER).answers(ofChange(VoucherModel));
  fetchListVoucher = this.post<{ business_id: string; status: string } & Page>(BusinessPath.FETCH_LIST_VOUCHER).answers(
    orMessage(VouchersAnswer),
  );
  fetchVoucherDetail = this.post<{ voucher_id: string }>(BusinessPath.FETCH_VOUCHER_DETAIL).answers(
    orMessage(VoucherModel),
  );
  deleteVoucher = this.post<{ voucher_id: string }>(BusinessPath.DELETE_VOUCHER).answers(anything);

  // --- Stamps ---

  adminCreateStamp = this.post<OfShop>(BusinessPath.ADMIN_CREATE_STAMP).answers(ofChange(StampModel));
  adminUpdateStamp = this.post<OfShop>(BusinessPath.ADMIN_UPDATE_STAMP).answers(ofChange(StampModel));
  adminUpdateStatusStamp = this.post<{ stamp_id: string; is_active: boolean }>(
    BusinessPath.ADMIN_UPDATE_STATUS_STAMP,
  ).answers(ofChange(StampModel));
  adminFetchStamp = this.post<OfShop>(BusinessPath.ADMIN_FETCH_STAMP).answers(orMessage(StampModel));
  fetchHistoryTemForOwner = this.post<Fields>(BusinessPath.FETCH_HISTORY_TEM_FOR_OWNER).answers(anything);
  adminDeleteStamp = this.post<{ stamp_id: string }>(BusinessPath.ADMIN_DELETE_STAMP).answers(anything);
  adminFetchStampList = this.post<OfShop<Page>>(BusinessPath.FETCH_STAMP_LIST).answers(orMessage(StampsAnswer));
  adminFetchRewardStampList = this.post<Fields>(BusinessPath.ADMIN_FETCH_REWARD_STAMP_LIST).answers(anything);
  fetchExtraUserStampList = this.post(BusinessPath.FETCH_EXTRA_USER_STAMP_LIST);
  fetchUserStampDetail = this.post(BusinessPath.FETCH_USER_STAMP_DETAIL);

  // --- Rewards ---

  createReward = this.post(BusinessPath.CREATE_REWARD);
  updateReward = this.post(BusinessPath.UPDATE_REWARD);
  deleteReward = this.post(BusinessPath.DELETE_REWARD);
  fetchRewardDetail = this.post(BusinessPath.FETCH_REWARD_DETAIL);
  fetchRewardList = this.post(BusinessPath.FETCH_REWARD_LIST);
  giveRewardToCustomer = this.post<{ stamp_id: string; reward_ids: readonly string[]; uid: string }>(
    BusinessPath.GIVE_REWARD_TO_CUSTOMER,
  ).answers(ofChange(StampModel));
  fetchUserBusinessRewardList = this.post(BusinessPath.FETCH_USER_BUSINESS_REWARD_LIST);
  fetchBusinessRewardsStatistic = this.post(BusinessPath.FETCH_BUSINESS_REWARDS_STATISTIC);

  // --- Benefits ---

  createBenefit = this.post(BusinessPath.CREATE_BENEFIT);
  updateBenefit = this.post(BusinessPath.UPDATE_BENEFIT);
  deleteBenefit = this.post(BusinessPath.DELETE_BENEFIT);
  fetchBenefitDetail = this.post(BusinessPath.FETCH_BENEFIT_DETAIL);
  fetchBenefitList = this.post(BusinessPath.FETCH_BENEFIT_LIST);
  fetchBenefitStatisticDetail = this.post(BusinessPath.FETCH_BENEFIT_STATISTIC_DETAIL);
  fetchAllMemberBenefitStatistic = this.post(BusinessPath.FETCH_ALL_MEMBER_BENEFIT_STATISTIC);
  fetchMyBenefit = this.post(BusinessPath.FETCH_MY_BENEFIT);
  fetchExportExcelBenefitList = this.post(BusinessPath.FETCH_EXPORT_EXCEL_BENEFIT_LIST);
  exportExcelBenefitDownload = this.post(BusinessPath.EXPORT_EXCEL_BENEFIT_DOWNLOAD);
  fetchBenefitDashboard = this.post(BusinessPath.FETCH_BENEFIT_DASHBOARD);
  updateBenefitSetting = this.post<BenefitSettingChange>(BusinessPath.UPDATE_BENEFIT_SETTING).answers(
    orElse(anyRecord, {}),
  );
  fetchBenefitMemberList = this.post(BusinessPath.FETCH_BENEFIT_MEMBER_LIST);
  fetchBenefitStatisticList = this.post(BusinessPath.FETCH_BENEFIT_STATISTIC_LIST);
  fetchBillBenefitList = this.post(OrderPath.FETCH_BILL_BENEFIT_LIST);

  // --- Bookings, reviews and points ---

  fetchAdminBookingList = this.post(BusinessPath.FETCH_ADMIN_BOOKING_LIST);
  fetchAdminBookingDetail = this.post<{ booking_id: string }>(BusinessPath.FETCH_ADMIN_BOOKING_DETAIL).answers(
    anything,
  );
  confirmBooking = this.post<Fields>(BusinessPath.CONFIRM_BOOKING).answers(ofChange(ShopRecord));
  adminCancelBooking = this.post<Fields>(BusinessPath.ADMIN_CANCEL_BOOKING).answers(ofChange(ShopRecord));
  adminRewardPoint = this.post<Fields>(BusinessPath.ADMIN_REWARD_POINT).answers(anything);
  adminReplyRating = this.post<{ review_id: string; business_id: string; message: string }>(
    BusinessPath.ADMIN_REPLY_RATING,
  ).answers(ofChange(ReviewModel));
  fetchAdminBusinessRateList = this.post<{ is_replied?: boolean } & Page & Fields>(
    BusinessPath.FETCH_ADMIN_BUSINESS_RATE_LIST,
  ).answers(orMessage(ReviewsAnswer));
  fetchRatingDetail = this.post<{ review_id: string }>(BusinessPath.FETCH_RATING_DETAIL).answers(anything);
  fetchAdminBonusPoint = this.post<{ business_id?: string; keyword: string } & Page>(
    BusinessPath.FETCH_ADMIN_BONUS_POINT,
  ).answers(anything);
  fetchAdminBonusPointHistory = this.post<{ business_id?: string; uid?: string } & Page>(
    BusinessPath.FETCH_ADMIN_BONUS_POINT_HISTORY,
  ).answers(anything);

  // --- Customers ---

  fetchBookedCustomer = this.post<OfShop<Page>>(BusinessPath.FETCH_BOOKED_CUSTOMER).answers(orMessage(CustomersAnswer));
  fetchBoomedCustomer = this.post<OfShop<Page>>(BusinessPath.FETCH_BOOMED_CUSTOMER).answers(orMessage(CustomersAnswer));
  fetchCustomerDetail = this.post<Fields>(BusinessPath.FETCH_CUSTOMER_DETAIL).answers(anything);
  searchCustomerByPhone = this.post(BusinessPath.SEARCH_CUSTOMER_BY_PHONE);
  setCustomerType = this.post<OfShop<{ uid: string }>>(BusinessPath.SET_CUSTOMER_TYPE).answers(anything);
  setRankOfCustomer = this.post(BusinessPath.SET_RANK_OF_CUSTOMER);
  updateCustomerRank = this.post(BusinessPath.UPDATE_CUSTOMER_RANK);
  fetchAnnouncementCustomerList = this.post<Fields>(BusinessPath.FETCH_ANNOUNCEMENT_CUSTOMER_LIST).answers(anything);
  calculateCallFee = this.post(BusinessPath.CALCULATE_CALL_FEE);
  callCustomer = this.post(BusinessPath.CALL_CUSTOMER);

  // --- Orders, bills and statistics ---

  businessRequestCancelBill = this.post<Fields>(BusinessPath.BUSINESS_REQUEST_CANCEL_BILL).answers(anything);
  businessAcceptCancelOrder = this.post(BusinessPath.BUSINESS_ACCEPT_CANCEL_ORDER);
  businessRejectCancelOrder = this.post(BusinessPath.BUSINESS_REJECT_CANCEL_ORDER);
  businessRequestRecallCancelBill = this.post<{ bill_id: string }>(
    BusinessPath.BUSINESS_REQUEST_RECALL_CANCEL_BILL,
  ).answers(anything);
  adminRewardPointAndStampForKiosk = this.post<Fields>(BusinessPath.ADMIN_REWARD_POINT_AND_STAMP_FOR_KIOSK).answers(
    anything,
  );
  adminUpdateSummary = this.post(BusinessPath.ADMIN_UPDATE_SUMMARY);
  fetchBillListByType = this.post<Fields>(BusinessPath.FETCH_BILL_LIST_BY_TYPE).answers(anything);
  fetchBillStatisticReward = this.post<Fields>(BusinessPath.FETCH_BILL_STATISTIC_REWARD).answers(anything);
  fetchBillStatisticPoint = this.post<Fields>(BusinessPath.ADMIN_BILL_STATISTIC_POINT).answers(anything);
  fetchBillListByProduct = this.post<Fields>(BusinessPath.FETCH_BILL_LIST_BY_PRODUCT).answers(anything);
  fetchBillListOrder = this.post<Fields>(BusinessPath.FETCH_BILL_LIST_ORDER).answers(anything);
  setOrderTaken = this.post(BusinessPath.SET_ORDER_TAKEN);
  fetchBusinessOrderList = this.post<Fields>(BusinessPath.FETCH_BUSINESS_ORDER_LIST).answers(anything);
  checkWorkingTime = this.post(BusinessPath.CHECK_WORKING_TIME);

  // --- Printers ---

  fetchPrinterList = this.post(BusinessPath.ADMIN_FETCH_PRINTER);
  addPrinter = this.post(BusinessPath.ADD_PRINTER);
  deletePrinter = this.post(BusinessPath.DELETE_PRINTER);
  updatePrinter = this.post(BusinessPath.UPDATE_PRINTER);
  fetchPrinterSetting = this.post(BusinessPath.FETCH_PRINTER_SETTING);
  updatePrinterSetting = this.post(BusinessPath.UPDATE_PRINTER_SETTING);
  checkPrinter = this.post(BusinessPath.CHECK_PRINTER);

  // --- QR codes ---

  linkQueueQrCode = this.post(BusinessPath.LINK_QUEUE_QR_CODE);
  linkBusinessQrCode = this.post<OfShop>(BusinessPath.LINK_BUSINESS_QR_CODE).answers(ofChange(LinkedQrAnswer));
  generateQrCodePrint = this.get(BusinessPath.GENERATE_QR_CODE_PRINT).answers(anything);
  exportListTemplateQrcode = this.post<QrExport>(BusinessPath.EXPORT_LIST_TEMPLATE_QRCODE).answers(anything);
  fetchQrcodeDetail = this.post<{ qr_id: string }>(BusinessPath.FETCH_QRCODE_DETAIL).answers(ShopCodeAnswer);

  // --- Queue ---

  cancelQueue = this.post(BusinessPath.CANCEL_QUEUE);
  confirmQueueDone = this.post(BusinessPath.CONFIRM_QUEUE_DONE);
  fetchQueueDetail = this.post(BusinessPath.FETCH_QUEUE_DETAIL);
  fetchQueueList = this.post(BusinessPath.FETCH_QUEUE_LIST);

  // --- Announcements and tablet publishing ---

  createAnnouncement = this.post<Fields>(BusinessPath.CREATE_ANNOUNCEMENT).answers(anything);
  updateAnnouncement = this.post<Fields>(BusinessPath.UPDATE_ANNOUNCEMENT).answers(anything);
  deleteAnnouncement = this.post(BusinessPath.DELETE_ANNOUNCEMENT);
  fetchAnnouncementDetail = this.post(BusinessPath.FETCH_ANNOUNCEMENT_DETAIL);
  fetchTabletAnnounceList = this.post(BusinessPath.FETCH_TABLET_ANNOUNCE_LIST);
  createTabletAnnounce = this.post(BusinessPath.CREATE_TABLET_ANNOUNCE);
  updateTabletAnnounce = this.post(BusinessPath.UPDATE_TABLET_ANNOUNCE);
  deleteTabletAnnounce = this.post(BusinessPath.DELETE_TABLET_ANNOUNCE);
  fetchAnnouncementList = this.post(BusinessPath.FETCH_ANNOUNCEMENT_LIST);
  fetchAnnouncementChannelList = this.post<{ source?: string }>(BusinessPath.FETCH_ANNOUNCEMENT_CHANNEL_LIST).answers(
    AnnouncementChannelListAnswer,
  );
  calculateAnnouncementFee = this.post(BusinessPath.CALCULATE_ANNOUNCEMENT_FEE);

  // --- Advertising ---

  getAdsCategoryList = this.call(BusinessPath.GET_ADS_CATEGORY_LIST).answers(anything);
  getAdsCategoryProductList = this.post<Fields>(BusinessPath.GET_ADS_CATEGORY_PRODUCT_LIST).answers(anything);

  // --- Addresses and places ---

  reverseGeocode = this.post(BusinessPath.REVERSE_GEOCODE);
  searchNearBySuggestion = this.post(BusinessPath.SEARCH_NEAR_BY_SUGGESTION);
  placeAutoComplete = this.post<{ keyword: string }>(BusinessPath.PLACE_AUTO_COMPLETE).answers(PlaceSuggestionsAnswer);
  getPlaceDetail = this.post<{ place_id: string }>(BusinessPath.GET_PLACE_DETAIL).answers(PlaceDetail);

  // --- Home banners ---

  fetchHomeBannerList = this.post(BusinessPath.FETCH_HOME_BANNER_LIST);
  updateHomeBannerOrderList = this.post(BusinessPath.UPDATE_HOME_BANNER_ORDER_LIST);
  createHomeBanner = this.post(BusinessPath.CREATE_HOME_BANNER);
  fetchHomeBannerDetail = this.post(BusinessPath.FETCH_HOME_BANNER_DETAIL);
  updateHomeBanner = this.post(BusinessPath.UPDATE_HOME_BANNER);
  deleteHomeBanner = this.post(BusinessPath.DELETE_HOME_BANNER);

  // --- Goods-mall banners ---

  createGoodsMallBanner = this.post(BusinessPath.GODDS_MALL_CREATE);
  updateGoodsMallBanner = this.post(BusinessPath.GODDS_MALL_UPDATE);
  deleteGoodsMallBanner = this.post(BusinessPath.GODDS_MALL_DELETE);
  changeGoodsMallBannerOrder = this.post(BusinessPath.GODDS_MALL_CHANGE_ORDER);
  fetchGoodsMallBannerList = this.post(BusinessPath.GODDS_MALL_LIST);
  fetchGoodsMallBannerDetail = this.post(BusinessPath.GODDS_MALL_DETAIL);

  // --- News ---

  createNews = this.post(BusinessPath.CREATE_NEWS);
  fetchNewsDetail = this.post(BusinessPath.FETCH_NEWS_DETAIL);
  deleteNews = this.post(BusinessPath.DELETE_NEWS);
  fetchNewsList = this.post(BusinessPath.FETCH_NEWS_LIST);
  updateNewsOrderList = this.post(BusinessPath.UPDATE_NEWS_ORDER_LIST);
  updateNews = this.post(BusinessPath.UPDATE_NEWS);

  // --- Franchise posts ---

  createFranchisePost = this.post(BusinessPath.CREATE_FRANCHISE_POST);
  updateFranchisePost = this.post(BusinessPath.UPDATE_FRANCHISE_POST);
  deleteFranchisePost = this.post(BusinessPath.DELETE_FRANCHISE_POST);
  changeFranchisePostOrder = this.post(BusinessPath.CHANGE_FRANCHISE_POST_ORDER);
  fetchFranchisePostList = this.post(BusinessPath.FETCH_FRANCHISE_POST_LIST);
  fetchFranchisePostDetail = this.post(BusinessPath.FETCH_FRANCHISE_POST_DETAIL);

  // --- Franchise brand ---

  updateFranchiseThemeSetting = this.post(BusinessPath.UPDATE_FRANCHISE_THEME_SETTING);
  fetchFranchiseBrandDisplay = line((request: object, isHotPlace = false) =>
    this.apis.post(isHotPlace ? BusinessPath.FRANCHISE_BRAND_HOT_LIST : BusinessPath.FRANCHISE_BRAND_LIST, request),
  );
  fetchFranchiseList = this.post(BusinessPath.FETCH_FRANCHISE_LIST);
  updateFranchiseBrandDisplay = line((request: object, isHotPlace = false) =>
    this.apis.post(
      isHotPlace ? BusinessPath.FRANCHISE_UPDATE_BRAND_HOT_DISPLAY : BusinessPath.FRANCHISE_UPDATE_BRAND_DISPLAY,
      request,
    ),
  );
  updateFranchiseBrandOrderDisplay = line((request: object, isHotPlace = false) =>
    this.apis.post(
      isHotPlace ? BusinessPath.FRANCHISE_UPDATE_BRAND_HOT_ORDER : BusinessPath.FRANCHISE_UPDATE_BRAND_ORDER,
      request,
    ),
  );

  // --- Customer-side data ---

  fetchBusinessCategories = this.call(BusinessPath.FETCH_BUSINESS_CATEGORIES);
  fetchBusinessProfileHomeList = this.post<Fields>(BusinessPath.FETCH_BUSINESS_PROFILE_HOME_LIST).answers(
    orMessage(FollowedBusinessesAnswer),
  );
  fetchHomeFranchiseFollowingList = this.call(BusinessPath.FETCH_HOME_FRANCHISE_FOLLOWING_LIST);
  updateHomeFranchiseFollowingList = this.post(BusinessPath.UPDATE_HOME_FRANCHISE_FOLLOWING_LIST);
  fetchDiscountList = this.post<Fields>(BusinessPath.FETCH_DISCOUNT_LIST).answers(orMessage(FollowedBusinessesAnswer));
  fetchAdvertiseOutstandingList = this.post<Fields>(BusinessPath.FETCH_ADVERTISE_OUTSTANDING_LIST).answers(
    orMessage(FollowedBusinessesAnswer),
  );
  getTodayWorkingTime = this.post<{ business_id: string | number; date: string }>(
    BusinessPath.GET_TODAY_WORKING_TIME,
  ).answers(WorkingDay);
}
