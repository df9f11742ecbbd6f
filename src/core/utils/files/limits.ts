import i18n from '@/core/i18n/i18n';
import { showError } from '../feedback';
import { isGifFile } from './kinds';

const MB = 1024 * 1024;

/** The limit for a picked document, in bytes. */
export const MAX_UPLOAD_FILE_SIZE = 10 * MB;
/** The limit for each picked photo or video, and for a whole selection. */
export const MAX_UPLOAD_MEDIA_SIZE = 100 * MB;
/** The limit for a GIF where only GIFs are picked. */
export const MAX_UPLOAD_GIF_SIZE = 2 * MB;

const UNITS = ['Bytes', 'KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB'];

/** In steps of 1000. Empty if the size is unknown: a server may leave it out. */
export function formatBytes(bytes: number | null | undefined, decimals = 2) {
  if (bytes === null || bytes === undefined) return '';
  let size = Math.max(Number(bytes) || 0, 0);
  let unit = 0;
  for (; size >= 1000 && unit < UNITS.length - 1; unit += 1) size /= 1000;
  return `${Number(size.toFixed(Math.max(decimals, 0)))} ${UNITS[unit]}`;
}

export interface PickedFile {
  path: string | null | undefined;
  fileSize?: number;
  /** The size of the whole selection. */
  totalFileSize?: number;
  isAgreeGifFile?: boolean;
  /** GIFs may be picked among other pictures, and are held to the same limit then. */
  bothGiftAndImage?: boolean;
  isShowMessage?: boolean;
}

/** The error message if a picked file is not allowed. */
function findFault({ path, fileSize, totalFileSize, isAgreeGifFile, bothGiftAndImage }: PickedFile) {
  const isGif = isGifFile(path);
  if (isGif && !isAgreeGifFile) return i18n.t('invalid_gif_file_not_support');
  const limit = isGif && !bothGiftAndImage ? MAX_UPLOAD_GIF_SIZE : MAX_UPLOAD_MEDIA_SIZE;
  if (fileSize !== undefined && fileSize >= limit) {
    return i18n.t(isGif ? 'invalid_file_picker_gif_over_size' : 'invalid_file_picker_over_size').format(limit / MB);
  }
  if (totalFileSize !== undefined && totalFileSize >= MAX_UPLOAD_MEDIA_SIZE) {
    return i18n.t('invalid_file_picker_all_over_size').format(MAX_UPLOAD_MEDIA_SIZE / MB);
  }
  return undefined;
}

export function checkValidFile(file: PickedFile) {
  const fault = findFault(file);
  if (fault && file.isShowMessage !== false) showError(fault);
  return !fault;
}

/** Every upload passes through here. Files are sent uncompressed. */
export const compressFile = async <T>(file: T, _options?: object): Promise<T> => file;
