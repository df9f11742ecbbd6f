import { latest } from '@/core/utils/generation';
import { mayPass } from '../keepTrying';
import queue from './queue';

/** The kinds of work that are resent after each socket registration. A kind's worker and job are named after it. */
export const JobQueueType = {
  HANDLE_SEND_FAILED_MESSAGES: 'HANDLE_SEND_FAILED_MESSAGES',
  HANDLE_SEND_FAILED_UPLOAD_ALBUM: 'HANDLE_SEND_FAILED_UPLOAD_ALBUM',
  HANDLE_SEND_FAILED_UPLOAD_MAP_POST: 'HANDLE_SEND_FAILED_UPLOAD_MAP_POST',
  HANDLE_SEND_FAILED_TASK_EVENT: 'HANDLE_SEND_FAILED_TASK_EVENT',
} as const;
export type JobQueueType = keyof typeof JobQueueType;

export type Resends = { [Kind in JobQueueType]?: () => Promise<unknown> };

/** The resend functions that features have registered. A kind without one has no worker and no jobs. */
export const resends: Resends = {};

export const registerResends = (more: Resends) => void Object.assign(resends, more);

function queueJobs(kinds: Resends) {
  for (const name of Object.values(JobQueueType).filter(kind => kinds[kind])) {
    const givenUp = queue.getJobs().find(job => job.id === name && job.failed);
    if (givenUp) queue.requeueJob(givenUp);
    else queue.addJob(name, name);
  }
  void queue.start();
}

/** In milliseconds. They grow, because each try may upload a large file again. */
const PAUSES = [60_000, 300_000, 1_800_000];
/** By the id of what has failed. */
const pausesTaken = new Map<string, number>();
const pausing = new Set<string>();

/** Queues one job per kind, unless it is already waiting or running. A given-up job is requeued. */
export function queueResendJobs(kinds: Resends = resends) {
  pausesTaken.clear();
  queueJobs(kinds);
}

/**
 * Call it when sending has failed. On a bad line the socket can stay connected, and its next registration may be hours
 * away, so what may succeed later is sent again a few times before that. With its `id`, a text doesn't wait for the long
 * pauses of a video that has failed before it.
 */
export function resendLater(error: unknown, id = '') {
  const taken = pausesTaken.get(id) ?? 0;
  if (pausing.has(id) || taken === PAUSES.length || !mayPass(error)) return;
  pausesTaken.set(id, taken + 1);
  pausing.add(id);
  const isWanted = latest();
  setTimeout(() => {
    pausing.delete(id);
    if (isWanted()) queueJobs(resends);
  }, PAUSES[taken]);
}
