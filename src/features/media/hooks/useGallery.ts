import { AssetType } from '@/core/ui/media/assetType';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { useUnMount } from '@/core/utils/hooks/useUnMount';
import { getIsCapturing } from '../data/capturing';
import { fetchAlbum, stopAlbumFetch } from '../data/loadAlbums';

interface GalleryOptions {
  pageSize?: number;
  assetType?: AssetType;
  selectedAlbum?: string;
  /** Called after each page, and once more when a fetch has ended. */
  callback?: () => void;
}

/** Loads one album into the store. Its fetch stops when the screen closes. */
export function useGallery({ pageSize = 30, assetType = AssetType.All, selectedAlbum = '', callback }: GalleryOptions) {
  const shownAlbum = useShadowValue(selectedAlbum);
  useUnMount(() => stopAlbumFetch(shownAlbum.current));
  return {
    async fetchAllPhotos() {
      if (!getIsCapturing()) await fetchAlbum({ albumName: selectedAlbum, assetType, pageSize, callback });
    },
    stopFetchPhotos: () => stopAlbumFetch(selectedAlbum),
  };
}
