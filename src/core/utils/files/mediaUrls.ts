import { END_POINT } from '@/core/platform/endpoints';
/**
 * Builds URLs from the server's media names. A picture or video "a.jpg" has the thumbnails "thumbnail_a.png" and
 * "thumbnail_small_a.png" on the photo host.
 */
import { Platform } from '../platformInfo';
import { isUrl } from '../values';
import {
  DOC_FILE_HOST,
  EXCEL_FORM_URL,
  FILE_HOST,
  ICON_URL,
  PHOTO_HOST,
  TOVIK_PHOTO_HOST,
  VIDEO_HOST,
} from './mediaHosts';

type Name = string | null | undefined;

const IOS_CONTAINER = '/private/var/mobile/Containers/Data/Application';
/** The last two are URLs of files picked in a browser. */
const LOCAL_BEGINNINGS = ['content://', 'file://', '/storage/', 'ph://', IOS_CONTAINER, 'blob:', 'data:'];

/** True for a file on this device. */
export const isLocalUrl = (path: Name): boolean =>
  !!path && LOCAL_BEGINNINGS.some(beginning => path.startsWith(beginning));

/** The path if this platform can display it, else undefined. */
export function getLocalUrl(path: string): string | undefined {
  const shown = [IOS_CONTAINER, 'file://', 'blob:', 'data:', Platform.OS === 'ios' ? 'ph://' : 'content://'];
  return shown.some(beginning => path.startsWith(beginning)) ? path : undefined;
}

const isAddress = (name: string) => isLocalUrl(name) || isUrl(name);
const under = (host: string, name: Name) => (name && isAddress(name) ? name : `${host}/${name ?? ''}`);

const nameWithoutExtension = (path: string) =>
  path
    .split(/[\\/]/)
    .pop()!
    .replace(/(.)\.[^.]*$/, '$1');
const asPng = (address: string) => address.replace(/\.[^./\\]*$/, '.png');

export const getPhotoUrl = (name: Name) => (name ? under(PHOTO_HOST, name) : '');
export const getTovikPhotoUrl = (name: Name) => (name ? under(TOVIK_PHOTO_HOST, name) : '');
export const getVideoUrl = (name: Name) => under(VIDEO_HOST, name);
export const getVideoStreamUrl = getVideoUrl;
export const getFileUrl = (name: Name) => under(FILE_HOST, name);
export const getExcelFormUrl = (name: Name) => under(EXCEL_FORM_URL, name);

/** A picture's full URL is its own thumbnail; a video's URL is mapped to its still image. */
export function getThumbnailUrl(name: Name): string | undefined {
  if (!name) return '';
  if (isLocalUrl(name)) return getLocalUrl(name);
  if (!isUrl(name)) return `${PHOTO_HOST}/thumbnail_${nameWithoutExtension(name)}.png`;
  if (name.startsWith(PHOTO_HOST) || name.startsWith(TOVIK_PHOTO_HOST)) return name;
  return asPng(name).replace(`${VIDEO_HOST}/`, () => `${PHOTO_HOST}/thumbnail_`);
}

export const getThumbnailSmallUrl = (name: Name) =>
  name ? `${PHOTO_HOST}/thumbnail_small_${nameWithoutExtension(name)}.png` : '';

export function getWaterMarkPhotoUrl(name: Name): string | undefined {
  if (!name) return '';
  if (isLocalUrl(name)) return getLocalUrl(name);
  if (!isUrl(name)) return `${PHOTO_HOST}/watermark_${name}.png`;
  return [PHOTO_HOST, TOVIK_PHOTO_HOST, VIDEO_HOST].some(host => name.startsWith(host)) ? name : asPng(name);
}

/** The URL of a web viewer for the document. */
export const getReadFileUrl = (url: string) => (isUrl(url) ? DOC_FILE_HOST + url : url);

export const getCountryFlagUrl = (code: string) => `${ICON_URL}/${code}.svg`;

/** The app's page in the store. */
export const getDownloadUrl = () => END_POINT.DOWNLOAD_URL[Platform.OS === 'ios' ? 'IOS' : 'ANDROID'];
