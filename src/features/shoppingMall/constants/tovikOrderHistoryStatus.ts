/** By what the order history is filtered, in the order of the chips. */
export const TovikOrderHistoryStatus = {
  ALL: 'ALL',
  DONE: 'DONE',
  WAITING_PAYMENT: 'WAITING_PAYMENT',
  CANCELLED: 'CANCELLED',
} as const;
export type TovikOrderHistoryStatus = keyof typeof TovikOrderHistoryStatus;
