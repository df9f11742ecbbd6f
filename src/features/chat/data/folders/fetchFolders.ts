/*
 * Fetches the chat folders, the whole list or a single one, and puts them into the chat store.
 * Both ways take a check from `latest` before asking and drop the answer if it is no longer wanted
 * by then. An error of the whole list is passed on to `keepTrying`, that of a single folder ends
 * in the log.
 */
import { keepTrying } from '@/core/network/keepTrying';
import { chatApi } from '@/core/network/services/registry';
import { hasGaps } from '@/core/network/shapes';
import { getLastChannelTabIndex, saveLastChannelTabIndex } from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { latest } from '@/core/utils/generation';
import { defaultFolderListResponse } from '../../constants/folders';
import { getDefaultFolderTab } from '../../functions/folderTabs';
import { logFailure } from '../pulls';
import { getChatStore } from '../store/chatStore';

async function pullFolderList() {
  const isWanted = latest('folders');
  const answer = isLoggedApp() ? await chatApi.fetchGroupFolders() : defaultFolderListResponse;
  if (!isWanted()) return;
  const { groups } = answer;
  // A folder that couldn't be decoded isn't gone.
  const isComplete = !hasGaps(groups);
  // With a saved tab 'a folder' and a complete list of DEFAULT and INDEX, the default tab is saved
  // instead. With gaps the saved one stays.
  const isTabGone = isComplete && !groups.some(({ id }) => id === getLastChannelTabIndex());
  if (isTabGone) saveLastChannelTabIndex(getDefaultFolderTab());
  getChatStore().createOrUpdateFolders(groups, isComplete);
}

/** Replaces the stored folders, which are the tabs of the chat list. */
export const fetchFolderList = () => keepTrying('folders', pullFolderList);

export async function fetchFolder(folderId: string): Promise<void> {
  const isWanted = latest(`folder ${folderId}`);
  try {
    const folder = await chatApi.fetchGroupFolderDetail({ group_id: folderId });
    if (isWanted()) getChatStore().createOrUpdateFolders([folder]);
  } catch (error) {
    logFailure('a folder', error);
  }
}
