export const BIRTHDAY_COLOR = '#E83F6D';
/** Of finished items, and of days that are observed but not free. */
export const QUIET_COLOR = '#F5F6F8';
