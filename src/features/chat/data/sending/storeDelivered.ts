import { and, inArray } from 'drizzle-orm';
import type { MessageRecord } from '@/core/network/answers/messages';
import type { Draft } from '@/core/storage/database/columns';
import { update, type Operation } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import { isMe } from '@/core/storage/signInKeys';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { groupSchema } from '@/core/storage/tables/groups';
import { userSchema } from '@/core/storage/tables/profiles';
import { isPersonGroup } from '../../functions/groupKind';
import { storeTaken } from '../messages/storeMessages';

/** Marks only rise: events overtake each other, and what was read stays read. */
const raised = (mark: number | null, messageId: number) => Math.max(mark ?? 0, messageId);

function moveMarks(group: Draft<typeof groupSchema>, message: MessageRecord, isMine: boolean) {
  const { id, message_id, updated_at, delivered_at } = message;
  if (isMine) group.latest_seen = raised(group.latest_seen, message_id);
  const shown = group.latest_message;
  const isOlder = message_id < (group.current_message_id ?? 0) || (shown.id === id && updated_at < shown.updated_at!);
  if (isOlder) return;
  group.latest_message = message;
  group.date_sort = delivered_at;
  group.current_message_id = message_id;
  group.latest_received = raised(group.latest_received, message_id);
}

const distinct = (ids: readonly string[]) => [...new Set(ids)];

/** Whoever writes has read all before it. */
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
  /** This device has sent them itself: only then they may begin the chat between two people. */
  isSent?: boolean;
  /** Is called for each message that is stored. */
  onStored?: (message: MessageRecord) => void;
}

/**
 * Brings messages that the server has just taken into a batch, with the marks of their chats and writers. A message of a
 * chat that isn't known here changes nothing: it comes with its chat, or the person has left that.
 */
export function storeDelivered(messages: readonly MessageRecord[], { isSent, onStored }: Delivery = {}): Operation {
  return async (transaction, newId) => {
    const groups = await transaction.read(codecOf(groupSchema), distinct(messages.map(({ group_id }) => group_id)));
    const known = new Set(groups.map(({ row }) => row.id));
    const wanted = messages.filter(({ group_id }) => known.has(group_id) || (isSent && isPersonGroup(group_id)));
    if (wanted.length === 0) return;

    const writers = await transaction.read(codecOf(userSchema), distinct(wanted.map(({ creator_id }) => creator_id)));
    // In an open chat the person may be known under another id, whose user leads back to them.
    const ownIds = new Set(writers.filter(({ row }) => isMe(row.original_id)).map(({ row }) => row.id));
    const isMine = ({ creator_id }: MessageRecord) => isMe(creator_id) || ownIds.has(creator_id);

    // Below 0 a message waits for its time, and is nobody's newest.
    const numbered = wanted.filter(({ message_id }) => message_id > 0);
    const operations = [
      ...storeTaken(wanted),
      raiseWriters(numbered),
      update(groupSchema, distinct(numbered.map(({ group_id }) => group_id)), group => {
        for (const message of numbered) if (message.group_id === group.id) moveMarks(group, message, isMine(message));
      }),
    ];
    for (const operation of operations) await operation(transaction, newId);
    for (const message of wanted) onStored?.(message);
  };
}
