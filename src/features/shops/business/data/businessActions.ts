/*
 * Declares the actions with which screens ask for work on a business: its details, people, times,
 * products, menu, vouchers, stamps, bookings, customers and bills. Nothing is sent from here. An
 * action only carries the data of a request and an optional callback, through which the answer
 * comes back from the worker that takes the action. Most payload types are derived from the
 * signatures of the API's methods by the helper types at the top, so a changed method shows up as
 * a type error where an action is dispatched with the old shape.
 */
import { createAction } from '@reduxjs/toolkit';
import type { BusinessCategoriesAnswer } from '@/core/network/answers/nearby';
import type { BusinessApiImpl } from '@/core/network/services/business';
import type {
  BusinessChange,
  EventChange,
  Fields,
  MenuItemChange,
  NewMenuItem,
  NewProduct,
  OfShop,
  ProductChange,
} from '@/core/network/services/businessRequests';
import type { OrderApiImpl } from '@/core/network/services/order';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import type { WorkerCallback } from '@/core/store/worker';
import type { BillListScreenType } from '../constants/bills';
import type { MyCustomerType } from '../constants/customers';

/**
 * The list of bookings is asked for through the order service, not the business one. Only that
 * method is picked, so no other name of the order service can slip into `Name`.
 */
type Api = BusinessApiImpl & Pick<OrderApiImpl, 'fetchBookingList'>;
/**
 * Keeps the methods that return a promise and drops the other members, since a key that maps to
 * `never` disappears. `never[]` as the parameters fits a method whatever arguments it takes.
 */
type Calls = {
  [Name in keyof Api as Api[Name] extends (...args: never[]) => Promise<unknown> ? Name : never]: Api[Name];
};
/**
 * The names that the helper types accept. A method that is renamed in the API breaks the
 * compilation here instead of going unnoticed until the action is dispatched.
 */
type Name = keyof Calls;

/** A request whose answer goes to the callback. */
interface Asks<Call extends Name> {
  /**
   * `Awaited` unwraps the promise, so the callback is typed with the answer itself. It is a
   * function inside the payload, which means that an action with a callback loses it when it is
   * turned into JSON, and can't be stored and replayed as it was.
   */
  callback?: WorkerCallback<Awaited<ReturnType<Calls[Call]>>>;
}
/**
 * Takes the first parameter only. If a method has further ones, their types have to be written out
 * by hand in the payload.
 */
type Request<Call extends Name> = Parameters<Calls[Call]>[0];
/** The same, with a request that is sent as it is. */
type Sends<Call extends Name, Known = unknown> = Asks<Call> & { request: Request<Call> & Known };

/** The pictures in the order of the form. */
interface Selected {
  /**
   * May be missing, null or a list. Missing and null aren't the same everywhere, as the note at
   * `EditedBusiness` tells, so don't turn one into the other on the way.
   */
  imagesSelected?: readonly UploadFile[] | null;
}

// --- The business ---

type NewBusiness = Fields & { attachment_files?: readonly UploadFile[]; tax_code_file?: readonly UploadFile[] };
/**
 * `Sends` doesn't fit here: besides its plain fields, the form hands over files, in one list for
 * the attachments and in another for the tax code. Only the callback's type comes from the API's
 * method.
 */
export const createBusiness = createAction<Asks<'createBusiness'> & { request: NewBusiness }>('CREATE_BUSINESS');
/**
 * The fields are all optional, but the payload itself isn't: without a page or a callback, the
 * action is still created as `getMyBusiness({})`. The same goes for the other actions whose fields
 * may all be missing.
 */
export const getMyBusiness = createAction<Asks<'getMyBusiness'> & { pageNumber?: number; pageCount?: number }>(
  'GET_MY_BUSINESS',
);
export const getBusinessDetail = createAction<Asks<'getBusinessDetail'> & { businessId: string; hasOverlay?: boolean }>(
  'GET_BUSINESS_DETAIL',
);
export const runBusiness = createAction<Asks<'runBusiness'> & { businessId: string }>('RUN_BUSINESS');
export const deleteBusiness = createAction<Asks<'deleteBusiness'> & { businessId: string }>('DELETE_BUSINESS');
/**
 * The fields of the request lie flat in the payload, next to `callback`, and not under `request`.
 * Whoever passes them on has to take the callback out first, or it goes along.
 */
