/**
 * The list of a browser's photo library. It is stored in chunks, oldest first, so that neither the first page nor a
 * save has to read all of it. An index says how many photos and videos of each album a chunk holds.
 */
import { atMost } from '../atMost';
import { files } from '../files';
import type { GalleryEntry, GalleryKind } from './types';

export const CHUNK_SIZE = 100;

/** Where files from the browser's file dialog go. They stay apart from what the person has saved. */
export const CHOSEN_ALBUM = 'Pictures';

/** For all changes to the list, because each rewrites a part of it. */
export const inTurn = atMost(1);

export interface Saved {
  album: string;
  entry: GalleryEntry;
}

export interface AlbumCount {
  title: string;
  Photos: number;
  Videos: number;
}

export const libraryFolder = () => `${files.documentFolder}/Gallery`;

const indexAddress = () => `${libraryFolder()}/index.json`;
const chunkAddress = (chunk: number) => `${libraryFolder()}/list-${chunk}.json`;

async function readList<T>(address: string): Promise<T[]> {
  // A browser also refuses to read a file that was replaced after it had been opened, so try once more.
  const text = await files
    .readText(address)
    .catch(async () => ((await files.exists(address)) ? files.readText(address) : ''));
  // A file is empty while it is first written.
  return text ? JSON.parse(text) : [];
}

export const readIndex = () => readList<AlbumCount[]>(indexAddress());
/** Null stands for a removed entry: the others must keep their positions. */
type Chunk = (Saved | null)[];
export const readChunk = (chunk: number): Promise<Chunk> => readList(chunkAddress(chunk));

/**
 * Keeps the index and the last chunk from page to page; it doesn't see what is saved later. Every read leaves file
 * handles behind, and collecting thousands of them blocks the page for a fifth of a second.
 */
export class LibraryReader {
  private index?: Promise<AlbumCount[][]>;
  private last?: { number: number; chunk: Promise<Chunk> };

  readIndex() {
    return (this.index ??= readIndex());
  }

  readChunk(number: number) {
    if (this.last?.number !== number) this.last = { number, chunk: readChunk(number) };
    return this.last.chunk;
  }
}

export const kindOf = ({ node }: GalleryEntry) => (node.type.startsWith('video/') ? 'Videos' : 'Photos');

export const countOf = (album: AlbumCount, kind: GalleryKind) =>
  kind === 'All' ? album.Photos + album.Videos : album[kind];

function countAlbums(chunk: Chunk) {
  const albums = new Map<string, AlbumCount>();
  for (const { album: title, entry } of chunk.filter(saved => saved !== null)) {
    const album = albums.get(title) ?? { title, Photos: 0, Videos: 0 };
    album[kindOf(entry)] += 1;
    albums.set(title, album);
  }
  return [...albums.values()];
}

export async function writeChunk(number: number, chunk: Chunk, index: AlbumCount[][]) {
  index[number] = countAlbums(chunk);
  await files.writeText(chunkAddress(number), JSON.stringify(chunk));
  await files.writeText(indexAddress(), JSON.stringify(index));
}

export const append = (saved: Saved) =>
  inTurn(async () => {
    const index = await readIndex();
    const newest = index.length > 0 ? await readChunk(index.length - 1) : [];
    if (index.length > 0 && newest.length < CHUNK_SIZE) await writeChunk(index.length - 1, [...newest, saved], index);
    else await writeChunk(index.length, [saved], index);
  });
