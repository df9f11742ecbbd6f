import { useAppSelector } from '@/core/store/store';
import type { AssetType } from '@/core/ui/media/assetType';
import { ImageFilterType } from '@/features/map/constants/imageFilterType';
import { getCameraRollPhotos, getPhotosNotReadAgain } from '../data/cameraRollSelectors';
import { getPhotoDisplayList } from '../functions/displayList';
import { isSameFile, type FileList } from '../functions/selectedFile';

const areSameFiles = (a: FileList, b: FileList) =>
  a.length === b.length && a.every((file, i) => isSameFile(file, b[i]!));

/**
 * The album's first `most` files of that kind. A large album arrives in hundreds of pages, and again at each return to
 * the picker. Only a page that changes these files causes a render.
 */
export function usePhotos(
  assetType: AssetType,
  albumName?: string,
  filterType: ImageFilterType = ImageFilterType.ALL,
  most = Infinity,
) {
  return useAppSelector(state => {
    const read = getPhotoDisplayList(getCameraRollPhotos(albumName)(state), assetType, filterType, most);
    const notReadAgain = getPhotosNotReadAgain(albumName)(state);
    return read.concat(getPhotoDisplayList(notReadAgain, assetType, filterType, most - read.length));
  }, areSameFiles);
}
