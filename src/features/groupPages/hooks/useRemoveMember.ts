import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { fetchGroupById } from '@/features/chat/data/groups/observeGroups';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { getGroupMemberId } from '@/features/chat/functions/memberRoles';

async function forgetMembers(groupId: string, memberIds: readonly string[]) {
  const store = getChatStore2();
  // The row of a member who takes part under a profile may be named after the account.
  const [rows, group] = await Promise.all([
    store.getGroupMemberByIds(groupId, memberIds),
    fetchGroupById(groupId).catch(() => undefined),
  ]);
  await store.deleteMemberGroup([...rows.map(({ id }) => id), ...memberIds.map(id => getGroupMemberId(groupId, id))]);
  // The server's announcement may have come first. The count doesn't include those whom it has made inactive.
  const counted = rows.filter(({ is_active }) => is_active).length;
  if (!group || counted === 0) return;
  await store.createOrUpdateGroups([{ id: groupId, total_members: Math.max((group.total_members ?? 0) - counted, 0) }]);
}

async function removeMember(group: { id: string }, members: readonly string[]): Promise<void> {
  await underOverlay(
    () => chatApi.removeMember({ group_id: group.id, members }),
    () => forgetMembers(group.id, members),
  );
}

export const useRemoveMember = () => ({ removeMember });
