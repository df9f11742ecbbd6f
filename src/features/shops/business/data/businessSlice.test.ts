/*
 * Checks what the business slice makes of sequences of actions. Most checks are rows of a table: a
 * row names a situation, lists the actions that lead to it, and gives either a part of the
 * expected state or a function that picks out pairs to compare. `after` replays the actions from
 * the initial state, so the rows don't build on each other. One `test.each` runs all the rows; the
 * tests below it cover what a row can't express, such as who is signed in, a state object that
 * must stay the very same, or the names of the actions.
 */
import type { Action } from '@reduxjs/toolkit';
import { expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { logout } from '@/core/store/personalData';
import { clientSlice } from '@/features/shops/commerce/data/clientSlice';
import { BusinessStatus } from '../constants/businessStatus';
import { RoleType } from '../constants/roles';
import { businessReducer, initialState, type BusinessState } from './businessReducer';
import * as slice from './businessSlice';

/**
 * Plays the actions one after another through the real reducer, beginning with `initialState`.
 * `businessReducer` starts without the slice's reducers and would hand back the state unchanged;
 * importing `businessSlice` is what supplies them. With no actions at all, the result is
 * `initialState` itself.
 */
const after = (...actions: Action[]) => actions.reduce(businessReducer, initialState);
const businessId = 'shop';
/**
 * Some payloads spell the id `businessId`, others `business_id`. With both as constants, an action
 * can use the shorthand for its own spelling, and either way the data is expected under the key
 * `shop`.
 */
const business_id = businessId;

/** What happens, and a part of the state that it leads to. */
type Case = [name: string, actions: Action[], expected: Partial<BusinessState> | ((state: BusinessState) => unknown[])];

/**
 * `isRefresh` marks a first page, which replaces the list; a page without it is added. That is why
 * an empty answer empties the list in one row and leaves it alone in another. In the row about
 * merged roles, `a` and `b` keep their places, `a` gains its name and `c` goes to the end; the
 * deletion without a role's id removes nothing. With `isOverriding`, only the new benefit `b` is
 * left. Settings that lack `allow_queue` leave it true in `business`, while the entry in
 * `myBusinessList` must read undefined.
 */
const businesses: Case[] = [
  [
    'a business that has just been founded stands first, and its founder owns it',
    [
      slice.getAllBusinessSuccess({ myBusinessList: [{ id: 'old' }], isRefresh: true }),
      slice.createBusinessSuccess({ id: businessId, state: 'draft' }),
    ],
    {
      myBusinessList: [{ id: businessId, state: 'draft', role: RoleType.OWNER }, { id: 'old' }],
      business: { shop: { id: businessId, state: 'draft', role: RoleType.OWNER } },
      businessState: { shop: 'draft' },
    },
  ],
  [
    'an empty second page leaves the list as it is',
    [
      slice.getAllBusinessSuccess({ myBusinessList: [{ id: businessId }], isRefresh: true }),
      slice.getAllBusinessSuccess({ myBusinessList: [] }),
    ],
    { myBusinessList: [{ id: businessId }] },
  ],
  [
    'an empty first page empties it',
    [
      slice.getAllBusinessSuccess({ myBusinessList: [{ id: businessId }], isRefresh: true }),
      slice.getAllBusinessSuccess({ isRefresh: true }),
    ],
    { myBusinessList: [] },
  ],
  [
    'a detail leaves what only the list knows',
    [
      slice.getAllBusinessSuccess({ myBusinessList: [{ id: businessId, last_order_time: '21:00' }], isRefresh: true }),
      slice.fetchBusinessDetailSuccess({ id: businessId, name: 'Corner' }),
    ],
    { myBusinessList: [{ id: businessId, last_order_time: '21:00', name: 'Corner' }] },
  ],
  [
    'a deleted business can still be read',
    [slice.fetchBusinessDetailSuccess({ id: businessId }), slice.deleteBusinessSuccess({ business_id })],
    { business: { shop: { id: businessId } }, businessState: { shop: BusinessStatus.DELETED }, myBusinessList: [] },
  ],
  [
    'settings without a switch clear it in the list only',
    [
      slice.fetchBusinessDetailSuccess({ id: businessId, allow_queue: true }),
      slice.updateBusinessSettingSuccess({ businessId, response: { currency: 'KRW' } }),
    ],
    state => [
      [state.business.shop, { id: businessId, allow_queue: true, currency: 'KRW' }],
      [state.myBusinessList[0]?.allow_queue, undefined],
    ],
  ],
  [
    'settings that come before the detail leave the owner their role',
    [
      slice.getAllBusinessSuccess({ myBusinessList: [{ id: businessId, role: RoleType.OWNER }], isRefresh: true }),
      slice.updateBusinessSettingSuccess({ businessId, response: { currency: 'KRW' } }),
    ],
    { business: { shop: { id: businessId, role: RoleType.OWNER, currency: 'KRW' } } },
  ],
  [
    'a merged list keeps what isn’t mentioned, and a replaced one doesn’t',
    [
      slice.createOrUpdateRoleSuccess({ businessId, dataList: [{ id: 'a' }, { id: 'b' }] }),
      slice.createOrUpdateRoleSuccess({ businessId, dataList: [{ id: 'c' }, { id: 'a', name: 'Cook' }] }),
      slice.deleteRoleSuccess({ businessId }),
      slice.createOrUpdateBenefitSuccess({ businessId, dataList: [{ id: 'a' }] }),
      slice.createOrUpdateBenefitSuccess({ businessId, dataList: [{ id: 'b' }], isOverriding: true }),
    ],
    { roles: { shop: [{ id: 'a', name: 'Cook' }, { id: 'b' }, { id: 'c' }] }, benefits: { shop: [{ id: 'b' }] } },
  ],
];

/**
 * In the row about working times, `b` is off from the start and `a` is switched off last, so none
 * is active and `need_create_working_time` has to be true. With `b` alone, a flag that was false
 * stays false. Booking times must be sorted as times: as plain text, `9:30` would come after
 * `18:00`. The added ones arrive as bare strings, so the reducer has to make ids for them. If it
 * left both without one, the set would hold 2 values, not 3.
 */
const times: Case[] = [
  [
    'days off that were never fetched stay unknown',
    [slice.addBusinessCloseDateSuccess({ businessId, response: [{ date: '2026-01-01' }] })],
    { closeDateList: {} },
  ],
  [
    'the owner is asked for working times once none is active',
    [
      slice.fetchBusinessDetailSuccess({ id: businessId, need_create_working_time: true }),
      slice.updateWorkingTimeSuccess({ businessId, response: { id: 'a', is_active: true } }),
      slice.updateWorkingTimeSuccess({ businessId, response: { id: 'b', is_active: false } }),
      slice.setActiveWorkingTimeSuccess({ businessId, id: 'a', isActive: false }),
    ],
    { business: { shop: { id: businessId, need_create_working_time: true } } },
  ],
  [
    'a switched-off working time asks for nothing by itself',
    [
      slice.fetchBusinessDetailSuccess({ id: businessId, need_create_working_time: false }),
      slice.updateWorkingTimeSuccess({ businessId, response: { id: 'b', is_active: false } }),
    ],
    { business: { shop: { id: businessId, need_create_working_time: false } } },
  ],
  [
    'new booking times are sorted in, and have ids of their own',
    [
      slice.fetchBookingTimeSuccess({ businessId, response: [{ booking_time: '12:00', id: 'noon' }] }),
      slice.addBookingTimeSuccess({ businessId, booking_times: ['18:00', '9:30'] }),
    ],
    ({ bookingTimeList: { shop = [] } }) => [
      [shop.map(({ booking_time }) => booking_time), ['9:30', '12:00', '18:00']],
      [new Set(shop.map(({ id }) => id)).size, 3],
    ],
  ],
];

/**
 * The payload for one review that still waits for a reply, with counts that agree with it: one
 * review in all, and one with five stars. Answering it should therefore bring both counts to 0.
 */
const waiting = {
  page: 1,
  reviews: [{ id: '7', star_number: 5 }],
  stars: [{ star: 5, number_of_reviews: 1 }],
  total: 1,
};
/**
 * The answered review takes the waiting counts from 1 to 0 and the rated five-star count from 3 to
 * 4. The rated page came without a total, so that one starts from nothing and becomes 1. A badge
 * with a `businessId` holds the counts themselves; without one, it holds counts by business. For
 * `shop`, `open` goes from 1 to 3, and `ready` from 2 to 0: a zero is a real count and has to
 * overwrite. Calling a customer keeps `people`, which the second answer doesn't mention.
 */
const visits: Case[] = [
  [
    'an answered review moves over, and is counted there',
    [
      slice.fetchAdminUnRatingList(waiting),
      slice.fetchAdminRatedList({ page: 1, reviews: [], stars: [{ star: 5, number_of_reviews: 3 }] }),
      slice.adminReplyRatingSuccess({ response: { id: '7', star_number: 5, reply_message: 'Thanks' } }),
    ],
    {
      clientUnRateList: [],
      adminRatedList: [{ id: '7', star_number: 5, reply_message: 'Thanks' }],
      numberStarUnRate: { total: 0, number_of_reviews_by_star: [{ star: 5, number_of_reviews: 0 }] },
      numberStarRated: { total: 1, number_of_reviews_by_star: [{ star: 5, number_of_reviews: 4 }] },
    },
  ],
  [
    'somebody joins a queue that was never fetched, and is called',
    [
      slice.addOrUpdateQueue({ response: { id: 'q', business: { id: businessId }, people: 2 } }),
      slice.callCustomerQueueSuccess({ response: { id: 'q', business: { id: businessId }, is_called: true } }),
    ],
    { queues: { shop: [{ id: 'q', business: { id: businessId }, people: 2, is_called: true }] } },
  ],
  [
    'the kitchen’s counts are merged, for one business or for several',
    [
      slice.updateKitchenBadge({ businessId, badge: { open: 1, ready: 2 } }),
      slice.updateKitchenBadge({ businessId, badge: { open: 3 } }),
      slice.updateKitchenBadge({ badge: { cafe: { open: 4 }, shop: { ready: 0 } } }),
    ],
    { kitchenBadge: { shop: { open: 3, ready: 0 }, cafe: { open: 4 } } },
  ],
  ['a booking that isn’t listed changes nothing', [slice.confirmBookingSuccess({ id: 'b' })], { adminBookingList: [] }],
];

/**
 * Product `a` stays first although its code changes, while `b` ends up last once its type is
 * INACTIVE. Two categories that arrive together come out reversed, as if put in front one by one.
 * The new voucher is active, yet belongs in `voucherList`, and its 3 products become
 * `number_of_product`. For stamp cards, `off` is active by status but switched off, so it stands
 * behind the pending one; the empty answer without `isNeedClear` must not wipe the list. The
 * customer made loyal raises the total from 1 to 2 in `bookedCustomer`, though the change was made
 * on the RANK screen.
 */
const sold: Case[] = [
  [
    'the first product stands alone, and the owner is no longer asked for one',
    [
      slice.fetchBusinessDetailSuccess({ id: businessId, need_create_product: true }),
      slice.createProductSuccess({ businessId, product: { id: 'p', is_active: true } }),
    ],
    {
      productList: { shop: { total: 1, products: [{ id: 'p', is_active: true }] } },
      business: { shop: { id: businessId, need_create_product: false } },
    },
  ],
  [
    'a product moves only when its type changes, and codes count as numbers',
    [
      slice.fetchProductListSuccess({
        businessId,
        response: {
          products: [
            { id: 'a', type: 'ALLOW_BOOKING', code: '10' },
            { id: 'b', type: 'ALLOW_BOOKING', code: '9' },
            { id: 'c', type: 'ALLOW_BOOKING', code: '1a' },
          ],
        },
      }),
      slice.updateProductListSuccess({ businessId, data: { id: 'a', type: 'ALLOW_BOOKING', code: '1' } }),
      slice.updateProductListSuccess({ businessId, data: { id: 'b', type: 'INACTIVE' } }),
    ],
    ({ productList }) => [[productList.shop?.products.map(({ id }) => id), ['a', 'c', 'b']]],
  ],
  [
    'new categories stand first',
    [
      slice.createOrUpdateProductCategorySuccess({ businessId, productCategoryList: [{ id: 'old' }] }),
      slice.createOrUpdateProductCategorySuccess({ businessId, productCategoryList: [{ id: 'a' }, { id: 'b' }] }),
    ],
    { productCategoryList: { shop: [{ id: 'b' }, { id: 'a' }, { id: 'old' }] } },
  ],
  [
    'a new voucher waits, whatever its status; an expired one isn’t looked for',
    [
      slice.updateVoucherListExpiredSuccess({
        businessId,
        needClear: true,
        response: [{ id: 'x', status: 'expired' }],
      }),
      slice.updateVoucherSuccess({ businessId, response: { id: 'x', status: 'expired', name: 'New' } }),
      slice.createVoucherSuccess({
        businessId,
        response: { id: 'v', status: 'active', voucher_type: 'product_voucher', products: [1, 2, 3] },
      }),
    ],
    ({ voucherList, voucherListExpired }) => [
      [voucherList.shop?.map(({ id, number_of_product }) => [id, number_of_product]), [['v', 3]]],
      [voucherListExpired.shop, [{ id: 'x', status: 'expired' }]],
    ],
  ],
  [
    'what was made while the list was being fetched stands there once',
    [
      slice.updateVoucherPendingListSuccess({ businessId, needClear: true, response: [{ id: 'v' }, { id: 'old' }] }),
      slice.createVoucherSuccess({ businessId, response: { id: 'v' } }),
      slice.fetchListEventSuccess({ business_id, pageNumber: 1, response: { events: [{ id: 'e' }] } }),
      slice.createEventSuccess({ businessId, eventModel: { id: 'e' } }),
      slice.fetchMenuOptionsSuccess([{ id: 'o' }]),
      slice.createMenuOptionSuccess({ id: 'o' }),
    ],
    ({ voucherList, eventList, menuOptions }) => [
      [voucherList.shop?.map(({ id }) => id), ['v', 'old']],
      [eventList.shop, [{ id: 'e' }]],
      [menuOptions, [{ id: 'o' }]],
    ],
  ],
  [
    'a deleted voucher leaves the list of its status',
    [
      slice.updateVoucherPendingListSuccess({ businessId, needClear: true, response: [{ id: 'v' }] }),
      slice.updateVoucherListActiveSuccess({ businessId, needClear: true, response: [{ id: 'v' }] }),
      slice.updateVoucherListExpiredSuccess({ businessId, needClear: true, response: [{ id: 'v' }] }),
      slice.deleteVoucherListSuccess({ businessId, voucher_id: 'v', status: 'expired' }),
      slice.deleteVoucherListSuccess({ businessId, voucher_id: 'v', status: 'pending' }),
    ],
    { voucherList: { shop: [] }, voucherListActive: { shop: [{ id: 'v' }] }, voucherListExpired: { shop: [] } },
  ],
  [
    'stamp cards that run stand before those to come and those that are over',
    [
      slice.fetchAdminStampListSuccess({
        business_id,
        isNeedClear: true,
        response: [
          { id: 'over', status: 'expired', is_active: true },
          { id: 'off', status: 'active', is_active: false },
          { id: 'to come', status: 'pending', is_active: true },
        ],
      }),
      slice.adminAddOrUpdateStampSuccess({ business_id, response: { id: 'runs', status: 'active', is_active: true } }),
      slice.fetchAdminStampListSuccess({ business_id, isNeedClear: false, response: [] }),
    ],
    ({ stampList }) => [[stampList.shop?.map(({ id }) => id), ['runs', 'to come', 'off', 'over']]],
  ],
  [
    'a customer who becomes loyal is counted, on whichever list that happens',
    [
      slice.fetchBookedCustomerSuccess({
        businessId,
        pageNumber: 1,
        data: { customers: [{ user: { id: 'bo' } }], loyal_customers: 1, restricted_customers: 0 },
      }),
      slice.fetchBookedCustomerSuccess({
        businessId,
        pageNumber: 1,
        screenType: 'RANK',
        data: { customers: [{ user: { id: 'bo' } }] },
      }),
      slice.setCustomerTypeSuccess({
        businessId,
        uid: 'bo',
        old_customer_type: 'NORMAL',
        new_customer_type: 'LOYAL',
        screen_type: 'RANK',
      }),
    ],
    {
      bookedCustomer: {
        shop: {
          customers: [{ user: { id: 'bo' }, customer_type: 'LOYAL' }],
          loyal_customers: 2,
          restricted_customers: 0,
        },
      },
      loyalCustomer: { shop: [{ user: { id: 'bo' }, customer_type: 'LOYAL' }] },
    },
  ],
];

/**
 * Soup and bread share the group `starters` but have different positions there, bread before soup.
 * The groups aren't given separately: the rows below expect them to be built from these
 * categories.
 */
const soup = { id: 'soup', categories: [{ id: 'starters', name: 'Starters', position: 2 }] };
const bread = { id: 'bread', categories: [{ id: 'starters', name: 'Starters', position: 1 }] };
/**
 * Gives undefined for a group that doesn't exist, so a missing group fails the comparison with a
 * list of ids instead of passing for an empty one.
 */
const idsIn = ({ groupMenu }: BusinessState, group: string) => groupMenu[group]?.menu_items?.map(({ id }) => id);
/**
 * One action object serves several rows and the sign-out test. Reducers therefore must not change
 * its payload, or one row would alter what the next one starts with.
 */
const menu = slice.addMenuListSuccess({ business_id, response: [soup, bread] });

/**
 * With a `category_id`, a deletion only takes the item out of that group; without one, the item
 * leaves `menu` as well. A group's answer is complete: soup isn't in it, so its categories become
 * empty, and bread's are rewritten from the answer, which has an id but no name. The announcement
 * is filed by the status in its data, so it moves from PENDING to DONE although the action still
 * says PENDING. `LOST` has no list; the cast gets it past the types to show that the reducer copes
 * with an unknown status.
 */
const menus: Case[] = [
  [
    'an item that moves leaves its old group, and makes the new one if need be',
    [
      menu,
      slice.updateMenuItemSuccess({
        businessId,
        response: { ...soup, categories: [{ id: 'mains', name: 'Mains', position: 1 }] },
      }),
    ],
    state => [
      [idsIn(state, 'starters'), ['bread']],
      [idsIn(state, 'mains'), ['soup']],
      [state.groupMenu.mains?.name, 'Mains'],
    ],
  ],
  [
    'an item that is taken out of one group stays on the menu',
    [menu, slice.deleteMenuItemSuccess({ businessId, menu_item_id: 'soup', category_id: 'starters' })],
    state => [
      [idsIn(state, 'starters'), ['bread']],
      [Object.keys(state.menu), ['soup', 'bread']],
    ],
  ],
  [
    'a deleted item is gone everywhere',
    [menu, slice.deleteMenuItemSuccess({ businessId, menu_item_id: 'soup' })],
    state => [
      [idsIn(state, 'starters'), ['bread']],
      [Object.keys(state.menu), ['bread']],
    ],
  ],
  [
    'a group that has lost an item leaves it without a group',
    [menu, slice.updateGroupMenuSuccess({ business_id, response: { id: 'starters', menu_items: [bread] } })],
    state => [
      [state.menu.soup?.categories, []],
      [state.menu.bread?.categories, [{ id: 'starters' }]],
    ],
  ],
  [
    'recommended items follow their flag',
    [
      slice.fetchAllGroupMenuSuccess({
        business_id,
        response: { all: [soup, bread], proposal: { menu_items: [soup] } },
      }),
      slice.updateMenuItemSuccess({ businessId, response: { ...soup, is_proposal: false } }),
      slice.updateMenuItemSuccess({ businessId, response: { ...bread, is_proposal: true } }),
    ],
    ({ proposal }) => [[proposal.shop?.menu_items?.map(({ id }) => id), ['bread']]],
  ],
  [
    'an announcement that has gone out moves over',
    [
      slice.addAnnouncementSuccess({ businessId, status: 'PENDING', data: { id: '1', status: 'PENDING' } }),
      slice.updateAnnouncementSuccess({ businessId, status: 'PENDING', data: { id: '1', status: 'DONE' } }),
      slice.addAnnouncementSuccess({ businessId, status: 'LOST' as never, data: { id: '2' } }),
    ],
    { announcements: { PENDING: { shop: [] }, DONE: { shop: [{ id: '1', status: 'DONE' }] } } },
  ],
];

// `%s` prints the first element of a row, so its name becomes the title of the test. The function
// has no use for the name itself.
test.each([...businesses, ...times, ...visits, ...sold, ...menus])('%s', (_, actions, expected) => {
  const state = after(...actions);
  // A plain object is matched loosely: properties that it doesn't mention are ignored, but arrays
  // must have the same length and order. A function returns pairs of an actual and an expected
  // value, compared in full with `toEqual`, for what an object can't say, such as an order of ids
  // or a value that must be undefined. The cast is needed because `Case` promises only
  // `unknown[]`.
  if (typeof expected !== 'function') expect(state).toMatchObject(expected);
  else for (const pair of expected(state) as [unknown, unknown][]) expect(pair[0]).toEqual(pair[1]);
});

test('only the person’s own new role changes what they may do', () => {
  // The action names a member, not the person who is signed in. The reducer can only tell whether
  // the two are the same from the stored id, so that has to be set before the actions are played.
  setUid('me');
  // The person is the owner by the detail. The list of members holds `bo` but not `me`, so the
  // person's own role has to change even though they aren't listed.
  const listed = [
    slice.fetchBusinessDetailSuccess({ id: businessId, role: RoleType.OWNER }),
    slice.getAllMemberManagerSuccess({ business_id, response: { members: [{ member_id: 'bo' }] } }),
  ];
  // Replays everything from the initial state for the given member, so the two results below don't
  // influence each other.
  const roleAfter = (member_id: string) =>
    after(...listed, slice.updateBusinessMemberRoleSuccess({ business_id, member_id, role: RoleType.STAFF })).business
      .shop?.role;
  // Making `bo` staff leaves the person an owner; making `me` staff lowers their own role from
  // OWNER to STAFF.
  expect([roleAfter('bo'), roleAfter('me')]).toEqual([RoleType.OWNER, RoleType.STAFF]);
});

test('an action without its business changes nothing', () => {
  // The id is missing from three of the payloads and is an empty string in the printer's. Used as
  // a key regardless, they would file data under `undefined` or an empty name, where no business
  // would find it.
  const actions = [
    slice.fetchBookingTimeSuccess({ response: [] }),
    slice.createVoucherSuccess({ response: { id: 'v' } }),
    slice.addPrinterSuccess({ businessId: '', data: { id: 'p' } }),
    slice.updateMenuUtilitySuccess({ response: { id: 'u' } }),
  ];
  // `toBe` asks for the same object, not for an equal one. A reducer that rebuilt the state with
  // the same contents would fail here, and would also make subscribers think that something had
  // changed.
  expect(after(...actions)).toBe(initialState);
});

test('a sign-out leaves nothing', () => {
  // The first two actions fill the businesses and the menu, so there is something to lose.
  // `businessReducer` looks for a leaving person before it calls the slice's reducers and returns
  // `initialState` itself, which is why `toBe` holds.
  expect(after(slice.createBusinessSuccess({ id: businessId }), menu, logout({}))).toBe(initialState);
});

// Redux Toolkit builds an action's type from the name of the slice and the key of the reducer. As
// the slices share their name, a key used in both would give two actions the same type, and
// dispatching one would change both states.
test('no action belongs to the customer’s slice, too, which has the same name', () => {
  const names = new Set(Object.keys(slice.businessSlice.actions));
  // Collects the shared names instead of just counting them, so a failure prints which ones to
  // rename.
  expect(Object.keys(clientSlice.actions).filter(name => names.has(name))).toEqual([]);
});
