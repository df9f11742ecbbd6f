import { MIME_TYPES } from './mimeTypes';

/** Without the system's help, a browser knows no type for some endings, such as those of an iPhone's files. */
export function withType(file: File): File {
  if (file.type) return file;
  const type = MIME_TYPES.get(file.name.split('.').pop()!.toLowerCase());
  return type ? new File([file], file.name, { type, lastModified: file.lastModified }) : file;
}
