import { createStore } from 'zustand/vanilla';
import type { GroupRecord } from '@/core/network/answers/groups';
import { asFailure, isGone } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { onLocalDataCleared } from '@/core/storage/personal';
import { getLastFetchGroup, setLastFetchGroup, watchFetchMarks } from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { groupSchema } from '@/core/storage/tables/groups';
import { myEmitter } from '@/core/utils/emitter';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { OPEN_CHAT_GONE } from '../../constants/openChatGone';
import { isRoomMember } from '../../functions/roomMembers';
import { afterInteractions, logFailure } from '../pulls';
import { forgetGroups } from '../store/databaseChatStore';
import { groupAnswerOrder, requestGroup, storeAnsweredGroups } from './groupAnswers';
import { hasLeft } from './leftChats';
import { fetchGroupById } from './observeGroups';

type PullState = 'running' | 'done' | 'failed';

/** How the last pull of all chats has gone, which a device needs only once. */
export const firstPull = createStore<{ state?: PullState }>(() => ({}));
onLocalDataCleared(() => firstPull.setState({ state: undefined }));

/** Pulls what has changed since the last pull, and all chats if there was none. */
async function pullChanges(): Promise<void> {
  const isWanted = latest();
  const [askedAt, isMarkValid] = [groupAnswerOrder.ask(), watchFetchMarks()];
  const answer = await chatApi.fetchGroups({ updated_at: getLastFetchGroup() });
  await afterInteractions();
  if (!isWanted()) return;
  const { skipped, incomplete } = await storeAnsweredGroups(answer.groups, askedAt);
  if (!isWanted()) return;
  const gone = answer.delete_group_ids.filter(id => groupAnswerOrder.accept(id, askedAt));
  if (!(await forgetGroups(gone)) || !isWanted()) return;
  // A skipped chat may hold a change that isn't stored yet, and moving the mark would hide that change for good.
  if (skipped.length > 0 || gone.length < answer.delete_group_ids.length) await pullChanges();
  else if (groupAnswerOrder.isLast(askedAt) && isMarkValid()) setLastFetchGroup(answer.last_updated_at);
  if (isWanted()) await Promise.all(incomplete.map(fetchGroupDetail));
}

let underWay: { isUseful: () => boolean; pull: Promise<void> } | undefined;

async function pullAll(isWanted: () => boolean) {
  const note = (state: PullState) => isWanted() && firstPull.setState({ state });
  note('running');
  try {
    await pullChanges();
    note('done');
  } catch (error) {
    note('failed');
    throw error;
  }
}

/**
 * Resolves once the pull of all chats that is under way, if there is one, has ended in one way or another. Nobody waits
 * for the pull of a person who has signed out.
 */
export async function endOfFirstPull(): Promise<void> {
  if (underWay?.isUseful()) await underWay.pull.catch(() => {});
}

/** `fetchGroupList` for callers that must know the outcome: it rejects if the request or the write fails. */
export async function pullGroupList(): Promise<void> {
  if (!isLoggedApp()) return;
  const isWanted = latest();
  // Opening a new database resets the mark.
  await database.open();
  if (!isWanted()) return;
  if (getLastFetchGroup()) return pullChanges();

  // On a new device the start and the socket both ask for all chats, which can take a minute. One request serves them.
  // One that began before a new database replaced a lost one is of no use: it may have stored its answer in the old one.
  if (underWay?.isUseful()) {
    await underWay.pull;
    if (isWanted()) await pullChanges();
    return;
  }
  const isMarkValid = watchFetchMarks();
  const own = { isUseful: () => isWanted() && isMarkValid(), pull: pullAll(isWanted) };
  underWay = own;
  await own.pull.finally(() => {
    if (underWay === own) underWay = undefined;
  });
}

/** Pulls the chats that have changed since the last pull. Resolves when they are stored; never rejects. */
export const fetchGroupList = (): Promise<void> =>
  pullGroupList().catch(error => logFailure('the list of chats', error));

/** Fetches, stores and returns one chat with its members; undefined if that fails. */
export async function fetchGroupDetail(groupId: string | null | undefined): Promise<GroupRecord | undefined> {
  if (!groupId) return undefined;
  return fetchOne(groupId, chatApi.fetchGroupDetail);
}

/** The same for the chat of a planner item. */
export async function fetchGroupVereriziDetail(groupId: string | null | undefined): Promise<GroupRecord | undefined> {
  if (!groupId) return undefined;
  return fetchOne(groupId, chatApi.fetchGroupVereriziDetail);
}

/** A chat that the person only looks at belongs in no list and no badge, whatever the server says. */
async function requestPublicGroup(groupId: string): Promise<GroupRecord> {
  const group = await chatApi.fetchGroupPublicDetail({ group_id: groupId });
  const stored = await fetchGroupById(groupId).catch(() => undefined);
  return isRoomMember(group) || stored?.is_hidden === false ? group : { ...group, is_hidden: true };
}

/** Fetches a chat's public details, to show before joining. Shows an error toast if that fails. */
export async function fetchPublicGroup(groupId: string | null | undefined): Promise<GroupRecord | undefined> {
  if (!groupId) return undefined;
  showLoading();
  try {
    const group = await requestGroup(() => requestPublicGroup(groupId));
    // The overview counts the `members` column, which is otherwise written only when the row is created.
    const members = group?.members;
    if (members) await database.write(update(groupSchema, groupId, row => void (row.members = members)));
    return group;
  } catch (error) {
    if (isGone(error)) myEmitter.emit(OPEN_CHAT_GONE, { groupId });
    showError(asFailure(error).message);
    return undefined;
  } finally {
    hideLoading();
  }
}

type AskForGroup = (request: { group_id: string }) => Promise<GroupRecord>;

/** `fetchGroupDetail` for callers that must know the outcome: it rejects if the request or the write fails. */
export async function pullGroup(
  groupId: string,
  ask: AskForGroup = chatApi.fetchGroupDetail,
): Promise<GroupRecord | undefined> {
  const [isWanted, isLastRequest, askedAt] = [latest(), latest(`chat ${groupId}`), groupAnswerOrder.ask()];
  const group = await ask({ group_id: groupId });
  if (!isWanted()) return undefined;
  const { skipped, incomplete } = await storeAnsweredGroups([group], askedAt);
  const needsAnother = skipped.length + incomplete.length > 0 && isLastRequest() && !hasLeft(groupId);
  return needsAnother ? await pullGroup(groupId, ask) : group;
}

/** A failure is normal for a personal chat, which may not exist on the server before its first message. */
const fetchOne = (groupId: string, ask: AskForGroup): Promise<GroupRecord | undefined> =>
  pullGroup(groupId, ask).catch(error => void logFailure('a chat', error));
