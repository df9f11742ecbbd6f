import type { Poll } from '@/core/network/answers/votes';
import type { PollSelection } from '@/core/network/services/postRequests';

export type Selection = readonly PollSelection[];

const selectionOf = (polls: readonly Poll[], idsIn: (poll: Poll) => string[]): Selection =>
  polls.map(poll => ({ poll_id: poll.id, option_ids: idsIn(poll) })).filter(({ option_ids }) => option_ids.length > 0);

export const isChosen = (selection: Selection, pollId: string, optionId: string) =>
  selection.some(({ poll_id, option_ids }) => poll_id === pollId && option_ids.includes(optionId));

/** The person's choice as the server has it. */
export const getStoredSelection = (polls: readonly Poll[]) =>
  selectionOf(polls, ({ options }) => options.filter(option => option.has_voted).map(({ id }) => id));

/**
 * The selection in the vote's own order, so that equal choices compare equal. Options that an edit of the vote has
 * removed are left out.
 */
export const inVoteOrder = (polls: readonly Poll[], selection: Selection) =>
  selectionOf(polls, poll => poll.options.map(({ id }) => id).filter(id => isChosen(selection, poll.id, id)));

export function toggleOption(selection: Selection, poll: Poll, optionId: string): Selection {
  const chosen = selection.find(({ poll_id }) => poll_id === poll.id)?.option_ids ?? [];
  const others = poll.settings?.allow_multiple_choices ? chosen.filter(id => id !== optionId) : [];
  const option_ids = chosen.includes(optionId) ? others : [...others, optionId];
  return [...selection.filter(({ poll_id }) => poll_id !== poll.id), { poll_id: poll.id, option_ids }];
}
