import { and, inArray } from 'drizzle-orm';
import type { MessageRecord } from '@/core/network/answers/messages';
import type { Draft } from '@/core/storage/database/columns';
import { update, type Operation } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import { isMe } from '@/core/storage/signInKeys';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { groupSchema } from '@/core/storage/tables/groups';
import { userSchema } from '@/core/storage/tables/profiles';
import { isEarlierVersion } from '../../functions/messageVersions';
import { noteDelivered } from '../groups/groupAnswers';
import { storeTaken } from './storeMessages';

/** Marks only rise: events can arrive out of order, and what was read stays read. */
const raised = (mark: number | null, messageId: number) => Math.max(mark ?? 0, messageId);

function moveMarks(group: Draft<typeof groupSchema>, message: MessageRecord, isMine: boolean) {
  const { id, message_id, delivered_at } = message;
  if (isMine) group.latest_seen = raised(group.latest_seen, message_id);
  const shown = group.latest_message;
  const isOlder = message_id < (group.current_message_id ?? 0) || (shown.id === id && isEarlierVersion(message, shown));
  if (isOlder) return;
  group.latest_message = message;
  group.date_sort = delivered_at ?? group.date_sort;
  group.current_message_id = message_id;
  group.latest_received = raised(group.latest_received, message_id);
}

const distinct = (ids: readonly string[]) => [...new Set(ids)];

/** A member who writes a message has read the ones before it. */
function raiseWriters(messages: readonly MessageRecord[]): Operation {
  const newest = new Map<string, number>();
  const keyOf = (groupId: string, memberId: string) => `${groupId} ${memberId}`;
  for (const { group_id, creator_id, message_id } of messages) {
    const writer = keyOf(group_id, creator_id);
    newest.set(writer, raised(newest.get(writer) ?? null, message_id));
  }
  const mayBeWriter = and(
    inArray(groupMemberSchema.group_id, distinct(messages.map(({ group_id }) => group_id))),
    inArray(groupMemberSchema.member_id, distinct(messages.map(({ creator_id }) => creator_id))),
  )!;
  return update(groupMemberSchema, mayBeWriter, member => {
    const written = newest.get(keyOf(member.group_id, member.member_id));
    if (written) member.latest_seen = raised(member.latest_seen, written);
  });
}

interface Delivery {
  /** This device has just sent them. Then they are stored even if their chat isn't: it may begin with them. */
  isSent?: boolean;
  /** Called for each message that is stored. */
  onStored?: (message: MessageRecord) => void;
}

/**
 * Stores newly delivered messages and moves the marks of their chats and writers. An incoming message of an unknown chat
 * is skipped: its chat must be fetched first, or the person has left that chat.
 */
export function storeDelivered(messages: readonly MessageRecord[], { isSent, onStored }: Delivery = {}): Operation {
  return async (transaction, newId) => {
    for (const { group_id, message_id } of messages) noteDelivered(group_id, message_id);
    const groups = await transaction.read(codecOf(groupSchema), distinct(messages.map(({ group_id }) => group_id)));
    const known = new Set(groups.map(({ row }) => row.id));
    const wanted = messages.filter(({ group_id }) => known.has(group_id) || isSent);
    if (wanted.length === 0) return;

    const writers = await transaction.read(codecOf(userSchema), distinct(wanted.map(({ creator_id }) => creator_id)));
    // In an open chat the person may be known under another id, whose user leads back to them.
    const ownIds = new Set(writers.filter(({ row }) => isMe(row.original_id)).map(({ row }) => row.id));
    const isMine = ({ creator_id }: MessageRecord) => isMe(creator_id) || ownIds.has(creator_id);

    // Scheduled messages have negative numbers and move no marks.
    const numbered = wanted.filter(({ message_id }) => message_id > 0);
    const operations = [
      raiseWriters(numbered),
      update(groupSchema, distinct(numbered.map(({ group_id }) => group_id)), group => {
        for (const message of numbered) if (message.group_id === group.id) moveMarks(group, message, isMine(message));
      }),
      // Last, so that a newer stored version of the message replaces the preview that was just set.
      ...storeTaken(wanted),
    ];
    for (const operation of operations) await operation(transaction, newId);
    for (const message of wanted) onStored?.(message);
  };
}
