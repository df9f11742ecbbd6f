/** Makes small icons easier to hit. In layout units, not scaled: a finger is no larger on a tablet. */
export const hitSlop = { top: 8, left: 8, bottom: 8, right: 8 };
