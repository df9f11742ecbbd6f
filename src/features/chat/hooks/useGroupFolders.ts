import { useEffect } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { fetchFolder } from '../data/folders/fetchFolders';
import { selectGroupFolder, type ChatState } from '../data/store/chatStoreState';
import { getAllFolderTab } from '../functions/folderTabs';
import { useChatStore } from './useChatStore';

/** The folders of the chat list and the tabs made of them. */
export function useGroupFolders(hasFriendsTab = false) {
  // Re-render when the language changes: the fixed tabs have translated names.
  useTranslation();
  const { groupFolders } = useChatStore();
  const folders = Object.values(groupFolders.byId);
  const tabFolders = getAllFolderTab(folders, hasFriendsTab);
  return { folders, tabFolders, folderIds: tabFolders.map(({ type }) => type) };
}

/** One stored folder, kept current. With `needFetch` it is also fetched from the server. */
export function useGroupFolder(folderId: string | null | undefined, needFetch = false) {
  const { groupFolders } = useChatStore();
  useEffect(() => {
    if (needFetch && folderId) void fetchFolder(folderId);
  }, [folderId, needFetch]);
  return selectGroupFolder({ groupFolders } as ChatState, folderId);
}
