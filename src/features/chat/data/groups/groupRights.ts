import { getUid } from '@/core/storage/signInKeys';
import { GroupType } from '../../constants/groupTypes';
import { getMemoFolderId, isGroupMySelf, isOpenChatGroup, isOwnerChannelInGroup } from '../../functions/groupKind';
import { getMyGroupMemberId, isMemberOwner } from '../../functions/memberRoles';
import { getChatStore2 } from '../store/databaseChatStore';

interface Group {
  id: string;
  group_type?: string | null;
  parent_id?: string | null;
  data?: unknown;
}

export async function isGroupOwner(group: Group | null | undefined): Promise<boolean> {
  if (!group) return false;
  const memberId = isOpenChatGroup(group) ? getMyGroupMemberId(group.id) : getUid();
  const [member] = memberId ? await getChatStore2().getGroupMember(group.id, memberId) : [];
  return !!member?.is_active && isMemberOwner(member.role);
}

export async function isGroupCanDelete(group: Group | null | undefined): Promise<boolean> {
  if (!group) return false;
  const isOwner = await isGroupOwner(group);
  switch (group.group_type) {
    case GroupType.PERSONAL:
      return false;
    case GroupType.MYSELF:
      return isOwner || !group.parent_id?.includes(getMemoFolderId(getUid() ?? ''));
    case GroupType.SUPPORT_FOLDER:
      return !isOwnerChannelInGroup(group);
    default:
      return isOwner;
  }
}

export function isGroupCanLeave(group: Group | null | undefined): boolean {
  if (!group || isGroupMySelf(group)) return false;
  switch (group.group_type) {
    case GroupType.CALENDAR_EVENT:
    case GroupType.MYSELF:
      return false;
    case GroupType.SUPPORT_FOLDER:
      return !isOwnerChannelInGroup(group);
    default:
      return true;
  }
}

/** Always true: the server refuses messages from those who may not write. */
export const isGroupCanChat = (_group?: unknown) => true;
