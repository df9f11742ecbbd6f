import type { UploadedFile } from '@/core/network/answers/files';
import type { EventModel, StoredList } from '@/core/storage/tables/posts';

export const asList = <Entry>(stored: StoredList<Entry> | null | undefined): Entry[] =>
  Array.isArray(stored) ? stored : [];

/** For likes, comments and views. */
export const getCountText = (count?: number | null) => ((count ?? 0) < 99 ? (count ?? 0) : '99+');

type Pictured = Partial<Pick<EventModel, 'content' | 'content_list'>>;

export const getBlockImages = (post?: Pictured | null): UploadedFile[] =>
  asList(post?.content_list).flatMap(({ image }) => (image ? [image] : []));

/** A post's pictures in the order in which they are shown. */
export const getImages = (post?: Pictured | null): UploadedFile[] => [
  ...getBlockImages(post),
  ...(post?.content?.images ?? []),
];

interface Sized {
  /** In hundredths, save for a message's file that is still on this device. */
  ratio?: number | null;
  localPath?: string | null;
  width?: number | null;
  height?: number | null;
}

/** The aspect ratio of a block's picture. */
export function getBlockRatio({ ratio, localPath, width, height }: Sized) {
  if (ratio && ratio > 0) return localPath ? ratio : ratio / 100;
  return width && height ? width / height : 16 / 9;
}
