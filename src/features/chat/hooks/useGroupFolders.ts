import { useEffect } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { asFailure } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { latest } from '@/core/utils/generation';
import { getChatStore } from '../data/store/chatStore';
import { selectGroupFolder, type ChatState } from '../data/store/chatStoreState';
import { getAllFolderTab } from '../functions/folderTabs';
import { useChatStore } from './useChatStore';

/** The folders of the chat list and the tabs made of them. */
export function useGroupFolders(hasFriendsTab = false) {
  // The fixed tabs are named in the language of the app.
  useTranslation();
  const { groupFolders } = useChatStore();
  const folders = Object.values(groupFolders.byId);
  const tabFolders = getAllFolderTab(folders, hasFriendsTab);
  return { folders, tabFolders, folderIds: tabFolders.map(({ type }) => type) };
}

async function fetchFolder(folderId: string) {
  const isWanted = latest(`folder ${folderId}`);
  try {
    const folder = await chatApi.fetchGroupFolderDetail({ group_id: folderId });
    if (isWanted()) getChatStore().createOrUpdateFolders([folder]);
  } catch (error) {
    console.debug('CheckChat: a folder could not be fetched', asFailure(error).reason);
  }
}

/** One folder, kept current; with `needFetch` it is also asked for. */
export function useGroupFolder(folderId: string | null | undefined, needFetch = false) {
  const { groupFolders } = useChatStore();
  useEffect(() => {
    if (needFetch && folderId) void fetchFolder(folderId);
  }, [folderId, needFetch]);
  return selectGroupFolder({ groupFolders } as ChatState, folderId);
}
