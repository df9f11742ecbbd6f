import { keepTrying } from '@/core/network/keepTrying';
import { chatApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { personal } from '@/core/storage/personal';
import { groupSchema } from '@/core/storage/tables/groups';
import { latest } from '@/core/utils/generation';

interface Numbered {
  group_id: string;
  message_id: number;
}

/** Tells the server that the message has arrived here. */
export const sendReceivedMessage = ({ group_id, message_id }: Numbered) =>
  chatApi.sendReceivedMessage({ group_id, message_id });

/**
 * The chat counts its unread messages from this mark. It only rises, as requests and events can arrive out of order, and a
 * value below 0 stays: with it, the server has turned the count off.
 */
export const raiseSeen = (groupId: string, seen: number) =>
  update(groupSchema, groupId, group => {
    const known = group.latest_seen ?? 0;
    if (known >= 0) group.latest_seen = Math.max(known, seen);
  });

/** By chat: the highest message number that the person has seen and the server may not know of. */
const unreported = personal(new Map<string, number>());

async function reportSeen(groupId: string) {
  const isWanted = latest();
  const seen = unreported.get(groupId) ?? 0;
  await chatApi.sendSeenMessage({ group_id: groupId, message_id: seen });
  if (!isWanted()) return;
  if (unreported.get(groupId) === seen) unreported.delete(groupId);
  await database.write(raiseSeen(groupId, seen));
}

/** Marks the message and all earlier ones as read: on the server first, and here once the server has confirmed it. */
export function sendSeenMessage(groupId: string, messageId: number): Promise<void> {
  unreported.set(groupId, Math.max(messageId, unreported.get(groupId) ?? 0));
  return keepTrying(`seen in ${groupId}`, () => reportSeen(groupId));
}
