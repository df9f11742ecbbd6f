/** The codes that a business's `business_areas` holds. */
export const BusinessCategoryType = {
  COFFEE_BAKERY: '001',
  RESTAURANT: '002',
  ENTERTAINMENT: '003',
  HOTEL: '004',
  BEAUTY_HAIRCUT: '005',
  REAL_ESTATE: '006',
  RETAIL: '007',
  WHOLESALE: '008',
  COMPANY: '009',
  HOSPITAL: '010',
  PET_COFFEE: '011',
  PET_HOSPITAL: '012',
  OTHER: '999',
} as const;
export type BusinessCategoryType = (typeof BusinessCategoryType)[keyof typeof BusinessCategoryType];

/** An older numbering of the categories. Records hold the codes above. */
export const BusinessArea = { RESTAURANT: 0, CINEMA: 1, HOTEL: 2, KARAOKE: 3 } as const;
