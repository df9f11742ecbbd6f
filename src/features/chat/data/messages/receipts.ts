import { eq, gt, lte } from 'drizzle-orm';
import { keepTrying } from '@/core/network/keepTrying';
import { chatApi } from '@/core/network/services/registry';
import { sortBy } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { personal } from '@/core/storage/personal';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { latest } from '@/core/utils/generation';
import { lastPulls } from './fetchMessages';
import { raiseSeen } from './readMarks';

interface Numbered {
  group_id: string;
  message_id: number;
}

/** Tells the server that the message has arrived here. */
export const sendReceivedMessage = ({ group_id, message_id }: Numbered) =>
  chatApi.sendReceivedMessage({ group_id, message_id });

/** By chat: the highest message number that the person has seen and the server may not know of. */
const unreported = personal(new Map<string, number>());
/** The one that the server is being told. */
const underWay = personal(new Map<string, number>());

async function reportSeen(groupId: string) {
  const isWanted = latest();
  const seen = unreported.get(groupId) ?? 0;
  underWay.set(groupId, seen);
  try {
    await chatApi.sendSeenMessage({ group_id: groupId, message_id: seen });
    if (!isWanted()) return;
    if (unreported.get(groupId) === seen) unreported.delete(groupId);
    await database.write(raiseSeen(groupId, seen));
  } finally {
    underWay.delete(groupId);
  }
}

/** Marks the message and all earlier ones as read: on the server first, and here once the server has confirmed it. */
export function sendSeenMessage(groupId: string, messageId: number): Promise<void> {
  unreported.set(groupId, Math.max(messageId, unreported.get(groupId) ?? 0));
  return keepTrying(`seen in ${groupId}`, () => reportSeen(groupId));
}

/**
 * `sendSeenMessage` for an open room. While its messages are being pulled, some may be missing between those that are
 * here, so only what comes before the first gap counts as read.
 */
export async function reportRead(groupId: string, upTo: number): Promise<void> {
  const isWanted = latest();
  const [group] = await database.query(groupSchema, eq(groupSchema.id, groupId)).fetch();
  const seen = Math.max(0, group?.latest_seen ?? 0);
  // A new message is reported as a row that has come into view, and as the end of the list.
  if (!isWanted() || upTo <= Math.max(seen, underWay.get(groupId) ?? 0)) return;
  const pull = lastPulls.getState()[groupId];
  if (!pull || pull === 'done') return sendSeenMessage(groupId, upTo);
  const { group_id, message_id } = messageSchema;
  const isUnread = [eq(group_id, groupId), gt(message_id, seen), lte(message_id, upTo)];
  const unread = await database.query(messageSchema, isUnread, sortBy(message_id)).fetch();
  const read = unread.findLast((message, i) => message.message_id === seen + 1 + i);
  if (read && isWanted()) await sendSeenMessage(groupId, read.message_id);
}
