import type {
  GroupKind,
  GroupRecord,
  GroupSettings,
  GroupState,
  MemberRecord,
  MemberRole,
  OpenChatInfo,
} from '@/core/network/answers/groups';
import type { MessageRecord } from '@/core/network/answers/messages';
import type { Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import type { Complete } from '../kernel/complete';
import { ANY_OF, asJson, fromJson, groupBy, type Database } from '../kernel/database';
import type { Body } from '../kernel/reading';
import { askedPost } from './mapPostRecords';
import { anonymousProfilesById, anonymousUser, messageRecords, type MessageRow } from './messageRecords';
import { peopleById, relationsOf, userRecord } from './people';
import { shownAdvert } from './shoppingMallAdverts';
import { withDisplayTimes } from './workingTimes';

export interface GroupRow {
  id: string;
  group_type: GroupKind;
  parent_id: string | null;
  name: string;
  avatar: string;
  cover: string;
  status: GroupState;
  settings: string;
  password: string | null;
  info: string;
  data: string;
  latitude: number | null;
  longitude: number | null;
  current_message_id: number;
  pinned_message_id: number | null;
  created_at: number;
  changed: number;
}

export interface MemberRow {
  group_id: string;
  person_id: string;
  profile_id: string | null;
  role: MemberRole;
  is_active: number;
  is_staff: number;
  is_isolated: number;
  is_lock: number;
  is_hidden: number;
  pinned: number;
  mute_until: number;
  translate_setting: string | null;
  latest_seen: number;
  latest_received: number;
  sees_after: number;
  joined_at: number;
  changed: number;
}

/** Isolation hides the role, which comes back when it ends. */
export const roleOf = (member: MemberRow): MemberRole => (member.is_isolated === 1 ? 'ISOLATED' : member.role);

export const runsChat = (member: MemberRow | undefined): boolean =>
  member?.is_active === 1 && ['OWNER', 'ADMIN'].includes(roleOf(member));

/** What those who run a chat get in place of its password. Sent back, it leaves the password as it is. */
export const KEPT_PASSWORD = 'unchanged';

/** A customer's chat keeps the hours of the folder in which it is answered. */
export function settingsOf(db: Database, { group_type, parent_id, settings }: GroupRow): GroupSettings {
  const own = fromJson<GroupSettings>(settings, {});
  const folder =
    group_type === 'SUPPORT_FOLDER' &&
    db.one<{ settings: string }>('SELECT settings FROM folders WHERE id = ?', parent_id);
  if (!folder) return own;
  const { has_check_working_time, working_times } = fromJson<GroupSettings>(folder.settings, {});
  return { ...own, has_check_working_time, working_times };
}

/** A password that is switched off stays stored, so that it can be switched on again. */
export const asksForPassword = (group: GroupRow): boolean =>
  group.password !== null && fromJson<GroupSettings>(group.settings, {}).is_has_password !== false;

/**
 * What a member may read: nothing that waits for its time, unless it is their own, and of what was written before they came
 * only what is pinned, or has been since. They have it on their devices then, and must learn of its recall.
 */
export const visibleTo = (member: MemberRow) => ({
  condition: `group_id = ? AND (message_id > ? OR (message_id < 0 AND author_id = ?)
    OR message_id = (SELECT pinned_message_id FROM groups WHERE id = group_id)
    OR messages.id IN (SELECT message FROM earlier_pins WHERE pinned_until > ?))
    AND (is_isolated = 0 OR author_id = ? OR ?)
    AND NOT EXISTS (SELECT 1 FROM withheld WHERE message = messages.id AND withheld.person_id = ?)`,
  values: [
    member.group_id,
    member.sees_after,
    member.person_id,
    member.sees_after,
    member.person_id,
    runsChat(member),
    member.person_id,
  ],
});

const EVER = -1;

/** The app takes any number but 0 for "muted", so a time that has passed must read 0. */
const muteUntil = (member: MemberRow | undefined): number => {
  const until = member?.mute_until ?? 0;
  return until === EVER || until > Date.now() ? until : 0;
};

/** Someone who takes part under another name is known by that name's id, except to themselves. */
export const idFor = (member: MemberRow, viewerId: string): string =>
  member.person_id === viewerId ? member.person_id : (member.profile_id ?? member.person_id);

type SentMember = Complete<MemberRecord, 'name_in_group'>;
type SentGroup = Complete<GroupRecord, 'avatar_members' | 'distance'>;

export function memberRecords(db: Database, rows: MemberRow[], viewerId: string): SentMember[] {
  const ids = rows.map(row => row.person_id);
  const [people, relations] = [peopleById(db, ids), relationsOf(db, viewerId, ids)];
  const profiles = anonymousProfilesById(
    db,
    rows.map(row => row.profile_id),
  );
  return rows.flatMap(row => {
    const [person, relation] = [people.get(row.person_id), relations.get(row.person_id)];
    const profile = row.profile_id ? profiles.get(row.profile_id) : undefined;
    if (!person) return [];
    const id = idFor(row, viewerId);
    return {
      id: `${row.group_id}_${id}`,
      group_id: row.group_id,
      member_id: id,
      profile_id: row.profile_id,
      role: roleOf(row),
      is_active: row.is_active === 1,
      is_staff: row.is_staff === 1,
      is_isolated: row.is_isolated === 1,
      latest_seen: row.latest_seen,
      latest_received: row.latest_received,
      user: profile ? anonymousUser(profile) : userRecord(person, relation),
      friend_ship:
        profile || !relation?.type
          ? null
          : { nickname: relation.type === 'FRIEND' ? relation.nickname : null, relationship: relation.type },
    };
  });
}

export const membersOf = (db: Database, groupIds: string[]): MemberRow[] =>
  db.all<MemberRow>(
    `SELECT * FROM members WHERE group_id IN ${ANY_OF} ORDER BY joined_at, person_id`,
    asJson(groupIds),
  );

function latestMessage(db: Database, member: MemberRow): MessageRow | undefined {
  if (member.is_active === 0) return undefined;
  const { condition, values } = visibleTo(member);
  return db.one<MessageRow>(
    `SELECT * FROM messages WHERE ${condition} AND message_id > ? ORDER BY message_id DESC LIMIT 1`,
    ...values,
    member.sees_after,
  );
}

const postCount = (db: Database, groupId: string): number =>
  db.one<{ n: number }>(
    `SELECT count(*) n FROM board_entries WHERE group_id = ? AND kind = 'POST' AND is_deleted = 0`,
    groupId,
  )?.n ?? 0;

interface Contents {
  /** The viewer's own place in the group. */
  mine: MemberRow | undefined;
  members: SentMember[];
  latest: MessageRecord | undefined;
}

type Viewer = Pick<Call, 'db' | 'me' | 'timeZone' | 'url'>;

/** Groups as one person sees them: the marks, the pin and the mute are theirs. */
export function groupRecords(call: Viewer, rows: GroupRow[]): GroupRecord[] {
  const { db, me: viewerId } = call;
  const members = membersOf(
    db,
    rows.map(row => row.id),
  );
  const mine = members.filter(member => member.person_id === viewerId);
  const latest = mine.flatMap(member => latestMessage(db, member) ?? []);
  const places = new Map(mine.map(member => [member.group_id, member]));
  const messages = new Map(messageRecords(db, latest, viewerId).map(message => [message.group_id, message]));
  const people = groupBy(memberRecords(db, members, viewerId), member => member.group_id);
  return rows.map(row => {
    const contents = { mine: places.get(row.id), members: people.get(row.id) ?? [], latest: messages.get(row.id) };
    return groupRecord(call, row, contents);
  });
}

function groupRecord(call: Viewer, row: GroupRow, { mine, members, latest }: Contents): SentGroup {
  const { db, me: viewerId, timeZone } = call;
  const isMember = mine?.is_active === 1;
  const settings = settingsOf(db, row);
  const isActive = row.status === 'ACTIVE';
  // A customer sees the business. To those who answer there, all its chats would look the same, so they see the customer.
  const isServed = row.group_type === 'SUPPORT_FOLDER' && mine?.is_staff === 1;
  return {
    id: row.id,
    parent_id: row.parent_id,
    group_type: row.group_type,
    name: row.name,
    // Where there is none, each device makes a title of the members' names as its owner knows them.
    display_name: isServed ? '' : row.name,
    avatar: isServed ? '' : row.avatar,
    cover: row.cover,
    status: row.status,
    members,
    total_members: members.filter(member => member.is_active).length,
    settings: {
      ...settings,
      working_times: settings.working_times?.map(entry => withDisplayTimes(entry, timeZone)),
      is_has_password: asksForPassword(row),
      password: row.password !== null && runsChat(mine) ? KEPT_PASSWORD : undefined,
      mute_until: muteUntil(mine),
      translate_setting: fromJson<GroupSettings['translate_setting']>(mine?.translate_setting, null),
    },
    info: { ...infoFor(row, mine), ...shareLinkOf(call, row) },
    data: { ...fromJson<Body>(row.data, {}), ...folderOf(db, row, viewerId), ...postOf(db, row) },
    shopping_mall: shownAdvert(db, row.id),
    // What the viewer may not read they can never mark as read.
    current_message_id: isMember ? (latest?.message_id ?? mine.sees_after) : row.current_message_id,
    latest_seen: mine?.latest_seen ?? 0,
    latest_received: mine?.latest_received ?? 0,
    latest_message: latest ?? null,
    message_count: row.current_message_id,
    date_sort: latest?.delivered_at ?? serverTime(mine?.joined_at ?? row.created_at),
    // The pin and the mute are the viewer's own, and change with their place in the chat.
    updated_at: serverTime(Math.max(row.changed, mine?.changed ?? 0)),
    pinned: mine?.pinned ?? -1,
    pinned_message_id: row.pinned_message_id,
    total_announcements: postCount(db, row.id),
    // A device stores an open chat that was only looked at, too. It belongs in no list and no badge.
    is_hidden: !isMember || mine.is_hidden === 1 || (row.status === 'TEMPORARILY_FINISHED' && mine.is_staff === 1),
    // For an open chat this means "joined": devices list it among the person's communities, not among the chats.
    is_staff: row.group_type === 'OPEN_CHAT' ? isMember : mine?.is_staff === 1,
    is_lock: mine?.is_lock === 1,
    is_offline: false,
    can_chat: isActive && isMember,
  };
}

/** A location that is switched off stays stored, so that it can be switched on again. Only those get it who may do that. */
function infoFor(row: GroupRow, mine: MemberRow | undefined): OpenChatInfo {
  const info = fromJson<OpenChatInfo>(row.info, {});
  return info.enable_location === false && !runsChat(mine) ? { ...info, origin_location: undefined } : info;
}

const shareLinkOf = ({ url }: Viewer, { id, group_type }: GroupRow) =>
  group_type === 'OPEN_CHAT' ? { share_link: `${url}/open_chat/${id}` } : {};

/** A chat that was begun from a post for sale shows it. */
function postOf(db: Database, row: GroupRow): Body {
  const post = row.group_type === 'SUPPORT_FOLDER' && askedPost(db, fromJson<Body>(row.info, {}).post_id);
  return post ? { post } : {};
}

/** A customer's chat names the folder of the business that it belongs to. */
function folderOf(db: Database, row: GroupRow, viewerId: string): Body {
  if (row.group_type !== 'SUPPORT_FOLDER') return {};
  const folder = db.one(
    `SELECT folders.status, folders.name, folder_members.role FROM folders
       LEFT JOIN folder_members ON folder_id = folders.id AND person_id = ? WHERE folders.id = ?`,
    viewerId,
    row.parent_id,
  );
  return folder ? { group_folder: { ...folder } } : {};
}
