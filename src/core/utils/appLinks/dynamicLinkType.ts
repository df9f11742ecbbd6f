/** What an app link leads to: the first part of its path. */
export const DynamicLinkType = {
  SERVER: 'TABLE',
  BUSINESS: 'BUSINESS',
  PRODUCT: 'PRODUCT',
  MY_TICKET: 'MY_TICKET',
  JOIN_KIOSK_CHAT: 'JOIN_KIOSK_CHAT',
  REFERRAL_TOVIK_CODE: 'REFERRAL_TOVIK_CODE',
  VOUCHER: 'VOUCHER',
  GO_TO_KIOSK: 'GO_TO_KIOSK',
  ANNOUNCEMENT: 'ANNOUNCEMENT',
  BUSINESS_QUEUE: 'BUSINESS_QUEUE',
  GO_TO_BUSINESS_GROUP: 'GO_TO_BUSINESS_GROUP',
  GO_TO_BUSINESS_ALMOST_EXPIRED: 'GO_TO_BUSINESS_ALMOST_EXPIRED',
  STAMP_HISTORY: 'STAMP_HISTORY',
  INSTALL_APP: 'INSTALL_APP',
  REGISTER_REWARD_AFTER_FINISH_ORDER: 'REGISTER_REWARD_AFTER_FINISH_ORDER',
  BUSINESS_VOUCHER_LIST: 'BUSINESS_VOUCHER_LIST',
  ORDER_BILL_DETAIL: 'ORDER_BILL_DETAIL',
  FRANCHISE_POST: 'FRANCHISE_POST',
  PAYMENT_VIA_QR: 'PAYMENT_VIA_QR',
  CHANNEL: 'channel',
  PROFILE: 'profile',
  REFERRAL: 'referral',
  CHAT: 'chat',
  OPEN_CHAT: 'open_chat',
  MAP_POST: 'map_post',
  MEDIA_INFO: 'media_info',
} as const;
export type DynamicLinkType = (typeof DynamicLinkType)[keyof typeof DynamicLinkType];

/** What opens in the app. The types in capitals belong to the shops, which have pages on the web. */
export type PlaceInApp = Exclude<DynamicLinkType, Uppercase<DynamicLinkType>>;
export const isPlaceInApp = (type: DynamicLinkType | ''): type is PlaceInApp => /[a-z]/.test(type);

/** The links that are opened even right after the installation. */
export const DEFERRED_TYPE: readonly string[] = [DynamicLinkType.REFERRAL];

/** What a shop's printed QR code stands for. */
export const DynamicLinkChildType = {
  TABLE: 'TABLE',
  QUEUE: 'QUEUE',
  BUSINESS: 'BUSINESS',
  BENEFIT: 'BENEFIT',
  MENU_ITEM: 'MENU_ITEM',
} as const;
