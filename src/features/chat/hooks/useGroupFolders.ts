import { useEffect } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { defaultFolderListResponse } from '../constants/folders';
import { fetchFolder } from '../data/folders/fetchFolders';
import { selectGroupFolder, type ChatState } from '../data/store/chatStoreState';
import { getAllFolderTab } from '../functions/folderTabs';
import { useChatStore } from './useChatStore';

/** The folders and their tabs. Until folders have been fetched for the first time, there are the tabs that everybody has. */
export function useGroupFolders(hasFriendsTab = false) {
  // Re-render when the language changes: the fixed tabs have translated names.
  useTranslation();
  const { groupFolders } = useChatStore();
  const folders = Object.values(groupFolders.byId);
  const isKnown = folders.some(({ pinned }) => typeof pinned === 'number');
  const tabFolders = getAllFolderTab(isKnown ? folders : defaultFolderListResponse.groups, hasFriendsTab);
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
