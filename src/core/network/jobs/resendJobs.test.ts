/*
 * Tests the queueing of resend jobs and the growing pauses after a failure. Both tests use the
 * app's shared queue and the module's `resends`, so the functions registered in the first are
 * still there in the second unless replaced.
 */
import { expect, test, vi } from 'vitest';
import { brokenFailure, RequestFailure } from '../failure';
import queue from './queue';
import { registerJobQueue } from './registerJobQueue';
import { JobQueueType, queueResendJobs, registerResends, resendLater } from './resendJobs';

test('each registration queues each kind once, also a kind that failed before', async () => {
  const kinds = Object.values(JobQueueType);
  const sendFailMessage = vi.fn(async () => {}).mockRejectedValueOnce(new Error('the database was locked'));
  registerResends(Object.fromEntries(kinds.map(kind => [kind, async () => {}])));
  // Replaces the function of this one kind; the others keep theirs.
  registerResends({ HANDLE_SEND_FAILED_MESSAGES: sendFailMessage });
  registerJobQueue();

  queueResendJobs();
  queueResendJobs();
  expect(queue.getJobs().map(({ id }) => id)).toEqual(kinds);
  await vi.waitUntil(() => !queue.isRunning);
  // With no `attempts` given, one failure gives the job up and it stays stored, while jobs that
  // succeed are removed.
  expect(queue.getJobs().map(({ id }) => id)).toEqual([JobQueueType.HANDLE_SEND_FAILED_MESSAGES]);

  queueResendJobs();
  await vi.waitUntil(() => !queue.isRunning);
  expect(sendFailMessage).toHaveBeenCalledTimes(2);
  expect(queue.getJobs()).toEqual([]);
});

test('on a bad line, what failed is sent again a few times, and what was refused is not', async () => {
  vi.useFakeTimers();
  const send = vi.fn(async () => resendLater(brokenFailure('timeout')));
  registerResends({ HANDLE_SEND_FAILED_MESSAGES: send });
  // The earlier worker holds the old function, so it has to be replaced as well.
  registerJobQueue();
  resendLater(new RequestFailure('refused', { code: 400 }));
  await vi.advanceTimersByTimeAsync(120_000);
  expect(send).not.toHaveBeenCalled();

  resendLater(brokenFailure('timeout'));
  // Ignored, since a pause for the same id is already going on.
  resendLater(brokenFailure('timeout'));
  await vi.advanceTimersByTimeAsync(120_000);
  expect(send).toHaveBeenCalledOnce();
  // A text that fails during the second pause goes out before that ends.
  resendLater(brokenFailure('timeout'), 'a text');
  await vi.advanceTimersByTimeAsync(120_000);
  expect(send).toHaveBeenCalledTimes(2);
  // The second pause ends after 300 s and the third 1,800 s later, giving calls 3 and 4. After
  // that the three pauses are used up for the empty id, and a new id starts again at 60 s.
  await vi.advanceTimersByTimeAsync(24 * 3_600_000);
  expect(send).toHaveBeenCalledTimes(4);
  resendLater(brokenFailure('timeout'), 'tomorrow’s text');
  await vi.advanceTimersByTimeAsync(120_000);
  expect(send).toHaveBeenCalledTimes(5);
  vi.useRealTimers();
});
