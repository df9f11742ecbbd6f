/** The photo library and the camera. Each folder under "Pictures" on the phone's disk is an album. */
import { copyFileSync, existsSync, mkdirSync, readdirSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { basename, dirname } from 'node:path';
import sharp from 'sharp';
import { APP_FOLDER, type Android } from '../android';
import type { Fake } from '../border';

export const PICTURES = 'file:///storage/emulated/0/Pictures';

const PICKER_FOLDER = `${APP_FOLDER}/cache/ImagePicker`;

const SIZE = { width: 800, height: 600 };

export const photoBytes = () =>
  sharp({ create: { ...SIZE, channels: 3, background: 'teal' } })
    .jpeg()
    .toBuffer();

function makeRoom(android: Android, uri: string) {
  mkdirSync(dirname(android.pathOf(uri)), { recursive: true });
  return android.pathOf(uri);
}

export const putInGallery = (android: Android, album: string, name: string, content: Buffer) =>
  writeFileSync(makeRoom(android, `${PICTURES}/${album}/${name}`), content);

interface Query {
  first: number;
  after?: string;
  album?: string;
  mediaType: string[];
}

export const gallery: Fake = ({ android, killed }) => {
  const namesIn = (uri: string) => (existsSync(android.pathOf(uri)) ? readdirSync(android.pathOf(uri)) : []);

  function assetOf(album: string, filename: string) {
    const uri = `${PICTURES}/${album}/${filename}`;
    const isVideo = filename.endsWith('.mp4');
    const modificationTime = statSync(android.pathOf(uri)).mtimeMs;
    const kind = isVideo ? { mediaType: 'video', duration: 3 } : { mediaType: 'photo', duration: 0 };
    return { id: uri, uri, filename, modificationTime, ...kind, ...SIZE };
  }

  function demand(permission: string) {
    if (!android.granted.has(`android.permission.${permission}`)) throw new Error(`Missing ${permission} permission.`);
  }

  function save(source: string, album: string) {
    copyFileSync(android.pathOf(source), makeRoom(android, `${PICTURES}/${album}/${basename(source)}`));
    return assetOf(album, basename(source));
  }

  return {
    expo: {
      ExpoMediaLibrary: {
        MediaType: { photo: 'photo', video: 'video' },
        SortBy: { modificationTime: 'modificationTime' },
        async getAlbumsAsync() {
          demand('READ_MEDIA_IMAGES');
          return namesIn(PICTURES).map(title => ({
            id: title,
            title,
            assetCount: namesIn(`${PICTURES}/${title}`).length,
          }));
        },
        async getAssetsAsync({ first, after, album, mediaType }: Query) {
          demand('READ_MEDIA_IMAGES');
          const all = (album ? [album] : namesIn(PICTURES))
            .flatMap(title => namesIn(`${PICTURES}/${title}`).map(name => assetOf(title, name)))
            .filter(asset => mediaType.includes(asset.mediaType))
            .sort((a, b) => b.modificationTime - a.modificationTime);
          const end = Number(after ?? 0) + first;
          const assets = all.slice(end - first, end);
          return { assets, endCursor: String(end), hasNextPage: end < all.length, totalCount: all.length };
        },
        createAssetAsync: async (source: string, album: string) => [save(source, album)],
        async createAlbumAsync(title: string, _asset: unknown, _copies: boolean, source: string) {
          save(source, title);
          return { id: title, title };
        },
      },
      ExponentImagePicker: {
        async launchCameraAsync() {
          demand('CAMERA');
          const taken = makeRoom(android, `${PICKER_FOLDER}/shot.jpg`);
          writeFileSync(taken, '');
          const photo = await photoBytes();
          const answer = await android.ask('Camera', ['Shoot', 'Close']);
          // The camera is an app of its own, and takes the photo even if this one has been ended.
          if (answer === 'Shoot') writeFileSync(taken, photo);
          if (killed.aborted) return undefined;
          if (answer === 'Close') {
            rmSync(taken);
            return { canceled: true, assets: null };
          }
          const uri = `${PICKER_FOLDER}/copy.jpg`;
          renameSync(taken, android.pathOf(uri));
          return { canceled: false, assets: [{ uri, fileName: 'shot.jpg', mimeType: 'image/jpeg', ...SIZE }] };
        },
      },
    },
  };
};
