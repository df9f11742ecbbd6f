import { and, eq, inArray } from 'drizzle-orm';
import { asFailure } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { sortBy, take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { remove, update } from '@/core/storage/database/operations';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { latest } from '@/core/utils/generation';

interface Numbered {
  group_id: string;
  message_id: number;
}

/** Tells the server that the message has arrived here. */
export const sendReceivedMessage = ({ group_id, message_id }: Numbered) =>
  chatApi.sendReceivedMessage({ group_id, message_id });

/** Tells the server that the person has seen the message and all before it. Once it knows, they count as read here. */
export async function sendSeenMessage(groupId: string, messageId: number): Promise<void> {
  const isWanted = latest();
  try {
    await chatApi.sendSeenMessage({ group_id: groupId, message_id: messageId });
    if (!isWanted()) return;
    // Two reports may end in the wrong order, and what was read stays read.
    const raise = update(groupSchema, groupId, group => {
      group.latest_seen = Math.max(group.latest_seen ?? 0, messageId);
    });
    await database.write(raise);
  } catch (error) {
    console.debug('CheckChat: the server does not know yet what was seen', asFailure(error).reason);
  }
}

/** Others have deleted messages: they go here, too, and so does what lists quote of them. */
export async function handleDeleteMessage(payload: { gid: string; deleted_message_ids: readonly number[] }) {
  const { gid, deleted_message_ids } = payload;
  // 0 is the number of every message that is still on its way.
  const numbers = deleted_message_ids.map(Number).filter(Boolean);
  if (!gid || numbers.length === 0) return;
  const inGroup = eq(messageSchema.group_id, gid);
  await database.write(remove(messageSchema, and(inGroup, inArray(messageSchema.message_id, numbers))!));

  const [newest] = await database
    .query(messageSchema, inGroup, sortBy(messageSchema.message_id, 'desc'), take(1))
    .fetch();
  await database.write(
    update(groupSchema, gid, group => {
      if (numbers.includes(group.latest_message.message_id ?? 0)) group.latest_message = (newest ?? {}) as object;
    }),
  );
}
