import { prepareZXingModule, purgeZXingModule, readBarcodes, type ReaderOptions } from 'zxing-wasm/reader';
import decoderAddress from 'zxing-wasm/reader/zxing_reader.wasm';

/** Left to itself, the library downloads its decoder from a CDN. */
const overrides = { locateFile: () => decoderAddress };

/** Larger pictures are scaled down to this many pixels on their long side. */
const LONGEST_SIDE = 2400;

async function loadDecoder() {
  try {
    await prepareZXingModule({ overrides, fireImmediately: true });
  } catch (error) {
    // The library would keep the failed download for good.
    purgeZXingModule();
    throw error;
  }
}

export async function readCodes(picture: ImageBitmap, formats: ReaderOptions['formats']): Promise<string[]> {
  await loadDecoder();
  const scale = Math.min(1, LONGEST_SIDE / Math.max(picture.width, picture.height));
  const [width, height] = [Math.ceil(picture.width * scale), Math.ceil(picture.height * scale)];
  const canvas = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
  // Transparent pixels would be read as black.
  canvas.fillStyle = 'white';
  canvas.fillRect(0, 0, width, height);
  canvas.drawImage(picture, 0, 0, width, height);
  const codes = await readBarcodes(canvas.getImageData(0, 0, width, height), { formats, tryHarder: true });
  return codes.map(({ text }) => text);
}
