import { files } from '@/core/platform/files';
import { decodeImage } from '@/core/platform/pictures/decodeImage';
import { getFileExtensionForm } from '../files/kinds';
import { getFileName } from '../files/paths';
import { getFilePath, withTemporaryFile } from './filePlaces';

const downloadAsBase64 = (url: string) =>
  withTemporaryFile('download', async temporary => {
    await files.download(url, temporary);
    return files.readBase64(temporary);
  });

/** Always labelled PNG for the share sheet, whatever the real format. */
export const convertImageUrlToBase64 = async (url: string) => `data:image/png;base64,${await downloadAsBase64(url)}`;

export async function convertFileUrlToBase64(url: string) {
  const base64 = await downloadAsBase64(url);
  return `data:application/${getFileExtensionForm(url)};base64,${base64}`;
}

/** Decodes a picture for a drawing canvas. Browser only. */
export const loadImage = async (path: string) => decodeImage(await files.readBlob(path));

/** Copies an item of the device's media collection into the app's own files. */
export async function readDataFromUri(uri: string) {
  try {
    await files.copy(uri, getFilePath(getFileName(uri), files.documentFolder));
  } catch {
    console.debug('An item of the gallery could not be copied.');
  }
}
