import { and, eq, gte, lte, sql, type SQL } from 'drizzle-orm';
import { sortBy } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { messageSchema } from '@/core/storage/tables/messages';

/** Enough messages to fill a few screens. */
export const PAGE = 50;

export interface MessageFilter {
  groupId: string;
  /** The sender's id. */
  creator?: string;
  messageType?: string;
  isHasLink?: boolean;
  /** Leaves out recalled messages. */
  ignoreRecall?: boolean;
  /** Sorts by message number. Without it, `useMessagesByGroupId` sorts as a room does. */
  sortBy?: 'asc' | 'desc';
}

const { group_id, message_id, creator_id, type, has_link, is_recalled, created_at } = messageSchema;

const conditionOf = (filter: MessageFilter) =>
  and(
    eq(group_id, filter.groupId),
    filter.creator ? eq(creator_id, filter.creator) : undefined,
    filter.messageType ? eq(type, filter.messageType) : undefined,
    filter.isHasLink ? eq(has_link, true) : undefined,
    filter.ignoreRecall ? sql`${is_recalled} is not 1` : undefined,
  )!;

/** Every matching message of the chat's history. Narrow it by `messageType`. */
export const queryMessages = (filter: MessageFilter) =>
  database.query(
    messageSchema,
    conditionOf(filter),
    sortBy(message_id, filter.sortBy),
    sortBy(created_at, filter.sortBy),
  );

/**
 * The newest `count` delivered messages, plus all unsent and scheduled ones. It is a single query, so a message neither
 * doubles nor disappears for a moment when it gets its number. Its cost doesn't grow with the history. Messages
 * from the number `keptFrom` on stay in the window however many newer ones arrive.
 */
export function queryMessageWindow(filter: MessageFilter, count: number, keptFrom?: number) {
  const matching = conditionOf(filter);
  const numbersOf = (condition: SQL) =>
    sql`select ${message_id} from ${messageSchema} where ${matching} and ${condition}`;
  const newest = numbersOf(sql`${message_id} > 0 order by ${message_id} desc limit ${count}`);
  const kept = keptFrom ? sql`union all ${numbersOf(gte(message_id, keptFrom))}` : undefined;
  return database.query(
    messageSchema,
    matching,
    // A union lets SQLite use the index for both halves; with "or" it would scan the whole history.
    sql`${message_id} in (select * from (${newest}) union all ${numbersOf(lte(message_id, 0))} ${kept})`,
    sortBy(message_id, filter.sortBy),
    sortBy(created_at, filter.sortBy),
  );
}
