/** The periods by which bills and orders are listed, in the order of their tabs. */
export const DateRangeType = { WEEK: 'WEEK', MONTH: 'MONTH', YEAR: 'YEAR', OTHER: 'OTHER' } as const;
export type DateRangeType = keyof typeof DateRangeType;
