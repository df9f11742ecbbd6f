/** Makes small icons easier to hit. Not scaled, because a finger is no larger on a tablet. */
export const hitSlop = { top: 8, left: 8, bottom: 8, right: 8 };

/** For icon-only and one-word buttons: a touch target needs 44 points, and most of these have 20. */
export const iconHitSlop = { top: 12, left: 12, bottom: 12, right: 12 };
