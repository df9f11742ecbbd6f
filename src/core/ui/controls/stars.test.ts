import { expect, test } from 'vitest';
import { ratingAt, starList } from './stars';

test.each([
  [10, 1, 0.5],
  [30, 1, 1],
  [50, 2, 1.5],
  [190, 5, 5],
  [260, 5, 5],
  [-20, 1, 0.5],
  [0, 1, 0.5],
])('a touch at %i of a row of 200', (x, whole, half) => {
  expect([ratingAt(x, 200, 5, false), ratingAt(x, 200, 5, true)]).toEqual([whole, half]);
});

test('a rating is shown to the nearest half', () => {
  expect(starList(3.4, 5)).toEqual(['full', 'full', 'full', 'half', 'empty']);
  expect(starList(undefined, 2)).toEqual(['empty', 'empty']);
});
