/*
 * Checks the carousel's position maths as plain numbers, with nothing rendered.
 */
import { expect, test } from 'vitest';
import { cellCount, distanceOf, restingPlace } from './band';

const around = (position: number, count: number, isEndless = true) =>
  Array.from({ length: count }, (_, cell) => distanceOf(cell, position, count, isEndless));

// For position -15 and three cells, wrapping gives 0, 1 and 2, and the last exceeds half of three,
// so it becomes -1.
test.each([
  ['the first item has neighbours on both sides', 0, 3, true, [0, 1, -1]],
  ['so it has after five rounds back', -15, 3, true, [0, 1, -1]],
  ['between the last and the first', 2.5, 3, true, [0.5, 1.5, -0.5]],
  ['two items, drawn twice', 1, cellCount(2, true), true, [-1, 0, 1, 2]],
  ['a band with ends', 2, 3, false, [-2, -1, 0]],
])('%s', (_, position, count, isEndless, distances) => {
  expect(around(position, count, isEndless)).toEqual(distances);
});

// The push counts for a fifth of its speed: 0.2 + 3 × 0.2 = 0.8 moves on, while 0.6 + 40 × 0.2 =
// 8.6 still moves by one cell.
test.each([
  ['let go near the start', 2.3, 2, 0, 2],
  ['further on', 2.4, 2, 0, 3],
  ['with a quick push', 2.2, 2, 3, 3],
  ['with a push back', 2.6, 2, -3, 2],
  ['with a wild push', 2.6, 2, 40, 3],
])('%s', (_, position, start, speed, place) => {
  expect(restingPlace(position, start, speed)).toBe(place);
});
