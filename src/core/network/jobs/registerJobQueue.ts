/*
 * Connects the registered resend functions to the shared queue by adding a worker named after each
 * kind. Adding one again replaces the worker of that name.
 */
import queue from './queue';
import { JobQueueType, resends } from './resendJobs';
import { Worker } from './worker';

const addWorkerOf = (kind: JobQueueType) => () => {
  // Looked up when the returned function is called, not when this module loads, so resends
  // registered in between are found. A kind without one gets no worker.
  const resend = resends[kind];
  if (resend) queue.addWorker(new Worker(kind, resend));
};

export const addWorkerHandleSendFailedMessages = addWorkerOf(JobQueueType.HANDLE_SEND_FAILED_MESSAGES);
export const addWorkerHandleSendFailedUploadAlbums = addWorkerOf(JobQueueType.HANDLE_SEND_FAILED_UPLOAD_ALBUM);
export const addWorkerHandleSendFailedUploadMapPost = addWorkerOf(JobQueueType.HANDLE_SEND_FAILED_UPLOAD_MAP_POST);
export const addWorkerHandleSendFailedTaskEvent = addWorkerOf(JobQueueType.HANDLE_SEND_FAILED_TASK_EVENT);

/** Adds a worker for each registered resend. Call it after `registerResends`, before the jobs are queued. */
export function registerJobQueue() {
  addWorkerHandleSendFailedMessages();
  addWorkerHandleSendFailedUploadAlbums();
  addWorkerHandleSendFailedUploadMapPost();
  addWorkerHandleSendFailedTaskEvent();
}
