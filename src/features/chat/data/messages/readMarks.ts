import { and, eq, gt, inArray, or, sql, type SQL } from 'drizzle-orm';
import { update, type Operation } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import type { Transaction } from '@/core/storage/database/transaction';
import { getUid } from '@/core/storage/signInKeys';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { userSchema } from '@/core/storage/tables/profiles';

const { group_id, message_id, creator_id } = messageSchema;

/**
 * How far somebody has read who has seen all messages up to `seen`. What they wrote themselves needs no look, so the mark
 * goes on over it, but never over a number that isn't here: an unseen message may still be on its way.
 */
async function readUpTo(transaction: Transaction, groupId: string, seen: number, isOwn: SQL): Promise<number> {
  const isLater = and(eq(group_id, groupId), gt(message_id, seen))!;
  const nextToSee = sql`(select min(${message_id}) from ${messageSchema} where ${isLater} and not ${isOwn})`;
  const isNext = and(isLater, isOwn, sql`${message_id} < ifnull(${nextToSee}, ${Number.MAX_SAFE_INTEGER})`)!;
  const own = new Set((await transaction.read(codecOf(messageSchema), isNext)).map(({ row }) => row.message_id));
  let read = seen;
  while (own.has(read + 1)) read += 1;
  return read;
}

/** In an open chat the person may be known under another id, whose user leads back to them. */
function isByMe(): SQL {
  const uid = getUid() ?? '';
  const names = sql`(select ${userSchema.id} from ${userSchema} where ${userSchema.original_id} = ${uid})`;
  return or(eq(creator_id, uid), inArray(creator_id, names))!;
}

/**
 * The chat counts its unread messages from this mark. It only rises, as requests and events can arrive out of order, and a
 * value below 0 stays: with it, the server has turned the count off.
 */
export const raiseSeen =
  (groupId: string, seen = 0): Operation =>
  async (transaction, newId) => {
    const [group] = await transaction.read(codecOf(groupSchema), groupId);
    const known = group?.row.latest_seen ?? 0;
    if (known < 0) return;
    const read = await readUpTo(transaction, groupId, Math.max(known, seen), isByMe());
    await update(groupSchema, groupId, draft => void (draft.latest_seen = read))(transaction, newId);
  };

/** The same for members who have written something. Their marks tell the others who has yet to read a message. */
export const raiseMembersSeen =
  (groupId: string, members: readonly string[]): Operation =>
  async (transaction, newId) => {
    const isMeant = and(eq(groupMemberSchema.group_id, groupId), inArray(groupMemberSchema.member_id, members))!;
    for (const { row } of await transaction.read(codecOf(groupMemberSchema), isMeant)) {
      const read = await readUpTo(transaction, groupId, row.latest_seen ?? 0, eq(creator_id, row.member_id ?? ''));
      await update(groupMemberSchema, row.id, draft => void (draft.latest_seen = read))(transaction, newId);
    }
  };
