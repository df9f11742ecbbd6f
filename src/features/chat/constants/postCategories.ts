/** Entries of a board's list of categories that are no stored category, and the one that can't be deleted. */
export const ALL_CATEGORY = 'ALL';
export const ADD_CATEGORY = 'ADD';
export const GENERAL_CATEGORY = 'GENERAL';
