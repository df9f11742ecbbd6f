/*
 * Gives stamp cells their sizes: three squares scaled by normalize, or a given width and height
 * unscaled.
 */
import { normalize } from '@/core/ui/sizes';

const square = (side: number) => ({ width: normalize(side), height: normalize(side) });

/** The sizes of a card's cells. */
export const STAMP_ITEM_SIZE = { md: square(36), sm: square(32), xs: square(24) };

export const getStampSize = (width: number, height: number) => ({ width, height });
