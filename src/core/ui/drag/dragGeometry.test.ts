import { expect, test } from 'vitest';
import { dropIndex, edgeSpeed, shiftOf } from './dragGeometry';

const sizes = [64, 84, 64, 64];

test.each([
  ['stays without a move', 1, 0, 1],
  ['stays until it covers half of a higher neighbour', 0, 42, 0],
  ['passes that neighbour a point later', 0, 43, 1],
  ['adds up rows of different heights', 0, 84 + 33, 2],
  ['goes upwards', 3, -(64 + 43), 1],
  ['stops at the end', 2, 5000, 3],
  ['stops at the top', 2, -5000, 0],
])('a dragged row %s', (_, from, travel, to) => {
  expect(dropIndex(sizes, from, travel)).toBe(to);
});

test.each([
  ['downwards', { from: 0, to: 2, size: 64 }, [0, -64, -64, 0]],
  ['upwards', { from: 3, to: 1, size: 64 }, [0, 64, 64, 0]],
])('only the rows that were passed step aside: %s', (_, drag, shifts) => {
  expect(sizes.map((_size, index) => shiftOf(index, drag))).toEqual(shifts);
});

test.each([
  ['not in the middle', 300, 1, 0],
  ['down at the lower edge', 530, 1, 1],
  ['up at the upper edge', 0, -1, -1],
  ['not while a top row is dragged downwards', 12, 1, 0],
])('the list scrolls %s', (_, start, direction, sign) => {
  expect(Math.sign(edgeSpeed({ start, size: 64 }, 600, direction))).toBe(sign);
});
