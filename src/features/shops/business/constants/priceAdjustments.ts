/** A decrease is shown with a minus sign. */
export const AdjustmentType = { FIX_DECREASE: 'FIX_DECREASE', FIX_INCREASE: 'FIX_INCREASE' } as const;
export type AdjustmentType = (typeof AdjustmentType)[keyof typeof AdjustmentType];

/** Whether the list of holiday surcharges was opened to manage them or to pick some. */
export const HolidayPayViewType = { MANAGER: 'MANAGER', SELECT: 'SELECT' } as const;
export type HolidayPayViewType = (typeof HolidayPayViewType)[keyof typeof HolidayPayViewType];
