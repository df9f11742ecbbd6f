import { expect, test } from 'vitest';
import { hasGrownByPage, hasMoreData } from './paging';

test.each([
  ['a whole first page', 20, 0, true],
  ['a short first page', 19, 0, false],
  ['a second whole page', 40, 20, true],
  ['a second page that is short', 39, 20, false],
  ['a row was deleted', 39, 40, false],
  ['deletions left exactly a page', 20, 21, true],
])('more rows may come after %s: %i after %i', (_, count, before, hasMore) => {
  expect(hasGrownByPage(count, before)).toBe(hasMore);
});

test('more rows, seen by what the server sent', () => {
  const rows = Array.from({ length: 20 });
  expect([hasMoreData(rows), hasMoreData(rows.slice(1)), hasMoreData([]), hasMoreData()]).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(hasMoreData([], true)).toBe(true);
});
