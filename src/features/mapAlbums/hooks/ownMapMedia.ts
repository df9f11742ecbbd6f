import { mapApi } from '@/core/network/services/registry';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { askForImages, storeImages } from '@/features/map/data/imageLikes';
import { useWholeList } from './useWholeList';

/** A picture leads to its post, where the person may delete it. */
function useMapMedia<Item>(load: () => Promise<readonly Item[]>) {
  const list = useWholeList(load);
  useEmitter(EmitEventConstant.MAP_POST_DELETED, () => void list.refresh());
  return list;
}

/** The person's map pictures, an album for each place. */
export const useFetchAlbumsMapUser = () => useMapMedia(() => mapApi.fetchAlbumsMapUser().then(({ albums }) => albums));

/** All of the person's map pictures, newest first. */
export const useFetchImagesMapUser = () =>
  useMapMedia(() => mapApi.fetchImagesMapUser({ not_collect_by_address: true }).then(({ images }) => images));

/** The map pictures that the person likes. One that is no longer liked stays until the next load. */
export const useFetchImagesMapUserLiked = () =>
  useMapMedia(async () => {
    const askedAt = askForImages();
    const { images } = await mapApi.fetchImagesMapUserLiked();
    storeImages(images, askedAt);
    return images;
  });
