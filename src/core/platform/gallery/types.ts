import type { PictureKind } from '../pictures/types';

/** One photo or video of the gallery. */
export interface GalleryEntry {
  node: {
    /** MIME type. */
    type: string;
    image: {
      filename: string | null;
      uri: string;
      /** In bytes; null when the gallery doesn't tell. */
      fileSize: number | null;
      extension: string | null;
      /** Seconds; null for photos. */
      playableDuration: number | null;
      width: number;
      height: number;
    };
    location?: { latitude: number; longitude: number };
  };
}

export type GalleryKind = 'All' | 'Videos' | 'Photos';

export interface GalleryRequest {
  /** How many entries a page holds. */
  first: number;
  assetType: GalleryKind;
  /** The end of the page before; absent for the first one. */
  after?: string;
  /** The album's title; absent for all albums together. */
  albumName?: string;
}

export interface GalleryPage {
  /** Newest first. */
  entries: GalleryEntry[];
  endCursor?: string;
  hasNextPage: boolean;
}

export interface GalleryAlbum {
  title: string;
  count: number;
}

/** Photos and videos on the device. */
export interface Gallery {
  /**
   * "device": everything in the device's photo library.
   * "app": a browser shows no page the person's photos, so this gallery holds only what came through the app.
   * A picker then offers `pictures.pick` and adds the choice with `save`.
   */
  readonly holds: 'device' | 'app';
  albums(kind: GalleryKind): Promise<GalleryAlbum[]>;
  page(request: GalleryRequest): Promise<GalleryPage>;
  /** Puts a copy of a local file into an album, which is made when missing. The file keeps its name. */
  save(uri: string, options: { type: PictureKind; album: string }): Promise<GalleryEntry>;
  /** The entry of that name in an album, if there is one. */
  find(album: string, fileName: string): Promise<GalleryEntry | undefined>;
}
