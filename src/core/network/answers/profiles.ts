import type { ServerTime } from './envelope';

/** The account as others see it. */
export interface UserRecord {
  id: string;
  name: string;
  avatar: string;
  /** Absent where its owner doesn't show it. */
  phone?: string;
  acc_type: 'normal' | 'anonymous';
  role?: string;
  country?: string;
  target_language?: string;
  /** False for a person who takes part under an anonymous profile. */
  is_default: boolean;
  /** The name that the asking person's phone book gives. */
  contact_name?: string;
}

export interface FriendshipRecord {
  nickname: string | null;
  relationship: string[];
  created_at: ServerTime;
}

export type ProfileRelation = 'SUGGEST' | 'FRIEND' | 'INVITATIONS' | 'MY_REQUESTS' | 'BLOCK';

export type Audience = 'ALL' | 'FRIENDS' | 'NOT_ALLOWED';

export interface AccountSettings {
  notification_sound?: string;
  planner_alarm_sound?: string;
  map_notification_sound?: string;
  accept_preview_message?: boolean;
  accept_knock_notification?: boolean;
  enable_map_post_notifications?: boolean;
  enable_map_comment_notifications?: boolean;
  enable_map_like_notifications?: boolean;
  profile_message_privacy?: Audience;
  share_birthday_mode?: Audience;
  share_phone_mode?: Audience;
  [key: string]: unknown;
}

export interface VisitorMessage {
  id: string;
  content: string;
  created_at: ServerTime;
  from_user: UserRecord;
}

export interface ProfileStatusOverview {
  /** Visits today. */
  total_profile_view: number;
  status: { content: string };
  /** The latest few, newest first. */
  messages: VisitorMessage[];
}

export interface Place {
  latitude: number;
  longitude: number;
}

export interface ShoppingMallSetting {
  visible_shopping_mall?: boolean;
  type?: string;
  value?: string;
  value_data?: unknown;
}

export interface ProfileRecord {
  /** Equals the user id for a person's own, default profile. */
  id: string;
  user: UserRecord;
  type: ProfileRelation | null;
  friendship: FriendshipRecord | null;
  phone?: string;
  email?: string;
  gender: number;
  birthday?: string;
  country: string;
  target_language: string;
  is_active: boolean;
  is_following: boolean;
  is_followee: boolean;
  total_follower: number;
  total_followee: number;
  mutual_friends: number;
  mutual_friends_data: { total: number; friends: UserRecord[] };
  /** The chat between this person and the one who asks. */
  group_id: string;
  profile_message_privacy: Audience;
  profile_status_overview: ProfileStatusOverview;
  shopping_mall: ShoppingMallSetting;
  updated_at: ServerTime;
  /** From a search around a place. */
  distance?: number;
  location?: Place;

  /** Only on the asking person's own profile, from here on. */
  settings?: AccountSettings;
  address?: Record<string, unknown>;
  working_address?: Record<string, unknown>;
  frequently_visited_addresses?: Record<string, unknown>[];
  dynamic_link?: string;
  referral_link?: string;
  refer_code?: string;
  referral_user?: UserRecord | null;
  has_set_pincode?: boolean;
}

export interface TranslationLanguage {
  id: string;
  /** Country code of the flag. */
  code: string;
  name: string;
  language: string;
}

export interface TranslationLanguagesAnswer {
  languages: TranslationLanguage[];
}

export interface StatusAnswer {
  profile_status_overview: ProfileStatusOverview;
}

export interface VisitorMessagesAnswer {
  messages: VisitorMessage[];
  total: number;
}

export interface ProfileVisitsAnswer {
  view_logs: { viewer_user: UserRecord; updated_at: ServerTime }[];
  total: number;
}

export interface ContactSyncAnswer {
  users: UserRecord[];
}
