import type { MessageContent, MessageReactions } from '@/core/network/answers/messages';
import { date, defineTable, flag, json, number, text, type Row } from '../database/columns';
import { rawArray, rawObject } from '../database/rows';

/** The messages of every chat, with the person's own that are still on their way. */
export const messageSchema = defineTable(
  'messages',
  {
    /** Counts up by one within a chat; 0 while the server hasn't given it. */
    message_id: number().notNull(),
    group_id: text(),
    pending_id: number(),
    creator_id: text(),
    type: text(),
    child_type: text(),
    content: json<MessageContent>(rawObject),
    /** The ids of those who are mentioned. */
    mentions: json<string[]>(rawArray),
    created_at: date(),
    delivered_at: date(),
    /** The last edit or recall. */
    changed_at: date(),
    updated_at: number().notNull(),
    schedule_at: date(),
    /** Not called like its column, so that a server record's `status` never lands here. */
    status_raw: json<Record<string, unknown>>(rawObject, 'status'),
    state: text(),
    reactions: json<Partial<MessageReactions>>(rawObject),
    is_edited: flag(),
    is_recalled: flag(),
    has_link: flag(),
    bookmark: json<{ id?: string }>(rawObject),
    is_hide: flag(),
    /** The text as searches compare it. */
    search_origin_message: text(),
  },
  { scope: 'group_id', indexes: ['message_id', ['group_id', 'message_id'], 'search_origin_message'] },
);

export type MessageModel = Row<typeof messageSchema>;
