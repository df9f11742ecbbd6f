import type { MessageContent, MessageReactions } from '@/core/network/answers/messages';
import { date, defineTable, flag, json, number, text, type Row } from '../database/columns';
import { rawArray, rawObject } from '../database/rows';

/** The messages of all chats, including the user's unsent ones. */
export const messageSchema = defineTable(
  'messages',
  {
    /** Increments by one within a chat; 0 until the server assigns it. */
    message_id: number().notNull(),
    group_id: text(),
    pending_id: number(),
    creator_id: text(),
    type: text(),
    child_type: text(),
    content: json<MessageContent>(rawObject),
    /** The ids of the mentioned users. */
    mentions: json<string[]>(rawArray),
    created_at: date(),
    delivered_at: date(),
    /** The last edit or recall. */
    changed_at: date(),
    updated_at: number().notNull(),
    schedule_at: date(),
    /** Named differently from its SQL column, so that `upsert` never copies a server record's `status` into it. */
    status_raw: json<Record<string, unknown>>(rawObject, 'status'),
    state: text(),
    reactions: json<Partial<MessageReactions>>(rawObject),
    is_edited: flag(),
    is_recalled: flag(),
    has_link: flag(),
    bookmark: json<{ id?: string }>(rawObject),
    is_hide: flag(),
    /** The text, normalised for search. */
    search_origin_message: text(),
  },
  {
    scope: 'group_id',
    indexes: ['message_id', ['group_id', 'message_id'], 'search_origin_message'],
    unsent: { column: 'message_id', value: 0 },
  },
);

export type MessageModel = Row<typeof messageSchema>;
