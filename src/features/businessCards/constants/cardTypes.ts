/** In the order in which the form offers them. */
export const CompanyIndustry = {
  MANUFACTURING: 'MANUFACTURING',
  SERVICE: 'SERVICE',
  TRADE: 'TRADE',
  OTHER: 'OTHER',
} as const;
export type CompanyIndustry = keyof typeof CompanyIndustry;

/** A limited card runs for a paid period and can be renewed. */
export const CardLimitType = { LIMITED: 'LIMITED', UNLIMITED: 'UNLIMITED' } as const;
export type CardLimitType = keyof typeof CardLimitType;

/** The state that a card is shown in. */
export const CardExpiredType = { EXPIRED: 'EXPIRED', REMAINING: 'REMAINING', UNLIMITED: 'UNLIMITED' } as const;
export type CardExpiredType = keyof typeof CardExpiredType;

/** In points, for 30 days. The server charges it; the app only names it. */
export const CARD_FEE = 30;
