import { and, eq, lte, sql, type SQL } from 'drizzle-orm';
import { sortBy } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { messageSchema } from '@/core/storage/tables/messages';

export interface MessageFilter {
  groupId: string;
  /** Who wrote it. */
  creator?: string;
  messageType?: string;
  isHasLink?: boolean;
  /** Leaves out what was taken back. */
  ignoreRecall?: boolean;
  /** By number. Without it, messages stand in the order of the room. */
  sortBy?: 'asc' | 'desc';
}

const { group_id, message_id, creator_id, type, has_link, is_recalled, created_at } = messageSchema;

/**
 * The newest `count` messages that the server has numbered, and all that it hasn't. One question, so that a message that
 * gets its number never shows twice, nor for a moment not at all; and a long history costs no more than a short one.
 */
export function queryMessageWindow(filter: MessageFilter, count: number) {
  const matching = and(
    eq(group_id, filter.groupId),
    filter.creator ? eq(creator_id, filter.creator) : undefined,
    filter.messageType ? eq(type, filter.messageType) : undefined,
    filter.isHasLink ? eq(has_link, true) : undefined,
    filter.ignoreRecall ? sql`${is_recalled} is not 1` : undefined,
  )!;
  const numbersOf = (condition: SQL) =>
    sql`select ${message_id} from ${messageSchema} where ${matching} and ${condition}`;
  const newest = numbersOf(sql`${message_id} > 0 order by ${message_id} desc limit ${count}`);
  return database.query(
    messageSchema,
    matching,
    // Both halves are found in the index; joined by "or", the whole history would be looked through.
    sql`${message_id} in (select * from (${newest}) union all ${numbersOf(lte(message_id, 0))})`,
    sortBy(message_id, filter.sortBy),
    sortBy(created_at, filter.sortBy),
  );
}
