/*
 * Runs `createPagedList` against an array that plays the server, so rows can be added or deleted
 * between requests. The tests compare the rows in the store with the page numbers asked for, and
 * cover overlapping, failing and outdated requests.
 */
import { expect, test, vi } from 'vitest';
import { nextGeneration } from '../generation';
import { createPagedList } from './pagedList';

/** A server's list, and the client's view of it in pages of three. */
function setUp(length: number) {
  const server = Array.from({ length }, (_, i) => i + 1);
  const asked: number[] = [];
  const list = createPagedList<number>({ getId: item => item, pageSize: 3 });
  const load = async (page: number, count: number) => {
    // The slice is taken at the call, so a later change to `server` doesn't alter an answer in
    // flight.
    asked.push(page);
    return server.slice((page - 1) * count, page * count);
  };
  return { server, asked, list, load, state: () => list.store.getState() };
}

test('pages follow each other to the end', async () => {
  const { list, load, state, asked } = setUp(7);
  await list.start(load);
  expect(state()).toMatchObject({ items: [1, 2, 3], isEnd: false, loading: undefined });
  // The first call sets `loading` before it awaits anything, so the second returns without asking
  // for page 2 again.
  await Promise.all([list.loadMore(load), list.loadMore(load)]);
  await list.loadMore(load);
  await list.loadMore(load);
  expect(state()).toMatchObject({ items: [1, 2, 3, 4, 5, 6, 7], isEnd: true });
  expect(asked).toEqual([1, 2, 3]);
});

test('new rows on the server neither double others nor bring the list to a halt', async () => {
  const { server, list, load, state } = setUp(9);
  await list.start(load);
  // Page 2 is now 1, 2, 3, all known. The list hasn't grown, so page 3 is read in the same call
  // and brings 4, 5, 6.
  server.unshift(-2, -1, 0);
  await list.loadMore(load);
  expect(state().items).toEqual([1, 2, 3, 4, 5, 6]);
});

test('deleting rows leaves no gap, also when a refresh fails in between', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { server, list, load, state } = setUp(9);
  await list.start(load);
  await list.loadMore(load);
  server.splice(4, 1);
  // With 5 gone, the server's page 2 is 4, 6, 7 and page 3 is 8, 9. Going straight to page 3 would
  // lose 7, so page 2 must be read again. The failed refresh must not wipe out that correction.
  list.changeItems(items => items.filter(item => item !== 5));
  await list.refresh(() => Promise.reject(new Error('offline')));
  await list.loadMore(load);
  await list.loadMore(load);
  expect(state().items).toEqual([1, 2, 3, 4, 6, 7, 8, 9]);
});

test('a failed page is asked for again, and the rows stay', async () => {
  const { list, load, state, asked } = setUp(5);
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await list.start(load);
  await list.loadMore(() => Promise.reject(new Error('offline')));
  expect(state()).toMatchObject({ items: [1, 2, 3], hasFailed: true, loading: undefined });
  await list.loadMore(load);
  expect(state()).toMatchObject({ items: [1, 2, 3, 4, 5], hasFailed: false });
  // The failing loader doesn't record its page, so the 2 here is the repeated request.
  expect(asked).toEqual([1, 2]);
});

test('refreshing keeps the old rows until the new ones arrive, and drops a page in flight', async () => {
  const { server, list, load, state } = setUp(9);
  await list.start(load);
  // This answer would be 4, 5, 6, but the refresh is a newer request, so it is dropped.
  const late = list.loadMore(load);
  server.unshift(0);
  const refreshed = list.refresh(load);
  expect(state()).toMatchObject({ items: [1, 2, 3], loading: 'refresh' });
  await Promise.all([late, refreshed]);
  expect(state().items).toEqual([0, 1, 2]);
});

test('an answer from before a sign-out is dropped', async () => {
  const { list, load, state } = setUp(9);
  const started = list.start(load);
  nextGeneration();
  await started;
  // The rows are dropped, but `loading` must still end, or the list would refuse to load more.
  expect(state()).toMatchObject({ items: [], loading: undefined });
});

test('a server without pages is not asked for ever', async () => {
  const { list, state } = setUp(0);
  const load = vi.fn(async () => [1, 2, 3]);
  await list.start(load);
  await list.loadMore(load);
  await list.loadMore(load);
  expect(state()).toMatchObject({ items: [1, 2, 3], isEnd: true });
  // One call for the start and two in the first `loadMore`: both of its pages begin with 1, which
  // marks the end. The second `loadMore` asks nothing.
  expect(load).toHaveBeenCalledTimes(3);
});
