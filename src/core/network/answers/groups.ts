import { isPlainRecord } from '@/core/utils/values';
import {
  changes,
  code,
  completed,
  flag,
  id,
  label,
  list,
  listOrNone,
  number,
  openRecord,
  orElse,
  record,
  serial,
  text,
  time,
  wholeList,
  type Decoded,
  type SentRecord,
} from '../shapes';
import { sharedLink } from './links';
import { LatestMessage } from './messages';
import { FriendshipRecord, UserRecord } from './profiles';
import { ShoppingMallAdvert } from './shoppingMall';

// The values known today. Records may carry others, which are stored as they come.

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

export const memberFields = {
  group_id: code,
  /** Set when the person takes part under an anonymous profile. */
  profile_id: code,
  /** A `MemberRole`. */
  role: code,
  name_in_group: label,
  is_active: flag,
  is_staff: flag,
  is_isolated: flag,
  latest_seen: serial,
  latest_received: serial,
  user: UserRecord,
  friend_ship: FriendshipRecord,
};

export const MemberRecord = record(
  {
    /** The membership's own id. */
    id,
    /** The account's id. It may be empty when there is a `profile_id`. */
    member_id: orElse(code, ''),
  },
  memberFields,
);
export type MemberRecord = Decoded<typeof MemberRecord>;

export const WorkingTime = record(
  {},
  {
    start_time: code,
    end_time: code,
    /** The span that the chat room compares with the current time. Only the server sets it. */
    display_start_time: code,
    display_end_time: code,
    days_of_week: list(number),
    tz: number,
    country_code: code,
  },
);
export type WorkingTime = Decoded<typeof WorkingTime>;

export const GroupSettings = openRecord(
  {},
  {
    /** 0 while notifications are on, -1 for ever, else when they come back (milliseconds). */
    mute_until: number,
    has_check_working_time: flag,
    working_times: list(WorkingTime),
    is_holiday: flag,
    is_has_password: flag,
    /** Sent as the digest of a new password. What comes back is only tested for emptiness, and sent back unchanged. */
    password: text,
    is_anonymous: flag,
    translate_setting: record(
      {},
      { apply_translate_message: flag, apply_translate_sent_message: flag, apply_translate_received_message: flag },
    ),
  },
);
export type GroupSettings = Decoded<typeof GroupSettings>;

export const OpenChatInfo = openRecord(
  {},
  {
    topic: label,
    description: text,
    country: code,
    max_member: number,
    share_link: sharedLink,
    allow_anonymous_account: flag,
    enable_location: flag,
    /** Longitude, then latitude. */
    origin_location: openRecord({}, { coordinates: wholeList(number) }),
  },
);
export type OpenChatInfo = Decoded<typeof OpenChatInfo>;

/** The folder or the planner item that the chat belongs to. */
const GroupData = openRecord(
  {},
  {
    group_folder: openRecord({}, { name: label, avatar: text, role: code, status: code }),
    calendar_event: openRecord({}, { name: label, title: label, content: text, event_type: code }),
  },
);

/** A membership is named after its chat and its member. So a record, in which members of that chat stand, may leave it out. */
export function withMembershipIds(sent: SentRecord, groupId: unknown): SentRecord {
  const named = (member: unknown) =>
    isPlainRecord(member) && !member.id
      ? { ...member, id: [groupId, member.member_id || member.profile_id].join('_') }
      : member;
  const complete = { ...sent };
  for (const name of ['member', 'members', 'avatar_members', 'isolated_members']) {
    const value = sent[name];
    if (value) complete[name] = Array.isArray(value) ? value.map(named) : named(value);
  }
  return complete;
}

/** A chat from one user's view: the read marks, pin, mute and title are that user's. */
export const GroupRecord = completed(
  group => withMembershipIds(group, group.id),
  record(
    { id },
    {
      parent_id: code,
      /** A `GroupKind`. */
      group_type: code,
      name: label,
      display_name: label,
      avatar: text,
      cover: text,
      /** A `GroupState`. */
      status: code,
      members: list(MemberRecord),
      avatar_members: list(MemberRecord),
      total_members: number,
      settings: GroupSettings,
      info: OpenChatInfo,
      data: GroupData,
      shopping_mall: ShoppingMallAdvert,
      current_message_id: serial,
      latest_seen: serial,
      latest_received: serial,
      latest_message: LatestMessage,
      message_count: number,
      date_sort: time,
      updated_at: time,
      pinned: number,
      pinned_message_id: serial,
      total_announcements: number,
      is_hidden: flag,
      is_staff: flag,
      is_lock: flag,
      is_offline: flag,
      can_chat: flag,
      distance: record({}, { distanceKm: number }),
    },
  ),
);
export type GroupRecord = Decoded<typeof GroupRecord>;

export const GroupListAnswer = changes({ groups: listOrNone(GroupRecord), delete_group_ids: listOrNone(id) });
export type GroupListAnswer = Decoded<typeof GroupListAnswer>;

/** The response may be empty. */
export const MuteAnswer = orElse(record({}, { settings: GroupSettings }), {});

/** Open chats, as their list and their search show them. */
export const OpenChatsAnswer = record({ groups: listOrNone(GroupRecord) }, { total: number });
export type OpenChatsAnswer = Decoded<typeof OpenChatsAnswer>;

export const MembersAnswer = record({ members: listOrNone(MemberRecord) });
export type MembersAnswer = Decoded<typeof MembersAnswer>;

export const MemberAnswer = record({ member: MemberRecord });
export type MemberAnswer = Decoded<typeof MemberAnswer>;

export const IsolatedMembersAnswer = record({ isolated_members: listOrNone(MemberRecord) });
export type IsolatedMembersAnswer = Decoded<typeof IsolatedMembersAnswer>;

/** An icon for a memo or a category of posts. `icon` is the picture's path on the media host. */
export const MemoAvatar = record({ icon: id }, { name: label, type: code });
export type MemoAvatar = Decoded<typeof MemoAvatar>;

export const MemoAvatarsAnswer = record({ data: listOrNone(MemoAvatar) });
export type MemoAvatarsAnswer = Decoded<typeof MemoAvatarsAnswer>;
