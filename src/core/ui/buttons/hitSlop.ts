/** Makes small icons easier to hit. In layout units, not scaled: a finger is no larger on a tablet. */
export const hitSlop = { top: 8, left: 8, bottom: 8, right: 8 };

/** For buttons that are only a small icon or a word: a finger needs 44 points, and most of those have 20. */
export const iconHitSlop = { top: 12, left: 12, bottom: 12, right: 12 };
