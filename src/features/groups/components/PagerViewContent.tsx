/*
 * Renders one folder's page at a time. The id comes from a link's route parameter if that folder
 * is among the current tabs, otherwise from local state that starts with the saved tab and follows
 * `SELECT_TO_CHANGE_TAB` events. The id then picks the page component, and each focus of the
 * screen runs `refreshChats`.
 */
import { useState, type ComponentType } from 'react';
import { View } from 'react-native';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { globalStyles } from '@/core/ui/globalStyles';
import { lazyScreen } from '@/core/ui/lazy/lazyComponents';
import { EventType } from '@/core/ui/tabs/eventType';
import { globalVariable } from '@/core/utils/globalVariable';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { laterCode } from '@/core/utils/laterCode';
import { FolderTabType } from '@/features/chat/constants/folders';
import { fetchGroupList } from '@/features/chat/data/groups/fetchGroups';
import { useGroupFolders } from '@/features/chat/hooks/useGroupFolders';
import { getSavedTab, hasTab, tabOrDefault } from '../hooks/useFolderTabs';
import { PagerViewCSChat, PagerViewDefaultFolder, PagerViewIndexFolder } from './folderPages';

/**
 * Created once at module level: a lazy component made during a render would be a new type each
 * time, and React would remount the page.
 */
const PagerViewOpenChat = lazyScreen(
  laterCode(async () => (await import('@/features/openChat/components/PagerViewOpenChat')).PagerViewOpenChat),
);

/**
 * Ids that aren't listed here fall through to the customer-service page.
 */
const fixedPages: Record<string, ComponentType<{ folderId: string }> | undefined> = {
  [FolderTabType.CHANNEL_DEFAULT]: PagerViewDefaultFolder,
  [FolderTabType.CHANNEL_INDEX]: PagerViewIndexFolder,
  [FolderTabType.OPEN_CHAT]: () => <PagerViewOpenChat />,
};

/** The start of the app pulls the chats itself, so the first focus doesn't. */
function refreshChats() {
  // The flag is global and is cleared by the first call, so the second focus is the first one that
  // fetches.
  if (globalVariable.isFirstLoadGroups) globalVariable.isFirstLoadGroups = false;
  else void fetchGroupList();
}

/** Shows the page of the selected folder, or of the one that a link has asked for. */
export function PagerViewContent() {
  const tabs = useGroupFolders().tabFolders;
  const { folderId: linkedId } = useRouteParams(ScreenConstant.CHAT_TAB_SCREEN);
  const [selectedId, setSelectedId] = useState(getSavedTab);
  useEmitter(EventType.SELECT_TO_CHANGE_TAB, ({ tabId }) => setSelectedId(tabId));
  useFocusEffectFetchApi(refreshChats);

  // Both ids are checked against the folders, since a linked or saved folder may not be among
  // them.
  const folderId = hasTab(tabs, linkedId) ? linkedId : tabOrDefault(tabs, selectedId);
  // Customer-service folders share one component, so the `key` below is what gives each of them
  // fresh state.
  const Page = fixedPages[folderId] ?? PagerViewCSChat;
  return (
    <View style={globalStyles.fill}>
      <Page key={folderId} folderId={folderId} />
    </View>
  );
}
