/*
 * Checks toggleChip with and without an "all" chip, one tap for each case.
 */
import { expect, test } from 'vitest';
import { toggleChip } from './chipSelection';

// The count is 4 in every case and includes "all" where there is one. So b, c and d, three others,
// collapse into it, while without "all" four chips stay as they are.
test.each([
  ['a second choice joins the first', ['a'], 'b', undefined, ['a', 'b']],
  ['the last choice can be taken back', ['a'], 'a', undefined, []],
  ['without an "all" chip every chip can be chosen', ['a', 'b', 'c'], 'd', undefined, ['a', 'b', 'c', 'd']],
  ['the last of the others becomes "all"', ['b', 'c'], 'd', 'a', ['a']],
  ['"all" stands alone', ['b', 'c'], 'a', 'a', ['a']],
  ['"all" can be taken back', ['a'], 'a', 'a', []],
  ['another choice ends "all"', ['a'], 'c', 'a', ['c']],
])('%s', (_, selected, tapped, all, result) => {
  expect(toggleChip(selected, tapped, 4, all)).toEqual(result);
});
