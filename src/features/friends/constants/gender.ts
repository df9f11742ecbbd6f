/**
 * Numeric codes from 0 to 4, with a matching type.
 */
export const GenderType = { NONE: 0, MALE: 1, FEMALE: 2, OTHER: 3, ALL: 4 } as const;
export type GenderType = (typeof GenderType)[keyof typeof GenderType];
