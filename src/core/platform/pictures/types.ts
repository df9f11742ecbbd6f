import type { LocalFile } from '../files/types';

/** A photo or video that a person has taken or chosen, already copied into the app's own files. */
export interface PickedPicture extends LocalFile {
  width: number;
  height: number;
  /** Seconds; 0 for a photo. */
  duration: number;
  /** Where it was taken, when the file says so. */
  location?: { latitude: number; longitude: number };
}

export const PICTURE_KINDS = ['photo', 'video'] as const;
export type PictureKind = (typeof PICTURE_KINDS)[number];

export interface PickOptions {
  /** Photos and videos when not given. */
  kinds?: readonly PictureKind[];
  /** How many at most; 1 when not given. */
  limit?: number;
}

/** The camera and the system's own picture chooser. Closing either without a picture gives an empty answer. */
export interface Pictures {
  takePhoto(): Promise<PickedPicture | undefined>;
  takeVideo(): Promise<PickedPicture | undefined>;
  pick(options?: PickOptions): Promise<PickedPicture[]>;
}
