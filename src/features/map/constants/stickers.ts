/** The tabs of the sticker menu and of a post's tags, in their order. */
export const StickerTabType = {
  STORY: 'STORY',
  OLD_STUFF: 'OLD_STUFF',
  REAL_ESTATE: 'REAL_ESTATE',
  RECRUITMENT: 'RECRUITMENT',
  OTHER: 'OTHER',
} as const;
/**
 * Made from the keys, not the values. Both agree only while each key is spelled like its value, so
 * a new entry has to keep to that.
 */
export type StickerTabType = keyof typeof StickerTabType;

/** The tags that a post can carry. */
export const StickerKey = {
  RENT_OLD_STUFF: 'RENT_OLD_STUFF',
  SELL_OLD_STUFF: 'SELL_OLD_STUFF',
  RENT_REAL_ESTATE: 'RENT_REAL_ESTATE',
  SELL_REAL_ESTATE: 'SELL_REAL_ESTATE',
  RECRUITMENT: 'RECRUITMENT',
} as const;
export type StickerKey = keyof typeof StickerKey;

/**
 * `as const` keeps each value a literal type. As plain strings they would not fit where
 * `StickerAction` is asked for.
 */
export const StickerAction = {
  BUY: 'BUY',
  USED: 'USED',
  GIFT: 'GIFT',
  DAILY_GIFT: 'DAILY_GIFT',
  EARN_FROM_WATCH_ADS: 'EARN_FROM_WATCH_ADS',
} as const;
export type StickerAction = keyof typeof StickerAction;

/**
 * `OTHER` is also a value of `StickerTabType`, so the compiler cannot tell the two types apart for
 * that one.
 */
export const StickerCategory = {
  APARTMENT: 'APARTMENT',
  STUDIO: 'STUDIO',
  HOME: 'HOME',
  OTHER: 'OTHER',
  FURNITURE: 'FURNITURE',
  ELECTRONICS: 'ELECTRONICS',
  VEHICLE: 'VEHICLE',
  CLOTHING: 'CLOTHING',
  JEWELRY: 'JEWELRY',
  KIDS_CLOTHES: 'KIDS_CLOTHES',
  MOM_AND_BABY: 'MOM_AND_BABY',
  COSMETICS: 'COSMETICS',
  FULL_TIME: 'FULL_TIME',
  REMOTE: 'REMOTE',
  PART_TIME: 'PART_TIME',
} as const;
export type StickerCategory = keyof typeof StickerCategory;
