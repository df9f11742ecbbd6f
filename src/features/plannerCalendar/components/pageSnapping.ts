/** Lets a swipe end at a page. */
export const pageSnapping = { pagingEnabled: true };
