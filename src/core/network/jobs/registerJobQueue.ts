import queue from './queue';
import { sendFailMapPostList, sendFailMessage, sendFailTaskEventVererizi, sendFailUploadAlbums } from './resend';
import { JobQueueType } from './resendJobs';
import { Worker } from './worker';

/** To be called when the app starts, before the socket can register. */
export function registerJobQueue() {
  queue.addWorker(new Worker(JobQueueType.HANDLE_SEND_FAILED_MESSAGES, sendFailMessage));
  queue.addWorker(new Worker(JobQueueType.HANDLE_SEND_FAILED_UPLOAD_ALBUM, sendFailUploadAlbums));
  queue.addWorker(new Worker(JobQueueType.HANDLE_SEND_FAILED_UPLOAD_MAP_POST, sendFailMapPostList));
  queue.addWorker(new Worker(JobQueueType.HANDLE_SEND_FAILED_TASK_EVENT, sendFailTaskEventVererizi));
}
