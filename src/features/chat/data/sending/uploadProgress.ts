import { onLocalDataCleared } from '@/core/storage/clearData';
import { myEmitter } from '@/core/utils/emitter';

/** What runs under an id (a message, an album upload, a map post): one controller a file. */
const running = new Map<string, Set<AbortController>>();

export const getUploadControllers = () => running;

/** Stops the uploads that run under the id, if any do. */
export function cancelUpload(id: string | null | undefined) {
  const controllers = running.get(id ?? '');
  if (!controllers) return;
  running.delete(id!);
  for (const controller of controllers) controller.abort();
}

/** On the app's event bus, with the id and the number of files. */
export const UploadStatusEvent = {
  UPLOAD_PROGRESS: 'UPLOAD_STATUS_PROGRESS',
  DOWNLOAD_PROGRESS: 'DOWNLOAD_STATUS_PROGRESS',
} as const;

const progressMap = new Map<string, number>();

/** How many files of an upload are on the server. */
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

/** Nobody's files go up in the name of the next person. */
onLocalDataCleared(() => {
  for (const id of running.keys()) cancelUpload(id);
  UploadStatusStore.reset();
});
