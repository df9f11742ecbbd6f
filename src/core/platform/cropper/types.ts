import type { PictureSize } from '../cachedPicture/types';

/** In pixels of the picture as it is shown, that is, after its EXIF rotation. */
export interface CropArea extends PictureSize {
  x: number;
  y: number;
}

/** Both take a local or a web address, and reject if it can't be read as a picture. */
export interface Cropper {
  sizeOf(uri: string): Promise<PictureSize>;
  /**
   * Scales the area to `output` and writes it among the app's files. Resolves with its address. It is a JPEG with white
   * behind transparent parts. Android can't draw a ground, so there a picture that may have such parts stays a PNG.
   */
  crop(uri: string, area: CropArea, output: PictureSize): Promise<string>;
}
