import { calculateAngle, calculateDistance, type HandMove, type Point } from './placement';

const middleOf = (points: readonly Point[]): Point => ({
  x: points.reduce((sum, { x }) => sum + x, 0) / points.length,
  y: points.reduce((sum, { y }) => sum + y, 0) / points.length,
});

/** What the same fingers have done between two moments. Of more than two, the first two scale and turn. */
export function handMove(from: readonly Point[], to: readonly Point[]): HandMove {
  const [start, end] = [middleOf(from), middleOf(to)];
  const travel = { x: end.x - start.x, y: end.y - start.y };
  const [a, b] = from;
  const [c, d] = to;
  if (!a || !b || !c || !d) return { travel, factor: 1, turn: 0 };
  const distance = calculateDistance(a.x, a.y, b.x, b.y);
  return {
    travel,
    factor: distance > 0 ? calculateDistance(c.x, c.y, d.x, d.y) / distance : 1,
    turn: calculateAngle(c.x, c.y, d.x, d.y) - calculateAngle(a.x, a.y, b.x, b.y),
  };
}
