/**
 * Defines the fixed values for benefit payments, statistic views and limit periods. Each constant
 * object has a union type of the same name derived from its values, so a new entry widens the type
 * by itself.
 */
export const BenefitPaymentStatus = { PENDING: 'PENDING', SUCCESS: 'SUCCESS', AUTO_SUCCESS: 'AUTO_SUCCESS' } as const;
export type BenefitPaymentStatus = (typeof BenefitPaymentStatus)[keyof typeof BenefitPaymentStatus];

export const BenefitStatisticViewType = {
  MY: 'MY',
  ALL: 'ALL',
  USED: 'USED',
  DISTRIBUTED: 'DISTRIBUTED',
} as const;
export type BenefitStatisticViewType = (typeof BenefitStatisticViewType)[keyof typeof BenefitStatisticViewType];

export const ClientWalletStatisticViewType = { POINT: 'POINT', WALLET: 'WALLET', BENEFIT: 'BENEFIT' } as const;
export type ClientWalletStatisticViewType =
  (typeof ClientWalletStatisticViewType)[keyof typeof ClientWalletStatisticViewType];

/** The period in which a benefit's limit applies. */
export const BenefitDuration = {
  EVERY_DAY: 'every_day',
  EVERY_MONTH: 'every_month',
  EVERY_YEAR: 'every_year',
  UNLIMITED: 'unlimited',
} as const;
/**
 * Resolves to the lower-case values, such as `'every_day'`, not to the upper-case keys.
 */
export type BenefitDuration = (typeof BenefitDuration)[keyof typeof BenefitDuration];
