import { isGroupShowPin } from '@/features/chat/functions/groupMarks';

/** The pins of a list after one chat has got a new position. The other pinned chats are held where they are shown. */
export const makePinDataList = (
  groupId: string,
  position: number,
  groups: readonly { id: string; pinned?: number | null }[],
) =>
  groups.flatMap((group, index) => {
    if (group.id === groupId) return { group_id: groupId, position };
    return isGroupShowPin(group) ? { group_id: group.id, position: index } : [];
  });
