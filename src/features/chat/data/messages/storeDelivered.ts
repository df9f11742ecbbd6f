import type { MessageRecord } from '@/core/network/answers/messages';
import type { Draft } from '@/core/storage/database/columns';
import { update, type Operation } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import { groupSchema } from '@/core/storage/tables/groups';
import { isEarlierVersion } from '../../functions/messageVersions';
import { noteDelivered } from '../groups/groupAnswers';
import { raiseMembersSeen, raiseSeen } from './readMarks';
import { storeTaken } from './storeMessages';

function moveMarks(group: Draft<typeof groupSchema>, message: MessageRecord) {
  const { id, message_id, delivered_at } = message;
  const shown = group.latest_message;
  const isOlder = message_id < (group.current_message_id ?? 0) || (shown.id === id && isEarlierVersion(message, shown));
  if (isOlder) return;
  group.latest_message = message;
  group.date_sort = delivered_at ?? group.date_sort;
  group.current_message_id = message_id;
  group.latest_received = Math.max(group.latest_received ?? 0, message_id);
}

const distinct = (ids: readonly string[]) => [...new Set(ids)];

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

    // Scheduled messages have negative numbers and move no marks.
    const numbered = wanted.filter(({ message_id }) => message_id > 0);
    const changed = distinct(numbered.map(({ group_id }) => group_id));
    const writersIn = (id: string) => distinct(numbered.flatMap(one => (one.group_id === id ? one.creator_id : [])));
    const operations = [
      update(groupSchema, changed, group => {
        for (const message of numbered) if (message.group_id === group.id) moveMarks(group, message);
      }),
      // After the preview was set, so that a newer stored version of the message replaces it.
      ...storeTaken(wanted),
      ...changed.flatMap(id => [raiseSeen(id), raiseMembersSeen(id, writersIn(id))]),
    ];
    for (const operation of operations) await operation(transaction, newId);
    for (const message of wanted) onStored?.(message);
  };
}
