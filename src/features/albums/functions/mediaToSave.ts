import type { AlbumImage } from '@/core/network/answers/albums';
import { getFileName } from '@/core/utils/files/paths';

export const urlOfImage = (image?: Pick<AlbumImage, 'url' | 'file_data'>) => image?.url || image?.file_data?.url || '';

/**
 * The media of an album that the device doesn't have yet, each name once.
 * `deviceNames` are the names in the device's gallery, `savedUrls` the addresses saved since that was read.
 */
export function mediaToSave(
  images: readonly AlbumImage[],
  deviceNames: readonly (string | null | undefined)[],
  savedUrls: readonly string[],
) {
  const onDevice = new Set(deviceNames.filter(Boolean));
  const saved = new Set(savedUrls.map(getFileName));
  const seen = new Set<string>();
  return images.flatMap(image => {
    const { origin_name } = image;
    const url = urlOfImage(image);
    const identity = origin_name || url;
    const isCopy = seen.has(identity);
    seen.add(identity);
    const isHeld = onDevice.has(origin_name) || onDevice.has(getFileName(url)) || saved.has(getFileName(url));
    return url && !isCopy && !isHeld ? [{ url, origin_name }] : [];
  });
}
