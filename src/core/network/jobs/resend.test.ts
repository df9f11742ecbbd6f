/*
 * Checks how the resend functions order, isolate and repeat their work, using stubs handed to
 * `registerFeatureWork`. The stubs write to the shared `log`, which is emptied before each test,
 * and the order of its entries shows what overlapped and what waited. Several stubs pause halfway
 * so that other work gets a chance to run in between.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { nextGeneration } from '@/core/utils/generation';
import { registerFeatureWork } from '../featureWork';
import queue from './queue';
import { registerJobQueue } from './registerJobQueue';
import { sendFailMapPostList, sendFailMessage, sendFailTaskEventVererizi, sendFailUploadAlbums } from './resend';
import { JobQueueType, queueResendJobs } from './resendJobs';

/** Lets everything else go on that can. */
const pause = () => new Promise(resolve => setImmediate(resolve));
let log: string[];
beforeEach(() => {
  log = [];
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

/**
 * The two groups are interleaved, so `a2` has to wait for `a1` but not for `b1`.
 */
const failedMessages = [
  { id: 'a1', group_id: '1' },
  { id: 'b1', group_id: '2' },
  { id: 'a2', group_id: '1' },
];

test('a group gets its messages in order, even past one that fails; groups do not wait for each other', async () => {
  registerFeatureWork({
    findFailedMessages: async () => failedMessages,
    async submitMessage(message: { id: string }) {
      log.push(`${message.id} begins`);
      await pause();
      // The second pause makes `a1` end after `b1`, which shows that the groups overlap. `a2`
      // still begins only after `a1` has failed.
      if (message.id === 'a1') await pause();
      log.push(`${message.id} ends`);
      if (message.id === 'a1') throw new Error('refused');
    },
  });
  await sendFailMessage();
  expect(log).toEqual(['a1 begins', 'b1 begins', 'b1 ends', 'a1 ends', 'a2 begins', 'a2 ends']);
});

test('who signs out meanwhile sends nothing more', async () => {
  registerFeatureWork({
    findFailedMessages: async () => failedMessages,
    async submitMessage(message: { id: string }) {
      log.push(message.id);
      await pause();
      // By now `a1` and `b1` have both begun. The change of generation is noticed before the next
      // message of a group, so `a2` is never submitted.
      nextGeneration();
    },
  });
  await sendFailMessage();
  expect(log).toEqual(['a1', 'b1']);
});

test('every pending album upload is started', async () => {
  const albumOf = (...ids: string[]) => ({ allIds: ids, byId: Object.fromEntries(ids.map(id => [id, { id }])) });
  registerFeatureWork({
    // Uploads are nested by group, then by album. Both levels are flattened, and each album's
    // `allIds` sets the order.
    getUploadAlbums: () => ({ 1: { 10: albumOf('x', 'y') }, 2: { 20: albumOf('z') } }),
    submitUploadAlbums: async (upload: { id: string }) => void log.push(upload.id),
  });
  await sendFailUploadAlbums();
  expect(log).toEqual(['x', 'y', 'z']);
});

test('all pending map posts go at once, and no failure among them fails the job', async () => {
  registerFeatureWork({
    getMapStore: () => ({ pendingMapPost: { a: { id: 'a' }, b: { id: 'b' } } }),
    async sendMapPost(post: { id: string }) {
      log.push(`${post.id} begins`);
      await pause();
      if (post.id === 'a') throw new Error('refused');
      log.push(`${post.id} ends`);
    },
  });
  await sendFailMapPostList();
  // Both begin before either ends, and the rejection of `a` is caught on its own, so `b` still
  // finishes.
  expect(log).toEqual(['a begins', 'b begins', 'b ends']);

  // Here the store itself throws, before there is any post to send. The outer `quietly` in
  // `sendFailMapPostList` catches that too.
  registerFeatureWork({
    getMapStore() {
      throw new Error('not readable');
    },
  });
  await expect(sendFailMapPostList()).resolves.toBeUndefined();
});

test('a planner item is made once, though its row could not be deleted, and one that fails stays', async () => {
  let canDelete = false;
  let rows = ['t1', 'fails', 't2'];
  registerFeatureWork({
    findAllTasksParentOfflineInDb: async () => rows.map(id => ({ id })),
    // The row with a null id must be dropped before the deletion, so the log shows `t1,t1 child`
    // and no third entry.
    findAllTasksAndChildOfflineInDb: async id => [{ id }, { id: `${id} child` }, { id: null }],
    getRequestFromTaskModel: (items: { id: string }[]) => items.map(({ id }) => ({ title: id, images: [id] })),
    requestCreateOrUpdateEvent: async (
      request: { title: string; images?: unknown },
      _,
      images,
      isUpdate,
      showsLoading,
    ) => {
      log.push(`create ${request.title}`);
      // A mismatch throws into `quietly`, which swallows it. For `t1` and `t2` it still shows, as
      // a missing delete entry in the log.
      expect([images, isUpdate, showsLoading]).toEqual([[request.title], false, false]);
      // False means that the item wasn't made, so its rows must not be deleted.
      return request.title !== 'fails';
    },
    async deleteCalendarTasks(ids) {
      log.push(`delete ${ids}`);
      if (canDelete) rows = rows.filter(id => !ids.includes(id));
      return canDelete;
    },
  });
  await sendFailTaskEventVererizi();
  expect(log).toEqual(['create t1', 'delete t1,t1 child', 'create fails', 'create t2', 'delete t2,t2 child']);

  // The ids of `t1` and `t2` were remembered after the first call because their deletion returned
  // false. This call therefore skips their creation and only deletes, while `fails` is tried from
  // the start.
  log = [];
  canDelete = true;
  await sendFailTaskEventVererizi();
  expect(log).toEqual(['delete t1,t1 child', 'create fails', 'delete t2,t2 child']);
  expect(rows).toEqual(['fails']);
});

test('each registration queues each kind once, also a kind that failed before', async () => {
  // The empty slice keeps the element type for the stub while leaving nothing to send.
  const findFailedMessages = vi.fn(async () => failedMessages.slice(0, 0));
  findFailedMessages.mockRejectedValueOnce(new Error('the database was locked'));
  registerFeatureWork({ findFailedMessages });
  registerJobQueue();

  queueResendJobs();
  queueResendJobs();
  expect(queue.getJobs().map(({ id }) => id)).toEqual(Object.values(JobQueueType));
  await vi.waitUntil(() => !queue.isRunning);
  expect(queue.getJobs().map(({ id }) => id)).toEqual([JobQueueType.HANDLE_SEND_FAILED_MESSAGES]);

  queueResendJobs();
  await vi.waitUntil(() => !queue.isRunning);
  expect(findFailedMessages).toHaveBeenCalledTimes(2);
  expect(queue.getJobs()).toEqual([]);
});
