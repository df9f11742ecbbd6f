import { act } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import type { Vote } from '@/core/network/answers/votes';
import { mountHook } from '@tests/helpers/mount';
import { useVoteEnds } from './useVoteEnds';

afterEach(() => void vi.useRealTimers());

test('a list of votes asks for the end of one until the server, whose clock is behind, has seen it', async () => {
  vi.useFakeTimers({ now: new Date('2030-05-01T09:58:30Z') });
  const passMinute = () => act(() => vi.advanceTimersByTimeAsync(60_000));
  const ask = vi.fn();
  const vote = { id: 'v', polls: [], poll_status: 'OPEN', close_time: '2030-05-01T09:59:59Z' } as unknown as Vote;
  const { update } = await mountHook(useVoteEnds, [vote], ask);
  await passMinute();
  expect(ask).not.toHaveBeenCalled();
  await passMinute();
  await passMinute();
  expect(ask).toHaveBeenCalledTimes(2);
  await update([{ ...vote, poll_status: 'CLOSED' } as Vote], ask);
  await passMinute();
  expect(ask).toHaveBeenCalledTimes(2);
});
