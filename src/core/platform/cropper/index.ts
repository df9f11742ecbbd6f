import { ImageManipulator, SaveFormat, type ImageManipulatorContext, type ImageRef } from 'expo-image-manipulator';
import { files } from '../files';
import type { CropArea, Cropper } from './types';

/** A decoded photo takes tens of megabytes, so it is released at once and not left to the garbage collector. */
async function withRendered<T>(context: ImageManipulatorContext, read: (image: ImageRef) => T | Promise<T>) {
  let image: ImageRef | undefined;
  try {
    image = await context.renderAsync();
    return await read(image);
  } finally {
    image?.release();
    context.release();
  }
}

/** Rounds the edges and not the size, so that the area stays inside the picture. */
function inWholePixels({ x, y, width, height }: CropArea) {
  const [originX, originY] = [Math.round(x), Math.round(y)];
  return {
    originX,
    originY,
    width: Math.max(Math.round(x + width) - originX, 1),
    height: Math.max(Math.round(y + height) - originY, 1),
  };
}

const canBeTransparent = (uri: string) => /\.(?:png|webp|gif)$/i.test(uri);

const open = async (uri: string) => ImageManipulator.manipulate(await files.viewableUri(uri));

export const cropper: Cropper = {
  // React Native's `Image.getSize` reports the size of a downscaled copy.
  sizeOf: async uri => withRendered(await open(uri), ({ width, height }) => ({ width, height })),

  async crop(uri, area, output) {
    const context = await open(uri);
    context.crop(inWholePixels(area));
    context.resize(output);
    const format = canBeTransparent(uri) ? SaveFormat.PNG : SaveFormat.JPEG;
    const saved = await withRendered(context, image => image.saveAsync({ format, compress: 1 }));
    try {
      return (await files.keep(saved.uri, format === SaveFormat.PNG ? 'cropped.png' : 'cropped.jpg')).uri;
    } finally {
      await files.remove(saved.uri);
    }
  },
};
