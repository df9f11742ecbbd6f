import queue from './queue';
import { sendFailMapPostList, sendFailMessage, sendFailTaskEventVererizi, sendFailUploadAlbums } from './resend';
import { JobQueueType } from './resendJobs';
import { Worker } from './worker';

export const addWorkerHandleSendFailedMessages = () =>
  queue.addWorker(new Worker(JobQueueType.HANDLE_SEND_FAILED_MESSAGES, sendFailMessage));

export const addWorkerHandleSendFailedUploadAlbums = () =>
  queue.addWorker(new Worker(JobQueueType.HANDLE_SEND_FAILED_UPLOAD_ALBUM, sendFailUploadAlbums));

export const addWorkerHandleSendFailedUploadMapPost = () =>
  queue.addWorker(new Worker(JobQueueType.HANDLE_SEND_FAILED_UPLOAD_MAP_POST, sendFailMapPostList));

export const addWorkerHandleSendFailedTaskEvent = () =>
  queue.addWorker(new Worker(JobQueueType.HANDLE_SEND_FAILED_TASK_EVENT, sendFailTaskEventVererizi));

/** To be called when the app starts, before the socket can register. */
export function registerJobQueue() {
  addWorkerHandleSendFailedMessages();
  addWorkerHandleSendFailedUploadAlbums();
  addWorkerHandleSendFailedUploadMapPost();
  addWorkerHandleSendFailedTaskEvent();
}
