export const StampStatus = { ACTIVE: 'active', PENDING: 'pending', EXPIRED: 'expired' } as const;
export type StampStatus = (typeof StampStatus)[keyof typeof StampStatus];

export const RewardType = { GIFT: 'gift', VOUCHER: 'voucher' } as const;
export type RewardType = (typeof RewardType)[keyof typeof RewardType];

/** Whether the discount of a voucher reward has an upper limit. */
export const DiscountAmountType = { MAXIMUM: 'maximum', UNLIMITED: 'unlimited' } as const;
export type DiscountAmountType = (typeof DiscountAmountType)[keyof typeof DiscountAmountType];

/** Upper case, unlike the status of a card. */
export const RewardStatus = { PENDING: 'PENDING', RECEIVED: 'RECEIVED', REJECTED: 'REJECTED' } as const;
export type RewardStatus = (typeof RewardStatus)[keyof typeof RewardStatus];

export const StampType = { MAIN: 'MAIN', EXTRA: 'EXTRA' } as const;
export type StampType = (typeof StampType)[keyof typeof StampType];

/** The pictures that a card can have. */
export const StampThemeType = {
  DEFAULT: 'DEFAULT',
  RESTAURANT_1: 'RESTAURANT_1',
  RESTAURANT_2: 'RESTAURANT_2',
  OTHER_1: 'OTHER_1',
  FESTIVAL_MID_AUTUMN_1: 'FESTIVAL_MID_AUTUMN_1',
  ANIMAL_CAT_1: 'ANIMAL_CAT_1',
  RESTAURANT_5: 'RESTAURANT_5',
  KARAOKE_1: 'KARAOKE_1',
  KARAOKE_2: 'KARAOKE_2',
  KARAOKE_3: 'KARAOKE_3',
  RESTAURANT_7: 'RESTAURANT_7',
  RESTAURANT_8: 'RESTAURANT_8',
} as const;
export type StampThemeType = (typeof StampThemeType)[keyof typeof StampThemeType];

/** A card shows no more cells than this. */
export const MAX_STAMP_ITEM_AMOUNT = 10;
export const MAX_STAMP_LIMITED_DAYS = 30;

/** What the owner's list of rewards was opened for. */
export const RewardListViewType = { VIEW: 'VIEW', EDITABLE: 'EDITABLE', SELECTABLE: 'SELECTABLE' } as const;
export type RewardListViewType = (typeof RewardListViewType)[keyof typeof RewardListViewType];

export const RewardMenuAction = { EDIT: 'EDIT', TOGGLE: 'TOGGLE', DELETE: 'DELETE' } as const;
export type RewardMenuAction = (typeof RewardMenuAction)[keyof typeof RewardMenuAction];

export const ReceiveRewardStatus = { PENDING: 'PENDING', RECEIVED: 'RECEIVED' } as const;
export type ReceiveRewardStatus = (typeof ReceiveRewardStatus)[keyof typeof ReceiveRewardStatus];
