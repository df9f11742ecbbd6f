import { eq, or, sql, type AnyColumn } from 'drizzle-orm';
import { contains, sortBy, take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { getUid } from '@/core/storage/signInKeys';
import { messageSchema } from '@/core/storage/tables/messages';
import { sanitizeText } from '@/core/utils/text';

const { search_origin_message, is_recalled, is_hide, creator_id, group_id, delivered_at } = messageSchema;

/** False, or never written. */
const isUnset = (flag: AnyColumn) => sql`${flag} is not 1`;

/**
 * The newest messages that contain the text, of all chats. Recalled texts are still stored, and so are those that a
 * chat's owner has hidden, and whole chats that the person has hidden: a search must not bring them back.
 */
export const queryFoundMessages = (textSearch: string, limit: number) =>
  database.query(
    messageSchema,
    contains(search_origin_message, sanitizeText(textSearch)),
    isUnset(is_recalled),
    or(isUnset(is_hide), eq(creator_id, getUid() ?? '')),
    sql`${group_id} not in (select id from groups where is_hidden = 1)`,
    sortBy(delivered_at, 'desc'),
    take(limit),
  );
