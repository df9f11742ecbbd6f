import type { PictureKind } from '../pictures/types';

/** One photo or video of the gallery. */
export interface GalleryEntry {
  node: {
    /** MIME type. */
    type: string;
    image: {
      filename: string | null;
      uri: string;
      /** In bytes; null if unknown. */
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
  /** The page size. */
  first: number;
  assetType: GalleryKind;
  /** The previous page's `endCursor`; omit it for the first page. */
  after?: string;
  /** The album's title; omit it to list all albums. */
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
   * "device": the whole photo library. "app": only what was saved through the app, because a web page can't list the
   * user's photos. A picker should then offer `pictures.pick` and add the result with `save`.
   */
  readonly holds: 'device' | 'app';
  albums(kind: GalleryKind): Promise<GalleryAlbum[]>;
  page(request: GalleryRequest): Promise<GalleryPage>;
  /** Copies a local file into an album, creating the album if needed. The file keeps its name. */
  save(uri: string, options: { type: PictureKind; album: string }): Promise<GalleryEntry>;
  /** The entry of that name in an album, if there is one. */
  find(album: string, fileName: string): Promise<GalleryEntry | undefined>;
}

/** What an app's own library can let go of. Where the device keeps the pictures, all of this does nothing. */
export interface SentPictures {
  /** These are chosen for something new. They stay while the app runs, since a form needs them to try again. */
  noteChosen(uris: readonly string[]): void;
  /** What this one was chosen for is done. Until a message has arrived, it names the picture itself. */
  release(uri: string): void;
  /** The server has this one now, under this name. */
  noteSent(uri: string, storedName: string): Promise<void>;
  /**
   * Removes some pictures that were chosen and can be had from the server, the oldest first. Resolves to their URIs.
   * `storedName` is empty if none was noted.
   */
  remove(
    isNeeded: (uri: string) => boolean,
    isStored: (image: GalleryEntry['node']['image'], storedName: string) => boolean,
  ): Promise<string[]>;
}
