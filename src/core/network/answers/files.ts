import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { code, idAsSent, number, openRecord, record, text, time, where, wholeList, type Decoded } from '../shapes';

export const fileFields = {
  id: idAsSent,
  origin_name: text,
  search_text: text,
  file_type: code,
  size: number,
  /** A picture's width divided by its height; in the server's records, times 100. */
  ratio: number,
  duration: number,
  created_at: time,
};

/**
 * Whoever sends a file writes its record. If that could name a file of the reader's device, a tap would open the
 * reader's own file, and forwarding would upload it.
 */
export const remoteAddress = where(text, address => !isLocalUrl(address));
export const deviceFields = { uri: remoteAddress, cropUri: remoteAddress, localPath: remoteAddress };

/** A file on the media host; `url` is its stored name. Its other names come percent-encoded from an upload. */
export const UploadedFile = openRecord({ url: remoteAddress }, { ...fileFields, ...deviceFields });
export type UploadedFile = Decoded<typeof UploadedFile>;

/** One record for each file, in the order in which they were sent. */
export const UploadAnswer = wholeList(UploadedFile);

export const AvatarUploadAnswer = record({ files: UploadAnswer });
export type AvatarUploadAnswer = Decoded<typeof AvatarUploadAnswer>;
