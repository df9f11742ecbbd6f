/*
 * Decides from a business's state, switches and remaining days whether it is expired, listed or
 * locked, and which text and colour show its state. Missing days mean opposite things for the two
 * periods: no end for the paid period, but never bought for the QR codes. The rules and the
 * display also treat 0 days differently, so `isBusinessExpired` and `isOver` can't replace each
 * other. The functions accept a missing business.
 */
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { BusinessModel } from '@/core/network/answers/business';
import type { Theme } from '@/core/ui/theme/theme';
import { formatNumber } from '@/core/utils/number';
import { getInt } from '@/core/utils/values';
import { BusinessStatus } from '../constants/businessStatus';

type Business = Partial<BusinessModel> | null | undefined;
type Days = number | null | undefined;

/**
 * 0 is a given number; a plain truth test would take it for a period without end.
 */
const isGiven = (days: Days): days is number => days !== undefined && days !== null;
/**
 * True from 1 to 30 days. At 0 the period is over rather than almost over, so this and
 * `isBusinessExpired` are never both true.
 */
const isAlmostOver = (days: Days) => isGiven(days) && days > 0 && days <= 30;

export const isBusinessDeleted = (state?: string | null) => state === BusinessStatus.DELETED;
export const isBusinessLocked = (state?: string | null) => state === BusinessStatus.SUSPENSE;

export const getBusinessName = (state?: string | null, name?: string | null) =>
  isBusinessDeleted(state) ? i18n.t('title_delete_business_not_found') : (name ?? '');

// --- The paid period, in days. Without a number, it has no end. ---

export const isBusinessAlmostExpired = (business: Business) => isAlmostOver(business?.remaining_duration);

export const isBusinessExpired = (business: Business) =>
  isGiven(business?.remaining_duration) && getInt(business.remaining_duration) <= 0;

/**
 * A missing number is read as 1, which keeps a business without an end date active; with 0 it is
 * no longer so.
 */
export const isBusinessActiveValidated = (business: Business): boolean =>
  !!business?.is_active && business.state === BusinessStatus.VALIDATED && !((business.remaining_duration ?? 1) <= 0);

/** Only such businesses can give their staff benefits. */
export const hasBenefit = (business: Business) => isBusinessActiveValidated(business) && !!business?.is_active_benefit;

// --- The QR codes are paid apart. Without a number, they were never bought. ---

export const isBusinessQrLocked = (business: Business) => !!business && getInt(business.qr_remaining_duration) <= 0;
/**
 * Without a number this is false, as codes that were never bought can't run out;
 * `isBusinessQrLocked` covers them.
 */
export const isBusinessAlmostQrExpired = (business: Business) => isAlmostOver(business?.qr_remaining_duration);

// --- How the state is shown. The last day of the paid period still counts as active. ---

const isOver = (business: Business) => (business?.remaining_duration ?? 0) < 0;

export function getBusinessStateColor(business: Business, { color }: Theme): string {
  // Checked before the state, so a validated business with -1 days is grey, while one with 0 days
  // goes on to the switch and stays green.
  if (!business?.is_active || isOver(business)) return color.interface[60];
  switch (business.state) {
    case BusinessStatus.WAITING_PAYMENT:
      return color.accents.secondaryTertiary;
    case BusinessStatus.IS_WAITING_VALIDATE:
      return color.secondary;
    case BusinessStatus.VALIDATED:
      return color.secondaryGreen;
    // Refused, suspended, deleted and unknown states share this colour.
    default:
      return color.accents.primary;
  }
}

/**
 * The validated state is left out on purpose of the lookup: its text depends on the remaining days
 * and is built in `getBusinessStateDisplay`.
 */
const STATE_TEXTS = new Map<unknown, TextKey>([
  [BusinessStatus.WAITING_PAYMENT, 'title_business_status_waiting_payment'],
  [BusinessStatus.IS_WAITING_VALIDATE, 'title_business_status_waiting_validate'],
  [BusinessStatus.REFUSED, 'title_business_status_refused'],
  [BusinessStatus.SUSPENSE, 'title_business_status_suspense'],
  [BusinessStatus.DELETED, 'title_business_status_delete'],
]);

/** With `showsRemaining`, an active business also tells how many days are left. */
export function getBusinessStateDisplay(business: Business, showsRemaining: boolean, t: Translate): string {
  // Being inactive comes before any state, so an inactive business that was refused is shown as
  // inactive.
  if (!business?.is_active) return t('title_business_status_inactive');
  const text = STATE_TEXTS.get(business.state);
  if (text) return t(text);
  // A state that is neither in the map nor validated has no text.
  if (business.state !== BusinessStatus.VALIDATED) return '';
  if (isOver(business)) return t('title_business_status_expired');
  const active = t('title_business_status_active');
  if (!showsRemaining) return active;
  const days = business.remaining_duration;
  // With 0 days the number is shown, as in "Active: 0 day(s) left"; only a missing one gives the
  // text for no end date.
  const remaining = isGiven(days)
    ? t('title_business_remaining').format(formatNumber(days))
    : t('title_business_remaining_unlimited');
  return `${active}: ${remaining}`;
}

/** Why the business takes no orders now, or "". */
export function getBusinessStateErrorMessage(business: Business): string {
  // The order matters, since only the first reason is told: switched off, then a day off, then
  // outside working time. A missing business counts as switched off.
  if (!business?.is_active) return i18n.t('title_business_temporarily_closed');
  if (business.is_day_off) return i18n.t('title_business_day_off');
  return business.is_in_working_time ? '' : i18n.t('title_business_not_open_time');
}
