/*
 * Turns a card's limit type, expiry mark and end date into a state and a translated title. The
 * mark goes before the date, and both matter only for a limited card.
 */
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import { getDayJs } from '@/core/utils/dates';
import { formatNumber } from '@/core/utils/number';
import { CardExpiredType, CardLimitType } from '../constants/cardTypes';

interface CardState {
  title: string;
  type: CardExpiredType;
  /** Whole days: 0 for a card that ends today. */
  remainingDays?: number;
}

/** How long a card is valid. The server marks the expired ones. */
export function getBusinessCardType(
  { card_limit_type, is_expired, expired_at }: Omit<BusinessCard, 'id'>,
  t: Translate = i18n.t,
): CardState {
  const validFor = (time: string) => t('title_business_card_type').format(time);
  if (card_limit_type === CardLimitType.LIMITED) {
    if (is_expired) return { title: t('title_business_card_type_expiry'), type: CardExpiredType.EXPIRED };
    // Part days are dropped: 8 hours ahead gives 0, which still counts as remaining. Without an
    // end date, -1 fails the check below and the card falls through to unlimited.
    const remainingDays = expired_at ? getDayJs(expired_at).diff(getDayJs(), 'day') : -1;
    if (remainingDays >= 0) {
      const time = t('title_business_card_type_limited').format(formatNumber(remainingDays));
      return { title: validFor(time), type: CardExpiredType.REMAINING, remainingDays };
    }
  }
  return { title: validFor(t('title_business_card_type_unlimited')), type: CardExpiredType.UNLIMITED };
}
