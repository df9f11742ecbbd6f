export type StarType = 'full' | 'half' | 'empty';

/** The type of each star. The rating is rounded to the nearest half. */
export function starList(rating = 0, maxStars = 5): StarType[] {
  const halves = Math.round(rating * 2);
  return Array.from({ length: maxStars }, (_, index) => {
    const left = halves - index * 2;
    if (left >= 2) return 'full';
    return left === 1 ? 'half' : 'empty';
  });
}

/** The rating for a touch at `x`. The 0.2 bias makes the last half star easier to reach. */
export function ratingAt(x: number, width: number, maxStars: number, hasHalves: boolean) {
  const value = Math.round((x / width) * maxStars * 2 + 0.2) / 2;
  const within = Math.min(Math.max(value, 0.5), maxStars);
  return hasHalves ? within : Math.ceil(within);
}
