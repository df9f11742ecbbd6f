/*
 * Reads who has and who hasn't voted, in three hooks that each use their own `useAnswer` with the
 * vote's id as the key. No options are given, so there is no loading overlay, and a failed
 * `fetchAgain` shows its error.
 */
import { chatApi } from '@/core/network/services/registry';
import { groupByVoter } from '../functions/votersByMember';
import { useAnswer } from './useAnswer';

// Each list is undefined until it has been fetched.

export function useFetchMembersOverview(eventId: string) {
  const { answer, ...request } = useAnswer(eventId, event_id => chatApi.fetchMembersOverview({ event_id }));
  return { membersOverview: answer?.polls, ...request };
}

export function useFetchMembersVoted(eventId: string) {
  const { answer, ...request } = useAnswer(eventId, event_id => chatApi.fetchMembersVoted({ event_id }));
  return { membersVoted: answer && groupByVoter(answer.polls), fetchMembersVoted: request.fetchAgain, ...request };
}

export function useFetchMembersUnvoted(eventId: string) {
  const { answer, ...request } = useAnswer(eventId, event_id => chatApi.fetchMembersUnvoted({ event_id }));
  return { membersUnvoted: answer?.members, ...request };
}
