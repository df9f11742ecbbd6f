/** What is asked for in an order request. */
export const PreviewAction = {
  BOOKING: 'BOOKING',
  STAY: 'STAY',
  SHIPPING: 'SHIPPING',
  TAKE_AWAY: 'TAKE_AWAY',
  AT_STORE: 'AT_STORE',
  /** More, within a group order. */
  ORDER: 'ORDER',
  /** Pays a group order, or one of its orders. */
  BILL: 'BILL',
  CHECKIN: 'CHECKIN',
  AT_COUNTER_BENEFIT: 'AT_COUNTER_BENEFIT',
  BENEFIT: 'BENEFIT',
  GOODS_MALL: 'GOODS_MALL',
} as const;
export type PreviewAction = keyof typeof PreviewAction;

export const PaymentMethodType = {
  CASH: 'CASH',
  KG_CARD: 'KG_CARD',
  TOSS_CARD: 'TOSS_CARD',
  TOSS_VBANK: 'TOSS_VBANK',
  COD: 'COD',
  VAN_CARD: 'VAN_CARD',
  VAN_CASH: 'VAN_CASH',
  VAN_JTDAEMON_CARD: 'VAN_JTNET_CARD',
  VAN_JTDAEMON_CASH: 'VAN_JTNET_CASH',
  MOBILE: 'MOBILE',
  DIRECT: 'DIRECT',
  AT_COUNTER: 'AT_COUNTER',
  VIRTUAL_MOBILE: 'VIRTUAL_MOBILE',
  TRANSFER: 'TRANSFER',
  PAYMENT_VIA_QR: 'QR',
  /** The app's own card payment. It needs a registered card and the PIN. */
  TOVIK_PAY: 'TOVIK_PAY',
} as const;
export type PaymentMethodType = (typeof PaymentMethodType)[keyof typeof PaymentMethodType];

/** When a business wants to be paid. */
export const RequestPaymentMethod = { PAY_FIRST: 'pay_first', PAY_LATER: 'pay_later' } as const;

/** Where an order was made. */
export const ActionFromType = { APP: 'app', TABLET: 'tablet', POS: 'pos' } as const;

/** The requests that a customer can add. `OTHER` stands for their own words. */
export const RequestOrderKey = {
  NOTE_1: 'note_1',
  NOTE_2: 'note_2',
  NOTE_3: 'note_3',
  AT_STORE_NOTE_1: 'at_store_note_1',
  AT_STORE_NOTE_2: 'at_store_note_2',
  OTHER: 'other',
} as const;
export type RequestOrderKey = (typeof RequestOrderKey)[keyof typeof RequestOrderKey];