export const sendDeleteBusinessFeedback = createAction<
  Asks<'sendDeleteBusinessFeedback'> & Request<'sendDeleteBusinessFeedback'>
>('SEND_BUSINESS_DELETE_FEEDBACK');
export const fetchRefuseBusiness = createAction<Asks<'fetchRefuseBusiness'> & { businessId: string }>(
  'FETCH_REFUSE_BUSINESS',
);

/** Without `imagesSelected`, the pictures stay as they are; null and an empty list remove them all. */
type EditedBusiness = BusinessChange &
  Selected & {
    avatarLocal?: UploadFile | null;
    attachment_files?: readonly UploadFile[];
    tax_code_file?: readonly UploadFile[];
  };
/**
 * Files are added to the fields of `BusinessChange`: an avatar, the ordered pictures and two
 * lists. That is why the request is described by hand and not through `Sends`, whose request is
 * sent as it is.
 */
export const updateBusiness = createAction<Asks<'updateBusiness'> & { request: EditedBusiness }>('UPDATE_BUSINESS');
/** Changes only the attachments. `images` are those that the business has. */
export const updateFileBusiness = createAction<
  Asks<'updateBusiness'> & {
    /**
     * The answer has the same type as that of `updateBusiness`, although only files are handed
     * over. The id and both lists stand directly in the payload, and either list may be missing.
     */
    businessId: string;
    filesAttach?: readonly UploadFile[];
    images?: readonly UploadFile[];
  }
>('UPDATE_FILE_BUSINESS');

export const updateBusinessSetting = createAction<Sends<'updateBusinessSetting'>>('UpdateBusinessSetting');
/**
 * The string in `Sends` picks the API's method and with it the types, while the string at the end
 * is what reducers and workers see. The two needn't agree, and the compiler doesn't notice a typo
 * in the latter.
 */
export const linkBusinessQr = createAction<Sends<'linkBusinessQrCode'>>('LinkBusinessQr');
/**
 * Typed by hand, because the callback may get a string in place of the answer. Its receiver has to
 * check which of the two it holds before it reads any category.
 */
export const fetchBusinessCategories = createAction<{ callback?: WorkerCallback<BusinessCategoriesAnswer | string> }>(
  'FetchBusinessCategories',
);
export const fetchAdminStatistic = createAction<
  Asks<'fetchStatistic'> & { business_id: string; fromDate?: Date; toDate?: Date }
>('FETCH_ADMIN_STATISTIC');

// --- Its people ---

export const getAllMemberManager = createAction<
  Asks<'getAllMemberManager'> & { business_id: string; pageCount?: number; pageNumber?: number }
>('GET_ALL_MEMBER_MANAGER');
export const addBusinessMember = createAction<Asks<'addMemberManager'> & Request<'addMemberManager'>>(
  'ADD_BUSINESS_MEMBER',
);
/** `members` are their ids. */
export const deleteBusinessMember = createAction<Asks<'deleteMemberManager'> & Request<'deleteMemberManager'>>(
  'DELETE_BUSINESS_MEMBER',
);
export const updateBusinessMember = createAction<Asks<'updateBusinessMember'> & Request<'updateBusinessMember'>>(
  'UPDATE_BUSINESS_MEMBER_ROLE',
);

// --- Its times ---

export const fetchCloseDateList = createAction<Sends<'fetchCloseDateList'>>('FETCH_CLOSE_DATE');
export const deleteCloseDate = createAction<Sends<'deleteCloseDate'>>('DELETE_CLOSE_DATE');
export const addCloseDate = createAction<Sends<'addCloseDate'>>('ADD_CLOSE_DATE');
export const fetchWorkingTimeList = createAction<Sends<'fetchWorkingListDay'>>('FETCH_WORKING_TIME_LIST');
export const addWorkingTime = createAction<Sends<'addWorkingTime'>>('ADD_WORKING_TIME');
export const updateWorkingTime = createAction<Sends<'updateWorkingTime'>>('UPDATE_WORKING_TIME');
export const deleteWorkingTime = createAction<Sends<'deleteWorkingTime'>>('DELETE_WORKING_TIME');
/**
 * The id of the business stands outside `request`, so it isn't part of what is sent. It tells
 * where the change belongs in the state, which keeps working times by business.
 */
