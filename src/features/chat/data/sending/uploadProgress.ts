import { onLocalDataCleared } from '@/core/storage/personal';
import { myEmitter } from '@/core/utils/emitter';

/** The abort controllers of the running uploads, by the id of their message, album upload or map post. */
const running = new Map<string, Set<AbortController>>();

export const getUploadControllers = () => running;

/** Aborts the uploads of this message, album upload or map post, if any are running. */
export function cancelUpload(id: string | null | undefined) {
  const controllers = running.get(id ?? '');
  if (!controllers) return;
  running.delete(id!);
  for (const controller of controllers) controller.abort();
}

/** Events on `myEmitter`. Their `progress` is the number of files that have been uploaded. */
export const UploadStatusEvent = {
  UPLOAD_PROGRESS: 'UPLOAD_STATUS_PROGRESS',
  DOWNLOAD_PROGRESS: 'DOWNLOAD_STATUS_PROGRESS',
} as const;

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [UploadStatusEvent.UPLOAD_PROGRESS]: { id: string; progress: number };
  }
}

const progressMap = new Map<string, number>();

/** Counts the finished files of each upload. */
export const UploadStatusStore = {
  progressMap,
  getUploadProgress: (id: string) => progressMap.get(id) ?? 0,
  setUploadProgress(id: string, progress: number) {
    progressMap.set(id, progress);
    myEmitter.emit(UploadStatusEvent.UPLOAD_PROGRESS, { id, progress });
  },
  remove: (id: string) => void progressMap.delete(id),
  reset: () => progressMap.clear(),
};

/** One person's files must not be uploaded with the next person's token. */
onLocalDataCleared(() => {
  for (const id of running.keys()) cancelUpload(id);
  UploadStatusStore.reset();
});
