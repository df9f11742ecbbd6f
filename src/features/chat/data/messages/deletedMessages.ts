import { and, eq, gt, inArray } from 'drizzle-orm';
import { sortBy, take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { remove, update } from '@/core/storage/database/operations';
import { personal } from '@/core/storage/personal';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';

/** By chat: the numbers of deleted messages. A repeated push or a response in flight must not bring them back. */
const deleted = personal(new Map<string, Set<number>>());

export const isDeleted = ({ group_id, message_id }: { group_id?: string | null; message_id?: unknown }) =>
  !!deleted.get(group_id ?? '')?.has(message_id as number);

interface Deletion {
  gid?: string;
  deleted_message_ids?: readonly (number | string)[];
}

/** Removes messages that were deleted on the server. Resolves to whether the chat list was previewing one of them. */
export async function handleDeleteMessage({ gid, deleted_message_ids = [] }: Deletion): Promise<boolean> {
  // Every unsent message has the number 0.
  const numbers = deleted_message_ids.map(Number).filter(Boolean);
  if (!gid || numbers.length === 0) return false;
  // Negative numbers, of scheduled messages, may be given out again.
  deleted.set(gid, new Set([...(deleted.get(gid) ?? []), ...numbers.filter(number => number > 0)]));
  const { group_id, message_id } = messageSchema;
  await database.write(remove(messageSchema, and(eq(group_id, gid), inArray(message_id, numbers))!));

  const [newest] = await database
    .query(messageSchema, eq(group_id, gid), gt(message_id, 0), sortBy(message_id, 'desc'), take(1))
    .fetch();
  let wasPreviewed = false;
  await database.write(
    update(groupSchema, gid, group => {
      wasPreviewed = numbers.includes(group.latest_message.message_id ?? 0);
      if (wasPreviewed) group.latest_message = (newest ?? {}) as object;
    }),
  );
  return wasPreviewed;
}
