/* All distances run along the list. `sizes` holds the length of each row. */

export const startOf = (sizes: readonly number[], index: number) =>
  sizes.slice(0, index).reduce((sum, size) => sum + size, 0);

/** Where a row lands after `travel` points: it passes each neighbour when it covers more than half of it. */
export function dropIndex(sizes: readonly number[], from: number, travel: number): number {
  const step = Math.sign(travel);
  let left = Math.abs(travel);
  let to = from;
  for (let size = sizes[to + step]; size !== undefined && left > size / 2; size = sizes[to + step]) {
    left -= size;
    to += step;
  }
  return to;
}

/** How far a row steps aside while a row of `size` is dragged from one index to another. */
export function shiftOf(index: number, { from, to, size }: { from: number; to: number; size: number }): number {
  if (index > from && index <= to) return -size;
  return index < from && index >= to ? size : 0;
}

const EDGE = 24;
const FASTEST = 20;

/** Points per frame by which the list scrolls under a row that is dragged towards one of its edges. */
export function edgeSpeed(row: { start: number; size: number }, viewport: number, direction: number): number {
  const beyond = direction < 0 ? EDGE - row.start : row.start + row.size - (viewport - EDGE);
  return beyond > 0 ? Math.sign(direction) * Math.min(beyond / 4, FASTEST) : 0;
}
