/** What the order-type popup can offer. What goes into requests is a `GroupOrderType`, which has the same values. */
export const KioskOrderType = {
  AT_STORE: 'AT_STORE',
  TAKE_AWAY: 'TAKE_AWAY',
  SHIPPING: 'SHIPPING',
  RESERVATION: 'RESERVATION',
  BOOKING: 'BOOKING',
  ORDER: 'ORDER',
  STAY: 'STAY',
} as const;
export type KioskOrderType = keyof typeof KioskOrderType;

export const KioskBookingType = {
  /** Books at once. */
  NONE: 'NONE',
  /** The customer first chooses what to book, unless that is known. */
  CHOOSE_TABLE: 'CHOOSE_TABLE',
} as const;
export type KioskBookingType = keyof typeof KioskBookingType;
