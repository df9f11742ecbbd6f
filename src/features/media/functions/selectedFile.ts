import type { ImageSource } from '@/core/network/upload/vocabulary';
import type { GalleryEntry } from '@/core/platform/gallery/types';
import { getMimeType } from '@/core/utils/files/kinds';

/** A photo or video as the picker hands it to forms and messages. */
export interface FileSelectedModel {
  /** The address on the device, or the server's name for a file that is already stored. */
  uri: string;
  name?: string;
  /** In bytes. */
  size?: number | null;
  extension?: string;
  /** A MIME type; "photo" or "video" for a stored file. */
  type?: string;
  /** Seconds; 0 for a photo. */
  duration?: number | null;
  width?: number;
  height?: number;
  location?: { latitude: number; longitude?: number | null };
  /** A cropped copy, which is shown and uploaded in place of `uri`. */
  cropUri?: string;
  imageSource?: ImageSource;
  /** Only a file that is already stored on the server has these three. */
  url?: string;
  id?: string | number | null;
  ratio?: number | null;
}

export type FileList = readonly FileSelectedModel[];

export const convertPhotoToFileSelectedModel = ({ node }: GalleryEntry): FileSelectedModel => ({
  name: node.image.filename ?? undefined,
  uri: node.image.uri,
  size: node.image.fileSize ?? undefined,
  extension: node.image.extension ?? undefined,
  type: node.type,
  duration: node.image.playableDuration ?? 0,
  width: node.image.width ?? 0,
  height: node.image.height ?? 0,
  location: node.location,
});

export const isSameFile = (a: Pick<FileSelectedModel, 'uri'>, b: Pick<FileSelectedModel, 'uri'>) => a.uri === b.uri;

/** A selection can hold 10,000 files and every visible cell asks for its number, so each list is indexed once. */
const numbersByList = new WeakMap<FileList, Map<string, number>>();

function numbersOf(list: FileList) {
  const known = numbersByList.get(list);
  if (known) return known;
  const numbers = new Map<string, number>();
  list.forEach(({ uri }, i) => numbers.has(uri) || numbers.set(uri, i + 1));
  numbersByList.set(list, numbers);
  return numbers;
}

/** The file's position in the list, counted from 1; 0 if it isn't in it. */
export const getIndexSelected = (item: Pick<FileSelectedModel, 'uri'> | undefined, list: FileList | undefined) =>
  item && list ? (numbersOf(list).get(item.uri) ?? 0) : 0;

/** Uploads skip files that have an id, so a stored file becomes a new one when it is cropped. */
export function withCrop(file: FileSelectedModel, cropUri: string): FileSelectedModel {
  if (!file.url || cropUri === file.cropUri) return { ...file, cropUri };
  return { ...file, cropUri, id: undefined, url: undefined, type: getMimeType(cropUri) };
}
