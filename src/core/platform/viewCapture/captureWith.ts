/*
 * Builds the three capture methods from one platform function, `take`. They differ in what they
 * make of its Base64: the bare text, a data URI or a file in the cache.
 */
import type { View } from 'react-native';
import { files } from '../files';
import { freshAddress } from '../files/freshAddress';
import type { CaptureOptions, ViewCapture } from './types';

type Format = NonNullable<CaptureOptions['format']>;

export const MIME_TYPES = { png: 'image/png', jpg: 'image/jpeg' } as const;

/** The logic shared by all platforms. `take` returns the picture as Base64. */
export function captureWith(take: (view: View, format: Format) => Promise<string>): ViewCapture {
  return {
    toBase64: (view, { format = 'png' } = {}) => take(view, format),
    toDataUri: async (view, { format = 'png' } = {}) => `data:${MIME_TYPES[format]};base64,${await take(view, format)}`,
    async toFile(view, name, { format = 'png' } = {}) {
      const address = freshAddress(files.cacheFolder, `${name}.${format}`);
      // `take` is awaited before `writeBase64` is called, so a failed capture rejects without
      // writing a picture.
      await files.writeBase64(address, await take(view, format));
      return address;
    },
  };
}
