import type { GroupModel } from '@/core/storage/tables/groups';
import type { DragEnd } from '@/core/ui/drag/useDrag';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useRequirePinCode } from '@/features/account/hooks/useRequirePinCode';
import { FolderTabType } from '@/features/chat/constants/folders';
import { isGroupCanDelete, isGroupCanLeave } from '@/features/chat/data/groups/groupRights';
import { isGroupMySelf, isOwnerChannelInGroup } from '@/features/chat/functions/groupKind';
import { isGroupShowNoti, isGroupShowPin } from '@/features/chat/functions/groupMarks';
import { getChatGroupOptionData } from '../components/getChatGroupOptionData';
import { pinListedGroup, runGroupOption, type ListedGroup } from '../data/groupOptions';

/** Handles the end of a drag in a list of chats: a moved chat is pinned there, one that stayed opens its options. */
export function useGroupDrop(folderId: string, setGroupList: (groups: readonly GroupModel[]) => void) {
  const theme = useTheme();
  const requirePinCode = useRequirePinCode();

  async function openOptions(listed: ListedGroup) {
    const { group } = listed;
    const ownsFolder = isOwnerChannelInGroup(group);
    const canDelete = folderId !== FolderTabType.OPEN_CHAT && (await isGroupCanDelete(group));
    openActionSheet({
      datas: getChatGroupOptionData(
        isGroupShowPin(group),
        isGroupShowNoti(group),
        isGroupCanLeave(group),
        theme,
        isGroupMySelf(group),
        !!group.is_lock,
        canDelete,
        ownsFolder,
        ownsFolder,
      ),
      onPress: entry => entry && runGroupOption(entry.id, listed, requirePinCode),
    });
  }

  return (drop?: DragEnd<GroupModel>) => {
    const group = drop?.data[drop.to];
    if (!drop || !group) return;
    const listed = { group, index: drop.to, groups: drop.data, folderId };
    if (drop.from === drop.to) return void openOptions(listed);
    setGroupList(drop.data);
    void pinListedGroup(listed);
  };
}
