/** How often a holiday surcharge applies. */
export const HolidayPayRepeatType = { ONCE: 'ONCE', EVERY_YEAR: 'EVERY_YEAR' } as const;
export type HolidayPayRepeatType = (typeof HolidayPayRepeatType)[keyof typeof HolidayPayRepeatType];
