/*
 * Names the reasons one can give for deleting an account and pairs each with the key of its text.
 */
import type { TextKey } from '@/core/i18n/tables';

export const AccountDeleteReasonType = {
  USE_DIFFICULT: 'USE_DIFFICULT',
  NOT_ATTRACTIVE: 'NOT_ATTRACTIVE',
  LOW_FREQUENCY_OF_USE: 'LOW_FREQUENCY_OF_USE',
  UNREASONABLE_PRICE: 'UNREASONABLE_PRICE',
  ANOTHER_REASON: 'ANOTHER_REASON',
} as const;
/**
 * Taken from the keys. This fits the values too only as long as each value repeats its key.
 */
export type AccountDeleteReasonType = keyof typeof AccountDeleteReasonType;

/** In the order in which they are offered. */
export const deleteReasons: readonly (readonly [AccountDeleteReasonType, TextKey])[] = [
  ['USE_DIFFICULT', 'title_delete_account_reason_difficult'],
  ['NOT_ATTRACTIVE', 'title_delete_account_reason_not_attractive'],
  ['LOW_FREQUENCY_OF_USE', 'title_delete_account_reason_low_frequency_of_use'],
  ['UNREASONABLE_PRICE', 'title_delete_account_reason_unreasonable_price'],
  ['ANOTHER_REASON', 'title_delete_account_reason_another_reason'],
];
