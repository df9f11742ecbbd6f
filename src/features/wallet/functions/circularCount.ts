/** The shorter way from one place of a ring to another: steps forward, or backward below zero. A tie goes forward. */
export function circularCount(from: number, to: number, count: number): number {
  const forward = (to - from + count) % count;
  const backward = (from - to + count) % count;
  return forward <= backward ? forward : -backward;
}
