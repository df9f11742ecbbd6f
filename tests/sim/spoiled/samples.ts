/* Honest records, with as many fields filled as a back-end may fill. They are untyped, like what comes over the wire. */
import { getTableColumns } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { categorySchema, eventGroupSchema } from '@/core/storage/tables/posts';
import { profileSchema, userSchema } from '@/core/storage/tables/profiles';
import { eventsSchema } from '@/core/storage/tables/tasks';

export const CHAT = 'picnic';
export const BO = 'bo';
export const AT = '2024-05-01T12:00:00.000Z';

/** Any field named like a column ends up in that column, so every column gets spoiled: also those added later. */
const withColumns = <Fields extends object>(table: SQLiteTable, fields: Fields) => ({
  ...Object.fromEntries(Object.keys(getTableColumns(table)).map(name => [name, null])),
  ...fields,
});

const user = (id: string) => ({ id, name: `Name of ${id}`, avatar: 'face.jpg', is_default: true });
const fullUser = (id: string) => withColumns(userSchema, { ...user(id), phone: '821012345678', contact_name: 'Bo' });

export const file = {
  id: 'file',
  url: 'lake.jpg',
  origin_name: 'lake.jpg',
  file_type: 'image/jpeg',
  size: 9,
  ratio: 1.5,
};

export const shortMessage = (message_id: number) => ({
  id: `message ${message_id}`,
  group_id: CHAT,
  message_id,
  creator_id: BO,
  type: 'TEXT',
  content: { message: 'At seven?' },
  created_at: AT,
  delivered_at: AT,
  updated_at: Date.parse(AT),
});

export const message = (message_id: number) =>
  withColumns(messageSchema, {
    ...shortMessage(message_id),
    creator: user(BO),
    content: {
      message: 'At seven, by the lake?',
      extend_title: 'Picnic',
      webContent: { url: 'https://example.org', title: 'The lake' },
      files: [file],
      translation_message: { ko: '일곱 시?' },
      translation_member: { ko: [BO] },
    },
    mentions: [BO],
    changed_at: AT,
    is_edited: false,
    is_recalled: false,
    reactions: { reactions: { '👍': [BO] }, last_react: { [BO]: '👍' } },
    bookmark: { id: 'bookmark' },
  });

export const historyLine = (action: string) => ({
  ...shortMessage(3),
  type: 'HISTORY',
  content: { action, data: { members: [BO] } },
});

const member = (id: string) => ({
  id: `${CHAT}_${id}`,
  member_id: id,
  role: 'MEMBER',
  is_active: true,
  latest_seen: 0,
});

export const shortGroup = (id: string, me: string) => ({
  id,
  group_type: 'NORMAL',
  name: id,
  current_message_id: 1,
  latest_seen: 0,
  members: id === CHAT ? [member(BO), member(me)] : [],
});

/** It has no title of its own, so the app makes one from its members. */
export const group = (me: string) =>
  withColumns(groupSchema, {
    ...shortGroup(CHAT, me),
    name: '',
    avatar: 'lake.jpg',
    members: [
      withColumns(groupMemberSchema, { ...member(BO), user: fullUser(BO), friend_ship: { nickname: 'Bobo' } }),
      { ...member(me), user: user(me) },
    ],
    latest_message: shortMessage(1),
    latest_received: 1,
    date_sort: AT,
    updated_at: AT,
    pinned: -1,
    is_hidden: false,
    settings: { mute_until: 0, working_times: [{ start_time: '09:00', end_time: '18:00', days_of_week: [1], tz: 9 }] },
    info: { topic: 'Food', max_member: 10 },
    data: { group_folder: { name: 'Shop', status: 'ACTIVE' }, calendar_event: { title: 'Picnic' } },
  });

export const folder = (id: string) => ({ id, pinned: 3, name: 'Shop', status: 'ACTIVE', members: [member(BO)] });

export const shortProfile = (id: string) => ({ id, user: user(id), type: 'FRIEND' });

