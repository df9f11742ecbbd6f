/** How a brand's post is laid out. */
export const BusinessPostLayoutType = {
  LAYOUT_1: 'LAYOUT_1',
  LAYOUT_2: 'LAYOUT_2',
  LAYOUT_3: 'LAYOUT_3',
  MAIN: 'MAIN',
  LINE: 'LINE',
  NEWS: 'NEWS',
} as const;
export type BusinessPostLayoutType = keyof typeof BusinessPostLayoutType;

export const FranchisePostType = { DASHBOARD: 'DASHBOARD', HOME: 'HOME' } as const;

/** The width of a post's picture for a height of 1. A ratio reads back as the last kind that has it. */
export const FranchiseRatioType = {
  TYPE_1: 0.8,
  TYPE_2: 16 / 9,
  TYPE_3: 2.5,
  BANNER: 1,
  BANNER_ROW: 4.75,
  NEWS: 2.5,
  0.8: 'TYPE_1',
  [16 / 9]: 'TYPE_2',
  1: 'BANNER',
  4.75: 'BANNER_ROW',
  2.5: 'NEWS',
} as const;
