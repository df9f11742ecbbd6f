/*
 * Checks the workers of the business feature against a table. For each action creator but one, a
 * row gives the payload, the endpoint it should ask, and the course of callbacks and store actions
 * that should follow. Many rows add the body to be sent, and some add the course after a refusal.
 * The constants at the top supply the ids and answers that rows share, and `asking` builds the
 * rows whose answers aren't stored. At the end `testWorkers` gets the table together with the
 * watchers, the actions, a reducer and the log.
 */
import { combineReducers, type Action } from '@reduxjs/toolkit';
import { vi } from 'vitest';
import { updateBusinessCurrencyList } from '@/core/store/walletSlice';
import { stored, storedList, testWorkers, type WorkerCase } from '@tests/helpers/workerTable';
import * as actions from '../businessActions';
import { businessReducer } from '../businessReducer';
import * as slice from '../businessSlice';
import { businessWatchers } from './businessWatchers';

// Vitest lifts this call above the imports, so the HTTP client is replaced before
// `businessWatchers` loads anything that uses it. For the same reason the factory imports the
// helper itself: a variable of this file wouldn't be set yet. The paths in `asks` and the answers
// in the rows take the place of a real server, so this module must stay the one through which the
// workers send their requests.
vi.mock('@/core/network/httpClient', async () => (await import('@tests/helpers/workerTable')).answeredByTest);

/**
 * Callbacks are noted as text and store actions as objects, and both share one array so that their
 * order relative to each other can be checked. That order matters to screens. `deleteBusiness`
 * expects `onSuccess` before `deleteBusinessSuccess`, so the screen hears of the deletion while
 * the business is still stored, whereas `deleteProduct` expects the product to be gone from the
 * store first. In `updateBusiness` the overlay has to be hidden before `onSuccess` or `onFailure`
 * is reached. Two separate logs would lose all of this.
 */
const log: (string | Action)[] = [];
/**
 * Short names for the callbacks that occur in most courses; `onFailure` is written out, as it
 * stands only under `refused`. A course without `start` means that no `onStart` is expected, as
 * for `runBusiness`, the members, the days off and the booking times. `done` isn't necessarily
 * last: fetching, creating or updating a stamp, replying to a review and reading a menu group's
 * detail call `onSuccess` first and store afterwards. A screen that reads the store inside that
 * callback would still find the old data.
 */
const [start, done] = ['onStart', 'onSuccess'];
/**
 * The id in the spelling of the server. Store actions don't agree on one spelling: working times,
 * breaks and vouchers take `businessId`, while members, stamps and menu groups take `business_id`.
 * Events use both, `fetchListEventSuccess` with `business_id` and `deleteEventSuccess` with
 * `businessId`. A row therefore also pins down which name its reducer reads. Renaming the field on
 * one side alone would leave the reducer without an id, and many reducers return quietly in that
 * case.
 */
const business_id = 'shop';
/**
 * The same value under the name that payloads in the app often use. Several workers take the id
 * out of the request yet still need it for the store. `deleteProduct` starts from `{ business_id:
 * 'shop', product_id: 'soup' }`, sends just `{ product_id: 'soup' }`, and then stores with
 * `businessId: 'shop'` and `productId: 'soup'`. `updateMenuItem`, `updateGroupMenu`, `deleteEvent`
 * and `adminDeleteStamp` leave it out of the body in the same way, whereas `updateEvent` sends it
 * along.
 */
const businessId = business_id;
/**
 * The answer of endpoints that return a whole business. It carries a currency because such an
 * answer can concern the wallet as well as the business, as `keepsCurrency` shows. The id equals
 * `business_id`, so the business that is stored is the one that was asked about.
 * `updateFileBusiness` also gets this answer, though its row is about the body: of the uploaded
 * images "a" and "b" only "a" is sent, with its url, because `filesAttach` names only "a".
 */
const shop = { id: business_id, currency: 'KRW' };
/**
 * A minimal answer for products, menu items, vouchers, stamps and others, where it just has to
 * reach the store unchanged. Success actions built from an answer are wrapped in `stored` or
 * `storedList`, while those built from the request stand bare. Deleting a working time, for
 * instance, stores `ids: ['w']` out of the request, and `adminSaveRewardSetting` stores the
 * request itself. "soup" is also the id in the product and menu requests, so an update there
 * answers with the entry that was asked for.
 */
