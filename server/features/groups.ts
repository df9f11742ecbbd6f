import type {
  GroupKind,
  GroupListAnswer,
  GroupRecord,
  MemoAvatarsAnswer,
  OpenChatInfo,
} from '@/core/network/answers/groups';
import { sha256 } from '../kernel/accounts';
import { forGuests, forMembers, type Backend, type Call, type Routes } from '../kernel/calls';
import { readTime, serverTime } from '../kernel/changeClock';
import { asJson, fromJson, type Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, emptyListsAsNull, type PlainRules } from '../kernel/plain';
import { ids, optionalText, place, recordOr, text, type Body } from '../kernel/reading';
import { badRequest, Code, forbidden, notFound, Refusal } from '../kernel/refusal';
import { say } from '../kernel/texts';
import {
  activeMembers,
  addGroup,
  addHistory,
  addMember,
  addMessage,
  announceGroup,
  findGroup,
  requireChat,
  requireChatRunner,
  takeAway,
  touchGroup,
} from './chats';
import { folderFor, folderStaff, greetingsOf } from './folders';
import { groupRecords, KEPT_PASSWORD, settingsOf, type GroupRow } from './groupRecords';
import { requirePerson } from './people';
import { notingClock } from './plannerZone';
import { checkMayReach, checkMaySpeak } from './reach';
import { offsetOf, readWorkingTimes } from './workingTimes';

export function groupFor(call: Call, groupId: string): GroupRecord {
  const group = findGroup(call.db, groupId);
  const [record] = group ? groupRecords(call, [group]) : [];
  if (!record) throw notFound('chat_unknown');
  return record;
}

interface ListedGroup extends GroupRow {
  is_mine: number;
}

/** What has changed since the mark, and what the caller no longer has. Without a mark, everything. */
function list(body: Body, call: Call): GroupListAnswer {
  const since = readTime(body.updated_at) ?? 0;
  const rows = call.db.all<ListedGroup>(
    `SELECT groups.*,
            is_active = 1 AND status <> 'DELETED' AND NOT (group_type = 'PERSONAL' AND is_hidden = 1) AS is_mine
       FROM groups JOIN members ON members.group_id = groups.id AND members.person_id = ?
      WHERE max(groups.changed, members.changed) > ? AND (current_message_id > 0 OR sees_after >= 0)`,
    call.me,
    since,
  );
  const mine = rows.filter(row => row.is_mine === 1);
  return {
    groups: groupRecords(call, mine),
    delete_group_ids: rows.filter(row => row.is_mine === 0).map(row => row.id),
    last_updated_at: call.clock.mark,
  };
}

export const memoFolderId = (personId: string) => `${personId}_MYSELF_FOLDER`;

const CREATED_BY_PEOPLE: GroupKind[] = ['NORMAL', 'MYSELF_FOLDER', 'SUPPORT_FOLDER', 'OPEN_CHAT', 'CALENDAR_EVENT'];

/** These belong to a member, or are secret, and aren't the chat's own settings. */
const NOT_KEPT = new Set(['password', 'rePassword', 'mute_until', 'translate_setting']);

/** The password lies apart, hashed, and never goes out again. */
function splitSettings(body: Body): { settings: string; password?: string } {
  const given = recordOr(body.settings);
  const kept = Object.fromEntries(Object.entries(given).filter(([key]) => !NOT_KEPT.has(key)));
  if (kept.working_times !== undefined) kept.working_times = readWorkingTimes(kept.working_times);
  const password = optionalText(given.password);
  if (!password || password === KEPT_PASSWORD) return { settings: asJson(kept) };
  return { settings: asJson({ is_has_password: true, ...kept }), password: sha256(password) };
}

function whereabouts(info: OpenChatInfo) {
  const origin = info.origin_location;
  const pair = origin?.coordinates ?? [origin?.longitude, origin?.latitude];
  // The search for open chats reads the description as a text.
  if (!Array.isArray(pair) || typeof (info.description ?? '') !== 'string') throw badRequest();
  const [longitude, latitude] = pair;
  const at = info.enable_location === false ? undefined : place(latitude, longitude);
  if (!at || !origin) return { info: asJson(info), latitude: null, longitude: null };
  const coordinates: [number, number] = [at.longitude, at.latitude];
  return { info: asJson({ ...info, origin_location: { ...origin, coordinates } }), ...at };
}

