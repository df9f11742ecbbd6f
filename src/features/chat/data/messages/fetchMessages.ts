import { eq } from 'drizzle-orm';
import { createStore } from 'zustand/vanilla';
import type { MessageRecord } from '@/core/network/answers/messages';
import { RequestFailure } from '@/core/network/failure';
import { keepTrying } from '@/core/network/keepTrying';
import { chatApi } from '@/core/network/services/registry';
import { take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { onLocalDataCleared } from '@/core/storage/personal';
import { getLastFetchGroupMessage, setLastFetchGroupMessage, watchFetchMarks } from '@/core/storage/settings';
import { messageSchema } from '@/core/storage/tables/messages';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { noteBack, whileKept } from '../groups/leftChats';
import { afterInteractions } from '../pulls';
import { getChatStore2 } from '../store/databaseChatStore';

/**
 * The first batch fills the room. The later ones are small enough not to block other writes for long, but no smaller:
 * ids are random, so every commit rewrites much of their index.
 */
const FIRST_BATCH = 100;
const NEXT_BATCH = 1000;

/** Stores the newest messages first, because the room shows them while a long history is still being written. */
async function storeNewestFirst(messages: readonly MessageRecord[], isWanted: () => boolean): Promise<boolean> {
  const newestFirst = [...messages].sort((a, b) => b.message_id - a.message_id);
  for (let at = 0, size = FIRST_BATCH; at < newestFirst.length; at += size, size = NEXT_BATCH) {
    const isStored = await getChatStore2().createOrUpdateMessages(newestFirst.slice(at, at + size));
    if (!isStored || !isWanted()) return false;
  }
  return true;
}

/** Resolves when the lists on the screen have read what was stored before: they were told of it first. */
const haveListsRead = (groupId: string) =>
  database.query(messageSchema, eq(messageSchema.group_id, groupId), take(1)).fetch();

/** `fetchGroupMessage` for callers that must know the outcome: it rejects unless all changes are stored. */
export async function pullMessages(groupId: string, ignoresMark = false): Promise<void> {
  const [isSamePerson, isKept] = [latest(), whileKept(groupId)];
  const isWanted = () => isSamePerson() && isKept();
  // Opening a new database resets the marks.
  await database.open();
  const isMarkValid = watchFetchMarks();
  const mark = ignoresMark ? undefined : getLastFetchGroupMessage(groupId);
  const answer = await chatApi.fetchMessages({ group_id: groupId, updated_at: mark });
  await afterInteractions();
  if (!isWanted()) throw new RequestFailure('cancelled');
  noteBack(groupId);
  const isStored = await storeNewestFirst(answer.messages, isWanted);
  await haveListsRead(groupId);
  if (!isStored || !isWanted()) throw new RequestFailure('cancelled');
  if (isMarkValid()) setLastFetchGroupMessage(groupId, answer.last_updated_at);
  // The database was begun anew meanwhile, and has nothing of what came before these changes.
  else if (mark) await pullMessages(groupId);
}

type PullState = 'running' | 'done' | 'failed';

/** The newest pull of each chat since the device was last connected. From then on, events bring the changes. */
export const lastPulls = createStore<Record<string, PullState>>(() => ({}));
export const forgetPulls = () => lastPulls.setState({}, true);
onLocalDataCleared(forgetPulls);

/** `pullMessages` until it succeeds. Resolves after the first try, and never rejects. */
export function keepPullingMessages(groupId: string, ignoresMark = false) {
  const isWanted = latest();
  const note = (state: PullState) => isWanted() && lastPulls.setState({ [groupId]: state });
  if (lastPulls.getState()[groupId] !== 'failed') note('running');
  return keepTrying(`messages of ${groupId}`, () =>
    pullMessages(groupId, ignoresMark).then(
      () => note('done'),
      (error: unknown) => {
        note('failed');
        throw error;
      },
    ),
  );
}

/** For what shows messages outside their rooms: pulls those chats whose changes may not be here. */
export function catchUpMessages(groupIds: Iterable<string>) {
  for (const id of groupIds) if (!lastPulls.getState()[id]) void keepPullingMessages(id);
}

/** Pulls a chat's changed messages, or all of them with `ignoresMark`. Resolves after the first try; never rejects. */
export async function fetchGroupMessage(
  groupId: string | null | undefined,
  showsLoading = false,
  ignoresMark = false,
): Promise<void> {
  if (!groupId) return;
  if (showsLoading) showLoading();
  await keepPullingMessages(groupId, ignoresMark);
  hideLoading();
}