const item = { id: 'soup' };
/**
 * `other` stands for a field that a worker doesn't know. Some workers pass such fields on:
 * `createAnnouncement` sends the request with `images: []` added. Others send a fixed choice, as
 * `createBusiness` and `createProductEvent` do with their "not sent" fields. Page sizes differ in
 * the same way. `fetchListVoucher` and `fetchBookedCustomer` ask for 20 entries even when the
 * payload says 50, `fetchListEvent` fills in 20 when there is no size, and
 * `fetchProductSelectorDetail` keeps a size of 0, so a plain `||` default would break it.
 */
const request = { business_id, other: 'field' };
/**
 * The endpoint that is asked before the main one, and its answer. `createProduct` and
 * `duplicateProduct` read the product list before they create anything, while
 * `autoDuplicateProduct` goes to an endpoint of its own without that step. Menu items, menu
 * groups, menu options, events, vouchers and stamps also read a list before creating, and their
 * rows spell out the pair because path and answer differ. The rows for updates have no such step.
 * `as const` keeps this a pair of path and answer; without it TypeScript would see an array of
 * mixed values.
 */
const namesakes = ['business owner/product/list', { products: [] }] as const;
/**
 * An action of the wallet's slice that follows an answer holding a business, so one answer changes
 * two parts of the store. Listing, validating and updating businesses expect it next to their own
 * action. `getBusinessDetail` writes out its own, because its answer also has franchise settings,
 * and it expects a third action for those. `createBusiness` expects none. Other answers lead to
 * two actions as well: the member list also sets the role of "me", and the stamp list also sets
 * the reward settings.
 */
const keepsCurrency = updateBusinessCurrencyList({ businessList: [shop] });

/** A request of which nothing is stored. */
const asking = (asks: string, payload: object = { request }, more: Partial<WorkerCase> = {}): WorkerCase => ({
  payload,
  asks: `business ${asks}`,
  answer: { some: 'data' },
  course: [start, done],
  ...more,
});

/**
 * A row's key is the name of its action creator. `satisfies` makes the compiler ask for a row for
 * each creator but `fetchBillStatisticReward`, and refuse a row without a creator, so a new action
 * needs a row before this type-checks. In rows made by `asking`, the path gets "business " in
 * front and `more` is spread last: `asking('bill/reward')` expects "business bill/reward" with
 * `onStart` and `onSuccess`, while `{ course: [done] }` drops the start. Rows that fetch pages
 * also show when a list starts over: page 1 gives `isRefresh` or `needClear` true, page 2 gives
 * false.
 */
