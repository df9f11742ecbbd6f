/*
 * Wraps the plain row in a touchable and turns its presses into callbacks: a press hands over the
 * whole group, a long press only the id.
 */
import type { GroupModel } from '@/core/storage/tables/groups';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { GroupListItem, type GroupListItemProps } from './GroupListItem';

interface GroupChatItemProps extends Omit<GroupListItemProps, 'message' | 'isSearchMessage'> {
  groupId: string;
  onItemChatListPress?: (group: GroupModel) => void;
  onItemChatListLongPress?: (groupId: string) => void;
}

/** A chat in a list. */
export function GroupChatItem(props: GroupChatItemProps) {
  // Without a long-press handler the touchable gets undefined, not a function that does nothing.
  // The press handler is optional too, but is checked only when the press comes.
  const { groupId, group, isDragging, textSearch, isSearchGroup, onItemChatListPress, onItemChatListLongPress } = props;
  return (
    <MyTouchableOpacity
      onPress={() => onItemChatListPress?.(group)}
      onLongPress={onItemChatListLongPress && (() => onItemChatListLongPress(groupId))}
    >
      <GroupListItem group={group} isDragging={isDragging} textSearch={textSearch} isSearchGroup={isSearchGroup} />
    </MyTouchableOpacity>
  );
}