/** A group that nobody has named is called after all its members. */
const groupName = (value: unknown) => optionalText(value, 20_000) ?? '';

function create(body: Body, call: Call): GroupRecord {
  const kind = CREATED_BY_PEOPLE.find(known => known === body.group_type);
  if (!kind) throw badRequest();
  if (kind === 'SUPPORT_FOLDER') return openSupportChat(body, call);
  // People join an open chat by themselves, under the profile that they choose.
  const invited = kind === 'OPEN_CHAT' ? [] : ids(body.members ?? []).filter(id => id !== call.me);
  for (const id of invited) checkMayInvite(call, id);
  const name = kind === 'NORMAL' ? groupName(body.name) : text(body.name);
  const groupId = addGroup(call, {
    group_type: kind,
    parent_id: kind === 'MYSELF_FOLDER' ? memoFolderId(call.me) : null,
    name,
    avatar: optionalText(body.avatar, 1000) ?? '',
    cover: optionalText(body.cover, 1000) ?? '',
    ...splitSettings(body),
    ...whereabouts(recordOr(body.info)),
  });
  const profile = kind === 'OPEN_CHAT' ? ownAnonymousProfile(call, body.profile_id) : null;
  addMember(call, groupId, call.me, { role: 'OWNER', is_staff: kind === 'OPEN_CHAT' ? 1 : 0, profile_id: profile });
  if (kind !== 'MYSELF_FOLDER') {
    for (const id of invited) addMember(call, groupId, id);
    // Names nobody: the line says who began the chat, and that is who wrote it.
    addHistory(call, groupId, call.me, 'GROUP_CREATED');
  }
  announceGroup(call, groupId);
  return groupFor(call, groupId);
}

function checkMayInvite(call: Call, personId: string): void {
  requirePerson(call.db, personId);
  checkMayReach(call, personId, 'invitation_refused');
}

/** The default profile is the person; anything else must be one of their own names. */
export function ownAnonymousProfile(call: Call, id: unknown): string | null {
  const wanted = optionalText(id);
  if (!wanted || wanted === call.me) return null;
  if (!call.db.one('SELECT 1 FROM anonymous_profiles WHERE id = ? AND person_id = ?', wanted, call.me)) {
    throw forbidden('of_another');
  }
  return wanted;
}

/** A customer has one chat with the staff of a folder, and one more about each business card; asking again leads back. */
function openSupportChat(body: Body, call: Call): GroupRecord {
  const folderId = folderFor(call, text(body.parent_id));
  const info = recordOr(body.info);
  const staff = folderStaff(call.db, folderId);
  const known = call.db.one<{ id: string }>(
    `SELECT groups.id FROM groups JOIN members ON group_id = groups.id
      WHERE parent_id = ? AND person_id = ? AND is_staff = 0 AND is_active = 1 AND status <> 'DELETED'
        AND json_extract(info, '$.business_card_id') IS ?`,
    folderId,
    call.me,
    optionalText(info.business_card_id) || null,
  );
  if (known) {
    // They may have come from another post this time.
    if (body.info !== undefined) touchGroup(call, known.id, { info: asJson(info) });
    return groupFor(call, known.id);
  }
  if (staff.includes(call.me)) throw new Refusal(Code.STAFF_IS_NO_CUSTOMER, 'forbidden');
  const [name, avatar] = [optionalText(body.name) ?? '', optionalText(body.avatar, 1000) ?? ''];
  const groupId = addGroup(call, {
    group_type: 'SUPPORT_FOLDER',
    parent_id: folderId,
    name,
    avatar,
    ...splitSettings(body),
    info: asJson(info),
  });
  addMember(call, groupId, call.me, { role: 'OWNER' });
  for (const id of staff) addMember(call, groupId, id, { is_staff: 1 });
  const { group, member } = requireChat(call, groupId);
  checkMaySpeak(call, group, member);
  addHistory(call, groupId, call.me, 'GROUP_CREATED');
  for (const greeting of greetingsOf(call.db, folderId)) addMessage(call, { groupId, type: 'TEXT', ...greeting });
  announceGroup(call, groupId);
  return groupFor(call, groupId);
}

