import {
  anyRecord,
  anything,
  code,
  flag,
  id,
  label,
  list,
  listOrNone,
  number,
  openRecord,
  record,
  text,
  time,
  type Decoded,
} from '../shapes';
import { placeFields } from './addresses';
import { UploadedFile } from './files';
import { VoucherModel, VoucherSettings } from './vouchers';

export const BusinessAddress = openRecord({}, { ...placeFields, short_address: text, display_address: text });
export type BusinessAddress = Decoded<typeof BusinessAddress>;

/** Everything may be missing but the id: lists, details and the answers to changes hold different fields. */
export const BusinessModel = openRecord(
  { id },
  {
    name: label,
    avatar: text,
    /** A `BusinessStatus`. */
    state: code,
    /** Switched off, it is closed for the time being and takes no orders. */
    is_active: flag,
    /** The `RoleType` of the person who asks. */
    role: number,
    /** Days left in the listing. Missing means without limit. */
    remaining_duration: number,
    expired_at: time,
    /** Days left in which its QR codes work. Missing means that the service was never bought. */
    qr_remaining_duration: number,
    qr_expired_date: time,
    business_areas: list(code),
    currency: code,
    parent_business_id: code,

    phone: text,
    address: BusinessAddress,
    zip_code: text,
    tax_code: text,
    tax_code_file: list(UploadedFile),
    attachment_files: list(UploadedFile),
    images: list(UploadedFile),
    number_of_products: number,
    bank_account_number: text,
    bank_name: text,
    account_holder: text,
    dynamic_link: text,
    queue_link: text,
    is_applying_license: flag,

    is_active_benefit: flag,
    is_accepted_benefit: flag,
    /** Guests must leave their details. */
    require_anonymous_user_info: flag,
    allow_queue: flag,
    last_order_time: anything,
    voucher_settings: VoucherSettings,
    payment_setting: anyRecord,
    notification_settings: anyRecord,
    auto_finish_kiosk_setting: anyRecord,
    auto_complete_kitchen_setting: anyRecord,
    franchise_brand_setting: openRecord({}, { theme_data: anyRecord }),

    /** Only customers are told the next ones. */
    is_day_off: flag,
    is_in_working_time: flag,
    is_following: flag,
    number_of_follow: number,
    reviews: openRecord({}, { avg_star: number }),
    vote_data: openRecord({}, { top_3: number, top_5: number, top_7: number }),
    deposit_settings: openRecord({}, { need_deposit: flag }),
    vouchers: list(VoucherModel),
    /** The platform's own brand. */
    is_tovik: flag,

    current_working_time: record({}, { start_time: label, end_time: label }),
    /** There is no active working time, or no active product, yet. */
    need_create_working_time: flag,
    need_create_product: flag,
  },
);
export type BusinessModel = Decoded<typeof BusinessModel>;

export const MyBusinessesAnswer = record({ businesses: listOrNone(BusinessModel) });
export type MyBusinessesAnswer = Decoded<typeof MyBusinessesAnswer>;

/** The settings as they now stand: they are laid over the stored business. */
export const BusinessSettings = openRecord({}, { allow_queue: flag, last_order_time: anything });
export type BusinessSettings = Decoded<typeof BusinessSettings>;

/** What members may do, as the owner has named it. */
export const BusinessRole = openRecord({ id }, { key: code, name: label });
export type BusinessRole = Decoded<typeof BusinessRole>;

/** For records of a business that are stored as they come, and told apart by their id. */
export const ShopRecord = openRecord({ id }, {});
export type ShopRecord = Decoded<typeof ShopRecord>;

export const LinkedQrAnswer = record({}, { dynamic_link: text });
export type LinkedQrAnswer = Decoded<typeof LinkedQrAnswer>;

/** Businesses in a customer's lists, each with whether the customer follows it. */
export const FollowedBusinessesAnswer = openRecord(
  {},
  { businesses: list(openRecord({ id }, { is_following: flag })) },
);
export type FollowedBusinessesAnswer = Decoded<typeof FollowedBusinessesAnswer>;
