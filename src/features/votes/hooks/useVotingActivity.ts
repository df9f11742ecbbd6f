import { chatApi } from '@/core/network/services/registry';
import { groupByVoter } from '../functions/votersByMember';
import { useAnswer } from './useAnswer';

// Each list is undefined while it is fetched, and empty after a failure.

export function useFetchMembersOverview(eventId: string) {
  const { answer, failure } = useAnswer(eventId, event_id => chatApi.fetchMembersOverview({ event_id }));
  return { membersOverview: failure ? [] : answer?.polls };
}

export function useFetchMembersVoted(eventId: string) {
  const { answer, failure, fetchAgain } = useAnswer(eventId, event_id => chatApi.fetchMembersVoted({ event_id }));
  return { membersVoted: failure ? [] : answer && groupByVoter(answer.polls), fetchMembersVoted: fetchAgain };
}

export function useFetchMembersUnvoted(eventId: string) {
  const { answer, failure } = useAnswer(eventId, event_id => chatApi.fetchMembersUnvoted({ event_id }));
  return { membersUnvoted: failure ? [] : answer?.members };
}
