import type { AccountSettings, ProfileRecord, UserRecord } from '@/core/network/answers/profiles';
import type { ProfileModel, UserModel } from '@/core/storage/tables/profiles';

/** The settings by which people say who gets to see something of them. */
export type HidingSetting = keyof {
  [Setting in keyof AccountSettings as Setting extends `share_${string}_mode` ? Setting : never]: unknown;
};

interface PersonField {
  /**
   * Who gets to see it: everybody, only the person, or those whom the person's setting names. A field of the "relation"
   * says how somebody stands to the person, and one of the "app" is made by the app itself.
   */
  seenBy: 'everybody' | 'owner' | 'relation' | 'app' | HidingSetting;
  /** The pages with a row for it: a person's profile, and the form in which people change their own. */
  pages?: readonly ('profile' | 'form')[];
}

/** All that answers and the database have of a person. */
type FieldName = Exclude<keyof (ProfileRecord & UserRecord & ProfileModel & UserModel), 'id' | 'user'>;

/**
 * Every field of a person. If the type check leads you here, an answer or a table has got a field that lacks its row.
 *
 * The app clears what a setting hides, also when a friendship ends, and the pages and the local back-end show and send
 * nothing else than these rows say.
 */
export const personFields = {
  phone: { seenBy: 'share_phone_mode', pages: ['profile', 'form'] },
  birthday: { seenBy: 'share_birthday_mode', pages: ['profile', 'form'] },

  gender: { seenBy: 'everybody', pages: ['form'] },
  name: { seenBy: 'everybody' },
  avatar: { seenBy: 'everybody' },
  acc_type: { seenBy: 'everybody' },
  is_default: { seenBy: 'everybody' },
  is_active: { seenBy: 'everybody' },
  role: { seenBy: 'everybody' },
  country: { seenBy: 'everybody' },
  target_language: { seenBy: 'everybody' },
  location: { seenBy: 'everybody' },
  total_follower: { seenBy: 'everybody' },
  total_followee: { seenBy: 'everybody' },
  profile_message_privacy: { seenBy: 'everybody' },
  profile_status_overview: { seenBy: 'everybody' },
  shopping_mall: { seenBy: 'everybody' },
  updated_at: { seenBy: 'everybody' },

  address: { seenBy: 'owner', pages: ['form'] },
  email: { seenBy: 'owner', pages: ['form'] },
  settings: { seenBy: 'owner' },
  working_address: { seenBy: 'owner' },
  frequently_visited_addresses: { seenBy: 'owner' },
  dynamic_link: { seenBy: 'owner' },
  referral_link: { seenBy: 'owner' },
  refer_code: { seenBy: 'owner' },
  referral_user: { seenBy: 'owner' },
  has_set_pincode: { seenBy: 'owner' },
  bank_account_number: { seenBy: 'owner' },
  bank_name: { seenBy: 'owner' },
  account_holder: { seenBy: 'owner' },

  type: { seenBy: 'relation' },
  friendship: { seenBy: 'relation' },
  nick_name: { seenBy: 'relation' },
  contact_name: { seenBy: 'relation' },
  is_following: { seenBy: 'relation' },
  is_followee: { seenBy: 'relation' },
  mutual_friends: { seenBy: 'relation' },
  mutual_friends_data: { seenBy: 'relation' },
  group_id: { seenBy: 'relation' },
  distance: { seenBy: 'relation' },

  user_id: { seenBy: 'app' },
  original_id: { seenBy: 'app' },
  profile_id: { seenBy: 'app' },
  search_name: { seenBy: 'app' },
  first_character: { seenBy: 'app' },
} as const satisfies Record<FieldName, PersonField>;

type Fields = typeof personFields;

export type FieldSeenBy<Audience extends PersonField['seenBy']> = {
  [Name in keyof Fields]: Fields[Name]['seenBy'] extends Audience ? Name : never;
}[keyof Fields];

/** The fields that a page has a row for. */
export type FieldOn<Page extends 'profile' | 'form'> = {
  [Name in keyof Fields]: Fields[Name] extends { pages: readonly (infer Shown)[] }
    ? Page extends Shown
      ? Name
      : never
    : never;
}[keyof Fields];

export type HideableField = FieldSeenBy<HidingSetting>;

/** What people can hide of themselves, each with the setting that says from whom. */
export const hideableFields = Object.fromEntries(
  Object.entries(personFields).flatMap(([name, { seenBy }]) => (seenBy.startsWith('share_') ? [[name, seenBy]] : [])),
) as Record<HideableField, HidingSetting>;
