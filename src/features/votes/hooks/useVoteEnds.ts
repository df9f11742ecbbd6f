import { useState } from 'react';
import type { Vote } from '@/core/network/answers/votes';
import { getMilliseconds } from '@/core/utils/dates';
import { useByClock } from '@/core/utils/hooks/useClock';
import { PollStatus } from '@/features/messages/constants/poll';

const MINUTE = 60_000;

/** The last time to ask about an open vote: when it ended by the device's clock, and then 1, 3, 7, 15 ... minutes later. */
function lastTimeToAsk({ poll_status, close_time }: Vote): number {
  const end = getMilliseconds(close_time);
  const passed = (Date.now() - end) / MINUTE;
  if (poll_status === PollStatus.CLOSED || !end || passed < 0) return 0;
  return end + (2 ** Math.floor(Math.log2(passed + 1)) - 1) * MINUTE;
}

/**
 * For `useNews`: changes when it is time to ask whether a vote has ended. Only the server says so, and its clock may be
 * behind this one. Undefined until there are votes.
 */
export function useVoteEnds(votes: readonly Vote[] | undefined): number | undefined {
  const last = useByClock(() => votes && Math.max(0, ...votes.map(lastTimeToAsk)));
  const [highest, setHighest] = useState(last);
  // It stays when the vote is closed: the answer that says so is no reason to ask again.
  if (last !== undefined && last > (highest ?? -1)) setHighest(last);
  return highest;
}
