import type { ServerTime } from './envelope';
import type { MessageRecord } from './messages';
import type { UserRecord } from './profiles';

export type GroupKind =
  | 'PERSONAL'
  | 'NORMAL'
  | 'MYSELF'
  | 'SUPPORT_FOLDER'
  | 'support'
  | 'MYSELF_FOLDER'
  | 'OPEN_CHAT'
  | 'CALENDAR_EVENT';

export type GroupState = 'ACTIVE' | 'TEMPORARILY_FINISHED' | 'DELETED';

export type MemberRole = 'OWNER' | 'ADMIN' | 'MEMBER' | 'ISOLATED';

export interface MemberRecord {
  /** The membership: group id, "_" and user id. */
  id: string;
  group_id: string;
  member_id: string;
  /** Set when the person takes part under an anonymous profile. */
  profile_id: string | null;
  role: MemberRole;
  is_active: boolean;
  is_staff: boolean;
  is_isolated: boolean;
  latest_seen: number;
  latest_received: number;
  user: UserRecord;
  friend_ship: { nickname: string | null } | null;
}

export interface WorkingTime {
  start_time: string;
  end_time: string;
  days_of_week: number[];
  tz: number;
  country_code?: string;
}

export interface GroupSettings {
  /** 0 while notifications are on, -1 for ever, else when they come back (milliseconds). */
  mute_until?: number;
  has_check_working_time?: boolean;
  working_times?: WorkingTime[];
  is_holiday?: boolean;
  is_has_password?: boolean;
  is_anonymous?: boolean;
  translate_setting?: unknown;
  [key: string]: unknown;
}

export interface OpenChatInfo {
  topic?: string;
  description?: string;
  country?: string;
  max_member?: number;
  share_link?: string;
  allow_anonymous_account?: boolean;
  enable_location?: boolean;
  origin_location?: { coordinates?: [longitude: number, latitude: number]; [key: string]: unknown };
  [key: string]: unknown;
}

/** A chat as one person sees it: marks, pin, mute and title are theirs. */
export interface GroupRecord {
  id: string;
  parent_id: string | null;
  group_type: GroupKind;
  name: string;
  display_name: string;
  avatar: string;
  cover: string;
  status: GroupState;
  members: MemberRecord[];
  total_members: number;
  settings: GroupSettings;
  info: OpenChatInfo;
  data: Record<string, unknown>;
  current_message_id: number;
  latest_seen: number;
  latest_received: number;
  latest_message: MessageRecord | null;
  message_count: number;
  date_sort: ServerTime;
  updated_at: ServerTime;
  pinned: number;
  pinned_message_id: number | null;
  total_announcements: number;
  is_hidden: boolean;
  is_staff: boolean;
  is_lock: boolean;
  is_offline: boolean;
  can_chat: boolean;
  distance?: { distanceKm: number };
}

export interface GroupListAnswer {
  groups: GroupRecord[];
  delete_group_ids: string[];
  last_updated_at: ServerTime;
}

export interface MembersAnswer {
  members: MemberRecord[];
}

export interface MemberAnswer {
  member: MemberRecord;
}

export interface IsolatedMembersAnswer {
  isolated_members: MemberRecord[];
}

export interface MemoAvatar {
  icon: string;
  name: string;
  type: string;
}

export interface MemoAvatarsAnswer {
  data: MemoAvatar[];
}

/** Open chats, as their list and their search show them. */
export interface OpenChatsAnswer {
  groups: GroupRecord[];
  total: number;
}
