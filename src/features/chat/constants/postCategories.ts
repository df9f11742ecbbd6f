/** "ALL" and "ADD" appear in a board's category list but aren't stored categories. "GENERAL" can't be deleted. */
export const ALL_CATEGORY = 'ALL';
export const ADD_CATEGORY = 'ADD';
export const GENERAL_CATEGORY = 'GENERAL';
