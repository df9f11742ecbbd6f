import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';

export const FLOATING_SIZE = normalize(35);

/** What the list leaves free below its last message while a button floats there, so that it covers nothing. */
export const FLOATING_SPACE = FLOATING_SIZE + 2 * Spacing.sm;

export const CLOSE_SIZE = normalize(22);
/** The same below the button that leads back to a gallery: a smaller one stands above it. */
export const SPACE_WITH_CLOSE = FLOATING_SPACE + CLOSE_SIZE + Spacing.xs;

/** The round buttons at the list's lower right corner. */
export const floatingButton = {
  place: { position: 'absolute', end: Spacing.sm, bottom: Spacing.sm },
  circle: {
    ...globalStyles.center,
    ...globalStyles.shadow,
    width: FLOATING_SIZE,
    height: FLOATING_SIZE,
    borderRadius: normalize(18),
  },
} as const;
