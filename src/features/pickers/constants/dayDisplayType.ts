/** Where a day stands in the chosen range. SINGLE is a day chosen alone. */
export const DayDisplayType = { START: 'START', MIDDLE: 'MIDDLE', END: 'END', NONE: 'NONE', SINGLE: 'SINGLE' } as const;
export type DayDisplayType = (typeof DayDisplayType)[keyof typeof DayDisplayType];
