import type { AssetType } from '@/core/ui/media/assetType';
import { isImage } from '@/core/utils/files/kinds';
import { ImageFilterType } from '@/features/map/constants/imageFilterType';
import type { FileList, FileSelectedModel } from './selectedFile';

/** The list is filtered again for each page of a fetch, so each file's name is tested only once. */
const photoTests = new WeakMap<FileSelectedModel, boolean>();

function isPhoto(file: FileSelectedModel) {
  const known = photoTests.get(file);
  if (known !== undefined) return known;
  const result = isImage(file.name) || isImage(file.uri);
  photoTests.set(file, result);
  return result;
}

const KIND_TESTS = { All: () => true, Photos: isPhoto, Videos: (file: FileSelectedModel) => !isPhoto(file) };

const LOCATION_TESTS = {
  ALL: () => true,
  LOCATION: (file: FileSelectedModel) => !!file.location,
  NO_LOCATION: (file: FileSelectedModel) => !file.location,
  NONE: () => false,
};

/** An album's list may have been fetched for another kind of media, so the kind is filtered here too. */
export function getPhotoDisplayList(
  list: FileList | undefined,
  assetType: AssetType = 'All',
  filterType: ImageFilterType = ImageFilterType.ALL,
  most = Infinity,
): FileList {
  const shown: FileSelectedModel[] = [];
  for (const file of list ?? []) {
    if (shown.length >= most) break;
    if (KIND_TESTS[assetType](file) && LOCATION_TESTS[filterType](file)) shown.push(file);
  }
  return shown;
}
