import { useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import { myEmitter } from '@/core/utils/emitter';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { UploadStatusEvent, UploadStatusStore } from '@/features/chat/data/sending/uploadProgress';
import { chatStore } from '@/features/chat/data/store/chatStore';
import { selectUploadAlbums } from '@/features/chat/data/store/chatStoreState';
import { countUploaded } from '../functions/uploadAlbumModel';

function subscribe(onChange: () => void) {
  myEmitter.addListener(UploadStatusEvent.UPLOAD_PROGRESS, onChange);
  return () => void myEmitter.off(UploadStatusEvent.UPLOAD_PROGRESS, onChange);
}

/** How many files of an album upload or a map post are on the media host. */
export const useUseUploadStatusStore = (id: string | null | undefined) =>
  useSyncExternalStore(subscribe, () => UploadStatusStore.getUploadProgress(id ?? ''));

/** The same for several uploads, by id. */
export function useMultipleUploadStatusStore(ids: readonly string[]): Record<string, number> {
  // A text is a snapshot that stays equal while no count changes.
  const counts = useSyncExternalStore(subscribe, () => ids.map(UploadStatusStore.getUploadProgress).join()).split(',');
  return Object.fromEntries(ids.map((id, index) => [id, Number(counts[index])]));
}

/** The files of an album's running uploads: all of them, and those that are done. */
export function useUploadingAlbumsCount(groupId: string | undefined, albumId: string | undefined) {
  const jobs = useStore(chatStore, state => selectUploadAlbums(state, groupId, albumId));
  const sending = Object.values(jobs ?? {}).filter(({ state }) => state === MessageState.STATE_SENDING);
  const published = useMultipleUploadStatusStore(sending.map(({ id }) => id));
  return {
    totalFiles: sending.reduce((sum, { files = [] }) => sum + files.length, 0),
    totalFilesUploading: sending.reduce((sum, job) => sum + countUploaded(job, published[job.id]), 0),
  };
}
