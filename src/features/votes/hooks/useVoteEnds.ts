import { useEffect, useEffectEvent } from 'react';
import type { Vote } from '@/core/network/answers/votes';
import { isAfter } from '@/core/utils/dates';
import { useByClock } from '@/core/utils/hooks/useClock';
import { PollStatus } from '@/features/messages/constants/poll';

const MINUTE = 60_000;

const isDue = ({ poll_status, close_time }: Vote) =>
  poll_status !== PollStatus.CLOSED && !!close_time && isAfter(close_time);

/** Only the server says that a vote has ended. Its clock may be behind this one, so it is asked each minute until it does. */
export function useVoteEnds(votes: readonly Vote[] | undefined, ask: () => void) {
  const dueAt = useByClock(() => (votes?.some(isDue) ? Math.floor(Date.now() / MINUTE) : 0));
  const askNow = useEffectEvent(ask);
  useEffect(() => {
    if (dueAt > 0) askNow();
  }, [dueAt]);
}
