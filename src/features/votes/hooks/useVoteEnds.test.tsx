/*
 * Counts, under a fake clock, how often `useVoteEnds` changes for one vote that is first open and
 * then closed.
 */
import { act } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import type { Vote } from '@/core/network/answers/votes';
import { mountHook } from '@tests/helpers/mount';
import { useVoteEnds } from './useVoteEnds';

afterEach(() => void vi.useRealTimers());

test('whether a vote has ended is asked ever more seldom, and no more once the server has said so', async () => {
  vi.useFakeTimers({ now: new Date('2030-05-01T09:58:30Z') });
  const vote = { id: 'v', polls: [], poll_status: 'OPEN', close_time: '2030-05-01T09:59:59Z' } as unknown as Vote;
  const { current, update } = await mountHook(useVoteEnds, [vote]);
  // Looks once a minute and leaves out the value at the start.
  const timesIn = async (minutes: number) => {
    const seen = new Set([current()]);
    for (let passed = 0; passed < minutes; passed += 1) {
      await act(() => vi.advanceTimersByTimeAsync(60_000));
      seen.add(current());
    }
    return seen.size - 1;
  };
  expect(await timesIn(1)).toBe(0);
  // The steps come 0 and 1, then 3, 7, 15 and 31, then 63 minutes after the closing time.
  expect([await timesIn(2), await timesIn(60), await timesIn(60)]).toEqual([2, 4, 1]);
  await update([{ ...vote, poll_status: 'CLOSED' } as Vote]);
  expect(await timesIn(600)).toBe(0);
});
