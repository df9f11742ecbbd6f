/** What a group's posts and votes share. The protocol calls both "events"; here they are the entries of its board. */
import type { MessageContent } from '@/core/network/answers/messages';
import type { UserRecord } from '@/core/network/answers/profiles';
import type { Backend, Call } from '../kernel/calls';
import { asJson, type Database } from '../kernel/database';
import { text } from '../kernel/reading';
import { forbidden, notFound } from '../kernel/refusal';
import {
  addMessage,
  changeMarks,
  checkIsOpen,
  checkMayPin,
  findGroup,
  findMember,
  hasBegunFor,
  openPersonalChat,
  pinMessage,
  requireChat,
  tellEachReader,
  tellMessage,
  touchGroup,
} from './chats';
import { anonymousProfilesById, anonymousUser, type MessageRow } from './messageRecords';
import { peopleById, userRecord } from './people';
import { checkMaySpeak } from './reach';

/**
 * Who did something, and under which anonymous profile. The profile is kept with the deed, so that choosing another one
 * later doesn't tell who it was.
 */
export interface Signed {
  person_id: string;
  profile_id: string | null;
}

export interface EntryRow extends Signed {
  id: string;
  group_id: string;
  kind: 'POST' | 'VOTE';
  /** The number of the chat message that stands for it. */
  message_id: number;
  category_id: string | null;
  title: string;
  /** A post's blocks and files, or a vote's polls. */
  body: string;
  close_time: number | null;
  is_closed: number;
  is_deleted: number;
  created_at: number;
  updated_at: number;
}

/**
 * Returns a function that gives the user record of each of these rows. Somebody under an anonymous profile has its name
 * and picture, and its id for everybody but themselves.
 */
export function usersOf(call: Call, rows: readonly Signed[]): (row: Signed) => UserRecord {
  const people = peopleById(
    call.db,
    rows.map(row => row.person_id),
  );
  const profiles = anonymousProfilesById(
    call.db,
    rows.map(row => row.profile_id),
  );
  return ({ person_id, profile_id }) => {
    if (profile_id) {
      const user = anonymousUser(profiles.get(profile_id) ?? { id: profile_id, name: '', avatar: '' });
      return person_id === call.me ? { ...user, id: person_id } : user;
    }
    const person = people.get(person_id);
    return person ? userRecord(person) : { id: person_id, name: '' };
  };
}

/** The caller's chat, if they may add something to its board or its albums. */
export function requireWriter(call: Call, groupId: string) {
  openPersonalChat(call, groupId);
  const { group, member } = requireChat(call, groupId);
  checkIsOpen(call, group);
  // Every member sees all of that, and what an isolated member writes is for those who run the chat alone.
  if (member.is_isolated) throw forbidden();
  checkMaySpeak(call, group, member);
  const signed: Signed = { person_id: call.me, profile_id: member.profile_id };
  return { group, member, signed };
}

/** A personal chat exists only from its first message on, but its pages can be opened before. */
export function isUnbegunChat(call: Call, groupId: string): boolean {
  const group = findGroup(call.db, groupId);
  return groupId.split('&').includes(call.me) && !(group && hasBegunFor(group, findMember(call.db, groupId, call.me)));
}

export const findEntry = (db: Database, id: string) => db.one<EntryRow>('SELECT * FROM board_entries WHERE id = ?', id);

/** A post or vote of a chat that the caller is in. */
export function requireEntry(call: Call, id: unknown, kind?: EntryRow['kind']): EntryRow {
  const entry = findEntry(call.db, text(id));
  if (!entry || entry.is_deleted || (kind && entry.kind !== kind)) throw notFound();
  requireChat(call, entry.group_id);
  return entry;
}

export const entriesOf = (db: Database, groupId: string, kind: EntryRow['kind']) =>
  db.all<EntryRow>(
    'SELECT * FROM board_entries WHERE group_id = ? AND kind = ? AND is_deleted = 0 ORDER BY created_at DESC, rowid DESC',
    groupId,
    kind,
  );

export function changeEntry(backend: Backend, entry: EntryRow, change: Partial<EntryRow>): EntryRow {
  const changed = { ...change, updated_at: Date.now() };
  backend.db.update('board_entries', changed, 'id = ?', entry.id);
  return { ...entry, ...changed };
}

// --- The entry's message in the chat ---

type NewEntry = Pick<EntryRow, 'id' | 'group_id' | 'kind' | 'body' | keyof Signed> & Partial<EntryRow>;

export function addEntry(backend: Backend, given: NewEntry, content: MessageContent): EntryRow {
  const type = given.kind === 'POST' ? 'EVENT' : 'POLL';
  const message = addMessage(backend, { groupId: given.group_id, authorId: given.person_id, type, content });
  const { message_id, created_at } = message;
  backend.db.put('board_entries', { ...given, message_id, created_at, updated_at: created_at });
  tellMessage(backend, message, 'NewMessage');
  return findEntry(backend.db, given.id)!;
}

export function rewriteMessage(backend: Backend, entry: EntryRow, content: MessageContent): MessageRow | undefined {
  const where = ['group_id = ? AND message_id = ?', entry.group_id, entry.message_id] as const;
  const change = { content: asJson(content), ...changeMarks(backend) };
  backend.db.update('messages', change, ...where);
  touchGroup(backend, entry.group_id);
  const message = backend.db.one<MessageRow>(`SELECT * FROM messages WHERE ${where[0]}`, where[1], where[2]);
  if (!message) return undefined;
  const event = entry.kind === 'POST' ? 'EventUpdated' : 'NewVoterMessage';
  tellEachReader(backend, message, event);
  return message;
}

/** An entry is pinned while its message is the chat's pinned one. */
export const isPinned = (db: Database, entry: EntryRow) =>
  findGroup(db, entry.group_id)?.pinned_message_id === entry.message_id;

export function setPinned(call: Call, entry: EntryRow, pins: boolean): void {
  if (isPinned(call.db, entry) === pins) return;
  const { group, member } = requireChat(call, entry.group_id);
  checkMayPin(group, member);
  pinMessage(call, entry.group_id, pins ? entry.message_id : null);
}

/** The row stays, so that whoever opens the entry's message learns that it was deleted. What it said goes. */
export function deleteEntry(call: Call, entry: EntryRow): void {
  if (isPinned(call.db, entry)) pinMessage(call, entry.group_id, null);
  changeEntry(call, entry, { is_deleted: 1, title: '', body: asJson(null), category_id: null });
  for (const table of ['board_likes', 'board_comments', 'board_views', 'ballots']) {
    call.db.run(`DELETE FROM ${table} WHERE entry_id = ?`, entry.id);
  }
  const left =
    entry.kind === 'POST'
      ? { data: { id: entry.id, content: '' } }
      : { event_id: entry.id, polls: [], is_expired: true, total_voters: 0 };
  rewriteMessage(call, entry, left);
}
