import { getInt } from '@/core/utils/values';
import { GroupFolderStatus } from '../../constants/folders';
import { isSupportFolderGroup } from '../../functions/groupKind';
import { isAppSupportGroup } from '../../functions/supportChats';
import { getChatStore } from '../store/chatStore';
import { selectGroupFolder, type ChatState } from '../store/chatStoreState';

export interface CountedGroup {
  group_type?: string | null;
  parent_id?: string | null;
  latest_seen?: number | null;
  current_message_id?: number | null;
}

function isOutOfUse(group: CountedGroup, folders: Pick<ChatState, 'groupFolders'>) {
  if (!isSupportFolderGroup(group)) return false;
  const folder = selectGroupFolder(folders as ChatState, group.parent_id);
  return !folder || folder.status === GroupFolderStatus.DELETED;
}

/** The chat's unread count: the difference of two message numbers, which can be negative. Muted chats count too. */
export function getBadgeCountOfGroup(
  group: CountedGroup | null | undefined,
  folders: Pick<ChatState, 'groupFolders'> = getChatStore(),
): number {
  if (!group || isAppSupportGroup(group.group_type) || isOutOfUse(group, folders)) return 0;
  const seen = getInt(group.latest_seen);
  return seen < 0 ? 0 : getInt(group.current_message_id) - seen;
}

export const getBadgeCountOfGroupList = (
  groups: readonly CountedGroup[] | null | undefined,
  folders?: Pick<ChatState, 'groupFolders'>,
) => (groups ?? []).reduce((sum, group) => sum + Math.max(0, getBadgeCountOfGroup(group, folders)), 0);
