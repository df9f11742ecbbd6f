import { normalize } from '@/core/ui/sizes';

/** The header collapses while the list below scrolls this far. */
export const HOME_HEADER_RANGE = [0, 200];
/** Without the inset at the top of the screen. */
export const HEADER_HEIGHT = normalize(100);
export const FILTER_HEIGHT = normalize(42);
