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

/** Where the band comes to rest when a finger lets it go: a third of the way or a quick push leads to the next cell. */
export const restingPlace = (position: number, start: number, speed: number) => {
  'worklet';
  const origin = Math.round(start);
  const way = position - origin + speed * 0.2;
  return Math.abs(way) < 1 / 3 ? origin : origin + Math.sign(way);
};
