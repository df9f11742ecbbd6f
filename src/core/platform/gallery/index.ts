// The legacy API is used because the new one can't count an album's assets without reading them all.
import {
  createAlbumAsync,
  createAssetAsync,
  getAlbumsAsync,
  getAssetsAsync,
  type Album,
  type AssetInfo,
  type AssetsOptions,
} from 'expo-media-library/legacy';
import { PermissionsAndroid, Platform } from 'react-native';
import { atMost } from '../atMost';
import { fileAt, typeOf } from '../files';
import { addressOfPath, escapeAddress } from '../files/escapeAddress';
import type { Gallery, GalleryEntry, GalleryKind } from './types';

const MEDIA_TYPES = { All: ['photo', 'video'], Photos: ['photo'], Videos: ['video'] } as const;

const wanted = (kind: GalleryKind) => ({ mediaType: [...MEDIA_TYPES[kind]] });

const USUAL_TYPE: Record<string, string> = { photo: 'image/jpeg', video: 'video/mp4' };

function toEntry(asset: AssetInfo): GalleryEntry {
  // The library puts "file://" before the path and escapes nothing.
  const uri = addressOfPath(asset.uri.replace(/^file:\/\//, ''));
  const file = fileAt(uri);
  return {
    node: {
      type: typeOf(file) || USUAL_TYPE[asset.mediaType] || '',
      image: {
        filename: asset.filename,
        uri,
        fileSize: file.size ?? null,
        extension: asset.filename.includes('.') ? asset.filename.split('.').pop()! : null,
        playableDuration: asset.mediaType === 'video' ? asset.duration : null,
        width: asset.width,
        height: asset.height,
      },
      location: asset.location ?? undefined,
    },
  };
}

const countIn = async (album: Album, kind: GalleryKind) =>
  (await getAssetsAsync({ album, first: 1, ...wanted(kind) })).totalCount;

/** By title, as last listed. Listing the albums reads the whole library, which is too much for each page. */
let listed = new Map<string, Album>();

/** A folder without photos or videos can have the same name as the album, so skip empty ones. */
async function findAlbum(title: string) {
  for (const album of await getAlbumsAsync()) {
    if (album.title === title && (await countIn(album, 'All')) > 0) return album;
  }
  return undefined;
}

/** Full info includes the photo's location and fails without that permission, so retry without it. */
const readPage = (options: AssetsOptions) =>
  getAssetsAsync({ ...options, resolveWithFullInfo: true }).catch(() => getAssetsAsync(options));

const newestFirst = (kind: GalleryKind): AssetsOptions => ({ ...wanted(kind), sortBy: [['modificationTime', false]] });

async function save(uri: string, title: string) {
  // The library requires it up to API level 32. It is granted without a prompt if read access is.
  if (Number(Platform.Version) <= 32) {
    await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE!);
  }
  const album = await findAlbum(title);
  if (album) return toEntry(await createAssetAsync(uri, album));
  await createAlbumAsync(title, undefined, false, uri);
  const [saved] = (await getAssetsAsync({ ...newestFirst('All'), album: await findAlbum(title), first: 1 })).assets;
  if (!saved) throw new Error('The gallery took the file, but does not show it.');
  return toEntry(saved);
}

const inTurn = atMost(1);

export const gallery: Gallery = {
  holds: 'device',

  async albums(kind) {
    const all = await getAlbumsAsync();
    const counted = await Promise.all(all.map(async album => ({ album, count: await countIn(album, kind) })));
    const filled = counted.filter(({ count }) => count > 0);
    listed = new Map(filled.map(({ album }) => [album.title, album] as const).reverse());
    return filled.map(({ album: { title }, count }) => ({ title, count }));
  },

  async page({ first, assetType, after, albumName }) {
    const album = albumName ? (listed.get(albumName) ?? (await findAlbum(albumName))) : undefined;
    if (albumName && !album) return { entries: [], hasNextPage: false };
    const page = await readPage({ ...newestFirst(assetType), first, after, album });
    return { entries: page.assets.map(toEntry), endCursor: page.endCursor, hasNextPage: page.hasNextPage };
  },

  /** Saves run one at a time, because the first one creates the album. */
  save: (uri, { album }) => inTurn(() => save(escapeAddress(uri), album)),

  async find(title, fileName) {
    const album = await findAlbum(title);
    if (!album) return undefined;
    const { assets } = await getAssetsAsync({ album, first: album.assetCount, ...wanted('All') });
    const found = assets.find(({ filename }) => filename === fileName);
    return found && toEntry(found);
  },
};
