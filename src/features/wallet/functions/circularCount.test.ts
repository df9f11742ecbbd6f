/*
 * Checks direction and length of the shorter way round a ring.
 */
import { expect, test } from 'vitest';
import { circularCount } from './circularCount';

test.each([
  ['to itself', 1, 1, 5, 0],
  ['over the end', 4, 0, 5, 1],
  ['over the start', 0, 4, 5, -1],
  ['the shorter way back', 0, 3, 5, -2],
  ['a tie goes forward', 0, 2, 4, 2],
])('%s', (_, from, to, count, steps) => {
  // toBe tells 0 from -0, so staying in place must count as forward.
  expect(circularCount(from, to, count)).toBe(steps);
});
