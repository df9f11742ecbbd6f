/** Also the tabs of the owner's vouchers, and what the server filters them by. */
export const StatusVoucher = { pending: 'pending', active: 'active', expired: 'expired' } as const;
export type StatusVoucher = (typeof StatusVoucher)[keyof typeof StatusVoucher];

/** What a new voucher is for. */
export const TypeVoucher = {
  VoucherForBusiness: 'VoucherForBusiness',
  VoucherForProduct: 'VoucherForProduct',
} as const;
export type TypeVoucher = (typeof TypeVoucher)[keyof typeof TypeVoucher];

/** The values of a voucher's `voucher_type` and `discount_type`. */
export const VoucherEnumField = {
  BUSINESS_VOUCHER: 'business_voucher',
  PRODUCT_VOUCHER: 'product_voucher',
  DISCOUNT_TYPE_FIXED: 'fixed',
  DISCOUNT_TYPE_PRESENT: 'by_percent',
} as const;

/** What an owner can do with a voucher. */
export enum UpdateVoucherType {
  EDIT,
  DELETE,
  SHARE,
}
