import { gallery } from '@/core/platform/gallery';
import type { GalleryRequest } from '@/core/platform/gallery/types';
import { store } from '@/core/store/store';
import type { AssetType } from '@/core/ui/media/assetType';
import { globalVariable } from '@/core/utils/globalVariable';
import { convertPhotoToFileSelectedModel } from '../functions/selectedFile';
import { finishCameraRollFetch, updateCameraRollPhotos } from './cameraRollSlice';

export const getPhotoRequest = (
  first: number,
  assetType: AssetType,
  after?: string,
  albumName?: string,
): GalleryRequest => ({ first, assetType, after, albumName: albumName || undefined });

export interface AlbumFetch {
  /** The empty name stands for all media. */
  albumName: string;
  assetType: AssetType;
  pageSize: number;
  /** Called after each page, and once more when the fetch has ended in any way. */
  callback?: () => void;
}

/** The newest fetch of each album. A stopped one stays here until another replaces it. */
const fetches = new Map<string, AbortController>();

export const stopAlbumFetch = (albumName: string) => fetches.get(albumName)?.abort();

/** Reads a whole album into the store, page by page. */
export async function fetchAlbum({ albumName, assetType, pageSize, callback }: AlbumFetch) {
  stopAlbumFetch(albumName);
  const own = new AbortController();
  fetches.set(albumName, own);
  try {
    let cursor: string | undefined;
    while (!own.signal.aborted) {
      const page = await gallery.page(getPhotoRequest(pageSize, assetType, cursor, albumName));
      // Among the pages of a newer fetch, this one would repeat rows.
      if (fetches.get(albumName) !== own) break;
      const photos = page.entries.map(convertPhotoToFileSelectedModel);
      store.dispatch(updateCameraRollPhotos({ albumName, photos, isOverride: !cursor, isFetchList: true }));
      cursor = page.endCursor;
      callback?.();
      if (page.hasNextPage) continue;
      store.dispatch(finishCameraRollFetch(albumName));
      globalVariable.imageUrlsDownloaded.length = 0;
      break;
    }
  } catch (error) {
    console.debug('CheckGallery: a page of photos could not be read', error);
  }
  callback?.();
  if (!own.signal.aborted) fetches.delete(albumName);
}

export interface Album {
  /** Absent for the entry that stands for all media. */
  title?: string;
  count: number;
  thumbnail?: string;
}

async function thumbnailOf(albumName: string, assetType: AssetType) {
  const page = await gallery.page(getPhotoRequest(1, assetType, undefined, albumName)).catch(() => undefined);
  return page?.entries[0]?.node.image.uri;
}

/** The entry for all media, followed by the device's albums. */
export async function getAlbums(assetType: AssetType): Promise<Album[]> {
  const albums = await gallery.albums(assetType);
  const withThumbnails = await Promise.all(
    albums.map(async ({ title, count }) => ({ title, count, thumbnail: await thumbnailOf(title, assetType) })),
  );
  return [{ count: albums.reduce((sum, { count }) => sum + count, 0) }, ...withThumbnails];
}
