import queue from './queue';

/** The kinds of work that are sent again after each registration. Worker and job of a kind have its name. */
export const JobQueueType = {
  HANDLE_SEND_FAILED_MESSAGES: 'HANDLE_SEND_FAILED_MESSAGES',
  HANDLE_SEND_FAILED_UPLOAD_ALBUM: 'HANDLE_SEND_FAILED_UPLOAD_ALBUM',
  HANDLE_SEND_FAILED_UPLOAD_MAP_POST: 'HANDLE_SEND_FAILED_UPLOAD_MAP_POST',
  HANDLE_SEND_FAILED_TASK_EVENT: 'HANDLE_SEND_FAILED_TASK_EVENT',
} as const;

/** A kind that waits or runs already isn't queued twice; one that was given up gets another chance. */
export function queueResendJobs() {
  for (const name of Object.values(JobQueueType)) {
    const givenUp = queue.getJobs().find(job => job.id === name && job.failed);
    if (givenUp) queue.requeueJob(givenUp);
    else queue.addJob(name, name);
  }
  void queue.start();
}
