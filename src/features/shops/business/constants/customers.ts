/** The lists of customers that an owner keeps. `RANK` is the list of the loyal ones. */
export const CustomerScreenType = { NORMAL: 'NORMAL', BOOM: 'BOOM', RANK: 'RANK', RESTRICTED: 'RESTRICTED' } as const;
export type CustomerScreenType = (typeof CustomerScreenType)[keyof typeof CustomerScreenType];

/** What an owner has set for a customer, in `customer_type`. */
export const MyCustomerType = { NORMAL: 'NORMAL', LOYAL: 'LOYAL', RESTRICTED: 'RESTRICTED' } as const;
export type MyCustomerType = (typeof MyCustomerType)[keyof typeof MyCustomerType];

/** `BOOM` are customers who didn't come or didn't pay. */
export const CustomerType = { NORMAL: 'NORMAL', RESTRICTED: 'RESTRICTED', BOOM: 'BOOM' } as const;
export type CustomerType = (typeof CustomerType)[keyof typeof CustomerType];

export const CustomerRankType = {
  VVIP: 'VVIP',
  VIP: 'VIP',
  GOLD: 'GOLD',
  SILVER: 'SILVER',
  GENERAL: 'GENERAL',
  ANONYMOUS: 'ANONYMOUS',
} as const;
export type CustomerRankType = (typeof CustomerRankType)[keyof typeof CustomerRankType];

export const CustomerStatisticBy = { BY_MONEY: 'by_money', BY_COUNT: 'by_count' } as const;
export type CustomerStatisticBy = (typeof CustomerStatisticBy)[keyof typeof CustomerStatisticBy];

/** The columns of the customer table, and the orders in which the server sorts it. "-" means descending. */
export const CustomerOrderField = {
  CUSTOMER_NAME: 'customer_name',
  COUNT_O: 'count_o',
  COUNT_B: 'count_b',
  COUNT_P: 'count_p',
  COUNT_NP: 'count_np',
  COUNT_C: 'count_c',
  COUNT_N: 'count_n',
  RANK: 'rank',
  PHONE: 'phone',
  MONEY: 'money',
  CUSTOMER_DESC: '-customer_name',
  COUNT_O_DESC: '-count_o',
  COUNT_B_DESC: '-count_b',
  COUNT_P_DESC: '-count_p',
  COUNT_NP_DESC: '-count_np',
  COUNT_C_DESC: '-count_c',
  COUNT_N_DESC: '-count_n',
  RANK_DESC: '-rank',
  MONEY_DESC: '-money',
} as const;
export type CustomerOrderField = (typeof CustomerOrderField)[keyof typeof CustomerOrderField];
