import { expect, test, vi } from 'vitest';
import { files } from '../files';
import { append, CHUNK_SIZE } from './browserLibrary';
import { gallery } from './index.web';
import type { GalleryRequest } from './types';

/** Every seventh is a video, and the first three are in an album of their own. */
function add(number: number) {
  const image = { uri: String(number), filename: String(number), fileSize: 1, extension: null, width: 1, height: 1 };
  const node = { type: number % 7 === 0 ? 'video/mp4' : 'image/jpeg', image: { ...image, playableDuration: null } };
  return append({ album: number < 3 ? 'Old' : 'New', entry: { node } });
}

async function readAll(request: Omit<GalleryRequest, 'first'>, betweenPages?: () => Promise<void>) {
  const numbers: number[] = [];
  for (let after: string | undefined, hasMore = true; hasMore; await betweenPages?.()) {
    const page = await gallery.page({ ...request, first: 25, after });
    numbers.push(...page.entries.map(({ node }) => Number(node.image.uri)));
    [after, hasMore] = [page.endCursor, page.hasNextPage];
  }
  return numbers;
}

test("a browser's library is paged across its chunks, also while it grows", async () => {
  await files.clear();
  let count = 0;
  for (; count < 2 * CHUNK_SIZE; count += 1) await add(count);
  const newestFirst = Array.from({ length: count }, (_, i) => count - 1 - i);

  const readText = vi.spyOn(files, 'readText');
  await readAll({ assetType: 'All' });
  expect(readText, 'the index and each chunk are read once').toHaveBeenCalledTimes(3);

  expect(await readAll({ assetType: 'Videos' })).toEqual(newestFirst.filter(number => number % 7 === 0));
  expect(await readAll({ assetType: 'Photos', albumName: 'Old' })).toEqual([2, 1]);
  expect(await gallery.albums('All')).toEqual([
    { title: 'Old', count: 3 },
    { title: 'New', count: count - 3 },
  ]);
  expect([await gallery.find('Old', '1'), await gallery.find('New', '1')].map(Boolean)).toEqual([true, false]);
  expect(await readAll({ assetType: 'All' }, () => add(count++))).toEqual(newestFirst);
  expect(await readAll({ assetType: 'All' })).toHaveLength(count);
});
