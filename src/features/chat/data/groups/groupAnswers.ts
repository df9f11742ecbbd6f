import type { GroupRecord } from '@/core/network/answers/groups';
import { database } from '@/core/storage/database/database';
import { personal } from '@/core/storage/personal';
import { AnswerOrder, nextMoment } from '@/core/utils/answerOrder';
import { latest } from '@/core/utils/generation';
import { getInt } from '@/core/utils/values';
import { nameOrder } from '@/features/people/data/storeProfiles';
import { retireUnlisted } from '../members/retireUnlisted';
import { renewPreviews } from '../messages/previews';
import { noteBack } from './leftChats';
import { storeGroups, type DropOutdated, type GroupInput } from './storeGroups';

/** By chat id. A group's `updated_at` is no use for this: it says nothing of the person's own lock, pin or membership. */
export const groupAnswerOrder = personal(new AnswerOrder());

/** By chat: the highest message number delivered to this device, and when. */
const newestDelivered = personal(new Map<string, { number: number; at: number }>());

/** Call it for every delivered message, even if its chat isn't stored: a response in flight may not include it. */
export function noteDelivered(groupId: string, number: number) {
  if (number >= (newestDelivered.get(groupId)?.number ?? 0)) newestDelivered.set(groupId, { number, at: nextMoment() });
}

/** Whether a message newer than the record's newest was delivered while the request was in flight. */
function missesMessage({ id, current_message_id }: GroupInput, askedAt: number): boolean {
  const newest = newestDelivered.get(id);
  return !!newest && newest.at > askedAt && newest.number > getInt(current_message_id);
}

/** `kept` collects the chats whose stored newest message is newer than the response's. */
const keepNewerMarks = (askedAt: number, kept: Set<string>): DropOutdated => ({
  askedAt,
  member(record, stored) {
    if (getInt(record.latest_seen) < getInt(stored.latest_seen)) delete record.latest_seen;
  },
  group(record, stored) {
    const isBehind = getInt(record.current_message_id) < getInt(stored.current_message_id);
    // Without a newer message, a lower number means that the newest one was deleted.
    if (isBehind && missesMessage(record, askedAt)) {
      kept.add(record.id);
      delete record.current_message_id;
      delete record.latest_message;
      delete record.latest_received;
      delete record.date_sort;
    }
    // Read messages stay read. A value below 0 is the server's way to turn the chat's unread count off.
    const seen = getInt(record.latest_seen);
    if (seen >= 0 && seen < getInt(stored.latest_seen)) delete record.latest_seen;
  },
});

/** A chat without a name of its own is titled with those of its members, which may have changed since. */
const hasOldTitle = ({ name, members }: GroupRecord, askedAt: number) =>
  !name && !!members?.some(({ member_id }) => nameOrder.isOutdated(member_id ?? '', askedAt));

interface StoredAnswer {
  /** Chats that were not stored, because newer data about them is here already. */
  skipped: string[];
  /** Chats that were stored without a message or a title that is newer than the response. Request them again. */
  incomplete: string[];
}

/** Stores the groups of a response. `askedAt` comes from `groupAnswerOrder.ask()`. Throws if the write fails. */
export async function storeAnsweredGroups(answered: readonly GroupRecord[], askedAt: number): Promise<StoredAnswer> {
  const skipped: string[] = [];
  const groups: GroupRecord[] = [];
  for (const group of answered) {
    if (groupAnswerOrder.accept(group.id, askedAt)) groups.push(group);
    else skipped.push(group.id);
  }
  if (groups.length === 0) return { skipped, incomplete: [] };

  const ids = groups.map(({ id }) => id);
  for (const id of ids) noteBack(id);
  const kept = new Set<string>();
  await database.write(
    ...storeGroups(groups, keepNewerMarks(askedAt, kept)),
    renewPreviews(ids),
    ...groups.flatMap(retireUnlisted),
  );
  const incomplete = groups.filter(
    group => hasOldTitle(group, askedAt) || (!kept.has(group.id) && missesMessage(group, askedAt)),
  );
  return { skipped, incomplete: incomplete.map(({ id }) => id) };
}

/**
 * Sends a request that the server answers with one group, and stores that group. Resolves to undefined if the person has
 * signed out meanwhile. Throws if the request or the write fails.
 */
export async function requestGroup(request: () => Promise<GroupRecord>): Promise<GroupRecord | undefined> {
  const [isWanted, askedAt] = [latest(), groupAnswerOrder.ask()];
  const group = await request();
  if (!isWanted()) return undefined;
  await storeAnsweredGroups([group], askedAt);
  return group;
}
