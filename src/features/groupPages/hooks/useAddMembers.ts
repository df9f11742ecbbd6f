import { goBack } from '@/core/navigation/navigation';
import type { MemberRecord } from '@/core/network/answers/groups';
import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';

/** The group's `members` are those of the day it was first stored. This keeps the ones who still are, as they are now. */
async function stillMembers(group: DraftGroup | undefined): Promise<MemberRecord[]> {
  if (!group?.members) return [];
  const shownIds = group.members.map(({ profile_id, member_id }) => profile_id || member_id);
  const rows = new Map((await getChatStore2().getGroupMemberByIds(group.id, shownIds)).map(row => [row.id, row]));
  return group.members.flatMap(member => {
    const row = rows.get(member.id);
    if (!row?.is_active) return [];
    const { is_active, role, latest_seen, latest_received, friend_ship } = row;
    return { ...member, is_active, role, latest_seen, latest_received, friend_ship };
  });
}

/** Goes back once the members are added. A failure is shown. */
async function addMembers(request: { group_id: string; members: readonly string[] }, group?: DraftGroup) {
  await underOverlay(
    () => chatApi.addMember(request),
    async answer => {
      // The whole list is written because the group's picture is made from it.
      const members = [...(await stillMembers(group)), ...answer.members];
      void getChatStore2().createOrUpdateGroups([{ id: request.group_id, members, display_name: group?.display_name }]);
      goBack();
    },
  );
}

export const useAddMembers = () => ({ addMembers });
