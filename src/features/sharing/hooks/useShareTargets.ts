import { useState } from 'react';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { FolderTabType } from '@/features/chat/constants/folders';
import { GroupType } from '@/features/chat/constants/groupTypes';
import { fetchFolderList } from '@/features/chat/data/folders/fetchFolders';
import { makeDraftPersonGroup } from '@/features/chat/functions/draftGroups';
import { useGroupFolders } from '@/features/chat/hooks/useGroupFolders';
import { useGroups } from '@/features/chat/hooks/useGroups';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { toggleTarget, type ShareTarget } from '../functions/sharedCopies';

interface Start {
  tabId?: string;
  selection?: readonly ShareTarget[];
}

/** The tabs, the targets of the selected one, and those that are picked, in the order in which they were picked. */
export function useShareTargets(start: Start, textSearch = '') {
  const { tabFolders: tabs, folders } = useGroupFolders(true);
  // A device on which the list of chats was never opened has no folders yet.
  useDidMount(() => void (folders.length === 0 && fetchFolderList()));
  const [tabId, setTabId] = useState(start.tabId ?? FolderTabType.FRIEND);
  const [selection, setSelection] = useState(start.selection ?? []);
  const { friends, isRead } = useFriendList(true, textSearch);
  // Every open chat can be sent to, whether or not the back-end counts the person as its staff.
  const inTab = tabId === FolderTabType.OPEN_CHAT ? { group_type: GroupType.OPEN_CHAT } : { folderId: tabId };
  const { groups, isLoading } = useGroups({ ...inTab, textSearch, needSortByPinned: true });

  const isFriendsTab = tabId === FolderTabType.FRIEND;
  const targets: readonly ShareTarget[] = isFriendsTab ? friends.map(makeDraftPersonGroup) : groups;
  return {
    tabs,
    tabId,
    isMemoTab: tabId === FolderTabType.CHANNEL_INDEX,
    targets,
    isRead: isFriendsTab ? isRead : !isLoading,
    selection,
    toggle: (target: ShareTarget) => setSelection(picked => toggleTarget(picked, target)),
    clear: () => setSelection([]),
    selectTab(id: string | number) {
      if (id !== tabId) setSelection([]);
      setTabId(String(id));
    },
  };
}
