import type { GroupRecord } from '@/core/network/answers/groups';
import type { MessageRecord } from '@/core/network/answers/messages';
import { interactions } from '@/core/platform/interactions';
import { onLocalDataCleared } from '@/core/storage/clearData';
import { database } from '@/core/storage/database/database';
import { getMilliseconds, type DateInput } from '@/core/utils/dates';
import { getInt } from '@/core/utils/values';
import { noteBack } from './leftChats';
import { storeGroups, type DropOutdated, type GroupInput } from './storeGroups';

/** Resolves once touches and animations leave room for what need not be stored at once. */
export const afterInteractions = () => new Promise<void>(resolve => void interactions.runAfter(resolve));

/** Messages and read marks may have come in while the server was answering. */
const keepNewerMarks: DropOutdated = {
  member(record, stored) {
    if (getInt(record.latest_seen) < getInt(stored.latest_seen)) delete record.latest_seen;
  },
  group(record, stored) {
    if (getInt(record.current_message_id) < getInt(stored.current_message_id)) {
      delete record.current_message_id;
      delete record.latest_message;
      delete record.latest_received;
      delete record.date_sort;
    }
    const seen = getInt(record.latest_seen);
    // Below 0 the server says that nothing counts as unread here.
    if (seen >= 0 && seen < getInt(stored.latest_seen)) delete record.latest_seen;
  },
};

/**
 * By chat: when, by the server's clock, it was last changed as it stands here, or taken away. Answers and events cross on
 * their way, and an older one must not undo a newer one.
 */
const changed = new Map<string, number>();
/** By chat: the highest number of a message that came before its chat did. */
const early = new Map<string, number>();
onLocalDataCleared(() => {
  changed.clear();
  early.clear();
});

/** Whether what the server says of a chat is newer than what stands here, which it then replaces. */
export function isNews(groupId: string, at: DateInput): boolean {
  const time = getMilliseconds(at);
  if (time && time < (changed.get(groupId) ?? 0)) return false;
  if (time) changed.set(groupId, time);
  return true;
}

/** The message's chat isn't here. It may be on its way, as it was before the message. */
export function noteEarlyMessage({ group_id, message_id }: Pick<MessageRecord, 'group_id' | 'message_id'>) {
  early.set(group_id, Math.max(early.get(group_id) ?? 0, message_id));
}

function wasOvertaken({ id, current_message_id }: GroupRecord): boolean {
  const number = early.get(id) ?? 0;
  early.delete(id);
  return number > current_message_id;
}

/**
 * Stores groups that the server was asked for. Answers the ids of those that have changed since: they must be asked for
 * again. Fails when they can't be stored.
 */
export async function storeAnsweredGroups(groups: readonly GroupRecord[]): Promise<string[]> {
  const news = groups.filter(({ id, updated_at }) => isNews(id, updated_at));
  for (const { id } of news) noteBack(id);
  if (news.length > 0) await database.write(...storeGroups(news as readonly GroupInput[], keepNewerMarks));
  return news.filter(wasOvertaken).map(({ id }) => id);
}
