/*
 * Reads the business part of the store for components. Many selectors come from `entryOf`, which
 * looks up one field by business id; others build on these to pick a single member, stamp,
 * franchise or field. What they return is the stored object itself, so its identity changes only
 * when the store does. Filtered lists would break that, so they go through `derived`, which
 * remembers one result for each source list.
 */
import type { BusinessCategory } from '@/core/network/answers/nearby';
import type { AnnouncementStatus } from '../constants/announcements';
import { BusinessCategoryType } from '../constants/businessCategoryType';
import { BusinessStatus } from '../constants/businessStatus';
import { ProductType } from '../constants/productType';
import type { BusinessState } from './businessReducer';

/**
 * Each takes its arguments and returns a selector: `useAppSelector(stampListSelector(businessId))`. It gives what is
 * stored, or undefined.
 */
interface State {
  business: BusinessState;
}

type Id = string | null | undefined;

/** The fields of the state that have an entry for each business. */
type ByBusiness = {
  /**
   * A field keyed by any string passes the test, as its keys include `string`. Arrays and objects
   * with fixed keys become `never`, which the lookup at the end drops from the union. That keeps
   * `myBusinessList`, an array, out of `entryOf`.
   */
  [Field in keyof BusinessState]: string extends keyof BusinessState[Field] ? Field : never;
}[keyof BusinessState];

/**
 * Works in three steps: the field is fixed when the module loads, the business when a component
 * calls the selector, and the state when the store runs it. The cast is needed because TypeScript
 * can't tell that a generic `Field` may be indexed by text.
 */
const entryOf =
  <Field extends ByBusiness>(field: Field) =>
  (businessId: Id) =>
  ({ business }: State): BusinessState[Field][string] | undefined =>
    (business[field] as Record<string, BusinessState[Field][string]>)[businessId ?? ''];

/** A new list would draw its readers again at every change of the store, so each source list gets one result. */
function derived<List extends readonly unknown[], Result>(derive: (items: List) => Result) {
  // Keyed by the identity of the list, so it relies on a changed list being a new array, as Redux
  // requires. Being weak, the map lets a result go together with its list.
  const results = new WeakMap<List, Result>();
  return (items: List): Result => {
    // Asks `has` instead of looking at the result, so even an undefined result would be computed
    // just once.
    if (!results.has(items)) results.set(items, derive(items));
    return results.get(items)!;
  };
}

// --- Businesses ---

export const businessDetailSelector = entryOf('business');
export const businessStateSelector = entryOf('businessState');

/**
 * Searches the list of the owner's businesses, which is stored apart from the details that
 * `businessDetailSelector` reads.
 */
export const myBusinessSelector =
  (businessId: Id) =>
  ({ business }: State) =>
    business.myBusinessList.find(({ id }) => id === businessId);

/**
 * A business must be both validated and active to be listed.
 */
const activeBusinesses = derived((businesses: BusinessState['myBusinessList']) =>
  businesses.filter(({ state, is_active }) => state === BusinessStatus.VALIDATED && is_active),
);
export const myBusinessList =
  () =>
  ({ business }: State) =>
    activeBusinesses(business.myBusinessList);

const withoutCompanies = derived((categories: BusinessCategory[]) =>
  categories.filter(({ type }) => type !== BusinessCategoryType.COMPANY),
);
/**
 * Companies are left out unless the caller passes false, which returns the stored list as it is.
 */
export const getBusinessCategories =
  (excludesCompanies = true) =>
  ({ business }: State) =>
    excludesCompanies ? withoutCompanies(business.businessCategories) : business.businessCategories;

export const requiredAnonymousInfoSelector = (businessId: Id) => (state: State) =>
  businessDetailSelector(businessId)(state)?.require_anonymous_user_info;
/**
 * False also while the detail isn't stored, so it can't tell "not accepted" from "not loaded".
 */
export const benefitAcceptedSelector = (businessId: Id) => (state: State) =>
  businessDetailSelector(businessId)(state)?.is_accepted_benefit ?? false;
