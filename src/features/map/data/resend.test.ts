/*
 * Gives `sendFailMapPostList` a store with two pending posts and a sender that writes to a shared
 * log, then compares the log with the expected order. A second call gets a store that throws.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { sendFailMapPostList } from './resend';

/** Lets other pending work run. */
const pause = () => new Promise(resolve => setImmediate(resolve));
let log: string[];
beforeEach(() => {
  log = [];
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

test('all pending map posts go at once, and no failure among them fails the job', async () => {
  await sendFailMapPostList({
    getMapStore: () => ({ pendingMapPost: { a: { id: 'a' }, b: { id: 'b' } } }),
    async sendMapPost(post: { id: string }) {
      log.push(`${post.id} begins`);
      await pause();
      if (post.id === 'a') throw new Error('refused');
      log.push(`${post.id} ends`);
    },
  });
  // `a` throws before its second entry, so it has a beginning but no end.
  expect(log).toEqual(['a begins', 'b begins', 'b ends']);

  const getMapStore = () => {
    throw new Error('not readable');
  };
  await expect(sendFailMapPostList({ getMapStore, sendMapPost: async () => {} })).resolves.toBeUndefined();
});