const rows = {
  // --- The business ---
  createBusiness: {
    payload: { request: { name: 'Corner', phone: '1', id: 'not sent' } },
    asks: 'business owner/profile/create',
    body: { name: 'Corner', phone: '1' },
    answer: shop,
    course: [start, stored(slice.createBusinessSuccess(shop)), done],
    refused: ['onFailure', slice.createBusinessError('no')],
  },
  getMyBusiness: {
    payload: { pageNumber: 1, pageCount: 9 },
    asks: 'business owner/profile/list',
    body: { page_number: 1, page_count: 9 },
    answer: { businesses: [shop] },
    course: [
      start,
      stored(slice.getAllBusinessSuccess({ myBusinessList: [shop], isRefresh: true }), keepsCurrency),
      done,
    ],
    refused: [slice.getAllBusinessError('no'), 'onFailure'],
  },
  getBusinessDetail: {
    payload: { businessId },
    asks: 'business owner/profile/detail',
    body: { business_id },
    answer: { ...shop, franchise_brand_setting: { theme_data: {} } },
    course: [
      start,
      stored(
        slice.fetchBusinessDetailSuccess({ ...shop, franchise_brand_setting: { theme_data: {} } }),
        updateBusinessCurrencyList({
          businessList: [{ ...shop, franchise_brand_setting: { theme_data: {} } }] as never,
        }),
        slice.updateFranchiseSetting([{ businessId, setting: { theme_data: {} } }]),
      ),
      done,
    ],
  },
  runBusiness: {
    payload: { businessId },
    asks: 'business owner/profile/request-validate',
    body: { business_id },
    answer: shop,
    course: [stored(slice.fetchBusinessDetailSuccess(shop), keepsCurrency), done],
  },
  deleteBusiness: {
    payload: { businessId },
    asks: 'business owner/profile/delete',
    body: { business_id },
    course: [done, slice.deleteBusinessSuccess({ business_id })],
  },
  sendDeleteBusinessFeedback: asking(
    'owner/profile/send-delete-feedback',
    { business_id, delete_reason_type: 2, delete_reason: 'Moved', more: 1 },
    { body: { business_id, delete_reason_type: 2, delete_reason: 'Moved' }, course: [done] },
  ),
  fetchRefuseBusiness: asking(
    'owner/profile/refuse-reasons',
    { businessId },
    { body: { business_id }, course: [done] },
  ),
  updateBusiness: {
    payload: { request: { business_id, dynamic_link: 'https://a.example' } },
    asks: 'business owner/profile/update',
    answer: shop,
    course: ['overlay', stored(slice.fetchBusinessDetailSuccess(shop), keepsCurrency), 'no overlay', done],
    refused: ['no overlay', 'onFailure'],
  },
  updateFileBusiness: {
    payload: { businessId, filesAttach: [{ id: 'a' }], images: [{ id: 'a', url: 'a.pdf' }, { id: 'b' }] },
    asks: 'business owner/profile/update',
    body: { business_id, attachment_files: [{ id: 'a', url: 'a.pdf' }] },
    answer: shop,
    course: [start, stored(slice.fetchBusinessDetailSuccess(shop), keepsCurrency), done],
  },
  updateBusinessSetting: {
    payload: { request },
    asks: 'business owner/setting/update-settings',
    answer: { allow_queue: true },
    course: [
      start,
      'overlay',
      stored(slice.updateBusinessSettingSuccess({ businessId, response: { allow_queue: true } })),
      'no overlay',
      done,
    ],
    refused: ['toast', 'no overlay', 'onFailure'],
  },
  linkBusinessQr: {
    payload: { request },
    asks: 'business owner/qr/link-business',
    answer: { dynamic_link: 'https://a.example' },
    course: [start, stored(slice.updateBusinessQrSuccess({ businessId, dynamicLink: 'https://a.example' })), done],
    tells: {},
  },
  fetchBusinessCategories: {
    payload: {},
    asks: 'social map/business/business-areas',
    answer: { business_areas: [{ type: '001' }] },
    course: [start, stored(slice.fetchBusinessCategoriesSuccess([{ type: '001' }])), done],
  },
  fetchAdminStatistic: asking(
    'owner/profile/report',
    { business_id, fromDate: new Date(2026, 1, 3) },
    { body: { business_id, from_date: '2026-02-03' } },
  ),

  // --- Its people ---
  getAllMemberManager: {
    payload: { business_id },
    asks: 'business owner/member/list',
    body: { business_id, page_count: 999_999, page_number: 1 },
    answer: { members: [{ member_id: 'me', role: 2 }] },
    course: [
      stored(
        slice.getAllMemberManagerSuccess({ business_id, response: { members: [{ member_id: 'me', role: 2 }] } }),
        slice.updateBusinessMemberRoleSuccess({ business_id, role: 2, member_id: 'me' }),
      ),
      done,
    ],
    refused: [slice.getAllMemberManagerError('no'), 'onFailure'],
  },
  addBusinessMember: {
    payload: { business_id, members: [{ uid: 'bo' }] },
    asks: 'business owner/member/add',
    body: { business_id, members: [{ uid: 'bo' }] },
    answer: [{ member_id: 'bo' }],
    course: [stored(slice.addBusinessMemberSuccess({ business_id, response: [{ member_id: 'bo' }] })), done],
    refused: [slice.addBusinessMemberError('no'), 'onFailure'],
  },
  deleteBusinessMember: {
    payload: { business_id, members: ['bo'] },
    asks: 'business owner/member/remove',
    body: { business_id, members: ['bo'] },
    answer: { removed_members: ['bo'] },
    course: [stored(slice.deleteBusinessMemberSuccess({ business_id, response: { removed_members: ['bo'] } })), done],
    refused: [slice.deleteBusinessMemberError('no'), 'onFailure'],
  },
  updateBusinessMember: {
    payload: { business_id, member_id: 'bo', is_working: false },
    asks: 'business owner/member/update',
    body: { business_id, member_id: 'bo', is_working: false },
    answer: { member_id: 'bo', role: 3 },
    course: [stored(slice.updateBusinessMemberSuccess({ business_id, member: { member_id: 'bo', role: 3 } })), done],
    refused: [slice.updateBusinessMemberRoleError('no'), 'onFailure'],
  },

  // --- Its times ---
  fetchCloseDateList: {
    payload: { request },
    asks: 'business owner/setting/close-date/list',
    answer: [{ date: '2026-01-01' }],
    course: [
      storedList(response => slice.fetchBusinessCloseDateSuccess({ businessId, response }), [{ date: '2026-01-01' }]),
      done,
    ],
  },
  deleteCloseDate: {
    payload: { request: { business_id, dates: ['2026-01-01'] } },
    asks: 'business owner/setting/close-date/delete',
    course: [slice.deleteBusinessCloseDateSuccess({ request: { business_id, dates: ['2026-01-01'] } }), done],
  },
  addCloseDate: {
    payload: { request },
    asks: 'business owner/setting/close-date/add',
    answer: [{ date: '2026-01-01' }],
    course: [stored(slice.addBusinessCloseDateSuccess({ businessId, response: [{ date: '2026-01-01' }] })), done],
  },
  fetchWorkingTimeList: {
    payload: { request },
    asks: 'business owner/setting/working-time/list',
    answer: [item],
    course: [
      start,
      storedList(response => slice.fetchBusinessWorkingTimeSuccess({ businessId, response }), [item]),
      done,
    ],
  },
  addWorkingTime: {
    payload: { request },
    asks: 'business owner/setting/working-time/add',
    answer: item,
    course: [start, stored(slice.updateWorkingTimeSuccess({ businessId, response: item })), done],
  },
  updateWorkingTime: {
    payload: { request },
    asks: 'business owner/setting/working-time/update',
    answer: item,
    course: [start, stored(slice.updateWorkingTimeSuccess({ businessId, response: item })), done],
  },
  deleteWorkingTime: {
    payload: { request: { business_id, working_time_ids: ['w'] } },
    asks: 'business owner/setting/working-time/delete',
    course: [start, slice.deleteWorkingTimeSuccess({ businessId, ids: ['w'] }), done],
  },
  setActiveWorkingTime: {
    payload: { businessId, request: { working_time_id: 'w', is_active: true } },
    asks: 'business owner/setting/working-time/active',
    course: [start, slice.setActiveWorkingTimeSuccess({ businessId, id: 'w', isActive: true }), done],
  },
  fetchBreakTimeList: {
    payload: { request },
    asks: 'business owner/setting/break-time/list',
    answer: [item],
    course: [
      start,
      storedList(response => slice.fetchBusinessBreakTimeSuccess({ businessId, response }), [item]),
      done,
    ],
  },
  addBreakTime: {
    payload: { request },
    asks: 'business owner/setting/break-time/add',
    answer: item,
    course: [start, stored(slice.updateBreakTimeSuccess({ businessId, response: item })), done],
  },
  updateBreakTime: {
    payload: { request },
    asks: 'business owner/setting/break-time/update',
    answer: item,
    course: [start, stored(slice.updateBreakTimeSuccess({ businessId, response: item })), done],
  },
  deleteBreakTime: {
    payload: { request: { business_id, break_time_ids: ['b'] } },
    asks: 'business owner/setting/break-time/delete',
    course: [start, slice.deleteBreakTimeSuccess({ businessId, ids: ['b'] }), done],
  },
  setActiveBreakTime: {
    payload: { businessId, request: { break_time_id: 'b', is_active: false } },
    asks: 'business owner/setting/break-time/active',
    course: [start, slice.setActiveBreakTimeSuccess({ businessId, id: 'b', isActive: false }), done],
  },
  fetchBookingTime: {
    payload: { request },
    asks: 'business owner/setting/booking-time/list',
    answer: [{ booking_time: '09:00' }],
    course: [
      storedList(response => slice.fetchBookingTimeSuccess({ businessId, response }), [{ booking_time: '09:00' }]),
      done,
    ],
  },
  addBookingTime: {
    payload: { request: { business_id, booking_times: ['09:00'] } },
    asks: 'business owner/setting/booking-time/add',
    course: [slice.addBookingTimeSuccess({ businessId, booking_times: ['09:00'] }), done],
  },
  deleteBookingTime: {
    payload: { request: { business_id, booking_times: ['09:00'] } },
    asks: 'business owner/setting/booking-time/delete',
    course: [slice.deleteBookingTimeSuccess({ businessId, booking_times: ['09:00'] }), done],
  },

  // --- Products ---
  fetchBusinessProductList: {
    payload: { businessId },
    asks: 'business owner/product/list',
    body: { business_id, keyword: '', page_number: 1, page_count: 999_999 },
    answer: { products: [item] },
    course: [start, stored(slice.fetchProductListSuccess({ businessId, response: { products: [item] } })), done],
  },
  createProduct: {
    payload: { product: { business_id, name: 'Room', imagesSelected: [] } },
    asksFirst: namesakes,
    asks: 'business owner/product/create',
    body: { business_id, name: 'Room' },
    answer: item,
    course: [start, stored(slice.createProductSuccess({ businessId, product: item })), done],
  },
  updateProduct: {
    payload: { product: { business_id, product_id: 'soup' } },
    asks: 'business owner/product/update',
    body: { product_id: 'soup', images: [], avatar: '' },
    answer: item,
    course: [start, stored(slice.updateProductListSuccess({ businessId, data: item })), done],
  },
  deleteProduct: {
    payload: { product: { business_id, product_id: 'soup' } },
    asks: 'business owner/product/delete',
    body: { product_id: 'soup' },
    course: [start, slice.deleteBusinessProductSuccess({ businessId, productId: 'soup' }), done],
  },
  duplicateProduct: {
    payload: { product: { business_id, images: [{ id: 'a' }], imagesSelected: [], avatar: 'a.jpg' } },
    asksFirst: namesakes,
    asks: 'business owner/product/create',
    body: { business_id, images: [], avatar: '' },
    answer: item,
    course: [start, stored(slice.createProductSuccess({ businessId, product: item })), done],
  },
  autoDuplicateProduct: asking('owner/product/duplicate'),
  productGenerateCode: asking('owner/product/generate-code', { business_id }, { body: { business_id } }),
  fetchProductSelectorForId: asking(
    '/owner/product/event-product-ids'.slice(1),
    { request: { event_id: 'e', page_number: 2, view_source: 'x' } },
    { body: { event_id: 'e', page_number: 2, page_count: 20 }, course: [done] },
  ),
  fetchProductSelectorDetail: asking(
    'client/product/event-product-list',
    { request: { event_id: 'e', page_count: 0, view_source: 'x' } },
    { body: { event_id: 'e', page_count: 0, view_source: 'x' }, course: [done] },
  ),
  fetchBusinessUtilities: asking('owner/utility/list'),
  createBusinessUtility: asking('owner/utility/create'),
  fetchQrcodeGeneratePrint: asking('owner/qr/templates', {}),
  exportListTemplateQr: asking('owner/qr/export'),
  getAdsCategoryList: asking('owner/advertise/category/list', {}),
  getAdsCategoryProductList: asking('owner/advertise/product/list'),

  // --- The menu ---
  createMenuItem: {
    payload: { request },
    asksFirst: ['business owner/menu/item/list', []],
    asks: 'business owner/menu/item/create',
    body: { ...request, avatar: '' },
    answer: item,
    course: [start, stored(slice.addMenuItemSuccess({ businessId, response: item })), done],
  },
  updateMenuItem: {
    payload: { request: { business_id, menu_item_id: 'soup', dynamic_link: 'a' }, ignoreHandleImage: true },
    asks: 'business owner/menu/item/update',
    body: { menu_item_id: 'soup', dynamic_link: 'a' },
    answer: item,
    course: [start, stored(slice.updateMenuItemSuccess({ businessId, response: item })), done],
  },
  deleteMenuItem: {
    payload: { request: { menu_item_id: 'soup', category_id: '' }, businessId },
    asks: 'business owner/menu/item/delete',
    body: { menu_item_id: 'soup' },
    course: [start, slice.deleteMenuItemSuccess({ menu_item_id: 'soup', category_id: '', businessId }), done],
  },
  fetchMenuItemDetail: {
    payload: { request: { menu_item_id: 'soup' }, businessId, isUtility: true },
    asks: 'business owner/menu/item/detail',
    answer: item,
    course: [done, stored(slice.updateMenuUtilitySuccess({ businessId, response: item }))],
  },
  changeStatusMenuItem: {
    payload: { request: { menu_item_id: 'soup', is_active: false }, businessId },
    asks: 'business owner/menu/item/change-status',
    course: [start, slice.changeStatusMenuItemSuccess({ menu_item_id: 'soup', is_active: false }), done],
  },
  createGroupMenu: {
    payload: { request },
    asksFirst: ['business owner/menu/item/category', {}],
    asks: 'business owner/menu/category/create',
    answer: item,
    course: [start, stored(slice.addGroupMenuSuccess({ business_id, response: item })), done],
  },
  updateGroupMenu: {
    payload: { request: { business_id, category_id: 'soups' } },
    asks: 'business owner/menu/category/update',
    body: { category_id: 'soups' },
    answer: item,
    course: [start, stored(slice.updateGroupMenuSuccess({ business_id, response: item })), done],
  },
  fetchGroupMenuDetail: {
    payload: { request: { business_id, category_id: 'soups' } },
    asks: 'business owner/menu/category/detail',
    body: { category_id: 'soups' },
    answer: item,
    course: [start, done, stored(slice.updateGroupMenuSuccess({ business_id, response: item }))],
  },
  fetchCategoriesBusiness: asking('owner/menu/category/list', { request }, { course: [done] }),
  fetchMenuList: {
    payload: { request },
    asks: 'business owner/menu/item/list',
    answer: [item],
    course: [start, storedList(response => slice.addMenuListSuccess({ business_id, response }), [item]), done],
  },
  fetchMenuItemCategory: {
    payload: { request },
    asks: 'business owner/menu/item/category',
    answer: { all: [item] },
    course: [start, stored(slice.fetchAllGroupMenuSuccess({ business_id, response: { all: [item] } })), done],
  },
  changeOrderMenuGroup: {
    payload: { request: { categories: [{ category_id: 'soups', position: 1 }] } },
    asks: 'business owner/menu/category/change-order',
    course: [start, slice.changeOrderGroupSuccess({ groupList: [{ category_id: 'soups', position: 1 }] }), done],
  },
  deleteGroupMenu: {
    payload: { request: { category_id: 'soups' } },
    asks: 'business owner/menu/category/delete',
    course: [start, slice.deleteGroupMenuSuccess({ request: { category_id: 'soups' } }), done],
  },
  fetchMenuOption: {
    payload: { request },
    asks: 'business owner/menu/option/list',
    answer: [item],
    course: [start, storedList(slice.fetchMenuOptionsSuccess, [item]), done],
  },
  createMenuOption: {
    payload: { request },
    asksFirst: ['business owner/menu/option/list', []],
    asks: 'business owner/menu/option/create',
    answer: item,
    course: [start, stored(slice.createMenuOptionSuccess(item)), done],
  },
  updateMenuOption: {
    payload: { request },
    asks: 'business owner/menu/option/update',
    answer: item,
    course: [start, stored(slice.updateMenuOptionSuccess(item)), done],
  },
  deleteMenuOption: {
    payload: { request: { option_id: 'size' } },
    asks: 'business owner/menu/option/delete',
    course: [start, slice.deleteMenuOptionSuccess('size'), done],
  },
  duplicateMenuOption: {
    payload: { request },
    asks: 'business owner/menu/option/duplicate',
    answer: [item],
    course: [start, stored(slice.duplicateMenuOptionSuccess([item])), done],
  },
  fetchSuggestionAvatarMenu: asking('owner/menu/avatar-list'),

  // --- Events, vouchers and stamps ---
  createProductEvent: {
    payload: { request: { business_id, name: 'Party', other: 'not sent' } },
    asksFirst: ['business owner/event/list', {}],
    asks: 'business owner/event/create',
    body: { business_id, name: 'Party' },
    answer: { id: 'e', name: 'Party', other: 'not listed' },
    course: [stored(slice.createEventSuccess({ businessId, eventModel: { id: 'e', name: 'Party' } })), done],
    refused: [slice.createEventError('no'), 'onFailure'],
  },
  fetchListEvent: {
    payload: { request: { business_id, page_number: 2 } },
    asks: 'business owner/event/list',
    body: { business_id, page_number: 2, page_count: 20 },
    answer: { events: [item] },
    course: [
      start,
      stored(slice.fetchListEventSuccess({ business_id, pageNumber: 2, response: { events: [item] } })),
      done,
    ],
  },
  fetchEventDetail: asking('client/event/detail', { request: { event_id: 'e', view_source: 'x' } }, { course: [done] }),
  deleteEvent: {
    payload: { request: { business_id, event_id: 'e' } },
    asks: 'business owner/event/delete',
    body: { event_id: 'e' },
    course: [slice.deleteEventSuccess({ businessId, eventId: 'e' }), done],
  },
  updateEvent: {
    payload: {
      request: { business_id, event_id: 'e', address: { name: 'A', ward: null }, imagesSelected: [{ uri: 'new' }] },
    },
    asks: 'business owner/event/update',
    body: { business_id, event_id: 'e', address: { name: 'A' } },
    answer: { id: 'e', name: 'Party' },
    course: [
      stored(slice.updateEventSuccess({ businessId, eventId: 'e', eventModel: { id: 'e', name: 'Party' } })),
      done,
    ],
  },
  fetchEventDetailAdmin: asking('owner/event/detail', { request: { event_id: 'e' } }, { course: [done] }),
  createVoucher: {
    payload: { request },
    asksFirst: ['business owner/voucher/list', {}],
    asks: 'business owner/voucher/create',
    answer: item,
    course: ['overlay', stored(slice.createVoucherSuccess({ businessId, response: item })), 'no overlay', done],
    refused: ['no overlay', 'onFailure'],
  },
  fetchVoucherDefaultCode: asking(
    'owner/voucher/generate-code',
    { request },
    {
      answer: 'AB12',
      course: ['no overlay', done],
      refused: ['no overlay', 'onFailure'],
    },
  ),
  updateVoucher: {
    payload: { request, businessId },
    asks: 'business owner/voucher/update',
    answer: item,
    course: ['overlay', stored(slice.updateVoucherSuccess({ businessId, response: item })), 'no overlay', done],
    refused: ['no overlay', 'onFailure'],
  },
  fetchListVoucher: {
    payload: { business_id, status: 'active', page_number: 1, page_count: 50 },
    asks: 'business owner/voucher/list',
    body: { business_id, status: 'active', page_number: 1, page_count: 20 },
    answer: { vouchers: [item] },
    course: [
      start,
      stored(slice.updateVoucherListActiveSuccess({ businessId, needClear: true, response: [item] })),
      done,
    ],
  },
  fetchVoucherDetail: asking(
    'owner/voucher/detail',
    { voucher_id: 'v' },
    {
      body: { voucher_id: 'v' },
      answer: item,
      course: [done],
    },
  ),
  deleteVoucher: {
    payload: { request: { voucher_id: 'v' }, businessId, status: 'active' },
    asks: 'business owner/voucher/delete',
    course: [start, slice.deleteVoucherListSuccess({ businessId, status: 'active', voucher_id: 'v' }), done],
  },
  adminCreateStamp: {
    asksFirst: ['business owner/stamp/list', {}],
    payload: { request: { ...request, end_date: '' } },
    asks: 'business owner/stamp/create',
    body: request,
    answer: item,
    course: [start, done, stored(slice.adminAddOrUpdateStampSuccess({ business_id, response: item }))],
  },
  adminUpdateStamp: {
    payload: { request: { ...request, end_date: '2026-01-01' } },
    asks: 'business owner/stamp/update',
    answer: item,
    course: [start, done, stored(slice.adminAddOrUpdateStampSuccess({ business_id, response: item }))],
  },
  adminUpdateStatusStamp: {
    payload: { request: { business_id, stamp_id: 's', is_active: true } },
    asks: 'business owner/stamp/update-status',
    body: { stamp_id: 's', is_active: true },
    answer: item,
    course: [start, done, stored(slice.adminAddOrUpdateStampSuccess({ business_id, response: item }))],
  },
  adminDeleteStamp: {
    payload: { request: { business_id, stamp_id: 's' } },
    asks: 'business owner/stamp/delete',
    body: { stamp_id: 's' },
    course: [start, slice.adminDeleteStampSuccess({ business_id, stamp_id: 's' }), done],
  },
  adminFetchStamp: {
    payload: { request },
    asks: 'business owner/stamp/detail',
    answer: item,
    course: [start, done, stored(slice.adminAddOrUpdateStampSuccess({ business_id, response: item }))],
  },
  adminFetchStampList: {
    payload: { request: { business_id, page_number: 1 } },
    asks: 'business owner/stamp/list',
    answer: { stamps: [item], reward_settings: { is_on: true } },
    course: [
      start,
      done,
      stored(
        slice.fetchAdminStampListSuccess({ business_id, isNeedClear: true, response: [item] }),
        slice.fetchAdminRewardSettingSuccess({ business_id, response: { is_on: true } }),
      ),
    ],
  },
  adminFetchRewardStampList: asking('owner/stamp/reward-stamp-list'),
  adminFetchStampHistory: asking('owner/stamp/user-stamp-histories'),
  adminSaveRewardSetting: {
    payload: { request },
    asks: 'business owner/setting/reward-setting',
    course: [start, slice.fetchAdminRewardSettingSuccess({ business_id, response: request }), done],
  },

  // --- Bookings, reviews and points ---
  fetchAdminBookingList: {
    payload: { request: { page_number: 2 } },
    asks: 'order booking/list',
    answer: { bookings: [item] },
    course: [start, stored(slice.fetchAdminBookingListSuccess({ needClear: false, data: { bookings: [item] } })), done],
  },
  fetchAdminBookingDetail: asking(
    'owner/booking/detail',
    { request: { booking_id: 'b', more: 1 } },
    {
      body: { booking_id: 'b' },
      course: [done],
    },
  ),
  confirmBooking: {
    payload: { request },
    asks: 'business owner/booking/confirm',
    answer: item,
    course: [stored(slice.confirmBookingSuccess(item)), done],
  },
  adminCancelBooking: {
    payload: { request },
    asks: 'business owner/booking/cancel',
    answer: item,
    course: [stored(slice.adminCancelBookingSuccess(item)), done],
  },
  adminRewardPoint: asking('owner/booking/reward', { request }, { course: [done] }),
  adminReplyRating: {
    payload: { review_id: 'r', business_id, message: 'Thanks', isFromCustomer: true },
    asks: 'business owner/review/reply-create',
    body: { review_id: 'r', business_id, message: 'Thanks' },
    answer: item,
    course: [start, done, stored(slice.adminReplyRatingCustomerSuccess({ response: item }))],
  },
  fetchAdminRatingDetail: asking('owner/review/detail', { review_id: 'r' }, { body: { review_id: 'r' } }),
  fetchAdminBusinessRateList: {
    payload: { request: { business_id, page_number: 1, is_replied: true } },
    asks: 'business owner/review/business-review-list',
    answer: { reviews: [item], total: 1 },
    course: [start, done, stored(slice.fetchAdminRatedList({ page: 1, reviews: [item], stars: undefined, total: 1 }))],
  },
  fetchAdminBonusPoint: asking(
    'owner/user-point/booked-users',
    { request: {} },
    {
      body: { keyword: '', page_count: 20, page_number: 1 },
    },
  ),
  fetchAdminBonusPointHistory: asking(
    'owner/user-point/histories',
    { request: { business_id, uid: 'bo', page_count: 0, keyword: 'x' } },
    { body: { business_id, uid: 'bo', page_count: 0, page_number: 1 } },
  ),

  // --- Customers ---
  fetchBookedCustomer: {
    payload: { request: { business_id, page_number: 1, page_count: 50, screen_type: 'RANK' } },
    asks: 'business owner/customer/booked-customers',
    body: { business_id, page_number: 1, page_count: 20 },
    answer: { customers: [] },
    course: [
      stored(
        slice.fetchBookedCustomerSuccess({ businessId, pageNumber: 1, screenType: 'RANK', data: { customers: [] } }),
      ),
      done,
    ],
  },
  fetchBoomedCustomer: {
    payload: { request: { business_id, page_number: 1, customer_type: 'BOOM', screen_type: 'BOOM' } },
    asks: 'business owner/customer/boomed-customers',
    body: { business_id, page_number: 1, page_count: 20 },
    answer: { customers: [] },
    course: [
      stored(
        slice.fetchBookedCustomerSuccess({ businessId, pageNumber: 1, screenType: 'BOOM', data: { customers: [] } }),
      ),
      done,
    ],
  },
  fetchBookerCustomerDetail: asking('owner/customer/detail', { request }, { course: [done] }),
  setCustomerType: {
    payload: { request: { business_id, uid: 'bo' }, new_customer_type: 'LOYAL', screen_type: 'RANK' },
    asks: 'business owner/customer/set-type',
    course: [
      slice.setCustomerTypeSuccess({ businessId, uid: 'bo', new_customer_type: 'LOYAL', screen_type: 'RANK' }),
      done,
    ],
  },
  announcementCustomerList: asking('owner/customer/list'),
  createAnnouncement: asking('owner/announcement/create', { request }, { body: { ...request, images: [] } }),
  updateAnnouncement: asking('owner/announcement/update', { request }, { body: { ...request, images: [] } }),

  // --- Bills ---
  adminRewardPointAndStampKiosk: asking('bill/reward'),
  fetchBillListByTime: asking('bill/statistic/by-time'),
  fetchBusinessOrderList: asking('order/get-list'),
  fetchBillStatisticPointReward: asking('order/statistic/point', { request, requestType: 'SEND_POINT' }),
  fetchBillListOrder: asking('owner/order/product/list'),
  fetchBillListByProduct: asking('owner/order/statistic/by-product'),
  businessCancelBill: asking('bill/refund'),
  businessRecallCancelBill: asking('bill/cancel-refund', { bill_id: 'b' }, { body: { bill_id: 'b' } }),
} satisfies Record<Exclude<keyof typeof actions, 'fetchBillStatisticReward'>, WorkerCase>;

// Hands over the whole list of watchers, not one for each row, so the workers are tried as they
// are grouped for the app. The rows find their creators in `actions` by name, which is why the
// module is passed as a whole. The reducer puts the business state under `business`, the key that
// the selectors read. It has no part for the wallet, so `updateBusinessCurrencyList` can be seen
// here as an action but leaves no trace in this state.
testWorkers({
  watchers: businessWatchers,
  actions,
  rows,
  reducer: combineReducers({ business: businessReducer }),
  log,
});
