import type { GroupSettings, MemberRecord, OpenChatInfo } from '@/core/network/answers/groups';
import type { MessageRecord } from '@/core/network/answers/messages';
import { date, defineTable, flag, json, number, text, type Row } from '../database/columns';
import { rawArray, rawObject } from '../database/rows';

/** All of the user's chats, of every type. */
export const groupSchema = defineTable(
  'groups',
  {
    /** The folder that holds the chat. */
    parent_id: text(),
    name: text(),
    avatar: text(),
    cover: text(),
    group_type: text(),
    is_offline: flag(),
    settings: json<GroupSettings>(rawObject),
    /** The highest message number in the chat. */
    current_message_id: number(),
    /** When the row was last written on this device. */
    updated_at: date(),
    /** When the newest message was delivered; lists of chats are sorted by it. */
    date_sort: text(),
    latest_seen: number(),
    latest_received: number(),
    /** The chat's place at the top of its list, -1 when it isn't pinned. */
    pinned: number(),
    /** In a support chat: the user is an agent. In an open chat: the user has joined it. */
    is_staff: flag(),
    data: json<Record<string, unknown>>(rawObject),
    pinned_message_id: number(),
    message_count: number(),
    /** Locked with the user's PIN. */
    is_lock: flag(),
    distance: json<{ distanceKm?: number }>(rawObject),
    is_hidden: flag(),
    info: json<OpenChatInfo>(rawObject),
    /** The title that lists show. */
    display_name: text(),
    /** The title, normalised for search. */
    search_origin_group: text(),
    total_members: number(),
    /** A snapshot from when the chat was first stored. Current roles and names are in `group_members`. */
    members: json<MemberRecord[]>(rawArray),
    /** Up to four members whose avatars are combined into the chat's avatar. */
    avatar_members: json<MemberRecord[]>(rawArray),
    latest_message: json<Partial<MessageRecord>>(rawObject),
    total_announcements: number(),
    can_chat: flag(),
    status: text(),
    shopping_mall: json<Record<string, unknown>>(rawObject),
  },
  { indexes: ['parent_id', 'group_type', 'is_staff', 'is_hidden', 'search_origin_group'] },
);

export type GroupModel = Row<typeof groupSchema>;

export const GroupStatus = {
  ACTIVE: 'ACTIVE',
  TEMPORARILY_FINISHED: 'TEMPORARILY_FINISHED',
  DELETED: 'DELETED',
} as const;
