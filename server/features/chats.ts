import { randomUUID } from 'node:crypto';
import type { GroupKind } from '@/core/network/answers/groups';
import type { MessageContent, MessageRecord } from '@/core/network/answers/messages';
import type { Backend, Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import { ANY_OF, asJson, type Database } from '../kernel/database';
import { forbidden, notFound } from '../kernel/refusal';
import { pushAddedToChat, pushNewMessage } from './chatPushes';
import { membersOf, runsChat, visibleTo, type GroupRow, type MemberRow } from './groupRecords';
import { differsByReader, messageRecords, type MessageRow } from './messageRecords';
import { findPerson, personalGroupId } from './people';
import { checkMaySpeak } from './reach';

export const findGroup = (db: Database, id: string): GroupRow | undefined =>
  db.one<GroupRow>('SELECT * FROM groups WHERE id = ?', id);

export const findMember = (db: Database, groupId: string, personId: string): MemberRow | undefined =>
  db.one<MemberRow>('SELECT * FROM members WHERE group_id = ? AND person_id = ?', groupId, personId);

export const activeMembers = (db: Database, groupId: string): MemberRow[] =>
  membersOf(db, [groupId]).filter(member => member.is_active === 1);

const idsOf = (members: MemberRow[]) => members.map(member => member.person_id);

/** In `sees_after`: while a personal chat's first message waits for its time, there is no chat for the other person. */
const NOT_BEGUN = -1;

export const hasBegunFor = (group: GroupRow, member: MemberRow | undefined): boolean =>
  group.current_message_id > 0 || member?.sees_after !== NOT_BEGUN;

/** The chat and the caller's place in it. To anyone else the chat doesn't exist. */
export function requireChat(call: Call, groupId: string): { group: GroupRow; member: MemberRow } {
  const [group, member] = [findGroup(call.db, groupId), findMember(call.db, groupId, call.me)];
  if (!group || group.status === 'DELETED' || member?.is_active !== 1 || !hasBegunFor(group, member)) {
    throw notFound('chat_unknown');
  }
  return { group, member };
}

/** For what only those may do who run the chat. */
export function requireChatRunner(call: Call, groupId: string) {
  const chat = requireChat(call, groupId);
  if (!runsChat(chat.member)) throw forbidden('chat_admins_only');
  // A customer runs their own chat with a business.
  checkMaySpeak(call, chat.group, chat.member);
  return chat;
}

/** What is pinned stands above the whole chat. In an open chat only those who run it choose it. */
export function checkMayPin(group: GroupRow, member: MemberRow): void {
  if (member.is_isolated) throw forbidden();
  if (group.group_type === 'OPEN_CHAT' && !runsChat(member)) throw forbidden('chat_admins_only');
}

/** A customer's chat ends with the folder in which they were answered. */
export const isOpen = (db: Database, { status, parent_id }: GroupRow): boolean =>
  status === 'ACTIVE' && !db.one(`SELECT 1 FROM folders WHERE id = ? AND status = 'DELETED'`, parent_id);

export function checkIsOpen({ db }: Call, group: GroupRow): void {
  if (!isOpen(db, group)) throw forbidden('chat_finished');
}

/** Every member gets the group again with the next list of changes. */
export const touchGroup = (backend: Backend, groupId: string, change: Partial<GroupRow> = {}): void => {
  backend.db.update('groups', { ...change, changed: backend.clock.next() }, 'id = ?', groupId);
};

/** A chat's record names its members, so a person's new name changes all of their chats. */
export const touchChatsOf = (backend: Backend, personId: string): void => {
  const isTheirs = 'id IN (SELECT group_id FROM members WHERE person_id = ? AND is_active = 1)';
  backend.db.update('groups', { changed: backend.clock.next() }, isTheirs, personId);
};

export function changeMember(backend: Backend, groupId: string, personId: string, change: Partial<MemberRow>): void {
  const { db, clock } = backend;
  const ranChat = runsChat(findMember(db, groupId, personId));
  db.update('members', { ...change, changed: clock.next() }, 'group_id = ? AND person_id = ?', groupId, personId);
  if (runsChat(findMember(db, groupId, personId)) === ranChat) return;
  // What only those may read who run the chat now reads differently for this member, so it counts as changed.
  const isForRunners = 'group_id = ? AND (is_hide = 1 OR is_isolated = 1)';
  db.update('messages', { changed: clock.next() }, isForRunners, groupId);
}

export interface NewGroup extends Partial<Omit<GroupRow, 'group_type'>> {
  group_type: GroupKind;
}

export function addGroup(backend: Backend, given: NewGroup): string {
  const changed = backend.clock.next();
  const group = { id: randomUUID(), created_at: Date.now(), ...given, changed };
  backend.db.put('groups', group);
  return group.id;
}

/** New members read from here on, unless `sees_after` says otherwise; someone who comes back starts anew. */
export function addMember(
  backend: Backend,
  groupId: string,
  personId: string,
  given: Partial<Pick<MemberRow, 'role' | 'is_staff' | 'profile_id' | 'sees_after'>> = {},
): void {
  const newest = findGroup(backend.db, groupId)?.current_message_id ?? 0;
  backend.db.put(
    'members',
    {
      role: 'MEMBER',
      sees_after: newest,
      ...given,
      group_id: groupId,
      person_id: personId,
      is_active: 1,
      is_hidden: 0,
      latest_seen: newest,
      latest_received: newest,
      joined_at: Date.now(),
      changed: backend.clock.next(),
    },
    'group_id, person_id',
  );
}

/** A new chat, or one that was put away, appears on everybody's devices. */
export function announceGroup(backend: Backend, groupId: string, action = 'GROUP_CREATED'): void {
  const people = idsOf(activeMembers(backend.db, groupId));
  backend.live.tell(people, 'GroupNewHistoryNoLog', { action, data: { group: { id: groupId } } });
}

/** The two people of a personal chat's id, when the caller is one of them. */
function personalPair(call: Call, groupId: string): string[] | undefined {
  const pair = groupId.split('&');
  const isPair =
    pair.length === 2 && pair.includes(call.me) && personalGroupId(pair[0] ?? '', pair[1] ?? '') === groupId;
  return isPair && pair.every(id => findPerson(call.db, id)) ? pair : undefined;
}

/** Begins the chat for those for whom only another's message waits in it, or for the caller alone if theirs `waits`, too. */
function beginFor(call: Call, group: GroupRow, waits: boolean): void {
  if (group.current_message_id > 0) return;
  const outside = activeMembers(call.db, group.id).filter(member => !hasBegunFor(group, member));
  const beginners = idsOf(outside).filter(id => !waits || id === call.me);
  for (const id of beginners) changeMember(call, group.id, id, { sees_after: 0 });
  if (beginners.length > 0) announceGroup(call, group.id);
}

/** A personal chat begins with its first message. If that `waits` for its time, it begins for its writer alone. */
export function openPersonalChat(call: Call, groupId: string, waits = false): void {
  const group = findGroup(call.db, groupId);
  if (group) return beginFor(call, group, waits);
  const pair = personalPair(call, groupId);
  if (!pair) return;
  const isOwn = pair[0] === pair[1];
  addGroup(call, { id: groupId, group_type: isOwn ? 'MYSELF' : 'PERSONAL' });
  const role = isOwn ? 'OWNER' : 'MEMBER';
  for (const id of new Set(pair)) {
    addMember(call, groupId, id, { role, sees_after: waits && id !== call.me ? NOT_BEGUN : 0 });
  }
  if (!waits) announceGroup(call, groupId);
}

export interface NewMessage {
  groupId: string;
  authorId: string;
  type: string;
  content: MessageContent;
  mentions?: string[];
  temporaryId?: string;
  scheduleAt?: number;
  /** Another message of the author's: this one stands under the same name, and is read by the same people. */
  like?: MessageRow;
}

const nextNumber = (db: Database, groupId: string, isScheduled: boolean): number => {
  if (!isScheduled) return (findGroup(db, groupId)?.current_message_id ?? 0) + 1;
  const lowest = db.one<{ n: number | null }>('SELECT min(message_id) n FROM messages WHERE group_id = ?', groupId);
  return Math.min(lowest?.n ?? 0, 0) - 1;
};

/**
 * How far somebody has read who has seen all messages up to this number. The mark goes on to the next message that they
 * have to look at: what they wrote themselves, or don't get, is none.
 */
export function readUpTo(db: Database, member: MemberRow, seen: number): number {
  const { condition, values } = visibleTo(member);
  const next = db.one<{ n: number | null }>(
    `SELECT min(message_id) n FROM messages WHERE ${condition} AND message_id > ? AND author_id <> ?`,
    ...values,
    seen,
    member.person_id,
  );
  return next?.n ? next.n - 1 : (findGroup(db, member.group_id)?.current_message_id ?? seen);
}

/** The newest message of its group. Only those who get it also get a chat back that they have put away. */
function becomeNewest(backend: Backend, row: MessageRow): void {
  const { db, live } = backend;
  const { group_id, message_id, author_id } = row;
  touchGroup(backend, group_id, { current_message_id: message_id });
  const readers = new Set(readersOf(db, row));
  for (const member of activeMembers(db, group_id)) {
    const { person_id, latest_received } = member;
    if (readers.has(person_id) && person_id !== author_id) continue;
    const latest_seen = readUpTo(db, member, member.latest_seen);
    if (latest_seen === member.latest_seen) continue;
    const marks = { latest_seen, latest_received: Math.max(latest_received, latest_seen) };
    db.update('members', marks, 'group_id = ? AND person_id = ?', group_id, person_id);
    // Their devices don't hear of the message, and would count its number as unread with the next one.
    if (person_id !== author_id) live.tell(person_id, 'MyselfSeenMessage', { group_id, message_id: latest_seen });
  }
  const isPutAway = `group_id = ? AND is_hidden = 1 AND person_id IN ${ANY_OF}`;
  const putAway = db.update('members', { is_hidden: 0 }, isPutAway, group_id, asJson([...readers]));
  if (putAway > 0) announceGroup(backend, group_id, 'GROUP_UPDATED');
}

/** For a message that is new or has changed. Devices tell its versions apart by both, also after a clock was set back. */
export function changeMarks(backend: Backend) {
  const changed = backend.clock.next();
  return { changed, changed_at: changed };
}

function newRow(backend: Backend, message: NewMessage, number: number): MessageRow {
  const now = Date.now();
  const author = findMember(backend.db, message.groupId, message.authorId);
  return {
    id: randomUUID(),
    group_id: message.groupId,
    message_id: number,
    author_id: message.authorId,
    author_profile_id: message.like ? message.like.author_profile_id : (author?.profile_id ?? null),
    temporary_id: message.temporaryId ?? null,
    type: message.type,
    content: asJson(message.content),
    mentions: asJson(message.mentions ?? []),
    created_at: now,
    delivered_at: now,
    schedule_at: message.scheduleAt ?? null,
    is_edited: 0,
    is_recalled: 0,
    is_hide: 0,
    is_isolated: (message.like ?? author)?.is_isolated ?? 0,
    ...changeMarks(backend),
  };
}

/** Keeps a message from everybody but these. */
function withhold(db: Database, { id, group_id }: MessageRow, readers: string[]): void {
  const others = idsOf(activeMembers(db, group_id)).filter(person => !readers.includes(person));
  for (const person_id of others) db.put('withheld', { message: id, person_id });
}

export function addMessage(backend: Backend, message: NewMessage): MessageRow {
  const isScheduled = message.scheduleAt !== undefined;
  const row = newRow(backend, message, nextNumber(backend.db, message.groupId, isScheduled));
  backend.db.put('messages', { ...row });
  if (message.like) withhold(backend.db, row, readersOf(backend.db, message.like));
  if (!isScheduled) becomeNewest(backend, row);
  return row;
}

/** A message whose time has come takes its place among the others. */
export function deliverScheduled(backend: Backend, row: MessageRow): MessageRow {
  const [now, number] = [Date.now(), nextNumber(backend.db, row.group_id, false)];
  const change = {
    message_id: number,
    delivered_at: now,
    schedule_at: null,
    // The author may have been isolated since.
    is_isolated: findMember(backend.db, row.group_id, row.author_id)?.is_isolated ?? 0,
    ...changeMarks(backend),
  };
  backend.db.update('messages', change, 'id = ?', row.id);
  const delivered = { ...row, ...change };
  becomeNewest(backend, delivered);
  backend.live.tell(row.author_id, 'ForwardedMessage', {
    group_id: row.group_id,
    message_id: row.message_id,
    new_message_id: number,
    delivered_at: serverTime(now),
  });
  tellMessage(backend, delivered, 'NewMessage');
  return delivered;
}

/** The chat's newest number when the message was last pinned. */
function pinnedUntil(db: Database, { id, group_id, message_id }: MessageRow): number {
  if (findGroup(db, group_id)?.pinned_message_id === message_id) return Infinity;
  return db.one<{ n: number }>('SELECT pinned_until n FROM earlier_pins WHERE message = ?', id)?.n ?? 0;
}

/** Those who may read a message. */
export function readersOf(db: Database, row: MessageRow): string[] {
  if (row.message_id < 0) return [row.author_id];
  const until = pinnedUntil(db, row);
  const withheld = db.all<{ id: string }>('SELECT person_id id FROM withheld WHERE message = ?', row.id);
  const mayRead = (member: MemberRow) =>
    !withheld.some(({ id }) => id === member.person_id) &&
    (row.message_id > member.sees_after || (until > member.sees_after && member.is_hidden === 0)) &&
    (row.is_isolated === 0 || runsChat(member) || member.person_id === row.author_id);
  return idsOf(activeMembers(db, row.group_id).filter(mayRead));
}

/** They get a record of their own, because a device looks for its person's reaction under the account. */
const anonymousReactors = (db: Database, row: MessageRow): string[] =>
  db
    .all<MemberRow>('SELECT DISTINCT person_id FROM reactions WHERE message = ? AND profile_id NOT NULL', row.id)
    .map(({ person_id }) => person_id);

export function tellMessage(
  backend: Backend,
  row: MessageRow,
  event: 'NewMessage' | 'UpdatedMessage' | 'GroupNewHistory',
): MessageRecord | undefined {
  const [record] = messageRecords(backend.db, [row]);
  const readers = readersOf(backend.db, row);
  const apart = differsByReader(row) ? readers : anonymousReactors(backend.db, row).filter(id => readers.includes(id));
  for (const id of apart) for (const own of messageRecords(backend.db, [row], id)) backend.live.tell(id, event, own);
  const alike = readers.filter(id => !apart.includes(id));
  if (record) backend.live.tell(alike, event, record);
  const group = event === 'NewMessage' && findGroup(backend.db, row.group_id);
  const others = readers.filter(id => id !== row.author_id);
  if (record && group) pushNewMessage(backend, group, record, others);
  return record;
}

/** Each gets a record of their own: a vote's message tells them whether they have voted. */
export function tellEachReader(
  backend: Backend,
  row: MessageRow,
  event: 'UpdatedMessage' | 'EventUpdated' | 'NewVoterMessage',
): void {
  for (const reader of readersOf(backend.db, row)) {
    for (const record of messageRecords(backend.db, [row], reader)) backend.live.tell(reader, event, record);
  }
}

/** Notes that the chat's pinned message has been pinned up to now. */
export function notePin(db: Database, groupId: string): void {
  db.run(
    `INSERT OR REPLACE INTO earlier_pins (message, pinned_until)
       SELECT messages.id, current_message_id + 1 FROM groups JOIN messages
         ON group_id = groups.id AND message_id = pinned_message_id WHERE groups.id = ?`,
    groupId,
  );
}

/** With null, nothing is pinned. */
export function pinMessage(call: Call, groupId: string, messageId: number | null): void {
  notePin(call.db, groupId);
  touchGroup(call, groupId, { pinned_message_id: messageId });
  const where = ['group_id = ? AND message_id = ?', groupId, messageId] as const;
  call.db.update('messages', changeMarks(call), ...where);
  const pinned = call.db.one<MessageRow>(`SELECT * FROM messages WHERE ${where[0]}`, where[1], where[2]);
  // Whoever came after it was written doesn't have it yet.
  if (pinned) tellEachReader(call, pinned, 'UpdatedMessage');
  addHistory(call, groupId, call.me, pinned ? 'GROUP_PIN_MESSAGE' : 'GROUP_UNPIN_MESSAGE');
}

/** A line that tells of a change: who did it, what, and to whom. */
export function addHistory(
  backend: Backend,
  groupId: string,
  actorId: string,
  action: string,
  people: string[] = [],
): MessageRecord | undefined {
  const content = { action, data: { members: people } };
  const row = addMessage(backend, { groupId, authorId: actorId, type: 'HISTORY', content });
  const joined = action === 'GROUP_ADDED_MEMBERS' && findGroup(backend.db, groupId);
  const invited = people.filter(id => id !== actorId);
  if (joined) pushAddedToChat(backend, joined, invited);
  return tellMessage(backend, row, 'GroupNewHistory');
}

/** A line that leads to the corrected message or post. What people write to themselves needs none. */
export function addCorrection(
  backend: Backend,
  corrected: MessageRow,
  action: 'GROUP_EDIT_MESSAGE' | 'EVENT_UPDATED',
): void {
  const { group_id: groupId, author_id: authorId, message_id } = corrected;
  if (activeMembers(backend.db, groupId).length < 2) return;
  const content = { action, data: { members: [], message_id } };
  const row = addMessage(backend, { groupId, authorId, type: 'HISTORY', content, like: corrected });
  tellMessage(backend, row, 'GroupNewHistory');
}

/** Whoever owns a chat hands it on by leaving: to an admin, else to the member who has been there longest. */
function passOn(backend: Backend, groupId: string): void {
  const others = activeMembers(backend.db, groupId);
  const heir = others.find(runsChat) ?? others.find(member => member.is_isolated === 0) ?? others[0];
  if (heir) changeMember(backend, groupId, heir.person_id, { role: 'OWNER', is_isolated: 0 });
  else touchGroup(backend, groupId, { status: 'DELETED' });
}

export function leaveGroup(backend: Backend, groupId: string, personId: string): void {
  const role = findMember(backend.db, groupId, personId)?.role;
  changeMember(backend, groupId, personId, { is_active: 0, role: 'MEMBER' });
  if (role === 'OWNER') passOn(backend, groupId);
  addHistory(backend, groupId, personId, 'GROUP_MEMBER_LEFT');
}

/** Takes the chat off the devices of people who are no longer in it. */
export function takeAway(backend: Backend, groupId: string, people: string[]): void {
  const number = findGroup(backend.db, groupId)?.current_message_id ?? 0;
  for (const id of people) {
    const content = { action: 'GROUP_REMOVED_MEMBERS', data: { members: [id] } };
    const [record] = messageRecords(backend.db, [
      newRow(backend, { groupId, authorId: id, type: 'HISTORY', content }, number),
    ]);
    if (record) backend.live.tell(id, 'GroupNewHistory', record);
  }
}
