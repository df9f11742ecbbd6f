/** Who looks at a product or a business. The server shows its members more. */
export const ProductViewSource = { CUSTOMER: 'customer', BUSINESS_MEMBER: 'business_member' } as const;
export type ProductViewSource = (typeof ProductViewSource)[keyof typeof ProductViewSource];

/** Whether a product keeps the opening hours of its business, or its own `start_time` and `end_time`. */
export const ProductTimeMode = { BUSINESS_TIME: 'business_time', MANUAL_TIME: 'manual_time' } as const;
export type ProductTimeMode = (typeof ProductTimeMode)[keyof typeof ProductTimeMode];

/** The codes of the amenities that every product can have. */
export const ProductUtilities = {
  FREE_WATER: 'free_water',
  FREE_DELIVERY: 'free_delivery',
  CHILD_GARDEN: 'children_garden',
  POINTS_100_BONUS: 'point_100_bonus',
  PRIVATE_ROOM: 'private_room',
  FREE_FOR_1Y_CHILD: 'free_1_year_old_child',
  FREE_FOR_CANCEL: 'free_for_cancel',
  FREE_WATER_SILK: 'free_water_silk',
  FREE_DRINK: 'free_drink',
  FREE_SNACK: 'free_snack',
} as const;
export type ProductUtilities = (typeof ProductUtilities)[keyof typeof ProductUtilities];

/** What an owner can do with a product. */
export const ProductMenuType = {
  HIDDEN: 'HIDDEN',
  EDIT: 'EDIT',
  DISPLAY: 'DISPLAY',
  DUPLICATE: 'DUPLICATE',
} as const;
export type ProductMenuType = (typeof ProductMenuType)[keyof typeof ProductMenuType];

/** Why a product can't be deleted yet. */
export const WarningReason = { ACTIVE_KIOSK: 'ACTIVE_KIOSK' } as const;
export type WarningReason = (typeof WarningReason)[keyof typeof WarningReason];
