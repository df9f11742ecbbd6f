import { cleanFileName } from '@/core/platform/files/cleanFileName';
import { formatDateMMDDYYYYHHmm } from '../dates';
import { getSavedKind, isImage } from './kinds';
import { getFileExtension, getFileName } from './paths';

type Name = string | null | undefined;

/** The gallery album and the folder among the downloads where saved files go. */
export const APP_FOLDER_NAME = 'Merolin';

/** A short name gets its extension twice ("a.jpg.jpg"). Saved files are looked up by this name, so it must stay. */
export function getShortName(url: Name) {
  if (!url) return '';
  const name = getFileName(url);
  const base = name.slice(0, 22);
  const extension = getFileExtension(name) || (isImage(url) ? 'jpeg' : '');
  return extension ? `${base}.${extension}` : base;
}

export function getShortenedFileName(name: Name, maxLength: number) {
  if (!name || name.length <= maxLength) return name ?? '';
  const dot = name.lastIndexOf('.');
  const stem = name.slice(0, dot);
  const extension = name.slice(dot);
  return `${stem.slice(0, Math.max(maxLength - extension.length - 3, 0))}...${extension}`;
}

/** The current time for a file name: digits and "_", in the date order of the app's language. */
export const getDateTimeStamp = () =>
  formatDateMMDDYYYYHHmm(new Date()).replaceAll('/', '').replaceAll(' ', '_').replaceAll(':', '');

export const getFileNameByNow = (prefix: string) => `${prefix}_${getDateTimeStamp()}`;

/**
 * Makes a file name from a peer or a server safe to join to a folder path. If nothing is left of the name, the URL's
 * short name is used.
 */
export const safeFileName = (name: Name, url?: Name) =>
  cleanFileName(name ?? '') || cleanFileName(getShortName(url)) || 'file';

const USUAL_EXTENSION = { video: 'mp4', photo: 'jpeg' };

/** The file name that a saved file gets on the device. */
export function getSavedFileName(url: Name, originName?: Name) {
  const name = safeFileName(originName, url);
  const kind = getSavedKind(url);
  // The gallery knows photos and videos by their extension.
  if (!kind || getSavedKind(name) === kind) return name;
  const extension = getFileExtension(url);
  return `${name}.${getSavedKind(`.${extension}`) === kind ? extension : USUAL_EXTENSION[kind]}`;
}