export const setActiveWorkingTime = createAction<Sends<'setActiveWorkingTime'> & { businessId: string }>(
  'SET_ACTIVE_WORKING_TIME',
);
export const fetchBreakTimeList = createAction<Sends<'fetchBreakTimeList'>>('FETCH_BREAK_TIME_LIST');
export const addBreakTime = createAction<Sends<'addBreakTime'>>('ADD_BREAK_TIME');
export const updateBreakTime = createAction<Sends<'updateBreakTime'>>('UPDATE_BREAK_TIME');
export const deleteBreakTime = createAction<Sends<'deleteBreakTime'>>('DELETE_BREAK_TIME');
/**
 * The id of the business stands beside the request for the same reason as in
 * `setActiveWorkingTime`: break times are kept by business, too.
 */
export const setActiveBreakTime = createAction<Sends<'setActiveBreakTime'> & { businessId: string }>(
  'SET_ACTIVE_BREAK_TIME',
);
export const fetchBookingTime = createAction<Sends<'fetchBookingTime'>>('FETCH_BOOKING_TIME');
export const addBookingTime = createAction<Sends<'addBookingTime'>>('ADD_BOOKING_TIME');
/**
 * Booking times can be added and deleted, but no action here changes one, unlike working and break
 * times. An altered time is therefore a deletion and an addition.
 */
export const deleteBookingTime = createAction<Sends<'deleteBookingTime'>>('DELETE_BOOKING_TIME');

// --- Products ---

export const fetchBusinessProductList = createAction<
  Asks<'fetchBusinessProductList'> & { businessId: string; keyword?: string; isNeedClear?: boolean }
>('FETCH_BUSINESS_PRODUCT_LIST');
export const createProduct = createAction<Asks<'createProduct'> & { product: NewProduct & Selected }>('CREATE_PRODUCT');
/** `ignoreHandleImage` leaves the pictures as they are. Otherwise, without selected ones, the product loses its own. */
export const updateProduct = createAction<
  Asks<'updateProduct'> & { product: ProductChange & Selected & { business_id?: string }; ignoreHandleImage?: boolean }
>('UPDATE_PRODUCT');
/**
 * The id of a product doesn't tell whose it is, and the state keeps products by business;
 * `business_id` fills that gap. It is optional, so code that reads it must be ready for its
 * absence.
 */
export const deleteProduct = createAction<
  Asks<'deleteProduct'> & { product: { product_id: string; business_id?: string } }
>('DELETE_PRODUCT');
/** Creates a product from a form that was filled with another one. */
export const duplicateProduct = createAction<Asks<'createProduct'> & { product: NewProduct & Selected }>(
  'DuplicateProduct',
);
/** Has the server make the copy. */
export const autoDuplicateProduct = createAction<Sends<'duplicateProduct'>>('AutoDuplicateProduct');
export const productGenerateCode = createAction<Asks<'generateProductCode'> & { business_id: string }>(
  'ProductGenerateCode',
);
export const fetchProductSelectorForId = createAction<Sends<'fetchProductSelectorForId'>>('FETCH_PRODUCT_ID');
export const fetchProductSelectorDetail = createAction<Sends<'fetchProductSelectorDetail'>>(
  'FETCH_PRODUCT_SELECTOR_DETAIL',
);
/**
 * The creator speaks of the business, its type string of the product. Compare with
 * `fetchBusinessUtilities.type` or use its `match` instead of typing the string, here and wherever
 * the two differ.
 */
export const fetchBusinessUtilities = createAction<Sends<'fetchBusinessUtilities'>>('FetchProductUtilities');
export const createBusinessUtility = createAction<Sends<'createProductUtility'>>('CreateBusinessUtilityPayload');
export const fetchQrcodeGeneratePrint = createAction<Asks<'generateQrCodePrint'>>('FETCH_QRCODE_GENERATE');
export const exportListTemplateQr = createAction<Sends<'exportListTemplateQrcode'>>('EXPORT_LIST_TEMPLATE_QR');
export const getAdsCategoryList = createAction<Asks<'getAdsCategoryList'>>('GetAdsCategoryList');
export const getAdsCategoryProductList = createAction<Sends<'getAdsCategoryProductList'>>('GetAdsCategoryProductList');

