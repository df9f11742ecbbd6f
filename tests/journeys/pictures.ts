/** Test pictures, and the steps that bring them through the photo picker. */
import { readFileSync } from 'node:fs';
import { expect, type Page } from '@playwright/test';
import sharp from 'sharp';
import { toQR } from 'toqr';

export interface TestFile {
  name: string;
  mimeType: string;
  buffer: Buffer;
}

interface Look {
  width?: number;
  height?: number;
  /** The EXIF orientation; 6 is a photo that is stored on its side. */
  orientation?: number;
}

/** A JPEG whose red rises to the right and whose green rises downwards, so that a pixel tells where it came from. */
export async function testPicture(name = 'photo.jpg', look: Look = {}): Promise<TestFile> {
  const { width = 800, height = 600, orientation = 1 } = look;
  const blue = [...name].reduce((sum, letter) => sum * 61 + letter.charCodeAt(0), 0) % 251;
  const pixels = Buffer.alloc(width * height * 3);
  for (let i = 0; i < width * height; i += 1) {
    pixels[3 * i] = ((i % width) * 256) / width;
    pixels[3 * i + 1] = (Math.floor(i / width) * 256) / height;
    pixels[3 * i + 2] = blue;
  }
  const jpeg = sharp(pixels, { raw: { width, height, channels: 3 } }).jpeg({ quality: 95 });
  return { name, mimeType: 'image/jpeg', buffer: await jpeg.withMetadata({ orientation }).toBuffer() };
}

/** A black square in the middle of a transparent one. */
export async function testLogo(name = 'logo.png'): Promise<TestFile> {
  const square = sharp({ create: { width: 200, height: 200, channels: 4, background: 'black' } });
  const logo = square.extend({ top: 100, bottom: 100, left: 100, right: 100, background: 'transparent' });
  return { name, mimeType: 'image/png', buffer: await logo.png().toBuffer() };
}

export const testPictures = (count: number) =>
  Promise.all(Array.from({ length: count }, (_, i) => testPicture(`photo-${i + 1}.jpg`)));

/** Three seconds, 480 × 270. */
export const testVideo = (name = 'goal.mp4'): TestFile => ({
  name,
  mimeType: 'video/mp4',
  buffer: readFileSync('server/seed/pictures/goal.mp4'),
});

const topButton = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();

/** A file's cell in the picker. */
export const cellOf = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true }).first();

/** In the open picker: hands the files to the browser's file dialog. */
export async function offerFiles(page: Page, files: readonly TestFile[]) {
  const cell = topButton(page, 'Choose files');
  await expect(async () => {
    const [dialog] = await Promise.all([page.waitForEvent('filechooser', { timeout: 5000 }), cell.click()]);
    await dialog.setFiles(files);
  }).toPass();
}

/** In the open picker: adds the files, which selects them in this order. */
export async function chooseFiles(page: Page, files: readonly TestFile[]) {
  await offerFiles(page, files);
  await expect(cellOf(page, files.at(-1)!.name)).toBeChecked({ timeout: 90_000 });
}

/** In the open picker: selects the files and confirms. A chat's picker is confirmed with "Send". */
export async function pickPictures(page: Page, files: readonly TestFile[], confirm = 'Select') {
  await chooseFiles(page, files);
  await topButton(page, confirm).click();
}

/** Takes the chosen files from the device, as a private window does while it sleeps. */
export const loseFiles = (page: Page) =>
  page.evaluate(async () => {
    const files = await navigator.storage.getDirectory();
    await files.removeEntry('app-files', { recursive: true });
  });

/** On the crop screen: takes what the frame shows. */
export async function confirmCrop(page: Page) {
  const frame = page.getByTestId('crop-frame');
  await expect(frame.locator('img')).toBeAttached();
  await expect(async () => {
    if (await frame.isVisible()) await topButton(page, 'Done').click({ timeout: 2000 });
    await expect(frame).toHaveCount(0, { timeout: 5000 });
  }).toPass();
}

/** In the open picker of an avatar or another picture that is cropped: picks one and accepts the crop. */
export async function pickAndCrop(page: Page, file?: TestFile) {
  await pickPictures(page, [file ?? (await testPicture())]);
  await confirmCrop(page);
}

/** A QR code as a camera would see it. */
export function drawCode(text: string) {
  const modules = toQR(text);
  const side = Math.sqrt(modules.length);
  return sharp(Buffer.from(modules.map(isDark => (isDark ? 0 : 255))), {
    raw: { width: side, height: side, channels: 1 },
  })
    .resize(320, 320, { kernel: 'nearest' })
    .extend({ top: 80, bottom: 80, left: 160, right: 160, background: 'white' })
    .toColourspace('srgb')
    .jpeg()
    .toBuffer();
}

export const pictureOf = async (name: string, text: string): Promise<TestFile> => ({
  name,
  mimeType: 'image/jpeg',
  buffer: await drawCode(text),
});
