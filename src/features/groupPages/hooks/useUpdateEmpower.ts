/*
 * Turns a wanted role into the requests that lead to it: isolating, ending an isolation, promoting
 * or demoting. The stored role changes only after the server has accepted a promotion or demotion,
 * and `isWanted` is asked again between the steps.
 */
import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { GroupMemberRole } from '@/features/chat/constants/groupTypes';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { setIsolation } from '../data/isolation';
import { isIsolated } from '../functions/memberActions';

interface Member {
  member_id: string;
  role?: string | null;
  is_isolated?: boolean | null;
}

async function changeRole(group_id: string, member: Member, role: GroupMemberRole, isWanted: () => boolean) {
  const user_id = member.member_id;
  if (role === GroupMemberRole.ISOLATED) {
    await setIsolation({ group_id, user_id, is_isolated: true }, isWanted);
    return;
  }
  // Ending the isolation brings back the earlier role. Promoting a member from there would make them an admin.
  const current = isIsolated(member) ? await setIsolation({ group_id, user_id, is_isolated: false }, isWanted) : member;
  // Compares with the role after the isolation has ended. If an isolated admin should become a
  // member, the answer says ADMIN, so a demotion follows. If it says MEMBER, nothing is left to
  // do.
  if (role === (current.role ?? member.role) || !isWanted()) return;
  const isDemotion = current.role === GroupMemberRole.ADMIN && role === GroupMemberRole.MEMBER;
  await (isDemotion ? chatApi.demoteMember : chatApi.promoteMember)({ group_id, members: [user_id] });
  if (isWanted()) await getChatStore2().updateGroupMemberRole(group_id, user_id, role);
}

/** Gives a member another role, or isolates them. A failure is shown. */
async function updateEmpower(group: { id: string }, member: Member, role: GroupMemberRole): Promise<void> {
  await underOverlay(isWanted => changeRole(group.id, member, role, isWanted));
}

export const useUpdateEmpower = () => ({ updateEmpower });
