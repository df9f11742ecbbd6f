import type { ServerTime } from './envelope';
import type { UploadedFile } from './files';

export interface AlbumImage extends UploadedFile {
  owner: string;
  created_at: ServerTime;
}

export interface AlbumRecord {
  id: string;
  group_id: string;
  name: string;
  owner: string;
  avatar: string;
  total_images: number;
  images: AlbumImage[];
}

export interface AlbumListAnswer {
  album_list: AlbumRecord[];
}

export interface AlbumAnswer {
  album: AlbumRecord;
}

export interface AlbumImagesAnswer {
  images: AlbumImage[];
  name: string;
  avatar: string;
}

export interface NewAlbumMediaAnswer<Media> {
  /** Those of the media asked about that the album doesn't hold yet. */
  medias: Media[];
}
