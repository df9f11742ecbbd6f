export const BookingState = {
  WAITING_PAYMENT: 'waiting_payment',
  IS_WAITING_CONFIRM: 'is_waiting_confirm',
  CONFIRMED: 'confirmed',
  CANCELED: 'canceled',
  BOOMED: 'boomed',
  COMPLETED: 'completed',
  /** Any state, as a choice of booking lists. */
  ALL: 'all',
} as const;
export type BookingState = (typeof BookingState)[keyof typeof BookingState];

export const BookingHistoryType = {
  CREATED: 'created',
  COMPLETED: 'completed',
  CANCELED_BY_CUSTOMER: 'cancel_by_customer',
  CANCELED_BY_BUSINESS: 'cancel_by_business',
  CANCELED_BY_DELETED_BUSINESS: 'cancel_by_deleted_business',
  CANCELED_BY_DEACTIVATE_BUSINESS: 'cancel_by_deactivate_business',
  CANCELED_BY_DEACTIVATE_PRODUCT: 'cancel_by_deactivate_product',
  BOOMED: 'boomed',
  REVIEWED: 'reviewed',
} as const;

/** How a hotel room is rented. Customers are offered them in this order. */
export const HotelBookingType = { RENT_BY_DAY: 'RENT_MANY_DAYS', RENT_BY_HOUR: 'RENT_BY_HOUR' } as const;
export type HotelBookingType = (typeof HotelBookingType)[keyof typeof HotelBookingType];

/** Minutes in a block of an hourly rent. */
export const DEFAULT_RENT_HOUR_BLOCK_MINUTE = 30;

/** Why a booking was cancelled. Customers are offered the first four. */
export const ReasonCancelType = {
  CHANGE_TIME: 'CHANGE_TIME',
  CHANGE_CANT_COME: 'CANT_COME',
  CHANGE_RESERVATION: 'CHANGE_RESERVATION',
  OTHER: 'OTHER',
  DEACTIVATE_BUSINESS: 'DEACTIVATE_BUSINESS',
  DEACTIVATE_PRODUCT: 'DEACTIVATE_PRODUCT',
  DISASTER: 'DISASTER',
  UNDER_REPAIR: 'UNDER_REPAIR',
} as const;

/** What customers can do with a reservation. */
export enum ActionReservationType {
  CONTACT_RESTAURANT,
  CANCEL_BOOKING,
}
