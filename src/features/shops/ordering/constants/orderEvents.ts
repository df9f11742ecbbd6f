/** What the order screens tell each other. */
export const KioskEmitEventConstant = {
  ACTION_KIOSK: 'ACTION_KIOSK',
  ACTION_GROUP_ORDER: 'ACTION_GROUP_ORDER',
  ACTION_REMOVE_GROUP_ORDER: 'ACTION_REMOVE_GROUP_ORDER',
  ACTION_KIOSK_GROUP_UPDATE: 'ACTION_KIOSK_GROUP_UPDATE',
} as const;

/** The `key` of an `ACTION_KIOSK` event. */
export const KioskEmitActionConstant = {
  ACTION_OPEN_ORDER_SUMMARY: 'ACTION_OPEN_ORDER_SUMMARY',
  ACTION_OPEN_ORDER_BILL: 'ACTION_OPEN_ORDER_BILL',
  ACTION_OPEN_PAYMENT: 'ACTION_OPEN_PAYMENT',
  ACTION_CREATE_NEW_MESSAGE: 'ACTION_CREATE_NEW_MESSAGE',
  ACTION_UPDATE_KITCHEN_ORDER: 'ACTION_UPDATE_KITCHEN_ORDER',
  ACTION_KIOSK_ORDER_CREATED: 'ACTION_KIOSK_ORDER_CREATED',
} as const;

/**
 * Stands apart from the two objects above, so code that goes through the values of either doesn't
 * meet it.
 */
export const ACTION_GET_ORDER_DETAIL = 'ACTION_GET_ORDER_DETAIL';

/** The socket's events of the order side. */
export const KioskOrderKeys = {
  KIOSK_GROUP_ORDER: 'KioskGroupOrder',
  ORDER_IN_GROUP: 'KioskOrderInGroup',
  AUTO_COMPLETE_KITCHEN_ORDER: 'AutoCompleteKitchenOrder',
  HANDLE_AUTO_PRINT_BILL: 'HandleAutoPrintBill',
  HANDLE_AUTO_PRINT_KITCHEN: 'HandleAutoPrintKitchen',
  HANDLE_AUTO_PRINT_KITCHEN_AT_START_WORKING_TIME: 'HandleAutoPrintKitchenAtStartWorkingTime',
} as const;

/**
 * Here the values aren't the key names, so a comparison has to use the value: `TYPE_BUSINESS_MUTE`
 * is 'BusinessMute', without its first word. The three print values lack the `Handle` that begins
 * their counterparts in `KioskOrderKeys`, so neither set matches the other.
 */
export const BusinessKey = {
  TYPE_BUSINESS_MUTE: 'BusinessMute',
  BUSINESS_OPEN_STATE: 'BusinessOpenState',
  UPDATE_BUSINESS_BADGE: 'UpdateBusinessBadge',
  AUTO_PRINT_KITCHEN: 'AutoPrintKitchen',
  AUTO_PRINT_BILL: 'AutoPrintBill',
  AUTO_PRINT_KITCHEN_AT_START_WORKING_TIME: 'AutoPrintKitchenAtStartWorkingTime',
} as const;

/**
 * `BUSINESS_QUEUE` is only the first part of the name that `getQueueTopic` builds for one
 * business. `CUSTOMER_QUEUE` doesn't go through that function.
 */
export const QueueTopic = { BUSINESS_QUEUE: 'BusinessQueue', CUSTOMER_QUEUE: 'CustomerQueue' } as const;
/**
 * Joins the prefix and the id with an underscore: the id 'shop' gives 'BusinessQueue_shop'. The id
 * isn't checked, so an empty one still gives a name, 'BusinessQueue_'.
 */
export const getQueueTopic = (businessId: string) => `${QueueTopic.BUSINESS_QUEUE}_${businessId}`;

export const WalletKey = { BUSINESS_POINT_CHANGED: 'BusinessPointChanged' } as const;

/** What has happened to a group order. */
export const KioskGroupOrderAction = {
  NEW_GROUP: 'NEW_GROUP',
  UPDATE_GROUP: 'UPDATE_GROUP',
  CHANGED_TABLE: 'CHANGED_TABLE',
  COMBINE_GROUP: 'COMBINE_GROUP',
} as const;

/** What has happened to one order in it. */
export const KioskOrderAction = {
  DEPOSIT: 'DEPOSIT',
  NEW_ORDER: 'NEW_ORDER',
  UPDATE_ORDER: 'UPDATE_ORDER',
  REQUEST_CANCEL: 'REQUEST_CANCEL',
  BUSINESS_CANCEL: 'BUSINESS_CANCEL',
  CANCELLED: 'CANCELLED',
  APPROVED_CANCEL: 'APPROVED_CANCEL',
  REJECTED_CANCEL: 'REJECTED_CANCEL',
  RECALL_CANCEL: 'RECALL_CANCEL',
  CHECKIN: 'CHECKIN',
} as const;
