import { useState } from 'react';
import type { Poll } from '@/core/network/answers/votes';
import { isDeepEqual } from '@/core/utils/values';
import { getStoredSelection, inVoteOrder, toggleOption } from '../functions/selection';

/** The person's ticks. A fetch replaces them only if their choice on the server has changed, not after a like. */
export function useSelection(polls: readonly Poll[]) {
  const stored = getStoredSelection(polls);
  const [state, setState] = useState({ initial: stored, ticks: stored });
  if (!isDeepEqual(state.initial, stored)) setState({ initial: stored, ticks: stored });
  const selection = inVoteOrder(polls, state.ticks);
  return {
    selection,
    hasVoted: stored.length > 0,
    /** Every poll needs a choice, and something must differ from the stored one. */
    canVote: selection.length === polls.length && !isDeepEqual(selection, stored),
    toggle: (poll: Poll, optionId: string) =>
      setState(now => ({ ...now, ticks: toggleOption(now.ticks, poll, optionId) })),
  };
}
