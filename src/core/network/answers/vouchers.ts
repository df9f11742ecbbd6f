import {
  anything,
  code,
  flag,
  id,
  label,
  list,
  listOrNone,
  localTime,
  number,
  openRecord,
  record,
  text,
  type Decoded,
} from '../shapes';

export const VoucherModel = openRecord(
  { id },
  {
    name: label,
    discount_code: text,
    /** "fixed" or "by_percent". */
    discount_type: code,
    discount_amount: number,
    discount_percent: number,
    maximum_discount_amount: number,
    minimum_order_value: number,
    currency: code,
    start_time: localTime,
    /** Missing means without end. */
    end_time: localTime,
    /** A `StatusVoucher`. */
    status: code,
    /** Whether it is for the whole business or for some products. */
    voucher_type: code,
    products: list(anything),
    number_of_product: number,
    /** The share of the vouchers that has been used. */
    used_percent: number,
    /** Only customers are told the rest. */
    note: text,
    is_saved: flag,
    business: openRecord({}, { id, avatar: text, name: label, business_areas: list(code) }),
  },
);
export type VoucherModel = Decoded<typeof VoucherModel>;

/** To whom a business shows its vouchers. */
export const VoucherSettings = openRecord(
  {},
  {
    allow_display_nearby_voucher: flag,
    advertising_image: text,
    /** A `GenderType`. */
    voucher_gender: number,
    voucher_min_age: number,
    voucher_max_age: number,
    /** In kilometres. */
    voucher_distance: number,
  },
);
export type VoucherSettings = Decoded<typeof VoucherSettings>;

export const VouchersAnswer = record({ vouchers: listOrNone(VoucherModel) });
export type VouchersAnswer = Decoded<typeof VouchersAnswer>;
