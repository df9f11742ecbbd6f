import { eq, gt, inArray, ne } from 'drizzle-orm';
import { contains, sortBy } from '@/core/storage/database/clauses';
import { date, defineTable, number, text } from '@/core/storage/database/columns';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { messageSchema } from '@/core/storage/tables/messages';
import { sanitizeText } from '@/core/utils/text';
import { withCreators } from '@/features/chat/data/members/observePeople';
import { byMessageOrder } from '@/features/chat/functions/messageOrder';
import { searchedTypes } from '@/features/chat/functions/messageTraits';
import { searchMessages } from '@/features/chat/functions/searchMessages';
import { useAdmin } from '@/features/chat/hooks/useMembers';
import { getWithheldKey } from '@/features/messages/functions/withheld';
import { getFirstOfEachDay } from '../functions/messageDays';

/* The list holds only the newest messages, so both hooks ask the database for the whole chat. */

/** The numbers of the texts that contain the keyword, oldest first. */
export function useSearchResults(groupId: string, keyword: string): number[] {
  const { isOwner } = useAdmin(groupId);
  const query = database.query(
    messageSchema,
    eq(messageSchema.group_id, groupId),
    inArray(messageSchema.type, searchedTypes),
    ne(messageSchema.message_id, 0),
    contains(messageSchema.search_origin_message, sanitizeText(keyword)),
  );
  const candidates = useLiveQuery(
    keyword.trim() ? { key: query.key, observe: () => withCreators(query.observe()) } : undefined,
  );
  const readable = (candidates ?? []).filter(message => !getWithheldKey(message, isOwner));
  return searchMessages(readable.sort(byMessageOrder), keyword);
}

/** A narrow view of the table, only for reading. */
const deliveries = defineTable('messages', { message_id: number().notNull(), group_id: text(), delivered_at: date() });

/** The number of each day's first message, oldest first. */
export function useMessageDays(groupId: string): number[] {
  const { group_id, message_id } = deliveries;
  const rows = useLiveQuery(database.query(deliveries, eq(group_id, groupId), gt(message_id, 0), sortBy(message_id)));
  return getFirstOfEachDay(rows ?? []);
}
