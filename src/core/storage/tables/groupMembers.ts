import { defineTable, flag, json, number, text, type Row } from '../database/columns';
import { rawObject } from '../database/rows';

/** Who belongs to which chat, and how far they have read. */
export const groupMemberSchema = defineTable(
  'group_members',
  {
    group_id: text().notNull(),
    /** The member's id in `users`: the profile id if they joined with a profile, otherwise the account id. */
    member_id: text().notNull(),
    is_active: flag(),
    is_staff: flag(),
    role: text().notNull(),
    name_in_group: text(),
    latest_seen: number(),
    latest_received: number(),
    friend_ship: json<{ nickname?: string | null; relationship?: string | null }>(rawObject),
    /** The member's row in `profiles`. */
    profile_id: text(),
  },
  { scope: 'group_id', indexes: [['group_id', 'member_id']] },
);

export type GroupMemberModel = Row<typeof groupMemberSchema>;