/** Fields that the request doesn't name stay as they are. */
function update(body: Body, call: Call): GroupRecord {
  const { group } = requireChatRunner(call, text(body.group_id ?? body.id));
  const change: Partial<GroupRow> = {};
  if (body.name !== undefined) change.name = groupName(body.name);
  if (body.avatar !== undefined) change.avatar = optionalText(body.avatar, 1000) ?? '';
  if (body.cover !== undefined) change.cover = optionalText(body.cover, 1000) ?? '';
  if (body.settings !== undefined) {
    const { settings, ...password } = splitSettings(body);
    Object.assign(change, password);
    change.settings = asJson({ ...fromJson<Body>(group.settings, {}), ...fromJson<Body>(settings, {}) });
  }
  if (body.info !== undefined) {
    Object.assign(change, whereabouts({ ...fromJson<Body>(group.info, {}), ...recordOr(body.info) }));
  }
  touchGroup(call, group.id, change);
  announceGroup(call, group.id, 'GROUP_UPDATED');
  return groupFor(call, group.id);
}

/** Its owner ends a chat for everybody; a customer puts their own chat with a business away. */
function remove(body: Body, call: Call) {
  const { group, member } = requireChat(call, text(body.group_id));
  if (group.group_type === 'PERSONAL' || member.role !== 'OWNER') throw forbidden('chat_owner_only');
  const people = activeMembers(call.db, group.id).map(active => active.person_id);
  touchGroup(call, group.id, { status: 'DELETED' });
  takeAway(call, group.id, people);
  return { is_deleted: true };
}

const ownsFolderOf = (call: Call, group: GroupRow): boolean =>
  !!call.db.one(
    `SELECT 1 FROM folder_members WHERE folder_id = ? AND person_id = ? AND role = 'OWNER'`,
    group.parent_id,
    call.me,
  );

/** The owner of a business's folder ends a customer's chat; anybody in it may reopen it. */
const setStatus =
  (status: 'ACTIVE' | 'TEMPORARILY_FINISHED') =>
  (body: Body, call: Call): GroupRecord => {
    const { group, member } = requireChat(call, text(body.group_id));
    if (status === 'ACTIVE') checkMaySpeak(call, group, member);
    else if (!ownsFolderOf(call, group)) throw forbidden('chat_owner_only');
    if (group.status !== status) {
      touchGroup(call, group.id, { status });
      addHistory(call, group.id, call.me, status === 'ACTIVE' ? 'GROUP_REOPENED' : 'GROUP_FINISHED');
      // Its history line makes devices put the chat away, but doesn't make them fetch its status.
      if (status !== 'ACTIVE') announceGroup(call, group.id, 'GROUP_UPDATED');
    }
    return groupFor(call, group.id);
  };

/** Who has left a chat is nothing that outsiders need to know. */
export const withoutFormerMembers = (group: GroupRecord): GroupRecord => ({
  ...group,
  members: group.members?.filter(member => member.is_active),
});

/** Open chats show themselves to those who aren't in them; any other chat only to its members. */
function publicDetail(body: Body, call: Call): GroupRecord {
  const groupId = text(body.group_id);
  const group = findGroup(call.db, groupId);
  if (group?.group_type !== 'OPEN_CHAT') requireChat(call, groupId);
  else if (group.status === 'DELETED') throw notFound('chat_finished');
  return withoutFormerMembers(groupFor(call, groupId));
}

const MEMO_ICONS = ['note', 'idea', 'shopping', 'recipe', 'travel', 'money', 'book', 'health'] as const;

const memoAvatars = (_: Body, { language }: Call): MemoAvatarsAnswer => ({
  data: MEMO_ICONS.map(kind => ({ icon: `memo-${kind}.svg`, name: say(`memo_${kind}`, language), type: 'MEMO' })),
});

const groupRoutes: Routes = {
  'group/list': forMembers(notingClock(list)),
  'group/detail': forMembers((body, call) => groupFor(call, requireChat(call, text(body.group_id)).group.id)),
  'group/detail-public': forGuests(publicDetail),
  'group/create': forMembers(create),
  'group/update': forMembers(update),
  'group/delete': forMembers(remove),
  'group/finish': forMembers(setStatus('TEMPORARILY_FINISHED')),
  'group/reopen': forMembers(setStatus('ACTIVE')),
  'group/memo-avatars': forMembers(memoAvatars),
};

