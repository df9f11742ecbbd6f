import type { PictureSize } from '@/core/platform/cachedPicture/types';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';

/** A URI, an object with one, or the asset number of a bundled image. */
export type ImageSource = string | number | { uri?: string | null };

export const toSourceRecord = (source: ImageSource) =>
  typeof source === 'string' ? { uri: source } : typeof source === 'number' ? source : { uri: source.uri ?? undefined };

export const isEmptySource = (source?: ImageSource | null) =>
  source === undefined || source === null || source === '' || (typeof source === 'object' && !source.uri);

/** Whether to use the cached image component for this URI. Not a hook, despite its name. */
export const useFastImage = (uri?: string | null) => !isLocalUrl(uri);

/** Scales the picture up or down to fit inside the box, keeping its aspect ratio. */
export function resizeImage(picture: PictureSize, box: PictureSize): PictureSize {
  const widthRatio = picture.width / box.width;
  const heightRatio = picture.height / box.height;
  return widthRatio > heightRatio
    ? { width: box.width, height: picture.height / widthRatio }
    : { width: picture.width / heightRatio, height: box.height };
}
