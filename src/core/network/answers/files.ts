import { code, idAsSent, number, openRecord, record, text, time, wholeList, type Decoded } from '../shapes';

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

/** A file on the media host; `url` is its stored name. Its other names come percent-encoded from an upload. */
export const UploadedFile = openRecord({ url: text }, fileFields);
export type UploadedFile = Decoded<typeof UploadedFile>;

/** One record for each file, in the order in which they were sent. */
export const UploadAnswer = wholeList(UploadedFile);

export const AvatarUploadAnswer = record({ files: UploadAnswer });
export type AvatarUploadAnswer = Decoded<typeof AvatarUploadAnswer>;