/** Lists and details need not take a group's time from the same source. */
const datedByLastMessage = (group: Body) => ({ ...group, updated_at: group.date_sort });

/** A device keeps what a record leaves out, so a chat that it may have stored as hidden has to say that it no longer is. */
const mayBeStoredAsHidden = ({ id, group_type }: Body, db: Database): boolean =>
  group_type === 'PERSONAL' && !!db.one('SELECT 1 FROM members WHERE group_id = ? AND sees_after > 0', String(id));

function withoutUnsaid(group: Body, db: Database): Body {
  const { is_hidden, is_staff, ...rest } = group;
  return {
    ...rest,
    ...((is_hidden === true || mayBeStoredAsHidden(group, db)) && { is_hidden }),
    ...((is_staff === true || group.group_type === 'OPEN_CHAT') && { is_staff }),
  };
}

const plain: PlainRules = {
  calls: {
    'group/list': {
      answer: data => emptyListsAsNull({ ...data, groups: (data.groups as Body[]).map(datedByLastMessage) }),
    },
    // Devices that weren't asked learn of it with the next list of chats.
    'group/delete': { ...arbitraryAnswer, withholds: event => event === 'GroupNewHistory' },
    'group/finish': { ...arbitraryAnswer, withholds: event => event === 'GroupNewHistoryNoLog' },
    'group/reopen': arbitraryAnswer,
  },
  records: [
    {
      has: ['group_type', 'current_message_id'],
      // The time says nothing about what has changed for the caller.
      becomes: (group, db) => ({
        ...withoutUnsaid(group, db),
        updated_at: serverTime(findGroup(db, String(group.id))?.created_at ?? 0),
      }),
    },
  ],
};

/** Data folders from early versions have the two halves of the id the other way round. */
function mendMemoFolderIds(backend: Backend): void {
  const reversed = backend.db.all<{ id: string; owner: string }>(
    `SELECT id, substr(parent_id, length('MYSELF_FOLDER_') + 1) owner FROM groups WHERE parent_id GLOB 'MYSELF_FOLDER_*'`,
  );
  for (const { id, owner } of reversed) touchGroup(backend, id, { parent_id: memoFolderId(owner) });
}

const tables = `
CREATE TABLE IF NOT EXISTS groups (
  id TEXT PRIMARY KEY,
  group_type TEXT NOT NULL,
  parent_id TEXT,
  name TEXT NOT NULL DEFAULT '',
  avatar TEXT NOT NULL DEFAULT '',
  cover TEXT NOT NULL DEFAULT '',
  status TEXT NOT NULL DEFAULT 'ACTIVE',
  settings TEXT NOT NULL DEFAULT '{}',
  password TEXT,
  info TEXT NOT NULL DEFAULT '{}',
  data TEXT NOT NULL DEFAULT '{}',
  latitude REAL,
  longitude REAL,
  current_message_id INTEGER NOT NULL DEFAULT 0,
  pinned_message_id INTEGER,
  created_at INTEGER NOT NULL,
  changed INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS groups_by_parent ON groups (parent_id);
`;

/** Devices keep the active hours that they were given. So a chat also counts as changed once its country's clocks have. */
export function renewShownHours(backend: Backend): void {
  const groups = backend.db.all<GroupRow>(
    `SELECT * FROM groups WHERE settings LIKE '%"country_code"%'
       OR parent_id IN (SELECT id FROM folders WHERE settings LIKE '%"country_code"%')`,
  );
  for (const group of groups) {
    const { id, changed } = group;
    const hours = settingsOf(backend.db, group).working_times?.[0];
    if (!hours || offsetOf(hours) === offsetOf(hours, changed)) continue;
    backend.write(() => {
      touchGroup(backend, id);
      announceGroup(backend, id, 'GROUP_UPDATED');
    });
  }
}

export const groupsFeature: Feature = {
  tables,
  routes: { chat: groupRoutes },
  plain,
  start: mendMemoFolderIds,
  jobs: [{ every: 60_000, run: renewShownHours }],
};
