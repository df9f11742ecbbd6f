/*
 * Turns a voucher record into the texts that screens show: its discount, the order value it asks
 * for and the time it has left. The discount and condition texts first pass through isGiven, so a
 * missing or empty record gives an empty string. The expiry functions share hoursLeft, which reads
 * the clock on each call, so their results change with time and are not worth storing.
 */
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { VoucherModel } from '@/core/network/answers/vouchers';
import { findDayDifference, findHourDifference, formatDateMMDDYYYY, getDate } from '@/core/utils/dates';
import { formatNumber, formatPrice } from '@/core/utils/number';
import { DEFAULT_CURRENCY } from '@/core/utils/text';
import { isEmpty } from '@/core/utils/values';
import { VoucherEnumField } from '@/features/shops/business/constants/vouchers';

type Voucher = Partial<VoucherModel>;
type MaybeVoucher = Voucher | null | undefined;
type Time = string | null | undefined;

/**
 * A record without fields counts as missing too. As a type guard it lets the code after it read
 * fields without optional chaining.
 */
const isGiven = (voucher: MaybeVoucher): voucher is Voucher => !isEmpty(voucher);
/**
 * A null currency becomes undefined, so formatPrice meets an unset currency in one form only.
 */
const price = (amount: number | null | undefined, { currency }: Voucher) => formatPrice(amount, currency ?? undefined);

export const isPercentVoucher = (voucher: MaybeVoucher) =>
  voucher?.discount_type === VoucherEnumField.DISCOUNT_TYPE_PRESENT;

// --- What it takes off ---

export const getVouchValue = (voucher: MaybeVoucher): string =>
  isGiven(voucher) ? formatNumber(voucher.discount_amount || voucher.discount_percent) : '';

export function getVouchUnit(voucher: MaybeVoucher): string {
  if (!isGiven(voucher)) return '';
  return voucher.discount_percent ? '%' : DEFAULT_CURRENCY;
}

export function getVoucherValueAndUnit(voucher: MaybeVoucher): string {
  if (!isGiven(voucher)) return '';
  const { discount_percent, discount_amount } = voucher;
  // A percentage other than 0 wins over an amount: 1500 with an amount of 5 gives "1,500%". With 0
  // or none, the amount is written in the voucher's own currency.
  return discount_percent ? `${formatNumber(discount_percent)}%` : price(discount_amount, voucher);
}

/** For the badge: "₩ 5,000" or "10%". */
export function getSaleOffDisplay(voucher: MaybeVoucher): string {
  if (!isGiven(voucher)) return '';
  // Only the fixed type is written as money. A record with another type, or with none, gets the
  // percent sign.
  if (voucher.discount_type !== VoucherEnumField.DISCOUNT_TYPE_FIXED) return `${getVouchValue(voucher)}%`;
  return price(voucher.discount_amount, voucher);
}

/** As a line of a bill: "- ₩ 5,000", or nothing. */
export const getDiscountVoucher = (amount?: number | null, currency?: string | null): string =>
  amount && amount > 0 ? formatPrice(-amount, currency ?? undefined) : '';

// --- What an order must be worth ---

export function getValueConditionVoucher(voucher: MaybeVoucher): string {
  if (!isGiven(voucher)) return '';
  const minimum = price(voucher.minimum_order_value, voucher);
  // A percentage without an upper limit must not read "at most ₩ 0 off".
  if (!isPercentVoucher(voucher) || !voucher.maximum_discount_amount) {
    // A maximum of 0, null or none at all counts as no limit. A fixed voucher ends here whatever
    // maximum it carries.
    return i18n.t('title_voucher_discount_min_value').format(minimum);
  }
  return i18n.t('title_voucher_discount_min_max').format(minimum, price(voucher.maximum_discount_amount, voucher));
}

// --- When it ends ---

/** Negative once it has ended. */
const hoursLeft = (endTime: Time) => findHourDifference(new Date(), getDate(endTime));

/**
 * Without an end time the answer is false, so an unlimited voucher is neither expired nor about to
 * expire.
 */
export const isVoucherExpired = (endTime: Time): boolean => !!endTime && hoursLeft(endTime) < 0;
/** Within a day, or already. */
export const isVoucherExpireSoon = (endTime: Time): boolean => !!endTime && hoursLeft(endTime) < 24;

export const getVouchExpiredDate = (voucher: MaybeVoucher, t: Translate): string =>
  voucher?.end_time
    ? t('title_voucher_expired_date').format(formatDateMMDDYYYY(voucher.end_time))
    : t('title_voucher_unlimited');

export function getExpirationText(endTime: Time, t: Translate): string {
  if (!endTime) return t('title_voucher_expiration').format(t('title_voucher_expiration_unlimited'));
  const hours = hoursLeft(endTime);
  // This must come before the check for hours, since a negative number is also below 24 and would
  // be shown as hours left.
  if (isVoucherExpired(endTime)) return t('title_voucher_detail_expire');
  // Rounded down: 23.9 hours read as 23, and the last half hour as 0.
  if (hours < 24) return t('title_voucher_expire_in_hours').format(Math.floor(hours));
  const days = findDayDifference(new Date(), getDate(endTime));
  // At 24 hours the text changes to 1 day. 95 hours still count as 3 days, and from 96 on the date
  // is shown instead.
  if (days <= 3) return t('title_voucher_expire_in_days').format(days);
  return t('title_voucher_expiration').format(formatDateMMDDYYYY(endTime));
}

/** Somebody has used it already. */
export const isVoucherUsed = (voucher: MaybeVoucher): boolean => !!voucher?.used_percent;
