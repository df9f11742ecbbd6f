import { Image } from 'expo-image';

/** Puts pictures into the cache. One that fails is loaded when it is shown. */
export function preloadPictures(addresses: string[]) {
  if (addresses.length > 0) Image.prefetch(addresses, 'memory-disk').catch(() => {});
}
