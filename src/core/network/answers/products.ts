import {
  anything,
  code,
  flag,
  id,
  idAsSent,
  label,
  list,
  listOrNone,
  localTime,
  number,
  openRecord,
  record,
  text,
  time,
  type Decoded,
} from '../shapes';
import { BusinessAddress } from './business';
import { UploadedFile } from './files';

/** An amenity of a product or a business. */
export const UtilityModel = openRecord(
  { id: idAsSent },
  {
    /** The code of a built-in amenity, or of the drawing that the owner has chosen for an own one. */
    type: code,
    name: label,
    is_default: flag,
    count: number,
    updated_at: time,
  },
);
export type UtilityModel = Decoded<typeof UtilityModel>;

/** A price on some days of the week, as `DayOfWeek` numbers them. */
export const WeekdayPrice = openRecord({}, { price: number, days_of_week: list(number) });
export type WeekdayPrice = Decoded<typeof WeekdayPrice>;

export const ProductCategory = openRecord({ id }, { name: label, price_per_day: number, price_per_hour: number });
export type ProductCategory = Decoded<typeof ProductCategory>;

/** A room, a table, or whatever else can be booked. */
export const ProductModel = openRecord(
  { id },
  {
    name: label,
    code,
    /** A `ProductType`. */
    type: code,
    is_active: flag,
    description: text,
    images: list(UploadedFile),
    avatar: text,
    /** Whether it follows the hours of the business, or its own `start_time` and `end_time`. */
    working_time: code,
    start_time: text,
    end_time: text,
    capacity: number,
    standard_num_of_person: number,
    added_fee_per_person: number,
    utilities: list(UtilityModel),
    categories: list(ProductCategory),
    price_per_day_settings: list(WeekdayPrice),
    price_per_hour_settings: list(WeekdayPrice),
    price_adjustments: list(openRecord({ id }, {})),
    /** Four places for QR links, some of them empty. */
    dynamic_links: anything,
    have_active_kiosk_groups: flag,
    is_business_member: flag,
    is_new: flag,
    is_favorite: flag,
    business: openRecord({}, { id, name: label, business_areas: list(code) }),
    info: openRecord(
      {},
      {
        open_time: openRecord({}, { start_time: text, end_time: text }),
        close_dates: list(text),
        address: BusinessAddress,
        capacity: number,
        acreage: anything,
      },
    ),
  },
);
export type ProductModel = Decoded<typeof ProductModel>;

export const ProductsAnswer = record({ products: listOrNone(ProductModel) });
export type ProductsAnswer = Decoded<typeof ProductsAnswer>;

export const ProductCategoriesAnswer = record({ product_categories: listOrNone(ProductCategory) });
export type ProductCategoriesAnswer = Decoded<typeof ProductCategoriesAnswer>;

/** A rule by which prices change on some days. */
export const PriceAdjustment = openRecord(
  { id },
  {
    /** New products get it by themselves. */
    product_suggest_default: flag,
  },
);
export const PriceAdjustmentsAnswer = record({ price_adjustment_rules: listOrNone(PriceAdjustment) });
export type PriceAdjustmentsAnswer = Decoded<typeof PriceAdjustmentsAnswer>;

/** A promotion of a business. */
export const BusinessEventModel = openRecord(
  { id },
  {
    event_type: code,
    name: label,
    description: text,
    avatar: text,
    images: list(UploadedFile),
    address: BusinessAddress,
    start_time: localTime,
    end_time: localTime,
  },
);
export type BusinessEventModel = Decoded<typeof BusinessEventModel>;

export const EventsAnswer = record({ events: listOrNone(BusinessEventModel) });
export type EventsAnswer = Decoded<typeof EventsAnswer>;
