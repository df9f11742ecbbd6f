/**
 * Position maths for the carousel. When it is endless, the position is unbounded in both directions. These are worklets
 * because they also run on the UI thread.
 */
export const wrap = (position: number, count: number) => {
  'worklet';
  return ((position % count) + count) % count;
};

/** A cell's distance from the centre, in cells. In an endless carousel, the shorter way round. */
export const distanceOf = (cell: number, position: number, count: number, isEndless: boolean) => {
  'worklet';
  if (!isEndless) return cell - position;
  const way = wrap(cell - position, count);
  return way > count / 2 ? way - count : way;
};

/** An endless carousel needs a neighbour on each side, so two items are each rendered twice. */
export const cellCount = (items: number, isEndless: boolean) => (isEndless && items === 2 ? 4 : items);

/** The position to snap to on release. Dragging a third of a cell, or a quick fling, moves to the next one. */
export const restingPlace = (position: number, start: number, speed: number) => {
  'worklet';
  const origin = Math.round(start);
  const way = position - origin + speed * 0.2;
  return Math.abs(way) < 1 / 3 ? origin : origin + Math.sign(way);
};
