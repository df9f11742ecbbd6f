import { getLastChannelTabIndex } from '@/core/storage/settings';
import { defaultFolderListResponse } from '@/features/chat/constants/folders';
import { getAllFolderTab, getDefaultFolderTab, type FolderTab } from '@/features/chat/functions/folderTabs';
import { useGroupFolders } from '@/features/chat/hooks/useGroupFolders';

/** The folder tabs. Until the folders have been fetched for the first time, these are the two that everybody has. */
export function useFolderTabs(): FolderTab[] {
  const { tabFolders } = useGroupFolders();
  return tabFolders.length > 0 ? tabFolders : getAllFolderTab(defaultFolderListResponse.groups);
}

export const getSavedTab = () => getLastChannelTabIndex() || getDefaultFolderTab();

export const hasTab = (tabs: readonly FolderTab[], tabId: string | undefined): tabId is string =>
  tabs.some(({ type }) => type === tabId);

/** The default tab stands in for one whose folder is gone. */
export const tabOrDefault = (tabs: readonly FolderTab[], tabId: string) =>
  hasTab(tabs, tabId) ? tabId : getDefaultFolderTab();
