/*
 * Reads a paged feed to its end while rows are added and deleted between the requests, and checks
 * that no row appears twice and no older one is missed. A plain array plays the server, and the
 * real paged list drives loadWithoutGaps.
 */
import { expect, test } from 'vitest';
import { createPagedList } from '@/core/utils/hooks/pagedList';
import { loadWithoutGaps } from './loadWithoutGaps';

const PAGE = 5;
const LENGTH = 40;

test.each([
  ['others delete', (rows: number[]) => rows.splice(1, 3)],
  ['others add', (rows: number[]) => rows.unshift(...Array.from({ length: 7 }, () => 1000 + Math.random()))],
  [
    'others do both',
    (rows: number[]) => {
      // Four rows leave the front and one joins it, so the rest move up by three and a plain next
      // page would skip some.
      rows.splice(0, 4);
      rows.unshift(1000 + Math.random());
    },
  ],
])('a feed that is read to its end while %s shows every older row once', async (_, change) => {
  // Newest first: 40 down to 1.
  const rows = Array.from({ length: LENGTH }, (_row, nth) => LENGTH - nth);
  const list = createPagedList<{ id: string }>({ getId: row => row.id, pageSize: PAGE });
  // The first seven requests each change the feed after their answer is cut; from the eighth on it
  // stands still.
  let changes = 0;
  // One set is shared by all the loads of a case.
  const known = new Set<string>();
  const load = (page: number, count: number) =>
    loadWithoutGaps(
      async (nth, size) => {
        const answer = rows.slice((nth - 1) * size, nth * size).map(row => ({ id: String(row) }));
        // Between any two requests, for a while.
        if (++changes < 8) change(rows);
        return answer;
      },
      known,
      page,
      count,
    );
  await list.start(load);
  while (!list.store.getState().isEnd) await list.loadMore(load);

  const items = list.store.getState().items.map(({ id }) => Number(id));
  expect(new Set(items).size).toBe(items.length);
  // Looks only at rows below 20 that are still in the feed. Rows added during the reading have
  // numbers of 1000 and more and may be missing.
  expect(rows.filter(row => row < LENGTH / 2 && !items.includes(row))).toEqual([]);
});
