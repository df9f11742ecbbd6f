import type { CommentRecord, ContentBlock, PostContent } from '@/core/network/answers/posts';
import type { UserRecord } from '@/core/network/answers/profiles';
import { defineTable, flag, json, number, text, type Row } from '../database/columns';
import { rawObject } from '../database/rows';

/** Reads as an empty record, not a list, where nothing is stored. */
export type StoredList<Entry> = Entry[] | Record<string, never>;

/** The posts on the boards of groups. They have nothing to do with the planner's events. */
export const eventGroupSchema = defineTable(
  'events',
  {
    creator_id: text(),
    creator: json<Partial<UserRecord>>(rawObject),
    group_id: text(),
    category_id: text(),
    content: json<PostContent>(rawObject),
    category: json<{ id?: string; title?: string }>(rawObject),
    content_list: json<StoredList<ContentBlock>>(rawObject),
    is_active: flag(),
    is_pinned: flag(),
    like_count: number(),
    comment_count: number(),
    is_liked: flag(),
    /** When the row was last written on this device, in milliseconds. */
    updated_at: number().notNull(),
    /** Milliseconds. */
    created_at: number().notNull(),
    comments: json<StoredList<CommentRecord>>(rawObject),
    likes: json<StoredList<UserRecord>>(rawObject),
    number_index: number(),
    status: text(),
    title: text().notNull(),
    total_views: number().notNull(),
    /** The title, normalised for search. */
    search_origin_event: text(),
  },
  { scope: 'group_id', indexes: ['creator_id', 'group_id', 'category_id', 'category', 'search_origin_event'] },
);

export type EventModel = Row<typeof eventGroupSchema>;

export const EventStatus = { DELETED: 'DELETED' } as const;

/** A group's post categories. */
export const categorySchema = defineTable(
  'category',
  {
    title: text(),
    icon_url: text(),
    group_id: text(),
    /** "GENERAL" marks the one that can't be deleted. */
    type: text(),
    updated_at: number().notNull(),
    created_at: number().notNull(),
  },
  { scope: 'group_id', indexes: ['title', 'group_id'] },
);

export type CategoryModel = Row<typeof categorySchema>;
