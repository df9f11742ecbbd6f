/*
 * Checks that long lists survive a restart, that a write touches only the pages that changed, and
 * what is kept when room runs out. The tests share one key-value store, and a new wrapper around
 * it plays the restart, since it begins with no pages in memory. Spies on the store's `set` show
 * which keys are written.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { withLongLists } from './longLists';

const saved = openKeyValueStore('Chat-Store');
/** Each call is a new start of the app. */
const start = (room?: number) => withLongLists(saved, ['images'], room);
/**
 * Four-digit numbers give every full page the same length as JSON, so PAGE_SIZE can measure room
 * in whole pages.
 */
const listOf = (length: number) => Array.from({ length }, (_, i) => ({ url: `${1000 + i}.jpg` }));
const PAGE_SIZE = JSON.stringify(listOf(100)).length;

afterEach(() => {
  vi.restoreAllMocks();
  start().clear();
});

test('one changed entry writes one page, and a list that has shrunk or gone leaves none behind', () => {
  start().write('store', { id: 'job', files: listOf(350) });
  const store = start();
  const job = store.read('store') as { id: string; files: object[] };
  expect(job.files).toEqual(listOf(350));

  const writes = vi.spyOn(saved, 'set');
  // Entry 120 lies in page 1, which holds 100 to 199. The copy keeps the other entries as the same
  // objects, so their pages count as unchanged.
  const files = job.files.with(120, { url: 'uploaded.jpg' });
  store.write('store', { ...job, files });
  expect(writes.mock.calls.map(([key]) => key)).toEqual(['list/job/files/1']);

  store.write('store', { ...job, files: files.slice(0, 200) });
  expect(start().read('store')).toEqual({ ...job, files: files.slice(0, 200) });
  store.write('store', {});
  expect(saved.keys()).toEqual(['store']);
});

test('a change elsewhere writes no album’s pictures, and an answer that brings nothing new writes nothing', () => {
  const albums = () => Array.from({ length: 50 }, (_, i) => ({ id: `album ${i}`, images: listOf(30) }));
  const store = start();
  store.write('store', { albums: albums(), bookmarks: ['one'] });
  const writes = vi.spyOn(saved, 'set');
  // These albums are new objects with equal contents, so only the comparison with the saved text
  // can prevent a write.
  store.write('store', { albums: albums(), bookmarks: ['one'] });
  expect(writes).not.toHaveBeenCalled();
  store.write('store', { albums: albums(), bookmarks: ['one', 'two'] });
  expect(writes.mock.calls.map(([key]) => key)).toEqual(['store']);
  expect(writes.mock.calls[0]![1]).not.toContain('.jpg');
  expect(start().read('store')).toEqual({ albums: albums(), bookmarks: ['one', 'two'] });
});

test('pictures that can be fetched again give way to the files of an upload', () => {
  const store = start(4 * PAGE_SIZE);
  const album = { id: 'album', images: listOf(400) };
  const job = { id: 'job', files: listOf(300) };
  store.write('store', [album]);
  // The files go first and take three of the four pages of room, which leaves one page, or 100
  // pictures, for the album.
  store.write('store', [album, job]);
  expect(start().read('store')).toEqual([{ ...album, images: listOf(100) }, job]);
});

test('a full storage keeps the beginning of a list, and the rest follows when there is room', () => {
  const store = start();
  const job = { id: 'job', files: listOf(300) };
  const { set } = saved;
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const full = vi.spyOn(saved, 'set').mockImplementation((key, text) => {
    // The third page fails and is forgotten, so reading stops after two pages, at 200 entries.
    if (key.endsWith('/2')) throw new Error('Full');
    set(key, text);
  });
  store.write('store', job);
  expect(start().read('store')).toEqual({ ...job, files: listOf(200) });
  full.mockRestore();
  store.write('store', job);
  expect(start().read('store')).toEqual(job);
});

test('a picture that another member has made to look like a list does not stop the start', () => {
  // The entry has the shape of the mark that stands for a list, but pages are parsed without
  // looking for marks, so it stays an ordinary entry.
  start().write('store', { id: 'album', name: 'Lake', images: [{ savedList: 'none', pages: 4e9 }] });
  expect(start().read('store')).toMatchObject({ name: 'Lake' });
});
