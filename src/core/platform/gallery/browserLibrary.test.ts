/*
 * Runs the browser's gallery on real stored lists, which `append` fills and `gallery` and
 * `sentPictures` then read or shorten. Both tests clear the storage first, since entries left by
 * another would change the counts and the order. Photos are told apart by their file name or
 * address alone.
 */
import { expect, test, vi } from 'vitest';
import { files } from '../files';
import { append, CHOSEN_ALBUM, CHUNK_SIZE, libraryFolder } from './browserLibrary';
import { gallery } from './index.web';
import { sentPictures } from './sentPictures.web';
import type { GalleryRequest } from './types';

/** Every seventh is a video, and the first three are in an album of their own. */
function add(number: number) {
  // The address is the number itself, so that `readAll` can turn it back and compare the order.
  const image = { uri: String(number), filename: String(number), fileSize: 1, extension: null, width: 1, height: 1 };
  const node = { type: number % 7 === 0 ? 'video/mp4' : 'image/jpeg', image: { ...image, playableDuration: null } };
  return append({ album: number < 3 ? 'Old' : 'New', entry: { node } });
}

async function readAll(request: Omit<GalleryRequest, 'first'>, betweenPages?: () => Promise<void>) {
  const numbers: number[] = [];
  // `betweenPages` runs after each page, before the next one is asked for.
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

  // The spy starts after the photos are added, because `append` reads the index and the last chunk
  // as well. The 200 entries fill two chunks, which makes three reads with the index.
  const readText = vi.spyOn(files, 'readText');
  await readAll({ assetType: 'All' });
  expect(readText, 'the index and each chunk are read once').toHaveBeenCalledTimes(3);

  expect(await readAll({ assetType: 'Videos' })).toEqual(newestFirst.filter(number => number % 7 === 0));
  // Number 0 is in this album too, but it counts as a video, as 0 % 7 is 0.
  expect(await readAll({ assetType: 'Photos', albumName: 'Old' })).toEqual([2, 1]);
  expect(await gallery.albums('All')).toEqual([
    { title: 'Old', count: 3 },
    { title: 'New', count: count - 3 },
  ]);
  expect([await gallery.find('Old', '1'), await gallery.find('New', '1')].map(Boolean)).toEqual([true, false]);
  // Both chunks are full, so the first photo added here, number 200, opens a third. The pages
  // still list only 199 down to 0, as the reading goes on from the index it began with.
  expect(await readAll({ assetType: 'All' }, () => add(count++))).toEqual(newestFirst);
  expect(await readAll({ assetType: 'All' })).toHaveLength(count);
});

test('when the device runs out of room, photos that were sent go, oldest first, and no others', async () => {
  await files.clear();
  const entries = Object.entries({ saved: 'Own', unsent: CHOSEN_ALBUM, drafted: CHOSEN_ALBUM, inForm: CHOSEN_ALBUM });
  entries.push(['recalled', CHOSEN_ALBUM]);
  for (const name of ['old', 'older', 'new']) entries.push([name, CHOSEN_ALBUM]);
  const uris: Record<string, string> = {};
  for (const [name, album] of entries) {
    const uri = (uris[name] = `${libraryFolder()}/${album}/${name}`);
    // A real file stands behind each entry, so that `names` can check that the list and the files
    // agree.
    await files.writeText(uri, name);
    const image = { uri, filename: name, fileSize: 30_000_000, extension: null, width: 1, height: 1 };
    await append({ album, entry: { node: { type: 'image/jpeg', image: { ...image, playableDuration: null } } } });
  }
  sentPictures.noteChosen([uris.inForm!, uris.new!]);
  for (const [name, uri] of Object.entries(uris)) {
    // All but `unsent` are noted as sent, so each other photo that stays has a reason of its own:
    // `saved` is in another album, `drafted` is in a draft, `recalled` has a stored name that the
    // check below refuses.
    if (name !== 'unsent') await sentPictures.noteSent(uri, name === 'recalled' ? 'gone.jpg' : 'stored.jpg');
  }
  // `new` was chosen once and is released once, so it may go. `inForm` is chosen twice and
  // released once, so it is still held.
  sentPictures.release(uris.new!);
  // The same photo is also sent to a chat while the form is open.
  sentPictures.noteChosen([uris.inForm!]);
  sentPictures.release(uris.inForm!);

  const names = async () => {
    const { entries } = await gallery.page({ first: 10, assetType: 'All' });
    const there = await Promise.all(entries.map(({ node }) => files.exists(node.image.uri)));
    expect(there).not.toContain(false);
    return entries.map(({ node }) => node.image.filename);
  };
  const remove = () =>
    sentPictures.remove(
      uri => uri === uris.drafted,
      (_, storedName) => storedName === 'stored.jpg',
    );
  expect(await remove()).toEqual([uris.old, uris.older]);
  expect(await names()).toEqual(['new', 'recalled', 'inForm', 'drafted', 'unsent', 'saved']);
  // The calls run one after the other: the second takes the last photo that may go, the third
  // finds none.
  expect([await remove(), await remove()]).toEqual([[uris.new], []]);
  expect(await names()).toEqual(['recalled', 'inForm', 'drafted', 'unsent', 'saved']);
  expect(await gallery.albums('All')).toEqual([
    { title: 'Own', count: 1 },
    { title: CHOSEN_ALBUM, count: 4 },
  ]);
});
