import i18n from '@/core/i18n/i18n';
import { PHOTO_HOST, VIDEO_HOST } from '@/core/network/endpoints';
import { getPhotoUrl, getVideoUrl } from '@/core/network/mediaUrls';
import { formatDateMMDDYYYYHHmm } from './dates';
import { showError } from './feedback';
import { FileType } from './fileType';

type Name = string | null | undefined;

const MB = 1024 * 1024;

/** Bytes of a picked document. */
export const MAX_UPLOAD_FILE_SIZE = 10 * MB;
/** Bytes of each picked photo or video, and of all that are picked together. */
export const MAX_UPLOAD_MEDIA_SIZE = 100 * MB;
/** Bytes of a GIF where GIFs are picked alone. */
export const MAX_UPLOAD_GIF_SIZE = 2 * MB;

/** The gallery album and the folder among the downloads where saved files go. */
export const APP_FOLDER_NAME = 'Merolin';

export const MediaType = { IMAGE: 'image', VIDEO: 'video' } as const;
export type MediaType = (typeof MediaType)[keyof typeof MediaType];

/** What messages, posts, albums and pickers know of a photo or video. */
export interface MediaRecord {
  /** Local address of a cropped copy. */
  cropUri?: string | null;
  /** Local address. */
  uri?: string | null;
  /** The server's name for it, or a full address. */
  url?: string | null;
  file_data?: { url?: string | null } | null;
  file_type?: string | null;
  post_id?: string | number | null;
  /** The server's name for a copy with a watermark. */
  watermark_file?: string | null;
  ratio?: number | null;
  width?: number | null;
  height?: number | null;
}

// --- Names and paths ---

const lastSegment = (path: Name) => (path ?? '').split(/[\\/]/).pop()!;

export const getFileName = lastSegment;
export const getFileNameIncludedExtension = (path: Name) => (path ?? '').split('/').pop()!;

export function getFileExtension(path: Name) {
  const name = lastSegment(path);
  return name.includes('.') ? name.split('.').pop()!.toLowerCase() : '';
}

export function getFileNameIgnoreExtension(path: Name) {
  const name = lastSegment(path);
  return name.slice(0, Math.max(name.lastIndexOf('.'), 0)) || name;
}

