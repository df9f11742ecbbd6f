import { MIME_TYPES } from '@/core/platform/files/mimeTypes';
import { FileType } from './fileType';
import { PHOTO_HOST, VIDEO_HOST } from './mediaHosts';
import { getFileExtension } from './paths';

type Name = string | null | undefined;

export const MediaType = { IMAGE: 'image', VIDEO: 'video' } as const;
export type MediaType = (typeof MediaType)[keyof typeof MediaType];

const hasExtension = (path: Name, extensions: readonly string[]) => extensions.includes(getFileExtension(path));

const IMAGES = ['jpg', 'jpeg', 'heic', 'heif', 'png', 'gif', 'bmp', 'webp'];
const VIDEOS = ['mp4', 'm4v', 'mov', 'avi', 'webm'];
const DOCUMENTS = ['pdf', 'doc', 'docx', 'svg', 'xls', 'xlsx', 'ppt'];

export const isImage = (path: Name) => hasExtension(path, IMAGES) || !!path?.startsWith(PHOTO_HOST);
export const isVideo = (path: Name) => hasExtension(path, VIDEOS) || !!path?.startsWith(VIDEO_HOST);
export const isAudio = (path: Name) => hasExtension(path, ['wav', 'mp3']);
export const isDocument = (path: Name) => hasExtension(path, DOCUMENTS);
export const isGifFile = (path: Name) => hasExtension(path, ['gif']);

/** Names that are looked for in the gallery. The list differs from those above on purpose. */
export const isMediaUri = (name: Name) =>
  /\.(?:jpg|jpeg|png|gif|bmp|webp|mp4|mov|avi|mkv|mp3|wav|m4a|aac)$/i.test(name ?? '');
export const isZipUri = (name: Name) => /\.zip$/i.test(name ?? '');

export function getMediaType(path: Name): MediaType | null {
  if (isImage(path)) return MediaType.IMAGE;
  return isVideo(path) ? MediaType.VIDEO : null;
}

export const getMimeType = (name: Name) => MIME_TYPES.get(getFileExtension(name)) ?? '*/*';

interface FileRecord {
  file_type?: Name;
  origin_name?: Name;
  url?: Name;
}

/**
 * The kind of a file record. Until it is uploaded, its `file_type` is the MIME type that the picker gave. A server may
 * leave it out, and then the file's name tells.
 */
export function getFileKind({ file_type, origin_name, url }: FileRecord): FileType {
  const type = file_type || getMimeType(getFileExtension(origin_name) ? origin_name : url);
  // A BMP picture's type begins with "application/".
  const isBmp = type === MIME_TYPES.get('bmp');
  if (type === FileType.PHOTO || type.startsWith('image/') || isBmp) return FileType.PHOTO;
  return type === FileType.VIDEO || type.startsWith('video/') ? FileType.VIDEO : FileType.FILE;
}

/** How the gallery stores a file; undefined for a file that goes to the downloads instead, as a drawing does. */
export function getSavedKind(url: Name): 'video' | 'photo' | undefined {
  if (isVideo(url)) return 'video';
  return isImage(url) && !hasExtension(url, ['svg']) ? 'photo' : undefined;
}

const DATA_URL_TYPES = new Map([
  ['pdf', 'pdf'],
  ['doc', 'msword'],
  ['docx', 'vnd.openxmlformats-officedocument.wordprocessingml.document'],
  ['svg', 'svg+xml'],
  ['xls', 'vnd.ms-excel'],
  ['xlsx', 'vnd.openxmlformats-officedocument.spreadsheetml.sheet'],
  ['ppt', 'vnd.ms-powerpoint'],
]);

/** What follows "application/" in a document's data URL. */
export function getFileExtensionForm(url: string) {
  const form = DATA_URL_TYPES.get(url.split('.').pop()!.toLowerCase());
  if (!form) throw new Error('Unsupported file type');
  return form;
}
