import type { GalleryEntry } from '@/core/platform/gallery/types';

/** A file as pickers and forms hand it on. */
export function convertPhotoToFileSelectedModel({ node: { image, type, location } }: GalleryEntry) {
  return {
    name: image.filename,
    uri: image.uri,
    size: image.fileSize,
    extension: image.extension,
    type,
    duration: image.playableDuration ?? 0,
    width: image.width ?? 0,
    height: image.height ?? 0,
    location,
  };
}

export type SelectedFile = ReturnType<typeof convertPhotoToFileSelectedModel>;
