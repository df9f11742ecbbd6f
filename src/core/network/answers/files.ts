import type { ServerTime } from './envelope';

/** A file on the media host. Its names come percent-encoded from an upload. */
export interface UploadedFile {
  id: string;
  /** The stored name. */
  url: string;
  origin_name: string;
  search_text: string;
  file_type: string;
  size: number;
  /** Width through height, of pictures. */
  ratio?: number;
  created_at?: ServerTime;
  [key: string]: unknown;
}

export interface AvatarUploadAnswer {
  files: UploadedFile[];
}