export const businessVoucherSettingSelector = (businessId: Id) => (state: State) =>
  businessDetailSelector(businessId)(state)?.voucher_settings;
/**
 * This and `lastOrderTimeSelector` read the owner's list, not the detail. They work before the
 * detail is fetched, but give undefined for a business that isn't in that list.
 */
export const queuesAllowSelector = (businessId: Id) => (state: State) =>
  myBusinessSelector(businessId)(state)?.allow_queue;
export const lastOrderTimeSelector = (businessId: Id) => (state: State) =>
  myBusinessSelector(businessId)(state)?.last_order_time;

// --- People ---

export const memberManagerSelector = entryOf('members');
/**
 * Undefined both when the members aren't stored and when none of them has this id.
 */
export const memberSelector = (businessId: Id, memberId: Id) => (state: State) =>
  memberManagerSelector(businessId)(state)?.find(({ member_id }) => member_id === memberId);
export const roleSelector = entryOf('roles');
export const benefitSelector = entryOf('benefits');
export const bookedCustomerSelected = entryOf('bookedCustomer');
export const loyalCustomerSelected = entryOf('loyalCustomer');
export const boomCustomerSelected = entryOf('boomCustomer');
export const limitedCustomerSelected = entryOf('limitedCustomer');
export const customerRankSelector = entryOf('customerRanks');

// --- Times ---

export const businessDateClose = entryOf('closeDateList');
export const businessWorkingTimeList = entryOf('workingTimeList');
export const businessBreakTimeList = entryOf('breakTimeList');
export const businessBookingTime = entryOf('bookingTimeList');

// --- What is sold ---

export const businessProductsList = entryOf('productList');
/**
 * Drops just the inactive type; a product of any other type, or with none, stays.
 */
const activeProducts = derived((products: BusinessState['productList'][string]['products']) =>
  products.filter(({ type }) => type !== ProductType.INACTIVE),
);
/** Unlike the others, it is a selector itself. */
export function businessProductsListActive(state: State, businessId: Id) {
  const listed = businessProductsList(businessId)(state);
  // Stays undefined until the products are stored, so a reader can tell that from an empty list.
  return listed && activeProducts(listed.products);
}
export const businessProductCategorySelector = entryOf('productCategoryList');
export const businessPriceAdjustmentSelector = entryOf('priceAdjustmentList');
export const facilitySelector = entryOf('facilities');
export const businessVoucherPending = entryOf('voucherList');
export const businessVouchersActive = entryOf('voucherListActive');
export const businessVouchersExpired = entryOf('voucherListExpired');
export const eventListSelector = entryOf('eventList');
export const stampListSelector = entryOf('stampList');
export const stampDetailSelector = (businessId: Id, stampId: Id) => (state: State) =>
  stampListSelector(businessId)(state)?.find(({ id }) => id === stampId);
export const rewardSettingSelector = entryOf('rewardSetting');
export const rewardsSelector = entryOf('rewards');

// --- Work on site ---

export const queuesSelector = entryOf('queues');
export const kitchenBadgeSelector = entryOf('kitchenBadge');
export const printersSelector = entryOf('printers');
export const printSettingSelector = entryOf('printSetting');
/**
 * Announcements are grouped by status first and by business second, so `entryOf` doesn't fit them.
 */
export const announcementsSelector =
  (businessId: Id, status: AnnouncementStatus) =>
  ({ business }: State) =>
    business.announcements[status][businessId ?? ''];
export const tabletAnnounceSelector =
  () =>
  ({ business }: State) =>
    business.tabletAnnounce;

// --- Franchises ---

export const franchiseBusinessListSelector =
  () =>
  ({ business }: State) =>
    business.franchiseBusinessList;
export const franchiseBrandSetting = entryOf('franchiseBrandSetting');
export const franchiseListSelector = entryOf('franchiseList');
export const franchiseSelector = (businessId: Id, franchiseId: Id) => (state: State) =>
  franchiseListSelector(businessId)(state)?.find(({ id }) => id === franchiseId);
export const goodsMallListSelector = entryOf('goodsMallList');
