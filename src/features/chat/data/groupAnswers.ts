import type { GroupRecord } from '@/core/network/answers/groups';
import { interactions } from '@/core/platform/interactions';
import { database } from '@/core/storage/database/database';
import type { GroupModel } from '@/core/storage/tables/groups';
import { getInt } from '@/core/utils/values';
import { storeGroups, type GroupInput } from './storeGroups';

/** Resolves once touches and animations leave room for what need not be stored at once. */
export const afterInteractions = () => new Promise<void>(resolve => void interactions.runAfter(resolve));

/** Messages and read marks may have come in while the server was answering. */
function keepNewerMarks(record: GroupInput, stored: GroupModel) {
  if (getInt(record.current_message_id) < getInt(stored.current_message_id)) {
    delete record.current_message_id;
    delete record.latest_message;
    delete record.latest_received;
    delete record.date_sort;
  }
  const seen = getInt(record.latest_seen);
  // Below 0 the server says that nothing counts as unread here.
  if (seen >= 0 && seen < getInt(stored.latest_seen)) delete record.latest_seen;
}

let questions = 0;
/** By group: the newest question whose answer has been taken, or that would have been needed. */
const answered = new Map<string, number>();

/**
 * Call it when asking for groups; what it returns tells whether the answer counts for a group. Lists and details cross on
 * their way, and nobody knows in which order the server has answered them. So an answer that was overtaken changes
 * nothing, and its question is put again: ask once before storing, and once more when it is stored.
 */
export function askForGroups() {
  questions += 1;
  const question = questions;
  return (groupId: string) => {
    if ((answered.get(groupId) ?? 0) > question) return false;
    answered.set(groupId, question);
    return true;
  };
}

/** Something has happened to the group that answers on their way may not know of. */
export function outdateAnswers(groupId: string) {
  askForGroups()(groupId);
}

/** Stores groups that the server was asked for. Fails when they can't be stored. */
export async function storeAnsweredGroups(groups: readonly GroupRecord[]) {
  if (groups.length > 0) await database.write(...storeGroups(groups as readonly GroupInput[], keepNewerMarks));
}
