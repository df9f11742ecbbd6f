import { StyleSheet } from 'react-native';
import type { GroupModel } from '@/core/storage/tables/groups';
import { DraggableList } from '@/core/ui/drag/DraggableList';
import { MyDivider } from '@/core/ui/layout/dividers';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { EventType } from '@/core/ui/tabs/eventType';
import { myEmitter } from '@/core/utils/emitter';
import { FolderTabType } from '@/features/chat/constants/folders';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { useGroups } from '@/features/chat/hooks/useGroups';
import { useGroupDrop } from '../hooks/useGroupDrop';
import { countFaces } from './AvatarGroup';
import { EmptyFolder } from './EmptyFolder';
import { GroupChatItem } from './GroupChatItem';
import { getRowHeight } from './GroupListItem';
import { OptionsArea } from './OptionsArea';

const withoutDragging = new Set<string>([FolderTabType.FRIEND, FolderTabType.CREATE_CHANNEL, FolderTabType.OPEN_CHAT]);

const openChat = (group: GroupModel) => void navigateToChat({ groupId: group.id, group });

/** A row is recycled only for one with as many faces, so that scrolling doesn't mount avatars. */
const getRowType = (group: GroupModel) => countFaces(group);

/** The chats of one folder. A long press opens a chat's options, and dragging pins it. */
export function PagerViewGroupList({ folderId }: { folderId: string }) {
  const { groups, isLoading, setGroupList } = useGroups({ folderId, needSortByPinned: true });
  const drop = useGroupDrop(folderId, setGroupList);
  const canDrag = !withoutDragging.has(folderId);
  if (isLoading) return <HomeLoading />;
  return (
    <DraggableList
      data={groups}
      keyExtractor={({ id }) => id}
      getItemHeight={getRowHeight}
      getItemType={getRowType}
      decelerationRate={0.9}
      empty={<EmptyFolder folderId={folderId} />}
      onDragBegin={() => myEmitter.emit(EventType.PREVENT_SWIPE, {})}
      onDragEnd={result => {
        myEmitter.emit(EventType.ALLOW_SWIPE, {});
        drop(result);
      }}
      renderItem={({ item, drag, isActive }) => (
        <OptionsArea onOpen={canDrag ? drag : undefined}>
          <GroupChatItem
            groupId={item.id}
            group={item}
            isDragging={isActive}
            onItemChatListPress={openChat}
            onItemChatListLongPress={canDrag ? drag : undefined}
          />
          {!isActive && <MyDivider style={styles.divider} />}
        </OptionsArea>
      )}
    />
  );
}

const styles = StyleSheet.create({
  // It lies over the row, so that the row's height is all that dragging has to know.
  divider: { position: 'absolute', left: 0, right: 0, bottom: 0 },
});
