import i18n from '@/core/i18n/i18n';
import type { GroupRecord } from '@/core/network/answers/groups';
import type { MessageRecord } from '@/core/network/answers/messages';
import { asFailure } from '@/core/network/failure';
import { chatApi, chatDB, chatSocket } from '@/core/network/services/registry';
import {
  getLastChannelTabIndex,
  getLastFetchGroup,
  getLastFetchGroupMessage,
  saveLastChannelTabIndex,
  setLastFetchGroup,
  setLastFetchGroupMessage,
} from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { defaultFolderListResponse } from '../../constants/folders';
import { getDefaultFolderTab } from '../../functions/folderTabs';
import { isActionToMe } from '../../functions/isActionToMe';
import { getChatStore } from '../store/chatStore';
import { forgetGroups, getChatStore2 } from '../store/databaseChatStore';
import { afterInteractions, isNews, storeAnsweredGroups } from './groupAnswers';
import { whileKept } from './leftChats';

/*
 * The pulls that keep this device in step with the server, beside what the socket brings. A pull that fails changes
 * nothing, and the next one asks from the same point. Whoever signs out meanwhile gets none of it.
 */

const logFailure = (what: string, error: unknown) =>
  console.debug(`CheckChat: ${what} could not be fetched`, asFailure(error).reason);

/** The chats that have changed since the last time. Ends when they are stored. */
export async function fetchGroupList(): Promise<void> {
  if (!isLoggedApp()) return;
  const isWanted = latest();
  try {
    const answer = await chatApi.fetchGroups({ updated_at: getLastFetchGroup() });
    await afterInteractions();
    if (!isWanted()) return;
    const { groups, delete_group_ids, last_updated_at } = answer;
    const overtaken = await storeAnsweredGroups(groups);
    if (!isWanted()) return;
    const gone = (delete_group_ids ?? []).filter(id => isNews(id, last_updated_at));
    const isDeleted = await forgetGroups(gone, last_updated_at);
    // The mark stands for what is stored: moved too early, it would hide these changes for good.
    if (!isDeleted || !isWanted()) return;
    setLastFetchGroup(last_updated_at);
    await Promise.all(overtaken.map(fetchGroupDetail));
  } catch (error) {
    logFailure('the list of chats', error);
  }
}

/** The tabs of the chat list. */
export async function fetchFolderList(): Promise<void> {
  const isWanted = latest('folders');
  try {
    const { groups } = isLoggedApp() ? await chatApi.fetchGroupFolders() : defaultFolderListResponse;
    if (!isWanted()) return;
    if (!groups.some(({ id }) => id === getLastChannelTabIndex())) saveLastChannelTabIndex(getDefaultFolderTab());
    getChatStore().createOrUpdateFolders(groups, true);
  } catch (error) {
    logFailure('the folders', error);
  }
}

/** One chat with its members, stored and returned; nothing when it can't be had. */
export async function fetchGroupDetail(groupId: string | null | undefined): Promise<GroupRecord | undefined> {
  if (!groupId) return undefined;
  return fetchOne(groupId, chatApi.fetchGroupDetail);
}

/** The same for the chat of a planner item. */
export async function fetchGroupVereriziDetail(groupId: string | null | undefined): Promise<GroupRecord | undefined> {
  if (!groupId) return undefined;
  return fetchOne(groupId, chatApi.fetchGroupVereriziDetail);
}

/** A chat as anybody may see it, to look at before joining. Says why when it can't be had. */
export async function fetchPublicGroup(groupId: string | null | undefined): Promise<GroupRecord | undefined> {
  if (!groupId) return undefined;
  const isWanted = latest();
  showLoading();
  try {
    const group = await chatApi.fetchGroupPublicDetail({ group_id: groupId });
    if (isWanted()) await storeAnsweredGroups([group]);
    return group;
  } catch (error) {
    showError(asFailure(error).message);
    return undefined;
  } finally {
    hideLoading();
  }
}

async function fetchOne(
  groupId: string,
  ask: (request: { group_id: string }) => Promise<GroupRecord>,
): Promise<GroupRecord | undefined> {
  const isWanted = latest();
  try {
    const group = await ask({ group_id: groupId });
    if (!isWanted()) return undefined;
    const overtaken = await storeAnsweredGroups([group]);
    return overtaken.length > 0 && isWanted() ? await fetchOne(groupId, ask) : group;
  } catch (error) {
    // A chat between two people need not exist on the server before its first message.
    logFailure('a chat', error);
    return undefined;
  }
}

/** What a room shows when it opens, and then as much as one write should hold up others. */
const FIRST_BATCH = 100;
const NEXT_BATCH = 500;

/** A history can be long, and the room that waits for it begins at its end. */
async function storeNewestFirst(messages: readonly MessageRecord[], isWanted: () => boolean): Promise<boolean> {
  const newestFirst = [...messages].sort((a, b) => b.message_id - a.message_id);
  for (let at = 0, size = FIRST_BATCH; at < newestFirst.length; at += size, size = NEXT_BATCH) {
    const isStored = await getChatStore2().createOrUpdateMessages(newestFirst.slice(at, at + size));
    if (!isStored || !isWanted()) return false;
  }
  return true;
}

/** The messages of a chat that have changed since the last time, or all of them. Ends when they are stored. */
export async function fetchGroupMessage(
  groupId: string | null | undefined,
  showsLoading = false,
  ignoresMark = false,
): Promise<void> {
  if (!groupId) return;
  const [isSamePerson, isKept] = [latest(), whileKept(groupId)];
  const isWanted = () => isSamePerson() && isKept();
  if (showsLoading) showLoading();
  try {
    const mark = ignoresMark ? undefined : getLastFetchGroupMessage(groupId);
    const answer = await chatApi.fetchMessages({ group_id: groupId, updated_at: mark });
    await afterInteractions();
    if (!isWanted()) return;
    if (await storeNewestFirst(answer.messages, isWanted)) setLastFetchGroupMessage(groupId, answer.last_updated_at);
  } catch (error) {
    logFailure('messages', error);
  } finally {
    hideLoading();
  }
}

/** Brings members up to date. False when it failed, or when the person is one of them: then the whole chat has changed. */
export async function fetchMembersGroupInfo(
  groupId: string | null | undefined,
  userIds: readonly string[],
  needsWholeGroup = false,
): Promise<boolean> {
  if (!groupId || userIds.length === 0) return false;
  if (isActionToMe(userIds)) {
    await fetchGroupDetail(groupId);
    return false;
  }
  if (needsWholeGroup) return !!(await fetchGroupDetail(groupId));
  try {
    chatDB.updateMembersGroup(await chatSocket.fetchMembersGroupInfo({ gid: groupId, members: userIds }));
    return true;
  } catch (error) {
    logFailure('members', error);
    return false;
  }
}

/** `onDone` gets nothing when they are in the chat, else a text that says why they aren't. */
export async function addMemberToGroup(
  groupId: string | null | undefined,
  userIds: readonly string[],
  onDone: (problem?: string) => void,
): Promise<void> {
  if (!groupId) return onDone(i18n.t('error_group_non_exist'));
  try {
    await chatSocket.addMemberToGroup({ gid: groupId, members: userIds, share_messages: true });
  } catch (error) {
    return onDone(asFailure(error).message);
  }
  onDone();
}
