import { asFailure } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { groupSchema } from '@/core/storage/tables/groups';
import { latest } from '@/core/utils/generation';

interface Numbered {
  group_id: string;
  message_id: number;
}

/** Tells the server that the message has arrived here. */
export const sendReceivedMessage = ({ group_id, message_id }: Numbered) =>
  chatApi.sendReceivedMessage({ group_id, message_id });

/** Marks the message and all earlier ones as read: on the server first, and here once the server has confirmed it. */
export async function sendSeenMessage(groupId: string, messageId: number): Promise<void> {
  const isWanted = latest();
  try {
    await chatApi.sendSeenMessage({ group_id: groupId, message_id: messageId });
    if (!isWanted()) return;
    // Two requests can finish out of order, so the mark is only ever raised.
    const raise = update(groupSchema, groupId, group => {
      group.latest_seen = Math.max(group.latest_seen ?? 0, messageId);
    });
    await database.write(raise);
  } catch (error) {
    console.debug('CheckChat: the server does not know yet what was seen', asFailure(error).reason);
  }
}