// --- The menu ---

interface OfMenu {
  /** The item is one of the business's utilities, which aren't on the menu. */
  isUtility?: boolean;
}
/**
 * Deleting an item, reading it and changing its status have the business here, as `businessId`
 * beside the request. Updating an item has it as `business_id` inside the request, so the two
 * can't be read in the same way.
 */
interface OfOwnMenu extends OfMenu {
  businessId?: string;
}

/**
 * Utilities go through the same action as items of the menu and are typed with the same answer;
 * `isUtility` alone tells them apart. The state keeps them in separate places, `menu` and
 * `utility`, so without the flag a utility would pass for an item of the menu.
 */
export const createMenuItem = createAction<Asks<'createMenuItem'> & OfMenu & { request: NewMenuItem & Selected }>(
  'CREATE_MENU_ITEM',
);
/** `ignoreHandleImage` works as for a product. */
export const updateMenuItem = createAction<
  Asks<'updateMenuItem'> &
    OfMenu & { request: MenuItemChange & Selected & { business_id?: string }; ignoreHandleImage?: boolean }
>('UPDATE_MENU_ITEM');
export const deleteMenuItem = createAction<Sends<'deleteMenuItem'> & OfOwnMenu>('DELETE_MENU_ITEM');
export const fetchMenuItemDetail = createAction<Sends<'fetchMenuItemDetail'> & OfOwnMenu>('FETCH_MENU_ITEM_DETAIL');
export const changeStatusMenuItem = createAction<Sends<'changeStatusMenuItem'> & OfOwnMenu>('CHANGE_STATUS_MENU_ITEM');
export const createGroupMenu = createAction<Sends<'menuGroupCreate'>>('CREATE_MENU_GROUP');
/**
 * The second argument of `Sends` widens the request itself. `business_id` therefore lies inside
 * `request`, unlike the `businessId` of `setActiveWorkingTime`.
 */
export const updateGroupMenu = createAction<Sends<'menuGroupUpdate', { business_id?: string }>>('UPDATE_MENU_GROUP');
export const fetchGroupMenuDetail =
  createAction<Sends<'fetchMenuGroupDetail', { business_id?: string }>>('FETCH_MENU_GROUP');
export const fetchCategoriesBusiness = createAction<Sends<'fetchCategoriesBusiness'>>('FETCH_CATEGORIES_BUSINESS');
export const fetchMenuList = createAction<Sends<'fetchMenuList'>>('FETCH_MENU_LIST');
export const fetchMenuItemCategory = createAction<Sends<'fetchMenuItemCategory'>>('FETCH_MENU_ITEM_CATEGORY');
export const changeOrderMenuGroup = createAction<Sends<'groupMenuChangeOrder'>>('CHANGE_ORDER_MENU_GROUP');
export const deleteGroupMenu = createAction<Sends<'deleteGroupMenu'>>('DELETE_MENU_GROUP');
export const fetchMenuOption = createAction<Sends<'fetchMenuOptions'>>('FetchMenuOption');
export const createMenuOption = createAction<Sends<'createMenuOption'>>('CreateMenuOption');
export const updateMenuOption = createAction<Sends<'updateMenuOption'>>('UpdateMenuOption');
export const deleteMenuOption = createAction<Sends<'deleteMenuOption'>>('DeleteMenuOption');
/**
 * The type strings are written in several styles, from `FETCH_MENU_LIST` to `FetchMenuOption` and
 * this one. They are compared letter by letter, so changing the case of one makes it a different
 * action.
 */
export const duplicateMenuOption = createAction<Sends<'duplicateMenuOption'>>('duplicateMenuOption');
export const fetchSuggestionAvatarMenu = createAction<Sends<'fetchSuggestionAvatarMenu'>>('FetchSuggestionAvatarMenu');

// --- Events, vouchers and stamps ---

