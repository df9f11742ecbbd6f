import { expect, test, vi } from 'vitest';
import queue from './queue';
import { registerJobQueue } from './registerJobQueue';
import { JobQueueType, queueResendJobs, registerResends } from './resendJobs';

test('each registration queues each kind once, also a kind that failed before', async () => {
  const kinds = Object.values(JobQueueType);
  const sendFailMessage = vi.fn(async () => {}).mockRejectedValueOnce(new Error('the database was locked'));
  registerResends(Object.fromEntries(kinds.map(kind => [kind, async () => {}])));
  registerResends({ HANDLE_SEND_FAILED_MESSAGES: sendFailMessage });
  registerJobQueue();

  queueResendJobs();
  queueResendJobs();
  expect(queue.getJobs().map(({ id }) => id)).toEqual(kinds);
  await vi.waitUntil(() => !queue.isRunning);
  expect(queue.getJobs().map(({ id }) => id)).toEqual([JobQueueType.HANDLE_SEND_FAILED_MESSAGES]);

  queueResendJobs();
  await vi.waitUntil(() => !queue.isRunning);
  expect(sendFailMessage).toHaveBeenCalledTimes(2);
  expect(queue.getJobs()).toEqual([]);
});
