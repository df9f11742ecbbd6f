/*
 * Writes an age range and a distance as translated text, or an empty text if a number is missing.
 */
import i18n from '@/core/i18n/i18n';
import { formatNumber } from '@/core/utils/number';

type Amount = number | null | undefined;
/**
 * Zero counts as given, so ages 0 to 12 are still written.
 */
const isGiven = (amount: Amount): amount is number => amount !== undefined && amount !== null;

/** "20 ~ 39 years old" */
export const getRangerAge = (from: Amount, to: Amount): string =>
  isGiven(from) && isGiven(to) ? i18n.t('title_voucher_manager_ads_info_age_ranger').format(from, to) : '';

/** "1.25 km" */
export const getDistance = (kilometres: Amount): string =>
  isGiven(kilometres) ? i18n.t('title_distance_member').format(formatNumber(Number(kilometres.toFixed(2)))) : '';
