import { isLocalUrl } from '@/core/network/mediaUrls';
import type { PictureSize } from '@/core/platform/cachedPicture/types';

/** An address, a record with one, or the number of a picture packaged with the app. */
export type ImageSource = string | number | { uri?: string | null };

export const toSourceRecord = (source: ImageSource) =>
  typeof source === 'string' ? { uri: source } : typeof source === 'number' ? source : { uri: source.uri ?? undefined };

export const isEmptySource = (source?: ImageSource | null) =>
  source === undefined || source === null || source === '' || (typeof source === 'object' && !source.uri);

/** Whether the cached view for remote pictures is the right one. Not a hook, whatever its name says. */
export const useFastImage = (uri?: string | null) => !isLocalUrl(uri);

/** The picture's size when it just fits into the box, larger or smaller than it is. */
export function resizeImage(picture: PictureSize, box: PictureSize): PictureSize {
  const widthRatio = picture.width / box.width;
  const heightRatio = picture.height / box.height;
  return widthRatio > heightRatio
    ? { width: box.width, height: picture.height / widthRatio }
    : { width: picture.width / heightRatio, height: box.height };
}
