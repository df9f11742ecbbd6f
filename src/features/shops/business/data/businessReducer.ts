import type { Reducer } from '@reduxjs/toolkit';
import type { BusinessModel, BusinessRole, ShopRecord } from '@/core/network/answers/business';
import type { ItemGroup, MenuGroupModel, MenuItemModel, MenuOptionModel } from '@/core/network/answers/menus';
import type { BusinessCategory } from '@/core/network/answers/nearby';
import type { BusinessEventModel, ProductCategory, ProductModel } from '@/core/network/answers/products';
import type { ReviewModel, StarCount } from '@/core/network/answers/reviews';
import type { BusinessMemberModel, CustomerModel, CustomersAnswer } from '@/core/network/answers/shopPeople';
import type { StampModel } from '@/core/network/answers/stamps';
import type {
  BookingTimeModel,
  BreakTimeModel,
  CloseDateModel,
  WorkingTimeModel,
} from '@/core/network/answers/timetables';
import type { VoucherModel } from '@/core/network/answers/vouchers';
import { isPersonLeaving } from '@/core/store/personalData';
import type { AnnouncementStatus } from '../constants/announcements';

/** By the id of the business. */
type ByBusiness<T> = Record<string, T>;

interface StarCounts {
  total?: number | null;
  number_of_reviews_by_star?: StarCount[] | null;
}

/**
 * All that an owner's screens have fetched. The menu, its options, the bookings and the reviews are those of one
 * business at a time.
 */
export interface BusinessState {
  loading: boolean;
  errorMessage: string;

  business: ByBusiness<BusinessModel>;
  /** The person's own ones, and those that they work for. */
  myBusinessList: BusinessModel[];
  /** By business, a `BusinessStatus`. A deleted business keeps it. */
  businessState: ByBusiness<string>;
  businessCategories: BusinessCategory[];
  members: ByBusiness<BusinessMemberModel[]>;

  closeDateList: ByBusiness<CloseDateModel[]>;
  workingTimeList: ByBusiness<WorkingTimeModel[]>;
  breakTimeList: ByBusiness<BreakTimeModel[]>;
  bookingTimeList: ByBusiness<BookingTimeModel[]>;
  eventList: ByBusiness<BusinessEventModel[]>;

  adminBookingList: ShopRecord[];
  clientUnRateList: ReviewModel[];
  adminRatedList: ReviewModel[];
  numberStarUnRate: StarCounts;
  numberStarRated: StarCounts;
  queues: ByBusiness<ShopRecord[]>;
  kitchenBadge: ByBusiness<object>;

  productList: ByBusiness<{ total: number; products: ProductModel[] }>;
  productCategoryList: ByBusiness<ProductCategory[]>;
  priceAdjustmentList: ByBusiness<ShopRecord[]>;

  voucherList: ByBusiness<VoucherModel[]>;
  voucherListActive: ByBusiness<VoucherModel[]>;
  voucherListExpired: ByBusiness<VoucherModel[]>;
  stampList: ByBusiness<StampModel[]>;
  rewardSetting: ByBusiness<object>;
  rewards: ByBusiness<ShopRecord[]>;

  bookedCustomer: ByBusiness<CustomersAnswer>;
  boomCustomer: ByBusiness<CustomerModel[]>;
  loyalCustomer: ByBusiness<CustomerModel[]>;
  limitedCustomer: ByBusiness<CustomerModel[]>;
  customerRanks: ByBusiness<ShopRecord[]>;

  /** Whose menu is loaded. A late answer about another one must not mix with it. */
  menuBusinessId: string;
  /** By the item's id. */
  menu: Record<string, MenuItemModel>;
  /** By the group's id. The items in the groups have only a few fields. */
  groupMenu: Record<string, MenuGroupModel>;
  menuOptions: MenuOptionModel[];
  proposal: ByBusiness<ItemGroup>;
  utility: ByBusiness<ItemGroup>;

  printers: ByBusiness<ShopRecord[]>;
  printSetting: ByBusiness<object>;
  announcements: Record<AnnouncementStatus, ByBusiness<ShopRecord[]>>;
  tabletAnnounce: ShopRecord[];

  roles: ByBusiness<BusinessRole[]>;
  benefits: ByBusiness<ShopRecord[]>;
  facilities: ByBusiness<ShopRecord[]>;
  franchiseList: ByBusiness<ShopRecord[]>;
  franchiseBusinessList: BusinessModel[];
  franchiseBrandSetting: ByBusiness<object>;
  goodsMallList: ByBusiness<ShopRecord[]>;
  bankList: { banks: object[]; securities_companies: object[] };
}

export const initialState: BusinessState = {
  loading: false,
  errorMessage: '',
  business: {},
  myBusinessList: [],
  businessState: {},
  businessCategories: [],
  members: {},
  closeDateList: {},
  workingTimeList: {},
  breakTimeList: {},
  bookingTimeList: {},
  eventList: {},
  adminBookingList: [],
  clientUnRateList: [],
  adminRatedList: [],
  numberStarUnRate: {},
  numberStarRated: {},
  queues: {},
  kitchenBadge: {},
  productList: {},
  productCategoryList: {},
  priceAdjustmentList: {},
  voucherList: {},
  voucherListActive: {},
  voucherListExpired: {},
  stampList: {},
  rewardSetting: {},
  rewards: {},
  bookedCustomer: {},
  boomCustomer: {},
  loyalCustomer: {},
  limitedCustomer: {},
  customerRanks: {},
  menuBusinessId: '',
  menu: {},
  groupMenu: {},
  menuOptions: [],
  proposal: {},
  utility: {},
  printers: {},
  printSetting: {},
  announcements: { PENDING: {}, DONE: {} },
  tabletAnnounce: [],
  roles: {},
  benefits: {},
  facilities: {},
  franchiseList: {},
  franchiseBusinessList: [],
  franchiseBrandSetting: {},
  goodsMallList: {},
  bankList: { banks: [], securities_companies: [] },
};

let reduce: Reducer<BusinessState> | undefined;

/**
 * The app starts without the slice's reducers. Their file brings them with the first of its actions, so no action can
 * come before them.
 */
export function addReducers(reducer: Reducer<BusinessState>) {
  reduce = reducer;
}

export function businessReducer(state = initialState, action: Parameters<Reducer>[1]): BusinessState {
  if (isPersonLeaving(action)) return initialState;
  return reduce ? reduce(state, action) : state;
}
