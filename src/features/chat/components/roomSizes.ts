import { normalize } from '@/core/ui/sizes';

/** The header of a room as it is after scrolling, and the cover above it before. */
export const HEADER_HEIGHT = normalize(100);
export const BANNER_HEIGHT = normalize(188);
