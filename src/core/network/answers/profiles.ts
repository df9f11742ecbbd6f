import {
  anyRecord,
  code,
  flag,
  id,
  label,
  list,
  listOrNone,
  number,
  oneOf,
  openRecord,
  orElse,
  record,
  text,
  time,
  type Decoded,
} from '../shapes';
import { sharedLink } from './links';
import { ShoppingMallAdvert } from './shoppingMall';

/** The account as others see it. */
export const UserRecord = record(
  { id },
  {
    name: label,
    avatar: text,
    /** Absent if the user hides it. */
    phone: code,
    /** "normal" or "anonymous". */
    acc_type: code,
    role: code,
    country: code,
    target_language: code,
    /** False for a person who takes part under an anonymous profile. */
    is_default: flag,
    /** The name in the requesting user's contact book. */
    contact_name: label,
  },
);
export type UserRecord = Decoded<typeof UserRecord>;

/** `relationship` holds the ids of the labels that the user gave the friend, joined by "_". */
export const FriendshipRecord = record({}, { nickname: label, relationship: code, created_at: time });
export type FriendshipRecord = Decoded<typeof FriendshipRecord>;

export type ProfileRelation = 'SUGGEST' | 'FRIEND' | 'INVITATIONS' | 'MY_REQUESTS' | 'BLOCK';

const Audience = oneOf('ALL', 'FRIENDS', 'NOT_ALLOWED');
export type Audience = Decoded<typeof Audience>;

export const AccountSettings = openRecord(
  {},
  {
    notification_sound: code,
    planner_alarm_sound: code,
    map_notification_sound: code,
    accept_preview_message: flag,
    accept_knock_notification: flag,
    enable_map_post_notifications: flag,
    enable_map_comment_notifications: flag,
    enable_map_like_notifications: flag,
    enable_translation_support: flag,
    /** Searches for open chats carry the device's position. */
    enable_location_tracking: flag,
    /** Others may see where the person is. Missing until the person has chosen, and on servers that don't know it. */
    accept_location: flag,
    profile_message_privacy: Audience,
    share_birthday_mode: Audience,
    share_phone_mode: Audience,
  },
);
export type AccountSettings = Decoded<typeof AccountSettings>;

export const VisitorMessage = record({ content: text }, { id, created_at: time, from_user: UserRecord });
export type VisitorMessage = Decoded<typeof VisitorMessage>;

export const ProfileStatusOverview = record(
  {},
  {
    /** Visits today. */
    total_profile_view: number,
    status: record({}, { content: text }),
    /** The latest few, newest first. */
    messages: list(VisitorMessage),
  },
);
export type ProfileStatusOverview = Decoded<typeof ProfileStatusOverview>;

/** A friend of both people, as the profile of one of them lists it. */
export const MutualFriend = record(
  { id },
  {
    user: UserRecord,
    friendship: FriendshipRecord,
    phone: code,
    /** The chat between this user and the friend. */
    group_id: code,
  },
);
export type MutualFriend = Decoded<typeof MutualFriend>;

export const ProfileRecord = record(
  {
    /** Equals the user id for a person's own, default profile. */
    id,
  },
  {
    user: UserRecord,
    /** A `ProfileRelation`. */
    type: code,
    friendship: FriendshipRecord,
    phone: code,
    email: label,
    gender: number,
    birthday: code,
    country: code,
    role: code,
    target_language: code,
    is_active: flag,
    is_following: flag,
    is_followee: flag,
    total_follower: number,
    total_followee: number,
    mutual_friends: number,
    mutual_friends_data: record({}, { total: number, friends: list(MutualFriend) }),
    /** The chat between this user and the requesting user. */
    group_id: code,
    profile_message_privacy: Audience,
    profile_status_overview: ProfileStatusOverview,
    shopping_mall: ShoppingMallAdvert,
    updated_at: time,
    /** From a search around a place. */
    distance: number,
    location: openRecord({}, { latitude: number, longitude: number }),

    // The remaining fields are only on the requesting user's own profile.
    settings: AccountSettings,
    address: anyRecord,
    working_address: anyRecord,
    frequently_visited_addresses: list(anyRecord),
    dynamic_link: sharedLink,
    referral_link: sharedLink,
    refer_code: code,
    referral_user: UserRecord,
    has_set_pincode: flag,
    bank_account_number: code,
    bank_name: label,
    account_holder: label,
  },
);
export type ProfileRecord = Decoded<typeof ProfileRecord>;

/** `code` is the country code of the flag. */
export const TranslationLanguage = record({ language: id, id: orElse(code, ''), code: orElse(code, ''), name: label });
export type TranslationLanguage = Decoded<typeof TranslationLanguage>;

export const TranslationLanguagesAnswer = record({ languages: list(TranslationLanguage) });
export type TranslationLanguagesAnswer = Decoded<typeof TranslationLanguagesAnswer>;

export const StatusAnswer = record({}, { profile_status_overview: ProfileStatusOverview });
export type StatusAnswer = Decoded<typeof StatusAnswer>;

export const ContactSyncAnswer = record({ users: listOrNone(UserRecord) });
export type ContactSyncAnswer = Decoded<typeof ContactSyncAnswer>;

export const VisitorMessagesAnswer = record({ messages: listOrNone(VisitorMessage) }, { total: number });
export type VisitorMessagesAnswer = Decoded<typeof VisitorMessagesAnswer>;

/** Somebody who has looked at the profile, and when they last did. */
export const ProfileVisit = record({ viewer_user: UserRecord }, { updated_at: time });
export type ProfileVisit = Decoded<typeof ProfileVisit>;

export const ProfileVisitsAnswer = record({ view_logs: listOrNone(ProfileVisit) }, { total: number });
export type ProfileVisitsAnswer = Decoded<typeof ProfileVisitsAnswer>;
