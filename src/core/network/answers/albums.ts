import {
  code,
  id,
  label,
  list,
  listOrNone,
  number,
  openRecord,
  record,
  text,
  wholeList,
  type Decoded,
} from '../shapes';
import { fileFields, UploadedFile } from './files';

export const AlbumImage = openRecord({ url: text }, { ...fileFields, id: code, owner: code });
export type AlbumImage = Decoded<typeof AlbumImage>;

export const AlbumRecord = record(
  { id, group_id: id },
  { name: label, owner: code, avatar: text, total_images: number, images: list(AlbumImage) },
);
export type AlbumRecord = Decoded<typeof AlbumRecord>;

export const AlbumListAnswer = record({ album_list: listOrNone(AlbumRecord) });
export type AlbumListAnswer = Decoded<typeof AlbumListAnswer>;

export const AlbumAnswer = record({ album: AlbumRecord });
export type AlbumAnswer = Decoded<typeof AlbumAnswer>;

/** The queried media that aren't in the album yet. A `wholeList`, because a dropped entry would never be uploaded. */
export const NewAlbumMediaAnswer = record({ medias: wholeList(UploadedFile) });

// --- Not read by the app yet: the local back-end uses these types ---

export interface AlbumImagesAnswer {
  images: AlbumImage[];
  name?: string | null;
  avatar?: string | null;
}

export interface NewAlbumMediaAnswer<Media> {
  /** The queried media that aren't in the album yet. */
  medias: Media[];
}
