/** The kind of a group order. */
export const GroupOrderType = {
  /** The guest sits at a table. */
  STAY: 'STAY',
  BOOKING: 'BOOKING',
  TAKE_AWAY: 'TAKE_AWAY',
  WAITING_STAY: 'WAITING_STAY',
  SHIPPING: 'SHIPPING',
  AT_STORE: 'AT_STORE',
  AT_COUNTER_BENEFIT: 'AT_COUNTER_BENEFIT',
  BENEFIT: 'BENEFIT',
  GOODS_MALL: 'GOODS_MALL',
} as const;
export type GroupOrderType = keyof typeof GroupOrderType;

export const GroupOrderStatus = {
  /** The only one in which more can be ordered. */
  IN_PROGRESS: 'IN_PROGRESS',
  WAITING_PAYMENT: 'WAITING_PAYMENT',
  DONE: 'DONE',
  DELIVERED: 'DELIVERED',
  /** The guest didn't come, or didn't pay. */
  BOOM: 'BOOM',
  CANCELLED: 'CANCELLED',
  PENDING_CANCEL: 'PENDING_CANCEL',
  REJECTED_CANCEL: 'REJECTED_CANCEL',
} as const;
export type GroupOrderStatus = keyof typeof GroupOrderStatus;

/** The kind of one order in a group order. */
export const OrderType = {
  DEPOSIT: 'DEPOSIT',
  ORDER: 'ORDER',
  BILL: 'BILL',
  HISTORY: 'HISTORY',
  CHECKIN: 'CHECKIN',
  CANCEL: 'CANCEL',
} as const;

export const OrderStatus = {
  NO_NEED_PAYMENT: 'NO_NEED_PAYMENT',
  WAITING_PAYMENT: 'WAITING_PAYMENT',
  PAID: 'PAID',
  PENDING_CANCEL: 'PENDING_CANCEL',
  CANCELLED: 'CANCELLED',
  REJECTED_CANCEL: 'REJECTED_CANCEL',
  BOOM: 'BOOM',
  PAYMENT_CANCELLING: 'PAYMENT_CANCELLING',
  DELIVERED: 'DELIVERED',
  Done: 'DONE',
} as const;

export const MessageKioskOrderStatus = {
  ORDER: 'ORDER',
  PENDING: 'PENDING',
  CANCELLED: 'CANCELLED',
  WAITING_CANCEL: 'WAITING_CANCEL',
} as const;

/** The state of one dish in the kitchen. */
export const KioskMenuDishStatus = { PENDING: 'PENDING', DONE: 'DONE', CANCELLED: 'CANCELLED' } as const;

export const KioskGroupTypeDisplay = {
  NONE: 'NONE',
  PLUS_MENU: 'PLUS_MENU',
  SHIP: 'SHIP',
  SHIP_WAITING_CANCEL: 'SHIP_WAITING_CANCEL',
  SHIP_PAYMENT_LATER: 'SHIP_PAYMENT_LATER',
  STAY: 'STAY',
} as const;

export const NotiTalkAction = {
  NEW_ORDER: 'NEW_ORDER',
  ORDER_DONE: 'ORDER_DONE',
  ORDER_CANCELLED: 'ORDER_CANCELLED',
} as const;

/** What is confirmed around the cancelling of an order. */
export const TypeConfirm = {
  TYPE_ADMIN_APPROVE: 'TYPE_ADMIN_APPROVE',
  TYPE_ADMIN_REJECT: 'TYPE_ADMIN_REJECT',
  TYPE_USER_RECALL_CANCEL_REQUEST: 'TYPE_USER_RECALL_CANCEL_REQUEST',
  TYPE_USER_CANCEL_REQUEST: 'TYPE_USER_CANCEL_REQUEST',
} as const;

/** Who of the two sides is being called. */
export const CallingGroupOrderType = { STAFF: 'STAFF', CUSTOMER: 'CUSTOMER', EMPTY: '' } as const;

/** A call from the kitchen names the dishes. */
export const CallCustomerType = { KITCHEN: 'KITCHEN', DEFAULT: 'DEFAULT' } as const;
export type CallCustomerType = keyof typeof CallCustomerType;
