import type { LocalFile } from '../files/types';

/** A photo or video that a person has taken or chosen, already copied into the app's own files. */
export interface PickedPicture extends LocalFile {
  width: number;
  height: number;
  /** Seconds; 0 for a photo. */
  duration: number;
  /** The GPS position, if the file has one. */
  location?: { latitude: number; longitude: number };
}

export const PICTURE_KINDS = ['photo', 'video'] as const;
export type PictureKind = (typeof PICTURE_KINDS)[number];

export interface PickOptions {
  /** Defaults to photos and videos. */
  kinds?: readonly PictureKind[];
  /** The maximum number of items. Defaults to 1. */
  limit?: number;
}

/** The camera and the system's image picker. Cancelling resolves to undefined or an empty list. */
export interface Pictures {
  takePhoto(): Promise<PickedPicture | undefined>;
  takeVideo(): Promise<PickedPicture | undefined>;
  pick(options?: PickOptions): Promise<PickedPicture[]>;
  /** What the camera took after the system had ended the app. Ask at the start, and remove each file that is saved. */
  findUnclaimed(): Promise<LocalFile[]>;
}