export const createProductEvent = createAction<Asks<'createProductEvent'> & { request: OfShop & Selected }>(
  'CREATE_PRODUCT_EVENT',
);
export const fetchListEvent = createAction<Sends<'fetchListEvent'>>('FETCH_LIST_EVENT');
export const fetchEventDetail = createAction<Sends<'fetchEventDetail'>>('FETCH_EVENT_DETAIL');
export const deleteEvent = createAction<Sends<'deleteEvent', { business_id?: string }>>('DELETE_EVENT');
export const updateEvent = createAction<Asks<'updateEvent'> & { request: EventChange & Selected }>('UPDATE_EVENT');
/**
 * Reads an event through `fetchEventDetailOwner`, not through the method behind
 * `fetchEventDetail`. The request and the answer are typed by that method, so the two actions
 * can't simply be swapped.
 */
export const fetchEventDetailAdmin = createAction<Sends<'fetchEventDetailOwner'>>('FETCH_DETAIL_EVENT_ADMIN');

export const createVoucher = createAction<Sends<'createVoucher'>>('CREATE_VOUCHER');
export const fetchVoucherDefaultCode = createAction<Sends<'fetchVoucherDefaultCode'>>('FETCH_VOUCHER_DEFAULT_CODE');
export const updateVoucher = createAction<Sends<'updateVoucher'> & { businessId: string }>('UPDATE_VOUCHER');
/**
 * `status` accepts any string here, though the state has three lists of vouchers, for the values
 * of `StatusVoucher`. One action names one status, so filling all three lists takes three of them.
 */
export const fetchListVoucher = createAction<
  Asks<'fetchListVoucher'> & { business_id: string; status: string; page_number?: number }
>('FETCH_LIST_VOUCHER');
export const fetchVoucherDetail = createAction<Asks<'fetchVoucherDetail'> & { voucher_id: string }>(
  'FETCH_VOUCHER_DETAIL',
);
/** `status` tells which list it leaves. */
export const deleteVoucher = createAction<Sends<'deleteVoucher'> & { businessId: string; status?: string }>(
  'deleteVoucher',
);

export const adminCreateStamp = createAction<Sends<'adminCreateStamp'>>('adminCreateStamp');
export const adminUpdateStamp = createAction<Sends<'adminUpdateStamp'>>('adminUpdateStamp');
/**
 * The business is required inside the request, whereas it is optional for events and menu groups.
 * Stamp cards are kept by business in the state, and the id tells which list the changed card is
 * in.
 */
export const adminUpdateStatusStamp =
  createAction<Sends<'adminUpdateStatusStamp', { business_id: string }>>('adminUpdateStatusStamp');
export const adminDeleteStamp = createAction<Sends<'adminDeleteStamp', { business_id: string }>>('adminDeleteStamp');
export const adminFetchStamp = createAction<Sends<'adminFetchStamp'>>('adminFetchStamp');
export const adminFetchStampList = createAction<Sends<'adminFetchStampList'>>('adminFetchStampList');
export const adminFetchRewardStampList = createAction<Sends<'adminFetchRewardStampList'>>('adminFetchRewardStampList');
export const adminFetchStampHistory = createAction<Sends<'fetchHistoryTemForOwner'>>('HISTORY_TEM_OWNER');
export const adminSaveRewardSetting = createAction<Sends<'adminSaveRewardSetting'>>('adminSaveRewardSetting');

// --- Bookings, reviews and points ---

export const fetchAdminBookingList = createAction<Sends<'fetchBookingList'>>('FETCH_ADMIN_BOOKING_LIST');
export const fetchAdminBookingDetail = createAction<Sends<'fetchAdminBookingDetail'>>('FETCH_ADMIN_BOOKING_DETAIL');
/**
 * This type string and that of `adminCancelBooking` begin alike and differ only in their last
 * word. Matching them by their beginning would take a cancellation for a confirmation.
 */
export const confirmBooking = createAction<Sends<'confirmBooking'>>('CONFIRM_ADMIN_BOOKING_CONFIRM');
export const adminCancelBooking = createAction<Sends<'adminCancelBooking'>>('CONFIRM_ADMIN_BOOKING_CANCEL');
export const adminRewardPoint = createAction<Sends<'adminRewardPoint'>>('ADMIN_REWARD_POINT');

/** `isFromCustomer`: the reply was written on the customer's page. */
export const adminReplyRating = createAction<
  Asks<'adminReplyRating'> & Request<'adminReplyRating'> & { isFromCustomer?: boolean }
