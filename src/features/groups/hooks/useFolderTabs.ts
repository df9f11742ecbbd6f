import { getLastChannelTabIndex } from '@/core/storage/settings';
import { getDefaultFolderTab, type FolderTab } from '@/features/chat/functions/folderTabs';

export const getSavedTab = () => getLastChannelTabIndex() || getDefaultFolderTab();

export const hasTab = (tabs: readonly FolderTab[], tabId: string | undefined): tabId is string =>
  tabs.some(({ type }) => type === tabId);

/** The default tab stands in for one whose folder is gone. */
export const tabOrDefault = (tabs: readonly FolderTab[], tabId: string) =>
  hasTab(tabs, tabId) ? tabId : getDefaultFolderTab();
