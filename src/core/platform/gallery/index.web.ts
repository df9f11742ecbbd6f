import { atMost } from '../atMost';
import { files } from '../files';
import { measure } from '../pictures/measure';
import { readPhotoLocation } from '../pictures/photoLocation';
import type { Gallery, GalleryEntry, GalleryKind } from './types';

interface Saved {
  album: string;
  entry: GalleryEntry;
}

const root = () => `${files.documentFolder}/Gallery`;
const listAddress = () => `${root()}/list.json`;

/** Newest first. */
async function readList(): Promise<Saved[]> {
  if (!(await files.exists(listAddress()))) return [];
  return JSON.parse(await files.readText(listAddress()));
}

const isOfKind = (kind: GalleryKind, { entry }: Saved) =>
  kind === 'All' || (kind === 'Videos') === entry.node.type.startsWith('video/');

/** Returns "photo (1).png" if "photo.png" exists. */
async function freePlace(folder: string, name: string) {
  const dot = name.lastIndexOf('.');
  const [stem, ending] = dot > 0 ? [name.slice(0, dot), name.slice(dot)] : [name, ''];
  let place = `${folder}/${name}`;
  for (let i = 1; await files.exists(place); i += 1) place = `${folder}/${stem} (${i})${ending}`;
  return place;
}

async function save(source: string, album: string): Promise<GalleryEntry> {
  const uri = await freePlace(`${root()}/${album}`, source.split('/').pop()!);
  await files.copy(source, uri);
  const content = await files.readBlob(uri);
  const { width, height, duration } = await measure(content);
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
  await files.writeText(listAddress(), JSON.stringify([{ album, entry }, ...(await readList())]));
  return entry;
}

const inTurn = atMost(1);

export const gallery: Gallery = {
  holds: 'app',

  async albums(kind) {
    const counts = new Map<string, number>();
    for (const saved of await readList()) {
      if (isOfKind(kind, saved)) counts.set(saved.album, (counts.get(saved.album) ?? 0) + 1);
    }
    return Array.from(counts, ([title, count]) => ({ title, count }));
  },

  async page({ first, assetType, after, albumName }) {
    const all = (await readList())
      .filter(saved => isOfKind(assetType, saved) && (!albumName || saved.album === albumName))
      .map(({ entry }) => entry);
    // The cursor is a URI, not an index, so that a picture saved in the meantime doesn't shift the pages.
    const start = after ? all.findIndex(({ node }) => node.image.uri === after) + 1 : 0;
    const entries = all.slice(start, start + first);
    return { entries, endCursor: entries.at(-1)?.node.image.uri, hasNextPage: start + first < all.length };
  },

  /** Saves run one at a time, because each rewrites the list. */
  save: (uri, { album }) => inTurn(() => save(uri, album)),

  find: async (album, fileName) =>
    (await readList()).find(saved => saved.album === album && saved.entry.node.image.filename === fileName)?.entry,
};
