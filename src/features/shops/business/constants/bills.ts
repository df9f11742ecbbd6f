/**
 * Names the kinds of bill list, the sort orders and the revenue views.
 */
export const BillListScreenType = {
  SEND_POINT: 'SEND_POINT',
  SEND_REWARD: 'SEND_REWARD',
  BOOM: 'BOOM',
  BENEFIT: 'BENEFIT',
} as const;
export type BillListScreenType = (typeof BillListScreenType)[keyof typeof BillListScreenType];

export const BillSortBy = {
  RECENTLY: 'RECENTLY',
  TOTAL_PRICE_DESC: 'TOTAL_PRICE_DESC',
  TOTAL_PRICE_ASC: 'TOTAL_PRICE_ASC',
} as const;
export type BillSortBy = (typeof BillSortBy)[keyof typeof BillSortBy];

/**
 * Numbered by position from 0, so reordering changes the values, and the first member is falsy in
 * a plain truth test.
 */
export enum RevenueType {
  REVENUE_SETTLEMENT,
  REVENUE_BY_MENU,
}
