import type { AlbumImage } from '@/core/network/answers/albums';
import { getFileName } from '@/core/utils/files/paths';

export const urlOfImage = (image?: Pick<AlbumImage, 'url' | 'file_data'>) => image?.url || image?.file_data?.url || '';

interface DeviceFile {
  name?: string | null;
  size?: number | null;
}

/**
 * The media of an album that the device doesn't have yet. `deviceFiles` is the device's gallery, `savedUrls` the
 * addresses saved since that was read.
 */
export function mediaToSave(
  images: readonly AlbumImage[],
  deviceFiles: readonly DeviceFile[],
  savedUrls: readonly string[],
  uid: string | undefined,
) {
  const onDevice = new Set(deviceFiles.flatMap(({ name, size }) => (name ? [name, `${size}/${name}`] : [])));
  const saved = new Set(savedUrls.map(getFileName));
  // Cameras count their photos, so other people's often have the names of one's own.
  const isOnDevice = (name: string | null | undefined, { owner, size }: AlbumImage) =>
    !!name && onDevice.has(size && owner !== uid ? `${size}/${name}` : name);
  const seen = new Set<string>();
  return images.flatMap(image => {
    const { origin_name } = image;
    const url = urlOfImage(image);
    const name = getFileName(url);
    const isHeld = seen.has(url) || saved.has(name) || isOnDevice(origin_name, image) || isOnDevice(name, image);
    seen.add(url);
    return url && !isHeld ? [{ url, origin_name }] : [];
  });
}
