/**
 * Relates file extensions to MIME types in both directions. The order of the entries matters: the
 * search by type returns the first match, so "image/jpeg" gives "jpg", which stands before "jpeg",
 * and "text/plain" gives "txt". Types are compared exactly, including their case, so "image/bmp"
 * finds nothing although "bmp" is listed. Extensions are in lower case, without a dot.
 */
const PLAIN_TEXT = 'text/plain';

/** MIME types by extension. The non-standard ones are spelled as the server expects them. */
export const MIME_TYPES = new Map([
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
  ['webp', 'image/webp'],
  ['heic', 'image/heic'],
  ['heif', 'image/heif'],
  ['avif', 'image/avif'],
  ['avi', 'video/x-msvideo'],
  ['aac', 'audio/x-aac'],
  ['mp3', 'audio/mpeg'],
  ['mp4', 'video/mp4'],
  ['m4v', 'video/x-m4v'],
  ['mov', 'video/quicktime'],
  ['webm', 'video/webm'],
  ['mkv', 'video/x-matroska'],
  ['3gp', 'video/3gpp'],
  ['apk', 'application/vnd.Android.package-archive'],
  ...['txt', 'log', 'h', 'cpp', 'js', 'html'].map(extension => [extension, PLAIN_TEXT] as const),
]);

/** The most common extension, where a type has several. */
export const getExtensionOfType = (mimeType: string) => [...MIME_TYPES].find(([, type]) => type === mimeType)?.[0];
