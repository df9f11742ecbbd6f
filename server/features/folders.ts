import { randomUUID } from 'node:crypto';
import type { FolderListAnswer, FolderRecord } from '@/core/network/answers/folders';
import type { GroupSettings, MemberRecord } from '@/core/network/answers/groups';
import { forMembers, type Backend, type Call, type Routes } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import { asJson, fromJson, type Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import type { PlainRules } from '../kernel/plain';
import { ids, optionalText, recordOr, text, type Body } from '../kernel/reading';
import { forbidden, notFound } from '../kernel/refusal';
import { say } from '../kernel/texts';
import { addMember, announceGroup, changeMember, findMember, takeAway, touchGroup, type NewMessage } from './chats';
import { peopleById, requirePerson, userRecord } from './people';
import { checkMayReach } from './reach';
import { readWorkingTimes } from './workingTimes';

const DAY = 24 * 60 * 60 * 1000;
const FREE_PERIOD = 30 * DAY;
/** The tabs that everybody has, with their places until the person moves them. */
const FIXED = [
  { id: 'DEFAULT', pinned: 1 },
  { id: 'INDEX', pinned: 2 },
];

interface FolderRow {
  id: string;
  name: string;
  avatar: string;
  status: FolderRecord['status'];
  fee_type: FolderRecord['fee_type'];
  settings: string;
  suggestions: string;
  expired_at: number;
  created_at: number;
}

interface FolderMemberRow {
  folder_id: string;
  person_id: string;
  role: MemberRecord['role'];
}

const staffOf = (db: Database, folderId: string): FolderMemberRow[] =>
  db.all<FolderMemberRow>('SELECT * FROM folder_members WHERE folder_id = ? ORDER BY rowid', folderId);

/** Those who answer the customers of an open folder. */
export function folderStaff(db: Database, folderId: string): string[] {
  if (!db.one(`SELECT 1 FROM folders WHERE id = ? AND status = 'ACTIVE'`, folderId)) throw notFound();
  return staffOf(db, folderId).map(member => member.person_id);
}

/** What a customer reads first, whenever they come. It is the owner's word. */
export function greetingsOf(db: Database, folderId: string): Pick<NewMessage, 'authorId' | 'content'>[] {
  const owner = staffOf(db, folderId).find(member => member.role === 'OWNER');
  const folder = db.one<FolderRow>('SELECT * FROM folders WHERE id = ?', folderId);
  if (!owner || !folder) return [];
  return fromJson<string[]>(folder.suggestions, []).map(message => ({
    authorId: owner.person_id,
    content: { message },
  }));
}

function memberRecords(db: Database, members: FolderMemberRow[]): MemberRecord[] {
  const people = peopleById(
    db,
    members.map(member => member.person_id),
  );
  return members.flatMap(({ folder_id, person_id, role }) => {
    const person = people.get(person_id);
    if (!person) return [];
    return {
      id: `${folder_id}_${person_id}`,
      group_id: folder_id,
      member_id: person_id,
      profile_id: null,
      role,
      is_active: true,
      is_staff: true,
      is_isolated: false,
      latest_seen: 0,
      latest_received: 0,
      user: userRecord(person),
      friend_ship: null,
    };
  });
}

const placesOf = (call: Call): Map<string, number> => {
  const rows = call.db.all<{ folder_id: string; place: number }>(
    'SELECT folder_id, place FROM folder_pins WHERE person_id = ?',
    call.me,
  );
  return new Map(rows.map(row => [row.folder_id, row.place]));
};

/** Opens a chat with those who answer in the folder. */
export const folderLink = ({ url }: Pick<Call, 'url'>, id: string) => `${url}/channel/${id}`;

function folderRecord(call: Call, row: FolderRow): FolderRecord {
  const members = staffOf(call.db, row.id);
  return {
    id: row.id,
    name: row.name,
    avatar: row.avatar,
    status: row.status,
    fee_type: row.fee_type,
    settings: fromJson<GroupSettings>(row.settings, {}),
    suggestions: fromJson<string[]>(row.suggestions, []),
    expired_at: serverTime(row.expired_at),
    created_at: serverTime(row.created_at),
    share_link: folderLink(call, row.id),
    pinned: placesOf(call).get(row.id) ?? -1,
    can_update_member: members.some(member => member.person_id === call.me && member.role === 'OWNER'),
    members: memberRecords(call.db, members),
  };
}

function requireFolder(call: Call, id: string, needsOwner = false): FolderRecord {
  const row = call.db.one<FolderRow>(
    `SELECT folders.* FROM folders JOIN folder_members ON folder_id = folders.id
      WHERE folders.id = ? AND person_id = ? AND status <> 'DELETED'`,
    id,
    call.me,
  );
  if (!row) throw notFound();
  const folder = folderRecord(call, row);
  if (needsOwner && !folder.can_update_member) throw forbidden('chat_owner_only');
  return folder;
}

function list(call: Call): FolderListAnswer {
  const rows = call.db.all<FolderRow>(
    `SELECT folders.* FROM folders JOIN folder_members ON folder_id = folders.id
      WHERE person_id = ? AND status <> 'DELETED' ORDER BY created_at`,
    call.me,
  );
  const places = placesOf(call);
  const fixed = FIXED.map(({ id, pinned }) => ({ id, pinned: places.get(id) ?? pinned }));
  const communities = {
    id: 'OPEN_CHAT',
    pinned: places.get('OPEN_CHAT') ?? 3,
    name: say('communities', call.language),
  };
  return { groups: [...fixed, communities, ...rows.map(row => folderRecord(call, row))] };
}

const customerChats = (db: Database, folderId: string): string[] =>
  db
    .all<{ id: string }>(`SELECT id FROM groups WHERE parent_id = ? AND status <> 'DELETED'`, folderId)
    .map(({ id }) => id);

/** Whoever answers customers reads what they have written so far. */
function hire(call: Call, folderId: string, personId: string): void {
  requirePerson(call.db, personId);
  checkMayReach(call, personId, 'invitation_refused');
  call.db.put('folder_members', { folder_id: folderId, person_id: personId });
  for (const groupId of customerChats(call.db, folderId)) {
    // In a chat that they began as a customer they stay the customer.
    if (findMember(call.db, groupId, personId)?.is_active === 1) continue;
    addMember(call, groupId, personId, { is_staff: 1, sees_after: 0 });
    touchGroup(call, groupId);
    announceGroup(call, groupId, 'GROUP_UPDATED');
  }
}

/** The customers' chats go with the job. */
function dismiss(backend: Backend, folderId: string, personId: string): void {
  backend.db.run('DELETE FROM folder_members WHERE folder_id = ? AND person_id = ?', folderId, personId);
  for (const groupId of customerChats(backend.db, folderId)) {
    const member = findMember(backend.db, groupId, personId);
    if (member?.is_active !== 1 || !member.is_staff) continue;
    changeMember(backend, groupId, personId, { is_active: 0 });
    touchGroup(backend, groupId);
    takeAway(backend, groupId, [personId]);
    announceGroup(backend, groupId, 'GROUP_UPDATED');
  }
}

/** Their chats show the folder's state and hours. */
function tellCustomers(backend: Backend, folderId: string): void {
  for (const groupId of customerChats(backend.db, folderId)) {
    touchGroup(backend, groupId);
    announceGroup(backend, groupId, 'GROUP_UPDATED');
  }
}

/** Its customers keep their chats, which now say that the folder is gone. */
function deleteFolder(backend: Backend, folderId: string): void {
  backend.db.run(`UPDATE folders SET status = 'DELETED' WHERE id = ?`, folderId);
  tellCustomers(backend, folderId);
}

/** For an account that is deleted. A folder that it owned goes to whoever has answered there the longest. */
export function leaveFolders(backend: Backend, personId: string): void {
  const own = 'SELECT * FROM folder_members WHERE person_id = ?';
  for (const { folder_id, role } of backend.db.all<FolderMemberRow>(own, personId)) {
    dismiss(backend, folder_id, personId);
    if (role !== 'OWNER') continue;
    const [heir] = staffOf(backend.db, folder_id);
    if (!heir) deleteFolder(backend, folder_id);
    else backend.db.put('folder_members', { ...heir, role: 'OWNER' }, 'folder_id, person_id');
  }
}

/** The caller owns the folder, and stays whether named or not. */
function setStaff(call: Call, folderId: string, wanted: string[]): void {
  const staff = new Set([call.me, ...wanted]);
  const before = staffOf(call.db, folderId).map(member => member.person_id);
  for (const id of before) if (!staff.has(id)) dismiss(call, folderId, id);
  for (const id of staff) if (!before.includes(id)) hire(call, folderId, id);
}

function columnsOf(body: Body) {
  const suggestions = Array.isArray(body.suggestions) ? body.suggestions.map(entry => text(entry)) : [];
  const avatar = optionalText(body.avatar, 1000);
  const { working_times, ...settings } = recordOr(body.settings);
  if (working_times !== undefined) settings.working_times = readWorkingTimes(working_times);
  return {
    name: text(body.name),
    settings: asJson(settings),
    suggestions: asJson(suggestions),
    ...(avatar === undefined ? {} : { avatar }),
  };
}

function create(body: Body, call: Call): FolderRecord {
  const [id, now] = [randomUUID(), Date.now()];
  call.db.put('folders', { id, ...columnsOf(body), created_at: now, expired_at: now + FREE_PERIOD });
  call.db.put('folder_members', { folder_id: id, person_id: call.me, role: 'OWNER' });
  setStaff(call, id, ids(body.members ?? []));
  const folder = requireFolder(call, id);
  tellStaff(call, folder);
  return folder;
}

/** The folder in which this person answers customers, if they have one. */
export const findFolderOf = (db: Database, personId: string): string | undefined =>
  db.one<{ id: string }>(
    `SELECT folders.id FROM folders JOIN folder_members ON folder_id = folders.id
      WHERE person_id = ? AND role = 'OWNER' AND status = 'ACTIVE' ORDER BY created_at`,
    personId,
  )?.id;

/** Where people who write to the caller about something for sale find them. */
export function ownFolder(call: Call): string {
  return findFolderOf(call.db, call.me) ?? create({ name: requirePerson(call.db, call.me).name }, call).id;
}

/**
 * The link on a business card names the card's owner while they have no folder. They get one with their first customer,
 * so that a card alone puts no empty folder among their chats.
 */
export function folderFor(call: Call, id: string): string {
  const hasCard = call.db.one('SELECT 1 FROM business_cards WHERE owner_id = ?', id);
  if (!hasCard) return id;
  const found = findFolderOf(call.db, id);
  if (found) return found;
  const folder = ownFolder({ ...call, me: id });
  // No member stands in it: a device that finds its person there as the owner may believe that it made the folder itself.
  call.live.tell(id, 'GroupFolderNewHistoryNoLog', {
    action: 'GROUP_CREATED',
    content: { data: { group: { id: folder } } },
  });
  return folder;
}

function update(body: Body, call: Call): FolderRecord {
  const folder = requireFolder(call, text(body.group_id), true);
  const columns = columnsOf(body);
  call.db.update('folders', columns, 'id = ?', folder.id);
  if (columns.settings !== asJson(folder.settings)) tellCustomers(call, folder.id);
  if (body.members !== undefined) setStaff(call, folder.id, ids(body.members));
  tellStaff(call, folder);
  return requireFolder(call, folder.id);
}

/** Also tells who has just been let go, and the owner's other devices. */
function tellStaff(call: Call, before: FolderRecord): void {
  const members = staffOf(call.db, before.id);
  const group = { id: before.id, members: members.map(({ person_id, role }) => ({ member_id: person_id, role })) };
  call.live.tell(
    [...(before.members ?? []), ...(group.members ?? [])].map(member => member.member_id),
    'GroupFolderNewHistoryNoLog',
    { action: 'GROUP_UPDATED', content: { data: { group } } },
  );
}

function leave(body: Body, call: Call) {
  const folder = requireFolder(call, text(body.group_id));
  if (folder.can_update_member) {
    const heir = folder.members?.find(member => member.member_id === body.assignee && member.member_id !== call.me);
    if (!heir) throw forbidden('folder_needs_owner');
    const where = 'folder_id = ? AND person_id = ?';
    call.db.update('folder_members', { role: 'OWNER' }, where, folder.id, heir.member_id);
  }
  dismiss(call, folder.id, call.me);
  tellStaff(call, folder);
  return { is_left: true };
}

const folderRoutes: Routes = {
  'group-folder/list': forMembers((_, call) => list(call)),
  'group-folder/detail': forMembers((body, call) => requireFolder(call, text(body.group_id))),
  'group-folder/basic-detail': forMembers((body, call) => requireFolder(call, text(body.group_id))),
  'group-folder/create': forMembers(create),
  'group-folder/update': forMembers(update),
  'group-folder/update-pin': forMembers((body, call) => {
    const folders = ids(body.folders);
    call.db.run('DELETE FROM folder_pins WHERE person_id = ?', call.me);
    folders.forEach((id, place) => call.db.put('folder_pins', { person_id: call.me, folder_id: id, place }));
    return { folders };
  }),
  'group-folder/leave': forMembers(leave),
  'group-folder/delete': forMembers((body, call) => {
    const folder = requireFolder(call, text(body.group_id), true);
    deleteFolder(call, folder.id);
    tellStaff(call, folder);
    return { is_deleted: true };
  }),
};

const tables = `
CREATE TABLE IF NOT EXISTS folders (
  id TEXT PRIMARY KEY,
  name TEXT NOT NULL,
  avatar TEXT NOT NULL DEFAULT '',
  status TEXT NOT NULL DEFAULT 'ACTIVE',
  fee_type TEXT NOT NULL DEFAULT 'FREE',
  settings TEXT NOT NULL DEFAULT '{}',
  suggestions TEXT NOT NULL DEFAULT '[]',
  expired_at INTEGER NOT NULL,
  created_at INTEGER NOT NULL
);

CREATE TABLE IF NOT EXISTS folder_members (
  folder_id TEXT NOT NULL REFERENCES folders (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  role TEXT NOT NULL DEFAULT 'MEMBER',
  PRIMARY KEY (folder_id, person_id)
);

-- Places of a person's folder tabs, the fixed tabs among them.
CREATE TABLE IF NOT EXISTS folder_pins (
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  folder_id TEXT NOT NULL,
  place INTEGER NOT NULL,
  PRIMARY KEY (person_id, folder_id)
);
`;

/** Customers learn of a folder's new hours, and that it is deleted, with the next list of chats; the owner's other devices and the staff, of a new one. */
const plain: PlainRules = {
  calls: {
    'group-folder/create': { withholds: event => event === 'GroupFolderNewHistoryNoLog' },
    'group-folder/update': { withholds: event => event === 'GroupNewHistoryNoLog' },
    'group-folder/delete': { withholds: event => event === 'GroupNewHistoryNoLog' },
  },
};

/**
 * Nobody can extend a free folder, so its period goes on by itself. That happens before the last day, on which the app
 * asks for it.
 */
export function renewFreePeriods(backend: Backend): void {
  const ending = backend.db.all<FolderRow>(
    `SELECT * FROM folders WHERE status = 'ACTIVE' AND fee_type = 'FREE' AND expired_at <= ?`,
    Date.now() + 2 * DAY,
  );
  for (const { id } of ending) {
    backend.write(() => {
      backend.db.update('folders', { expired_at: Date.now() + FREE_PERIOD }, 'id = ?', id);
      // Without members, so that the owner's device asks for the folders too.
      backend.live.tell(
        staffOf(backend.db, id).map(member => member.person_id),
        'GroupFolderNewHistoryNoLog',
        { action: 'GROUP_UPDATED', content: { data: { group: { id } } } },
      );
    });
  }
}

export const foldersFeature: Feature = {
  tables,
  routes: { chat: folderRoutes },
  plain,
  jobs: [{ every: 60_000, run: renewFreePeriods }],
};