export const profile = (id: string) =>
  withColumns(profileSchema, {
    ...shortProfile(id),
    user: fullUser(id),
    friendship: { nickname: 'Bobo', relationship: 'FAMILY_COMPANY' },
    birthday: '1990-01-31',
    country: 'ko',
    total_follower: 2,
    updated_at: AT,
    mutual_friends_data: { total: 1, friends: [{ id: 'cho', user: user('cho'), group_id: 'bo&cho' }] },
    profile_status_overview: {
      status: { content: 'Out' },
      messages: [guestMessage('entry')],
    },
    settings: { notification_sound: 'bell', accept_preview_message: true },
  });

export const guestMessage = (id: string) => ({ id, content: 'Hello', created_at: AT, from_user: user('cho') });

export const plannerItem = withColumns(eventsSchema, {
  id: 'task',
  title: 'Buy bread',
  event_type: 'TASK',
  repeat_option: 'REPEAT_MONTH_OPTION_1',
  from_date: AT,
  to_date: AT,
  updated_at: AT,
  creator: user(BO),
  status: { id: 'ready', name: 'Ready' },
  check_list: [{ id: 'check', title: 'Rye' }],
  images: [file],
  action_target: 'ONLY_THIS_EVENT',
});

export const plannerSeries = {
  id: 'series',
  event_type: 'EVENT',
  repeat_type: 'EVERY_DAY',
  from_date: AT,
  to_date: AT,
  updated_at: AT,
  time_data: { times: [{ start_time: '09:00' }], is_alarm: true },
  statuses: [{ id: 'ready', name: 'Ready' }],
  check_list: [{ id: 'check', title: 'Rye' }],
  children: ['second', 'third'].map(id => ({
    id,
    from: AT,
    to: AT,
    check_list: [`${id} check`],
    progress: ['ready', 'ready'],
  })),
};

export const notification = (id: string) => ({
  id,
  title: 'Bo',
  body: 'wants to be your friend',
  is_read: false,
  created_at: AT,
  message: { type: 'FRIEND_REQUEST' },
});

export const push = (noti_key: string) => ({
  title: 'Bo',
  body: 'wants to be your friend',
  data: { type: 'FRIEND_REQUEST', noti_key, need_add_to_noti_tab: 'true', thumbnail: 'bo.jpg', badge_number: '1' },
});

export const album = (id: string) => ({
  id,
  group_id: CHAT,
  name: 'At the lake',
  owner: BO,
  avatar: 'lake.jpg',
  total_images: 1,
  images: [
    { id: `${id}-1`, url: 'lake.jpg', origin_name: 'lake.jpg', owner: BO, created_at: AT, expired_at: AT, duration: 0 },
  ],
});

export const category = (id: string) =>
  withColumns(categorySchema, {
    id,
    group_id: CHAT,
    title: 'News',
    icon_url: 'a.svg',
    type: 'GENERAL',
    created_at: AT,
  });

const comment = {
  id: 'comment',
  content: { content: 'Nice' },
  creator: { id: BO },
  tag_user_ids: [BO],
  updated_at: AT,
};
const reactions = {
  is_liked: true,
  like_count: 1,
  likes: [{ id: BO, name: 'Bo' }],
  comment_count: 2,
  comments: [{ ...comment, replies: [{ id: 'reply', quote_id: 'comment', content: { content: 'Yes' } }] }],
};

export const post = withColumns(eventGroupSchema, {
  ...reactions,
  id: 'post',
  group_id: CHAT,
  creator_id: BO,
  creator: user(BO),
  title: 'At the lake',
  category: { id: 'news', title: 'News' },
  category_id: 'news',
  content: { content: 'At the lake', images: [{ url: 'a.jpg' }], attachment_files: [{ url: 'a.pdf', size: 9 }] },
  content_list: [{ content: 'See lake.org', image: file, webContent: { url: 'https://lake.org' } }],
  is_pinned: false,
  total_views: 3,
  created_at: AT,
});

export const vote = {
  id: 'vote',
  creator: { id: BO },
  close_time: AT,
  poll_status: 'OPEN',
  total_voters: 1,
  polls: [
    {
      id: 'poll',
      title: 'Where?',
      type: 'CONTENT',
      settings: { is_anonymous: false },
      options: [
        { id: 'lake', text: 'Lake', image: { url: 'a.jpg' }, vote_count: 1, has_voted: true, voters: [{ id: BO }] },
      ],
    },
  ],
};
