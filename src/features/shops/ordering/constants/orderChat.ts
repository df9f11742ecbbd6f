/** The tabs of an order's chat. */
export enum KioskChatTopTab {
  MENU,
  CHAT,
}

export enum KioskMenuType {
  SCAN_QRCODE,
  BOOKING_DETAIL,
}

/** The left menu of the order chat, for those who serve. */
export const AdminChatLeftMenuType = {
  ORDER_MENU: 'ORDER_MENU',
  STAY: 'STAY',
  BOOKING: 'BOOKING',
  QUEUE: 'QUEUE',
  KITCHEN: 'KITCHEN',
  BILL: 'BILL',
} as const;

/** The same for those who order. No value occurs in both, so one field can hold either. */
export const UserChatLeftMenuType = {
  ORDER_MENU: 'USER_ORDER_MENU',
  GOODS_MALL: 'USER_GOODS_MALL',
  STAY: 'USER_STAY',
  BOOKING: 'USER_BOOKING',
  QUEUE: 'USER_QUEUE',
  ORDER_FINISH: 'USER_ORDER_FINISH',
} as const;

export const USER_LEFT_CHAT_ID = 'USER';
