import type { View } from 'react-native';

export interface CaptureOptions {
  /** Defaults to PNG. A JPEG has the best quality and no transparency. */
  format?: 'png' | 'jpg';
}

/**
 * Takes a picture of a mounted view. On Android the view needs `collapsable={false}`. Every call ends: a picture in the
 * view that is still loading is left out. Rejects only if the view is gone or has no size.
 */
export interface ViewCapture {
  toBase64(view: View, options?: CaptureOptions): Promise<string>;
  /** A URI that an image can show at once. Nothing is written to the device. */
  toDataUri(view: View, options?: CaptureOptions): Promise<string>;
  /** Writes a new file into the cache and returns its URI. `name` has no extension. */
  toFile(view: View, name: string, options?: CaptureOptions): Promise<string>;
}
