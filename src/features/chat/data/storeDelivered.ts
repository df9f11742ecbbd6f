import { and, eq, sql } from 'drizzle-orm';
import type { MessageRecord } from '@/core/network/answers/messages';
import type { Draft } from '@/core/storage/database/columns';
import { remove, update, type Operation } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import { isMe } from '@/core/storage/signInKeys';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { userSchema } from '@/core/storage/tables/profiles';
import { isPersonGroup } from '../functions/groupKind';
import { renewPreviews, storeMessages } from './storeMessages';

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

/**
 * The rows under which this device wrote messages give way to the server's: answer, push and list may each be the first
 * to bring one. `temporary_id` is the sender's word, so only a row without a number can be meant.
 */
export function removeWritten(messages: readonly { temporary_id?: unknown }[]): Operation {
  const ids = JSON.stringify(messages.flatMap(({ temporary_id }) => temporary_id || []));
  const isMeant = sql`${messageSchema.id} in (select value from json_each(${ids}))`;
  return remove(messageSchema, and(isMeant, eq(messageSchema.message_id, 0))!);
}

/**
 * Brings a message that the server has just taken into a batch, with the marks of its chat and its writer. A message of
 * a chat that isn't known here changes nothing: it comes with its chat, or the person has left that. Only what this
 * device has sent itself (`isSent`) may begin the chat between two people. `onStored` is called when it is stored.
 */
export function storeDelivered(message: MessageRecord, isSent = false, onStored?: () => void): Operation {
  const { group_id, message_id, creator_id } = message;
  const writer = and(eq(groupMemberSchema.group_id, group_id), eq(groupMemberSchema.member_id, creator_id))!;

  return async (transaction, newId) => {
    const [group] = await transaction.read(codecOf(groupSchema), group_id);
    if (!group && !(isSent && isPersonGroup(group_id))) return;
    // In an open chat the person may be known under another id, whose user leads back to them.
    const [user] = await transaction.read(codecOf(userSchema), creator_id);
    const isMine = isMe(creator_id) || isMe(user?.row.original_id);

    const operations = [removeWritten([message]), storeMessages([message]), ...renewPreviews([message])];
    // Below 0 it waits for its time, and is nobody's newest message.
    if (message_id > 0) {
      operations.push(
        update(groupMemberSchema, writer, member => void (member.latest_seen = raised(member.latest_seen, message_id))),
        update(groupSchema, group_id, draft => moveMarks(draft, message, isMine)),
      );
    }
    for (const operation of operations) await operation(transaction, newId);
    onStored?.();
  };
}
