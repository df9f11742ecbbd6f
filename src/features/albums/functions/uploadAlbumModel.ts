import { getISOString } from '@/core/utils/dates';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { uuid } from '@/core/utils/identity';
import { MessageState } from '@/features/chat/constants/messageTypes';
import type { UploadAlbum, UploadAlbumFile } from '@/features/chat/data/store/chatStoreState';
import { FileDataModel } from '@/features/chat/functions/messageModel';

type PickedFile = Parameters<typeof FileDataModel.generateFileDataFromSelectedFile>[0];

/** For files that are on the media host already, such as those of a message. */
const getAlbumUpload = (
  groupId: string,
  albumId: string,
  name: string | undefined,
  files: readonly object[],
): UploadAlbum => ({
  id: uuid(),
  groupId,
  albumId,
  name,
  files: files as UploadAlbumFile[],
  state: MessageState.STATE_SENDING,
  created_at: getISOString(),
});

/** Builds the jobs that add media to an album. */
export const UploadAlbumModel = {
  getAlbumUpload,
  generateAlbumUpload: (groupId: string, albumId: string, name: string | undefined, picked: readonly PickedFile[]) =>
    getAlbumUpload(groupId, albumId, name, picked.map(FileDataModel.generateFileDataFromSelectedFile)),
} as const;

/** How many of a job's files are on the media host: by its stored files, or by the count of its run if that is ahead. */
export const countUploaded = ({ files = [] }: UploadAlbum, published = 0) =>
  Math.max(files.filter(({ url }) => !isLocalUrl(url)).length, published);
