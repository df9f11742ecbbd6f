import { mapApi } from '@/core/network/services/registry';
import { askForImages, storeImages } from '@/features/map/data/imageLikes';
import { useWholeList } from './useWholeList';

/** The person's map pictures, an album for each place. */
export const useFetchAlbumsMapUser = () => useWholeList(() => mapApi.fetchAlbumsMapUser().then(({ albums }) => albums));

/** All of the person's map pictures, newest first. */
export const useFetchImagesMapUser = () =>
  useWholeList(() => mapApi.fetchImagesMapUser({ not_collect_by_address: true }).then(({ images }) => images));

/** The map pictures that the person likes. One that is no longer liked stays until the next load. */
export const useFetchImagesMapUserLiked = () =>
  useWholeList(async () => {
    const askedAt = askForImages();
    const { images } = await mapApi.fetchImagesMapUserLiked();
    storeImages(images, askedAt);
    return images;
  });
