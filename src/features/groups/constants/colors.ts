/** The background of memo icons, working-time chips and new notifications. */
export const SOFT_VIOLET = '#F6F3FC';

/** The line along the folder tabs. */
export const TAB_LINE = '#6F77A7';
