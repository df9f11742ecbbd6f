import { files } from '../files';
import type { Cropper } from './types';

/** An image element applies the EXIF rotation, both to its size and when it is drawn on a canvas. */
async function load(uri: string) {
  const image = Object.assign(new Image(), { crossOrigin: 'anonymous' });
  const address = await files.viewableUri(uri);
  return new Promise<HTMLImageElement>((resolve, reject) => {
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error('The picture cannot be decoded.'));
    image.src = address;
  });
}

export const cropper: Cropper = {
  async sizeOf(uri) {
    const { naturalWidth, naturalHeight } = await load(uri);
    return { width: naturalWidth, height: naturalHeight };
  },

  async crop(uri, area, { width, height }) {
    const canvas = new OffscreenCanvas(width, height);
    const context = canvas.getContext('2d')!;
    context.imageSmoothingQuality = 'high';
    // A JPEG has no transparency: what is left empty would become black.
    context.fillStyle = 'white';
    context.fillRect(0, 0, width, height);
    context.drawImage(await load(uri), area.x, area.y, area.width, area.height, 0, 0, width, height);
    const jpeg = await canvas.convertToBlob({ type: 'image/jpeg', quality: 1 });
    return (await files.keep(jpeg, 'cropped.jpg')).uri;
  },
};
