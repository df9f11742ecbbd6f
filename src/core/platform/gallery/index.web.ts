/*
 * Serves a gallery from the library of files that were saved through it. Saving copies a file into
 * its album's folder, measures the copy and appends an entry; listing walks the library's chunks
 * from the newest back to the oldest. An entry's position, counted from the oldest, doubles as the
 * page cursor. The pages of one listing share a reader, while a lookup by name uses its own.
 */
import { atMost } from '../atMost';
import { files } from '../files';
import { measure } from '../pictures/measure';
import { readPhotoLocation } from '../pictures/photoLocation';
import { append, CHUNK_SIZE, countOf, kindOf, libraryFolder, LibraryReader, readIndex } from './browserLibrary';
import type { Gallery, GalleryEntry, GalleryKind } from './types';

/** The matching entries before a position in the library, newest first. Chunks without any are not read. */
async function* entriesOf(reader: LibraryReader, kind: GalleryKind, albumName?: string, before = Infinity) {
  const isInAlbum = (title: string) => !albumName || title === albumName;
  const index = await reader.readIndex();
  // With chunks of 100, a `before` of 250 starts at chunk 2, and 200 at chunk 1, because position
  // 200 itself is excluded. An empty index gives -1, so the loop never runs.
  for (let number = Math.min(index.length, Math.ceil(before / CHUNK_SIZE)) - 1; number >= 0; number -= 1) {
    if (!index[number]!.some(album => isInAlbum(album.title) && countOf(album, kind) > 0)) continue;
    // Positions are set before the reversal, and an empty slot still counts, so a removed entry
    // doesn't shift the others.
    const chunk = (await reader.readChunk(number)).map((saved, i) => [number * CHUNK_SIZE + i, saved] as const);
    for (const [position, saved] of chunk.reverse()) {
      if (!saved || position >= before || !isInAlbum(saved.album)) continue;
      if (kind === 'All' || kind === kindOf(saved.entry)) yield { entry: saved.entry, position };
    }
  }
}

/** Returns "photo (1).png" if "photo.png" exists. */
async function freePlace(folder: string, name: string) {
  const dot = name.lastIndexOf('.');
  // A name that starts with its only dot counts as having no ending: ".photo" becomes ".photo
  // (1)".
  const [stem, ending] = dot > 0 ? [name.slice(0, dot), name.slice(dot)] : [name, ''];
  let place = `${folder}/${name}`;
  for (let i = 1; await files.exists(place); i += 1) place = `${folder}/${stem} (${i})${ending}`;
  return place;
}

async function save(source: string, album: string): Promise<GalleryEntry> {
  const uri = await freePlace(`${libraryFolder()}/${album}`, source.split('/').pop()!);
  await files.copy(source, uri);
  const content = await files.readBlob(uri);
  const { width, height, duration } = await measure(content);
  // Taken from the new place, since `freePlace` may have added a number to the name.
  const filename = uri.split('/').pop()!;
  const entry: GalleryEntry = {
    node: {
      type: content.type,
      image: {
        filename,
        uri,
        fileSize: content.size,
        extension: filename.includes('.') ? filename.split('.').pop()! : null,
        playableDuration: duration || null,
        width,
        height,
      },
      location: await readPhotoLocation(content),
    },
  };
  // Comes last, so that a copy or measurement that fails adds no entry.
  await append({ album, entry });
  return entry;
}

const inTurn = atMost(1);

/** Renewed by each first page. Later pages hold only older entries, which never change. */
let pageReader = new LibraryReader();

export const gallery: Gallery = {
  holds: 'app',

  async albums(kind) {
    // The index lists albums per chunk, so a title can come up repeatedly: 3 in one chunk and 2 in
    // another add up to 5.
    const counts = new Map<string, number>();
    for (const album of (await readIndex()).flat()) {
      counts.set(album.title, (counts.get(album.title) ?? 0) + countOf(album, kind));
    }
    return Array.from(counts, ([title, count]) => ({ title, count })).filter(({ count }) => count > 0);
  },

  /** The cursor counts from the oldest entry, so a picture saved in the meantime doesn't shift the pages. */
  async page({ first, assetType, after, albumName }) {
    if (!after) pageReader = new LibraryReader();
    const before = after ? Number(after) : undefined;
    const entries: GalleryEntry[] = [];
    let endCursor: string | undefined;
    for await (const { entry, position } of entriesOf(pageReader, assetType, albumName, before)) {
      // Checked before adding, so it takes one more match to know that there is a next page. With
      // `first` 2 and three matches, the third ends the loop and the cursor stays on the second.
      if (entries.length === first) return { entries, endCursor, hasNextPage: true };
      entries.push(entry);
      endCursor = String(position);
    }
    return { entries, endCursor, hasNextPage: false };
  },

  /** Saves run one at a time, because two files could take the same name. */
  save: (uri, { album }) => inTurn(() => save(uri, album)),

  async find(album, fileName) {
    for await (const { entry } of entriesOf(new LibraryReader(), 'All', album)) {
      if (entry.node.image.filename === fileName) return entry;
    }
    return undefined;
  },
};
