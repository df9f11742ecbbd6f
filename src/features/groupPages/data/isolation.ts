import type { MemberRecord } from '@/core/network/answers/groups';
import type { IsolationRequest } from '@/core/network/services/chat';
import { chatApi } from '@/core/network/services/registry';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';

/** Sets or clears a member's isolation, and stores and returns the member. Throws if the request fails. */
export async function setIsolation(request: IsolationRequest, isWanted: () => boolean): Promise<MemberRecord> {
  const { member } = await chatApi.updateIsolatedMember(request);
  if (isWanted()) await getChatStore2().createOrUpdateMember([{ ...member, group_id: request.group_id }]);
  return member;
}
