import {
  code,
  id,
  label,
  list,
  listOrNone,
  number,
  openRecord,
  orNoData,
  record,
  text,
  time,
  wholeListOrNone,
  type Decoded,
} from '../shapes';
import { deviceFields, fileFields, remoteAddress } from './files';

export const AlbumImage = openRecord(
  {},
  {
    url: remoteAddress,
    file_data: record({}, { url: remoteAddress }),
    ...fileFields,
    ...deviceFields,
    id: code,
    owner: code,
    name: label,
    expired_at: time,
  },
);
export type AlbumImage = Decoded<typeof AlbumImage>;

const albumFields = { name: label, owner: code, avatar: text, total_images: number, images: list(AlbumImage) };

export const AlbumRecord = record({ id, group_id: id }, albumFields);
export type AlbumRecord = Decoded<typeof AlbumRecord>;

export const AlbumListAnswer = record({}, { album_list: list(AlbumRecord) });
export type AlbumListAnswer = Decoded<typeof AlbumListAnswer>;

/** Whoever has asked knows the album's chat. */
export const AlbumAnswer = record({ album: record({ id }, { ...albumFields, group_id: id }) });
export type AlbumAnswer = Decoded<typeof AlbumAnswer>;

export const AlbumImagesAnswer = record({ images: listOrNone(AlbumImage) }, { name: label, avatar: text });
export type AlbumImagesAnswer = Decoded<typeof AlbumImagesAnswer>;

/**
 * The queried media that aren't in the album yet, so most are still files of this device. A `wholeList`, because a
 * dropped entry would never be uploaded.
 */
export const NewAlbumMediaAnswer = orNoData(record({ medias: wholeListOrNone(openRecord({ url: text }, fileFields)) }));

export interface NewAlbumMediaAnswer<Media> {
  /** The queried media that aren't in the album yet. */
  medias: Media[];
}