>('ADMIN_REPLY_RATING');
export const fetchAdminRatingDetail = createAction<Asks<'fetchRatingDetail'> & { review_id: string }>(
  'ADMIN_FETCH_RATING_DETAIL',
);
export const fetchAdminBusinessRateList = createAction<Sends<'fetchAdminBusinessRateList'>>(
  'ADMIN_FETCH_BUSINESS_RATE_LIST',
);
/**
 * `Partial` lets a screen leave out fields that the method itself may require, so whoever takes
 * the action has to fill those in before the call.
 */
export const fetchAdminBonusPoint = createAction<
  Asks<'fetchAdminBonusPoint'> & { request: Partial<Request<'fetchAdminBonusPoint'>> }
>('FETCH_ADMIN_BONUS_POINT');
export const fetchAdminBonusPointHistory = createAction<Sends<'fetchAdminBonusPointHistory'>>(
  'FETCH_ADMIN_BONUS_POINT_HISTORY',
);

// --- Customers ---

type OfList = { screen_type?: string };
/**
 * For the two lists of customers, `screen_type` lies inside the request; for `setCustomerType` it
 * lies beside it.
 */
export const fetchBookedCustomer = createAction<Sends<'fetchBookedCustomer', OfList>>('FETCH_BOOKER_CUSTOMER');
export const fetchBoomedCustomer = createAction<Sends<'fetchBoomedCustomer', OfList>>('FETCH_BOOMED_CUSTOMER');
export const fetchBookerCustomerDetail = createAction<Sends<'fetchCustomerDetail'>>('FETCH_BOOKED_CUSTOMER_DETAIL');
/**
 * Both types travel with the change, because the totals can only be adjusted when it is known
 * where the customer comes from. A step from NORMAL to LOYAL, for instance, turns 1 loyal customer
 * into 2.
 */
export const setCustomerType = createAction<
  Sends<'setCustomerType'> & { new_customer_type?: MyCustomerType; old_customer_type?: MyCustomerType } & OfList
>('SET_CUSTOMER_TYPE');
export const announcementCustomerList =
  createAction<Sends<'fetchAnnouncementCustomerList'>>('announcementCustomerList');
export const createAnnouncement = createAction<Sends<'createAnnouncement'>>('CreateAnnouncement');
export const updateAnnouncement = createAction<Sends<'updateAnnouncement'>>('UpdateAnnouncement');

// --- Bills ---

export const adminRewardPointAndStampKiosk = createAction<Sends<'adminRewardPointAndStampForKiosk'>>(
  'AdminRewardPointAndStampKiosk',
);
/**
 * By time in the action, by type in the API: the request and the answer are those of
 * `fetchBillListByType`.
 */
export const fetchBillListByTime = createAction<Sends<'fetchBillListByType'>>('FETCH_BILL_LIST_BY_TIME');
export const fetchBusinessOrderList = createAction<Sends<'fetchBusinessOrderList'>>('FETCH_BUSINESS_ORDER_LIST');
/**
 * `requestType` stands beside the request and isn't sent with it. The callback is typed with the
 * answer about points, whichever type is asked for.
 */
export const fetchBillStatisticPointReward = createAction<
  Sends<'fetchBillStatisticPoint'> & { requestType?: BillListScreenType }
>('FETCH_BILL_STATISTIC_POINT_REWARD');
/** No worker takes it: the points and the rewards are asked for with the action above. */
export const fetchBillStatisticReward = createAction<Sends<'fetchBillStatisticReward'>>('FETCH_BILL_STATISTIC_REWARD');
export const fetchBillListOrder = createAction<Sends<'fetchBillListOrder'>>('FETCH_BILL_LIST_BY_ORDER');
export const fetchBillListByProduct = createAction<Sends<'fetchBillListByProduct'>>('FETCH_BILL_LIST_BY_PRODUCT');
/**
 * Cancelling takes the method's whole request under `request`, while taking the cancellation back
 * needs just the `bill_id` next to the callback.
 */
export const businessCancelBill = createAction<Sends<'businessRequestCancelBill'>>('businessCancelBill');
export const businessRecallCancelBill = createAction<Asks<'businessRequestRecallCancelBill'> & { bill_id: string }>(
  'businessRecallCancelBill',
);
