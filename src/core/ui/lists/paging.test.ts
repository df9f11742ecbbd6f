/*
 * Checks the three ways of deciding whether a list has more rows: by its length before and after,
 * by its rows before and after, and by the server's last page. The numbers assume pages of 20
 * rows.
 */
import { expect, test } from 'vitest';
import { hasGrownByPage, hasMoreData, mayHaveMore } from './paging';

// Going from 20 to 39 adds 19 rows, one short of a page. A count of exactly 20 passes whatever
// came before.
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

/**
 * The slices share their row objects. An empty page is recognised by every row being identical to
 * the one before, so equal copies would not do.
 */
const stored = Array.from({ length: 60 }, (_, id) => ({ id }));
const [twenty, forty] = [stored.slice(0, 20), stored.slice(0, 40)];
/**
 * Same length and ids as `twenty`, but its first row is a new object, so it can't pass for an
 * empty page.
 */
const changed = [{ id: 0, name: 'changed' }, ...twenty.slice(1)];

test.each<[string, { id: number }[], { id: number }[], number | undefined, boolean | undefined]>([
  ['a whole first page has come', twenty, [], 1, true],
  ['a short first page has come', twenty.slice(1), forty, 1, false],
  ['a whole page has come', forty, twenty, 2, true],
  ['a short page has come', stored.slice(0, 25), twenty, 2, false],
  ['an empty page has come', [...forty], forty, 3, false],
  ['a row was changed', changed, twenty, undefined, undefined],
  ['a row was changed while a page was on its way', changed, twenty, 2, undefined],
  ['a row was added at the top', [{ id: -1 }, ...forty], forty, undefined, undefined],
  ['a row was removed', forty.slice(1), forty, undefined, undefined],
])('a list in the store, once %s', (_, rows, before, awaitedPage, hasMore) => {
  expect(mayHaveMore(rows, before, awaitedPage)).toBe(hasMore);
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