/** Doubles the extension of a name that is short enough to keep its own. Saved files are found again by it. */
export function getShortName(url: Name) {
  if (!url) return '';
  const name = lastSegment(url);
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

/** The moment as it stands in file names: digits and "_", in the order of the person's language. */
export const getDateTimeStamp = () =>
  formatDateMMDDYYYYHHmm(new Date()).replaceAll('/', '').replaceAll(' ', '_').replaceAll(':', '');

export const getFileNameByNow = (prefix: string) => `${prefix}_${getDateTimeStamp()}`;

export const getRealPath = (path: Name) => (path?.startsWith('/storage') ? `file://${path}` : (path ?? ''));

/** Only another system's photo library needs a different address. */
export const convertLocalIdentifierToAssetLibrary = (identifier: string, _name?: string) => identifier;

/** Undoes percent escapes, once. Those that stand for no text stay as they are. */
const decodePercent = (text: string) =>
  text.replace(/(?:%[0-9a-f]{2})+/gi, escapes => {
    try {
      return decodeURIComponent(escapes);
    } catch {
      return escapes;
    }
  });

/** Also the marks that turn the direction of writing: with them "exe.pdf" can end in another extension than it shows. */
// oxlint-disable-next-line no-control-regex
const INVISIBLE = /[\u0000-\u001F\u007F-\u009F\u200E\u200F\u202A-\u202E\u2066-\u2069]/g;
/** What is left of an emoji where a name was cut. No address can be made of a text that holds one. */
const isHalfCharacter = (character: string) => /^[\uD800-\uDFFF]$/.test(character);
/** Some file systems refuse these, and in addresses they have a meaning. */
const RESERVED = /[:*?"<>|%#]/g;
/** Bytes. File systems take 255, of which the system's own additions need some. */
const MAX_NAME_LENGTH = 200;

const byteLength = (character: string) => {
  const code = character.codePointAt(0)!;
  return code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
};

function limitLength(text: string, bytes: number) {
  let left = bytes;
  let result = '';
  for (const character of text) {
    left -= byteLength(character);
    if (left < 0) break;
    result += character;
  }
  return result;
}

function cleanFileName(name: Name) {
  const clean = [...lastSegment(decodePercent(name ?? ''))]
    .filter(character => !isHalfCharacter(character))
    .join('')
    .replace(INVISIBLE, '')
    .replace(RESERVED, '_')
    // A leading dot hides a file, and ".nomedia" the whole folder. Looking behind keeps long runs of blanks cheap.
    .replace(/^[\s.]+|(?<![\s.])[\s.]+$/g, '');
  const dot = clean.lastIndexOf('.');
  const extension = dot > 0 && clean.length - dot <= 10 ? clean.slice(dot) : '';
  const stem = clean.slice(0, clean.length - extension.length);
  return limitLength(stem, MAX_NAME_LENGTH - extension.length * 4) + extension;
}

/**
 * What a peer or a server calls a file, made fit to be joined to a folder: it names a file in that folder and nothing
 * else. A name of which nothing is left gives way to the short name of the file's address.
 */
export const safeFileName = (name: Name, url?: Name) =>
  cleanFileName(name) || cleanFileName(getShortName(url)) || 'file';

/** What the gallery takes a saved file for. Nothing: it belongs among the downloads. */
export function getSavedKind(url: Name): 'video' | 'photo' | undefined {
  if (isVideo(url)) return 'video';
  return isImage(url) ? 'photo' : undefined;
}

const USUAL_EXTENSION = { video: 'mp4', photo: 'jpeg' };

/** The name under which a file lies on the device once it is saved. */
export function getSavedFileName(url: Name, originName?: Name) {
  const name = safeFileName(originName, url);
  const kind = getSavedKind(url);
  // The gallery knows photos and videos by their extension.
  if (!kind || getSavedKind(name) === kind) return name;
  const extension = getFileExtension(url);
  return `${name}.${getSavedKind(`.${extension}`) === kind ? extension : USUAL_EXTENSION[kind]}`;
}

// --- Kinds ---

const hasExtension = (path: Name, extensions: readonly string[]) => extensions.includes(getFileExtension(path));

const IMAGES = ['jpg', 'jpeg', 'heic', 'heif', 'png', 'gif', 'bmp', 'webp'];
const VIDEOS = ['mp4', 'm4v', 'mov', 'avi', 'webm'];
const DOCUMENTS = ['pdf', 'doc', 'docx', 'svg', 'xls', 'xlsx', 'ppt'];

export const isImage = (path: Name) => hasExtension(path, IMAGES) || !!path?.startsWith(PHOTO_HOST);
export const isVideo = (path: Name) => hasExtension(path, VIDEOS) || !!path?.startsWith(VIDEO_HOST);
export const isAudio = (path: Name) => hasExtension(path, ['wav', 'mp3']);
export const isDocument = (path: Name) => hasExtension(path, DOCUMENTS);
export const isGifFile = (path: Name) => hasExtension(path, ['gif']);

/** A list of its own: names that the gallery is searched for. */
export const isMediaUri = (name: Name) =>
  /\.(?:jpg|jpeg|png|gif|bmp|webp|mp4|mov|avi|mkv|mp3|wav|m4a|aac)$/i.test(name ?? '');
export const isZipUri = (name: Name) => /\.zip$/i.test(name ?? '');

export function getMediaType(path: Name): MediaType | null {
  if (isImage(path)) return MediaType.IMAGE;
  return isVideo(path) ? MediaType.VIDEO : null;
}

const PLAIN_TEXT = 'text/plain';

/** The spellings are those that the server knows. */
const MIME_TYPES = new Map([
  ['doc', 'application/msword'],
  ['docx', 'application/vnd.openxmlformats-officedocument.wordprocessingml.document'],
  ['ppt', 'application/vnd.ms-powerpoint'],
  ['pptx', 'application/vnd.openxmlformats-officedocument.presentationml.presentation'],
  ['xls', 'application/vnd.ms-excel'],
  ['xlsx', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'],
  ['pdf', 'application/pdf'],
  ['png', 'image/png'],
  ['bmp', 'application/x-MS-bmp'],
  ['gif', 'image/gif'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['avi', 'video/x-msvideo'],
  ['aac', 'audio/x-aac'],
  ['mp3', 'audio/mpeg'],
  ['mp4', 'video/mp4'],
  ['apk', 'application/vnd.Android.package-archive'],
  ...['txt', 'log', 'h', 'cpp', 'js', 'html'].map(extension => [extension, PLAIN_TEXT] as const),
]);

export const getMimeType = (name: Name) => MIME_TYPES.get(getFileExtension(name)) ?? '*/*';

/** The usual one, where a type has several. */
export const getExtensionOfType = (mimeType: string) => [...MIME_TYPES].find(([, type]) => type === mimeType)?.[0];

const DATA_URL_TYPES = new Map([
  ['pdf', 'pdf'],
  ['doc', 'msword'],
  ['docx', 'vnd.openxmlformats-officedocument.wordprocessingml.document'],
  ['svg', 'svg+xml'],
  ['xls', 'vnd.ms-excel'],
  ['xlsx', 'vnd.openxmlformats-officedocument.spreadsheetml.sheet'],
  ['ppt', 'vnd.ms-powerpoint'],
]);

/** What follows "application/" in a document's data address. */
export function getFileExtensionForm(url: string) {
  const form = DATA_URL_TYPES.get(url.split('.').pop()!.toLowerCase());
  if (!form) throw new Error('Unsupported file type');
  return form;
}

// --- Sizes and limits ---

const UNITS = ['Bytes', 'KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB'];

/** In steps of 1000. */
export function formatBytes(bytes: number | null | undefined, decimals = 2) {
  let size = Math.max(Number(bytes) || 0, 0);
  let unit = 0;
  for (; size >= 1000 && unit < UNITS.length - 1; unit += 1) size /= 1000;
  return `${Number(size.toFixed(Math.max(decimals, 0)))} ${UNITS[unit]}`;
}

export interface PickedFile {
  path: Name;
  fileSize?: number;
  /** Of all that are picked together. */
  totalFileSize?: number;
  isAgreeGifFile?: boolean;
  /** GIFs may be picked among other pictures, and are held to the same limit then. */
  bothGiftAndImage?: boolean;
  isShowMessage?: boolean;
}

/** The sentence that says why a picked file can't be taken. */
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

/** Width over height. The server keeps some ratios in hundredths. */
export function getAspectRatio({ ratio, width, height }: MediaRecord) {
  if (ratio) return ratio >= 100 ? ratio / 100 : ratio;
  return width && height ? width / height : 1;
}

// --- Addresses of media records ---

export const getImageUrl = (image: Name | MediaRecord) =>
  getPhotoUrl(typeof image === 'object' && image ? image.url : (image as Name));

/** One entry a record: empty for what is neither photo nor video. */
export const getImageUrls = (records: readonly MediaRecord[] | null | undefined) =>
  (records ?? []).map(({ file_type, url }) => {
    if (file_type === FileType.PHOTO) return getImageUrl(url);
    return file_type === FileType.VIDEO ? getVideoUrl(url) : '';
  });

/** The copy that is nearest to what the person sees. Without any, what was given comes back. */
export function getCorrectMediaUrl<T extends MediaRecord | Name>(media: T) {
  if (typeof media !== 'object' || media === null) return media as Extract<T, Name>;
  return media.cropUri ?? media.uri ?? media.url ?? media.file_data?.url ?? (media as Exclude<T, Name>);
}

export function getOriginMediaDownloadUrl(media: MediaRecord | Name) {
  const found = getCorrectMediaUrl(media);
  const url = typeof found === 'object' ? undefined : found;
  return isVideo(url) ? getVideoUrl(url) : getPhotoUrl(url);
}

export const getWatermarkMediaDownloadUrl = (media: MediaRecord) => getPhotoUrl(media.watermark_file);

/** Only pictures of map posts have such a copy. */
export const hasWatermark = ({ post_id, watermark_file }: MediaRecord) => !!post_id && !!watermark_file;

/** Files travel as they are; every upload passes through here. */
export const compressFile = async <T>(file: T, _options?: object): Promise<T> => file;
