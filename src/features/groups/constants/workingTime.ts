/** Which end of the working time a time picker edits. */
export const TimeStateType = { START_TIME: 'START_TIME', END_TIME: 'END_TIME' } as const;
export type TimeStateType = keyof typeof TimeStateType;

export const START_TIME = '08:00';
export const END_TIME = '18:00';

/** 0 is Monday. */
export const ALL_DAYS: readonly number[] = [0, 1, 2, 3, 4, 5, 6];
