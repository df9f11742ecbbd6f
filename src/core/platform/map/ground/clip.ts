import type { Line, Point } from './lines';

/** Degrees: west, south, east, north. */
export type Box = [number, number, number, number];

export const isInBox = ([x, y]: Point, [west, south, east, north]: Box) =>
  x >= west && x <= east && y >= south && y <= north;

/** Keeps what lies on one side of a straight line. Where the ring crosses that, it continues along it. */
function cut(ring: Line, axis: 0 | 1, limit: number, side: 1 | -1): Line {
  const depthOf = (point: Point) => (point[axis] - limit) * side;
  const kept: Line = [];
  let last = ring.at(-1);
  for (const point of ring) {
    const [before, now] = [depthOf(last!), depthOf(point)];
    if (before >= 0 !== now >= 0) {
      const share = before / (before - now);
      kept.push([last![0] + (point[0] - last![0]) * share, last![1] + (point[1] - last![1]) * share]);
    }
    if (now >= 0) kept.push(point);
    last = point;
  }
  return kept;
}

/** The part of a closed line that lies within the box. Empty if there is none. */
export function clipRing(ring: Line, [west, south, east, north]: Box): Line {
  const clipped = cut(cut(cut(cut(ring, 0, west, 1), 0, east, -1), 1, south, 1), 1, north, -1);
  return clipped.length > 2 ? [...clipped, clipped[0]!] : [];
}
