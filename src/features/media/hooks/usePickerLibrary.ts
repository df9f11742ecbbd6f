import { useIsFocused } from '@react-navigation/core';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { AssetType } from '@/core/ui/media/assetType';
import { requestGalleryPermission } from '@/core/utils/actions/permissions';
import { isAnyModalOpen } from '@/core/utils/feedback';
import { useIsForeground } from '@/core/utils/hooks/useIsForeground';
import { setIsCapturing } from '../data/capturing';
import { getAlbums, type Album } from '../data/loadAlbums';
import { useGallery } from './useGallery';

const NO_ALBUMS: Album[] = [];

/** Loads the albums and the chosen album's files, and again whenever the person comes back to the picker. */
export function usePickerLibrary(assetType: AssetType, albumName: string | undefined) {
  const [state, setState] = useState<'loading' | 'shown' | 'refused'>('loading');
  const [albums, setAlbums] = useState(NO_ALBUMS);
  const isFocused = useIsFocused();
  const isForeground = useIsForeground();
  const { fetchAllPhotos, stopFetchPhotos } = useGallery({
    assetType,
    selectedAlbum: albumName,
    callback: () => setState('shown'),
  });
  // Android's permission dialog sends the app to the background and back, which must not ask again.
  const permission = useRef<Promise<boolean>>(undefined);

  function load(isWanted: () => boolean) {
    permission.current = permission.current ?? requestGalleryPermission();
    void permission.current.then(isGranted => {
      if (!isGranted) {
        permission.current = undefined;
        return setState('refused');
      }
      if (!isWanted()) return;
      void fetchAllPhotos();
      // After a failure the list stays as it was.
      getAlbums(assetType).then(setAlbums, () => {});
    });
  }

  const start = useEffectEvent(() => {
    // The alert that explains a refusal is still open.
    if (state !== 'loading' && !permission.current && isAnyModalOpen()) return undefined;
    let isWanted = true;
    setIsCapturing(false);
    load(() => isWanted);
    return () => {
      isWanted = false;
      stopFetchPhotos();
    };
  });
  useEffect(() => (isFocused && isForeground ? start() : undefined), [isFocused, isForeground, albumName, assetType]);

  return {
    state,
    albums,
    reloadAlbums: () => void getAlbums(assetType).then(setAlbums, () => {}),
    refresh() {
      permission.current = undefined;
      load(() => true);
    },
  };
}
