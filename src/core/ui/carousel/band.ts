/**
 * An endless band counts its positions on and on, in both directions; these say what stands where. They also run on the
 * animation's own thread.
 */
export const wrap = (position: number, count: number) => {
  'worklet';
  return ((position % count) + count) % count;
};

/** How far from the middle a cell stands, in cells; in an endless band, the shorter way round. */
export const distanceOf = (cell: number, position: number, count: number, isEndless: boolean) => {
  'worklet';
  if (!isEndless) return cell - position;
  const way = wrap(cell - position, count);
  return way > count / 2 ? way - count : way;
};

/** Two cells can't stand on both sides of each other, so an endless band shows each of them twice. */
export const cellCount = (items: number, isEndless: boolean) => (isEndless && items === 2 ? 4 : items);

/** Where the band comes to rest when a finger lets it go: a quick one goes on to the next cell, never further. */
export const restingPlace = (position: number, start: number, speed: number) => {
  'worklet';
  const aim = Math.round(position + speed * 0.2);
  return Math.min(Math.max(aim, Math.round(start) - 1), Math.round(start) + 1);
};
