import { MessageState } from '@/features/chat/constants/messageTypes';
import { cancelUpload, UploadStatusStore } from '@/features/chat/data/sending/uploadProgress';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { selectUploadAlbums, type UploadAlbum } from '@/features/chat/data/store/chatStoreState';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';

/** Pauses a job. It goes on when the person asks, or after the next reconnection. */
export function stopAlbumJob({ groupId, albumId, id }: UploadAlbum) {
  getChatStore().updateUploadAlbumsState(groupId, albumId, id, MessageState.STATE_FAILED);
  cancelUpload(id);
}

/** Stops a job for good, and takes its placeholder out of the chat. */
export async function removeAlbumJob(job: UploadAlbum) {
  cancelUpload(job.id);
  UploadStatusStore.remove(job.id);
  getChatStore().updateUploadAlbumSuccess(job, true);
  if (job.messageId) await getChatStore2().deleteMessage(job.messageId);
}

export async function removeAlbumJobs(groupId: string, albumId: string) {
  const removals = Object.values(selectUploadAlbums(getChatStore(), groupId, albumId) ?? {}).map(removeAlbumJob);
  getChatStore().deleteUploadAlbum(groupId, albumId);
  await Promise.all(removals);
}
