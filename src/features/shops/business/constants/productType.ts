/** How a product is sold. Only hotels have the last three. */
export const ProductType = {
  ALLOW_BOOKING: 'ALLOW_BOOKING',
  /** Served on site only. */
  NOT_ALLOW_BOOKING: 'NOT_ALLOW_BOOKING',
  INACTIVE: 'INACTIVE',
  /** By the hour and by the night. */
  RENT_AND_STAY: 'RENT_AND_STAY',
  /** By the hour. */
  RENT_ONLY: 'RENT_ONLY',
  /** By the night. */
  STAY_ONLY: 'STAY_ONLY',
} as const;
export type ProductType = (typeof ProductType)[keyof typeof ProductType];

export const DepositType = { TYPE_FIXED: 'FIXED', TYPE_PERCENT: 'BY_PERCENT' } as const;
export type DepositType = (typeof DepositType)[keyof typeof DepositType];

/** A list of prices by weekday is for nights or for hours. */
export const ProductPricePerWeekDayType = { ONE_NIGHT: 'ONE_NIGHT', HOUR: 'HOUR' } as const;
export type ProductPricePerWeekDayType = (typeof ProductPricePerWeekDayType)[keyof typeof ProductPricePerWeekDayType];

/** Whether a list of product categories was opened to manage them or to pick one. */
export const ProductCategoryViewType = { MANAGER: 'MANAGER', SELECT: 'SELECT' } as const;
export type ProductCategoryViewType = (typeof ProductCategoryViewType)[keyof typeof ProductCategoryViewType];

export const TimeType = { HOUR: 'HOUR', NIGHT: 'NIGHT', BILL: 'BILL' } as const;
export type TimeType = (typeof TimeType)[keyof typeof TimeType];
