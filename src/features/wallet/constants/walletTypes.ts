/** The kind of a point transaction. */
export const TransactionType = {
  INITIAL_GRANT: 'INITIAL_GRANT',
  DAILY_TOPUP: 'DAILY_TOPUP',
  PURCHASE: 'PURCHASE',
  TRANSLATION: 'TRANSLATION',
  SHOPPING_MALL: 'SHOPPING_MALL',
  CREATE_BUSINESS_CARD: 'CREATE_BUSINESS_CARD',
  RENEW_BUSINESS_CARD: 'RENEW_BUSINESS_CARD',
  BUY_STICKER: 'BUY_STICKER',
} as const;
/**
 * Each value above equals its key, so the keys can serve as the type. An entry whose value differs
 * from its key would break that.
 */
export type TransactionType = keyof typeof TransactionType;

export const WalletHistoryAction = { SPEND: 'SPEND', ADD: 'ADD' } as const;
export type WalletHistoryAction = keyof typeof WalletHistoryAction;

/**
 * Maps both ways: STICKER gives 2, and 2 gives 'STICKER'. A new tab needs both entries, and its
 * number in the type below.
 */
export const WalletTabType = { V_POINT: 0, V_MONEY: 1, STICKER: 2, 0: 'V_POINT', 1: 'V_MONEY', 2: 'STICKER' } as const;
/**
 * Lists the numbers only, since the keys of the object would let the names in as well.
 */
export type WalletTabType = 0 | 1 | 2;

/**
 * ALL is the one number among strings and also has a reverse entry, so listing the object's values
 * yields both -1 and 'ALL'.
 */
export const WalletHistoryType = {
  ALL: -1,
  '-1': 'ALL',
  DEPOSIT: 'DEPOSIT',
  SPEND: 'SPEND',
  REFUND: 'REFUND',
  EARN: 'EARN',
} as const;

export const WalletHistoryStatus = { SUCCESS: 'SUCCESS' } as const;

/** Whose wallet it is. */
export const WalletType = { TYPE_BUSINESS: 'BUSINESS', TYPE_PERSON: 'PERSONAL' } as const;

/**
 * The single source for the type and the object below: a string added here reaches both. Without
 * "as const" the type would widen to any string.
 */
const HISTORY_CONTENT_ACTIONS = [
  'ANNOUNCE',
  'CALL_KIOSK',
  'CALL_QUEUE',
  'NOTI_TO_CUSTOMER_REGISTER_QUEUE',
  'NOTI_TO_CUSTOMER_CALL_QUEUE',
  'NOTI_TO_OWNER_BUSINESS_REGISTER_QUEUE',
  'NOTI_TO_CUSTOMER_CANCEL_ORDER',
  'NOTI_TO_CUSTOMER_STAY_ORDER',
  'NOTI_TO_CUSTOMER_TAKE_AWAY_ORDER',
  'NOTI_TO_CUSTOMER_AT_STORE_ORDER',
  'NOTI_TO_CUSTOMER_BOOKING_ORDER',
  'NOTI_TO_CUSTOMER_SHIPPING_ORDER',
  'NOTI_TO_CUSTOMER_BOOKING_KITCHEN_ORDER_DONE',
  'NOTI_TO_CUSTOMER_AT_STORE_KITCHEN_ORDER_DONE',
  'NOTI_TO_CUSTOMER_TAKE_AWAY_KITCHEN_ORDER_DONE',
  'NOTI_TO_CUSTOMER_STAY_KITCHEN_ORDER_DONE',
  'NOTI_TO_OWNER_BUSINESS_TAKE_AWAY_ORDER',
  'NOTI_TO_OWNER_BUSINESS_SHIPPING_ORDER',
  'NOTI_TO_OWNER_BUSINESS_AT_STORE_ORDER',
  'NOTI_TO_OWNER_BUSINESS_STAY_ORDER',
  'NOTI_TO_OWNER_BUSINESS_BOOKING_ORDER',
  'SAVE_VOUCHER',
  'VOTE_BUSINESS_BONUS',
  'REFER_BONUS',
  'REGISTER',
  'PERSONAL_POINT_PAY_ORDER',
  'REGISTER_GIFT',
] as const;
/**
 * Shares its name with the object below, so one import serves as type and as value. The object
 * needs its cast because Object.fromEntries forgets which keys it was given.
 */
export type WalletHistoryContentAction = (typeof HISTORY_CONTENT_ACTIONS)[number];

/** What an entry of a business's history paid for or came from. */
export const WalletHistoryContentAction = Object.fromEntries(
  HISTORY_CONTENT_ACTIONS.map(action => [action, action]),
) as { [Action in WalletHistoryContentAction]: Action };
