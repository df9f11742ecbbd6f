import { date, defineTable, flag, json, number, text, trimmedText, type Row } from '../database/columns';
import { rawArray, rawObject } from '../database/rows';

type Fields = Record<string, unknown>;

/** One row for each profile that the app has seen, the person's own too. */
export const profileSchema = defineTable(
  'profiles',
  {
    user_id: text().notNull(),
    /** The relation to the user: friend, request, blocked ...; empty if there is none. */
    type: text(),
    phone: text(),
    /** The display name, normalised for search. */
    search_name: text(),
    gender: number(),
    birthday: text(),
    email: text(),
    updated_at: date(),
    group_id: text(),
    bank_account_number: text(),
    bank_name: text(),
    refer_code: text(),
    referral_link: text(),
    account_holder: text(),
    target_language: text(),
    is_active: flag(),
    country: text(),
    is_following: flag(),
    role: text(),
    is_followee: flag(),
    address: json<Fields>(rawObject),
    working_address: json<Fields>(rawObject),
    frequently_visited_addresses: json<Fields[]>(rawArray),
    location: json<Fields>(rawObject),
    settings: json<Fields>(rawObject),
    mutual_friends_data: json<{ total?: number; friends?: Fields[] }>(rawObject),
    mutual_friends: number(),
    has_set_pincode: flag(),
    referral_user: json<Fields>(rawObject),
    profile_message_privacy: text(),
    profile_status_overview: json<{ status?: Fields; messages?: Fields[] }>(rawObject),
    friendship: json<{ nickname?: string | null; [field: string]: unknown }>(rawObject),
    shopping_mall: json<Fields>(rawObject),
    total_followee: number(),
    total_follower: number(),
    /** The letter under which alphabetic lists show the profile. */
    first_character: trimmedText(),
  },
  { indexes: ['user_id', 'type'] },
);

export type ProfileModel = Row<typeof profileSchema>;

/**
 * People as shown in chats and lists. `id` can be a profile id or an account id, so one account can have two rows;
 * `original_id` is always the account id.
 */
export const userSchema = defineTable(
  'users',
  {
    original_id: text(),
    name: text(),
    phone: text(),
    /** The name in the person's own contact book. */
    contact_name: text(),
    avatar: text(),
    acc_type: text(),
    role: text(),
    target_language: text(),
    nick_name: text(),
    is_default: flag(),
    profile_id: text(),
  },
  { indexes: ['original_id'] },
);

export type UserModel = Row<typeof userSchema>;
