import { randomUUID } from 'node:crypto';
import type {
  BookmarkListAnswer,
  BookmarkRecord,
  MessageListAnswer,
  MessageRecord,
} from '@/core/network/answers/messages';
import { forMembers, type Backend, type Call, type Routes } from '../kernel/calls';
import { readTime, serverTime } from '../kernel/changeClock';
import { asJson, type Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, emptyListsAsNull, withoutField, type PlainCall, type PlainRules } from '../kernel/plain';
import {
  listOf,
  numberOrNaN,
  flag,
  isRecord,
  number,
  optionalText,
  recordOr,
  text,
  type Body,
} from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { SUPPORT_FOLDER } from '../kernel/supportFolder';
import { say } from '../kernel/texts';
import {
  activeMembers,
  addCorrection,
  addHistory,
  addMessage,
  changeMarks,
  changeMember,
  checkIsOpen,
  checkMayPin,
  deliverScheduled,
  findGroup,
  findMember,
  isOpen,
  notePin,
  openPersonalChat,
  pinMessage,
  readUpTo,
  requireChat,
  requireChatRunner,
  tellMessage,
  touchGroup,
} from './chats';
import { idFor, settingsOf, visibleTo } from './groupRecords';
import { BOT_SUPPORT_ID, messageRecords, type MessageRow } from './messageRecords';
import { checkMaySpeak, maySpeak } from './reach';
import { heldUntil } from './workingTimes';

/** Only the server writes these. */
const SERVER_KINDS = new Set(['HISTORY', 'BOT_SUPPORT', 'POLL']);
const LONGEST_CONTENT = 200_000;

const asSeenBy = (call: Call, row: MessageRow): MessageRecord => {
  const [record] = messageRecords(call.db, [row], call.me);
  if (!record) throw notFound();
  return record;
};

/** A message that the caller may read. The app names it by its number within the group. */
function requireMessage(call: Call, body: Body): MessageRow {
  const groupId = text(body.group_id);
  const { member } = requireChat(call, groupId);
  const { condition, values } = visibleTo(member);
  const row = call.db.one<MessageRow>(
    `SELECT * FROM messages WHERE ${condition} AND message_id = ?`,
    ...values,
    number(body.message_id),
  );
  if (!row) throw notFound();
  return row;
}

/** A message that the caller may read, in a chat in which they may speak. */
function requireOpenMessage(call: Call, body: Body) {
  const row = requireMessage(call, body);
  const chat = requireChat(call, row.group_id);
  checkMaySpeak(call, chat.group, chat.member);
  return { row, ...chat };
}

function checkOwn(call: Call, row: MessageRow): MessageRow {
  if (row.author_id !== call.me || SERVER_KINDS.has(row.type)) throw forbidden('of_another');
  return row;
}

/** The change reaches everybody who has the message, now and with the next list of changes. */
function changeMessage(backend: Backend, row: MessageRow, change: Partial<MessageRow>): MessageRow {
  const marks = changeMarks(backend);
  backend.db.update('messages', { ...change, ...marks }, 'id = ?', row.id);
  touchGroup(backend, row.group_id);
  const changed = { ...row, ...change, ...marks };
  tellMessage(backend, changed, 'UpdatedMessage');
  return changed;
}

/** Every member's device draws and searches the text, so it must be one. */
function contentOf(body: Body): Body {
  const content = recordOr(body.content, {}, LONGEST_CONTENT);
  if (typeof (content.message ?? '') !== 'string') throw badRequest();
  return content;
}

const mentionsOf = (body: Body) => listOf(body.mentions, text);

const sentBefore = (call: Call, temporaryId: string): MessageRow | undefined =>
  call.db.one<MessageRow>('SELECT * FROM messages WHERE author_id = ? AND temporary_id = ?', call.me, temporaryId);

/** Times of day aren't taken from the device: its clock may be wrong, and the order is the server's. */
function send(body: Body, call: Call): MessageRecord {
  const [groupId, type, temporaryId] = [text(body.group_id), text(body.type), optionalText(body.id) || undefined];
  const known = temporaryId && sentBefore(call, temporaryId);
  if (known) return asSeenBy(call, known);
  if (SERVER_KINDS.has(type)) throw forbidden();
  const wanted = readTime(body.schedule_at);
  const scheduleAt = wanted !== null && wanted > Date.now() ? wanted : undefined;
  openPersonalChat(call, groupId, scheduleAt !== undefined);
  const { group, member } = requireChat(call, groupId);
  checkIsOpen(call, group);
  checkMaySpeak(call, group, member);
  const row = addMessage(call, {
    groupId,
    authorId: call.me,
    type,
    content: contentOf(body),
    mentions: mentionsOf(body),
    temporaryId,
    scheduleAt: heldUntil(settingsOf(call.db, group), scheduleAt ?? Date.now()) ?? scheduleAt,
  });
  tellMessage(call, row, 'NewMessage');
  if (group.parent_id === SUPPORT_FOLDER && !member.is_staff && row.message_id > 0) answerForSupport(call, groupId);
  return asSeenBy(call, row);
}

/** Nobody may be there to read what is written to the demo's support, so the first message gets an answer that says so. */
function answerForSupport(call: Call, groupId: string): void {
  if (call.db.one(`SELECT 1 FROM messages WHERE group_id = ? AND type = 'BOT_SUPPORT'`, groupId)) return;
  const content = { data: { message: say('support_answer', call.language) } };
  tellMessage(
    call,
    addMessage(call, { groupId, authorId: BOT_SUPPORT_ID, type: 'BOT_SUPPORT', content }),
    'NewMessage',
  );
}

function list(body: Body, call: Call): MessageListAnswer {
  const { member } = requireChat(call, text(body.group_id));
  const { condition, values } = visibleTo(member);
  const rows = call.db.all<MessageRow>(
    `SELECT * FROM messages WHERE ${condition} AND changed > ? ORDER BY message_id`,
    ...values,
    readTime(body.updated_at) ?? 0,
  );
  return { messages: messageRecords(call.db, rows, call.me), last_updated_at: call.clock.mark };
}

/** The text, or the time of a message that waits. */
function update(body: Body, call: Call): MessageRecord {
  const { row, member } = requireOpenMessage(call, body);
  checkOwn(call, row);
  if (row.is_recalled) throw badRequest('message_recalled');
  // Everybody would read the new text of a message from before the isolation.
  if (member.is_isolated && !row.is_isolated && row.message_id > 0) throw forbidden();
  const change: Partial<MessageRow> = {};
  if (isRecord(body.content)) {
    change.content = asJson(contentOf(body));
    if (change.content !== row.content) change.is_edited = 1;
  }
  if (body.mentions) change.mentions = asJson(mentionsOf(body));
  const at = readTime(body.schedule_at);
  if (at !== null && row.message_id < 0) change.schedule_at = at;
  const changed = changeMessage(call, row, change);
  if (change.is_edited && row.message_id > 0) addCorrection(call, changed, 'GROUP_EDIT_MESSAGE');
  return asSeenBy(call, changed);
}

/** A device that never got the answer to a message knows it only by the id that it gave it itself. */
function numberOf(call: Call, id: unknown): unknown {
  if (!Number.isNaN(numberOrNaN(id))) return id;
  const row = sentBefore(call, text(id));
  if (!row) throw notFound();
  return row.message_id;
}

function recall(body: Body, call: Call): MessageRecord {
  const row = checkOwn(call, requireMessage(call, { ...body, message_id: numberOf(call, body.message_id) }));
  return asSeenBy(call, row.is_recalled ? row : changeMessage(call, row, { is_recalled: 1 }));
}

/** And no words behind it. */
const EMOJI = /^\p{Extended_Pictographic}[^\p{L}\p{N}]*$/u;

function react(body: Body, call: Call): MessageRecord {
  const { row, member } = requireOpenMessage(call, body);
  const kind = text(body.reaction_type, 16);
  if (!EMOJI.test(kind)) throw badRequest();
  // Given again, it keeps its first profile: moving from one name to another would connect the two.
  call.db.run(
    `INSERT INTO reactions (message, person_id, profile_id, reaction, at) VALUES (?, ?, ?, ?, ?)
       ON CONFLICT (message, person_id, reaction) DO UPDATE SET at = excluded.at`,
    row.id,
    call.me,
    member.profile_id,
    kind,
    Date.now(),
  );
  return asSeenBy(call, changeMessage(call, row, {}));
}

const pin = (isPinned: boolean) => (body: Body, call: Call) => {
  const { row, group, member } = requireOpenMessage(call, body);
  checkMayPin(group, member);
  if (!isPinned && group.pinned_message_id !== row.message_id) return { pinned_message_id: group.pinned_message_id };
  const pinned = isPinned ? row.message_id : null;
  pinMessage(call, row.group_id, pinned);
  return { pinned_message_id: pinned };
};

/** Read and received marks only rise, whatever order they arrive in. */
const markUpTo = (kind: 'seen' | 'received') => (body: Body, call: Call) => {
  const groupId = text(body.group_id);
  const { group, member } = requireChat(call, groupId);
  const upTo = Math.min(number(body.message_id), group.current_message_id);
  const seen = kind === 'seen' ? readUpTo(call.db, member, Math.max(member.latest_seen, upTo)) : member.latest_seen;
  const received = Math.max(member.latest_received, upTo, seen);
  if (seen === member.latest_seen && received === member.latest_received) return { latest_seen: seen };
  changeMember(call, groupId, call.me, { latest_seen: seen, latest_received: received });
  touchGroup(call, groupId);
  const mark = { uid: idFor(member, ''), message_id: Math.max(seen, upTo) };
  // All of them: the number may be that of a message which is gone, or only for some, and earlier ones are read with it.
  const others = activeMembers(call.db, groupId).flatMap(({ person_id }) => (person_id === call.me ? [] : person_id));
  if (seen > member.latest_seen) {
    call.live.tell(call.me, 'MyselfSeenMessage', { group_id: groupId, message_id: seen });
    call.live.tellSeen(others, groupId, mark);
  } else {
    call.live.tell(others, 'UserReceivedMessage', { group_id: groupId, ...mark });
  }
  return { latest_seen: seen };
};

interface BookmarkRow {
  id: string;
  message: string;
  name: string;
  updated_at: number;
}

const LONGEST_BOOKMARK_NAME = 60;

/** Until it is renamed, a bookmark goes by the beginning of its message as the caller may read it now. */
function nameOf({ content }: MessageRecord): string {
  const name = content?.message || content?.files?.[0]?.origin_name;
  return typeof name === 'string' ? name.slice(0, LONGEST_BOOKMARK_NAME).toWellFormed() : '';
}

function bookmarkRecords(call: Call, rows: BookmarkRow[]) {
  return rows.flatMap(row => {
    const stored = call.db.one<MessageRow>('SELECT * FROM messages WHERE id = ?', row.message);
    if (!stored) return [];
    const message = asSeenBy(call, stored);
    const { group_id, message_id, type, creator } = message;
    return {
      id: row.id,
      group_id,
      message_id,
      name: row.name || nameOf(message),
      updated_at: serverTime(row.updated_at),
      message: { message_id, message_type: type, creator },
    } satisfies BookmarkRecord;
  });
}

function requireBookmark(call: Call, id: unknown) {
  const rows = call.db.all<BookmarkRow>('SELECT * FROM bookmarks WHERE id = ? AND person_id = ?', text(id), call.me);
  const [record] = bookmarkRecords(call, rows);
  if (!record) throw notFound();
  return record;
}

function createBookmark(body: Body, call: Call): BookmarkRecord {
  const message = requireMessage(call, body);
  call.db.run(
    'INSERT OR IGNORE INTO bookmarks (id, person_id, message, updated_at) VALUES (?, ?, ?, ?)',
    randomUUID(),
    call.me,
    message.id,
    Date.now(),
  );
  const stored = call.db.one<{ id: string }>(
    'SELECT id FROM bookmarks WHERE person_id = ? AND message = ?',
    call.me,
    message.id,
  );
  return requireBookmark(call, stored?.id);
}

function listBookmarks(body: Body, call: Call): BookmarkListAnswer {
  const { member } = requireChat(call, text(body.group_id));
  // Whoever comes back to a chat reads nothing from before.
  const { condition, values } = visibleTo(member);
  const rows = call.db.all<BookmarkRow>(
    `SELECT bookmarks.* FROM bookmarks JOIN messages ON messages.id = bookmarks.message
      WHERE person_id = ? AND ${condition} ORDER BY message_id`,
    call.me,
    ...values,
  );
  return { bookmarks: bookmarkRecords(call, rows) };
}

const isWaiting = (row: MessageRow) => row.message_id < 0 && row.is_recalled === 0;

const dueMessages = (db: Database): MessageRow[] =>
  db.all<MessageRow>(
    'SELECT * FROM messages WHERE message_id < 0 AND is_recalled = 0 AND schedule_at <= ? ORDER BY schedule_at',
    Date.now(),
  );

function mayStillWrite(db: Database, { group_id, author_id }: MessageRow): boolean {
  const [group, member] = [findGroup(db, group_id), findMember(db, group_id, author_id)];
  if (!group || member?.is_active !== 1 || !maySpeak(db, group, member)) return false;
  // A customer's question opens the chat again that the business has closed meanwhile.
  const opensAgain = group.status === 'TEMPORARILY_FINISHED' && member.is_staff === 0;
  return isOpen(db, opensAgain ? { ...group, status: 'ACTIVE' } : group);
}

/** Outside of the chat's hours it goes on waiting, for their beginning. */
function deliverOrHold(backend: Backend, row: MessageRow): MessageRow {
  const group = findGroup(backend.db, row.group_id)!;
  const schedule_at = heldUntil(settingsOf(backend.db, group), Date.now());
  if (schedule_at) return changeMessage(backend, row, { schedule_at });
  if (group.status !== 'ACTIVE') {
    touchGroup(backend, group.id, { status: 'ACTIVE' });
    addHistory(backend, group.id, row.author_id, 'GROUP_REOPENED');
  }
  return deliverScheduled(backend, row);
}

/** What can't be sent when it is due is recalled: nobody expects it months later, once its writer is back. */
function deliverDueMessages(backend: Backend): void {
  if (dueMessages(backend.db).length === 0) return;
  backend.write(() => {
    for (const row of dueMessages(backend.db)) {
      if (mayStillWrite(backend.db, row)) deliverOrHold(backend, row);
      else changeMessage(backend, row, { is_recalled: 1 });
    }
  });
}

export const messageRoutes: Routes = {
  'message/send': forMembers(send),
  'message/list': forMembers(list),
  'message/update': forMembers(update),
  'message/recall': forMembers(recall),
  'message/react': forMembers(react),
  'message/pin': forMembers(pin(true)),
  'message/unpin': forMembers(pin(false)),
  'message/seen': forMembers(markUpTo('seen')),
  'message/received': forMembers(markUpTo('received')),
  'message/toggle-hide': forMembers((body, call) => {
    requireChatRunner(call, text(body.group_id));
    return asSeenBy(call, changeMessage(call, requireMessage(call, body), { is_hide: flag(body.is_hide) ? 1 : 0 }));
  }),
  'message/send-schedule-now': forMembers((body, call) => {
    const { row, group } = requireOpenMessage(call, body);
    checkOwn(call, row);
    if (!isWaiting(row)) return asSeenBy(call, row);
    checkIsOpen(call, group);
    return asSeenBy(call, deliverOrHold(call, row));
  }),
  'bookmark/create': forMembers(createBookmark),
  'bookmark/list': forMembers(listBookmarks),
  'bookmark/update': forMembers((body, call) => {
    const { id, group_id } = requireBookmark(call, body.bookmark_id);
    requireChat(call, group_id);
    call.db.update('bookmarks', { name: text(body.name, LONGEST_BOOKMARK_NAME), updated_at: Date.now() }, 'id = ?', id);
    return requireBookmark(call, id);
  }),
  'bookmark/delete': forMembers((body, call) => {
    const { id } = requireBookmark(call, body.id);
    call.db.run('DELETE FROM bookmarks WHERE id = ?', id);
    return { is_deleted: true };
  }),
};

/** Whom a message isn't for learns with the next list of chats that its number doesn't count as unread. */
export const marksUntold: PlainCall = { withholds: event => event === 'MyselfSeenMessage' };

const plain: PlainRules = {
  calls: {
    'message/send': {
      // Without the sender's id, a repeated request is a new message.
      request: withoutField('id'),
      // A personal chat that begins with this message, or comes back with it, is announced by nothing else.
      withholds: event => event === 'GroupNewHistoryNoLog' || event === 'MyselfSeenMessage',
    },
    'message/update': marksUntold,
    'message/list': { answer: emptyListsAsNull },
    'message/recall': { ...arbitraryAnswer, request: body => ({ ...body, message_id: number(body.message_id) }) },
    'message/toggle-hide': arbitraryAnswer,
    'message/react': arbitraryAnswer,
    'message/pin': arbitraryAnswer,
    'message/unpin': arbitraryAnswer,
    'message/seen': arbitraryAnswer,
    'message/received': arbitraryAnswer,
    'message/send-schedule-now': arbitraryAnswer,
    'bookmark/delete': { answer: () => true },
  },
  records: [
    {
      has: ['message_id', 'temporary_id'],
      becomes: message => ({
        ...withoutField('temporary_id')(message),
        // A number of no particular unit.
        updated_at: Math.floor(Number(message.updated_at) / 1000),
        changed_at: message.is_edited || message.is_recalled ? message.changed_at : message.delivered_at,
      }),
    },
  ],
};

/**
 * Pinning counts as a change of the message, so that it also reaches those who joined after it was written. Earlier
 * versions didn't count it, so whatever was pinned before this start counts as changed once more.
 */
function renewPins(backend: Backend): void {
  const pinned = backend.db.all<{ id: string; group_id: string }>(
    `SELECT messages.id, group_id FROM messages JOIN groups ON groups.id = group_id AND pinned_message_id = message_id
      WHERE messages.id NOT IN (SELECT message FROM earlier_pins)`,
  );
  for (const { id, group_id } of pinned) {
    notePin(backend.db, group_id);
    backend.db.update('messages', changeMarks(backend), 'id = ?', id);
  }
}

const tables = `
-- A scheduled message has a negative number until it is delivered. What an isolated member writes, only those see
-- who run the chat.
CREATE TABLE IF NOT EXISTS messages (
  id TEXT PRIMARY KEY,
  group_id TEXT NOT NULL REFERENCES groups (id) ON DELETE CASCADE,
  message_id INTEGER NOT NULL,
  author_id TEXT NOT NULL,
  author_profile_id TEXT,
  temporary_id TEXT,
  type TEXT NOT NULL,
  content TEXT NOT NULL,
  mentions TEXT NOT NULL DEFAULT '[]',
  created_at INTEGER NOT NULL,
  delivered_at INTEGER NOT NULL,
  changed_at INTEGER NOT NULL,
  schedule_at INTEGER,
  is_edited INTEGER NOT NULL DEFAULT 0,
  is_recalled INTEGER NOT NULL DEFAULT 0,
  is_hide INTEGER NOT NULL DEFAULT 0,
  is_isolated INTEGER NOT NULL DEFAULT 0,
  changed INTEGER NOT NULL,
  UNIQUE (group_id, message_id),
  UNIQUE (author_id, temporary_id)
);
CREATE INDEX IF NOT EXISTS messages_by_change ON messages (group_id, changed);
CREATE INDEX IF NOT EXISTS messages_waiting ON messages (schedule_at) WHERE message_id < 0;

-- Whoever came before a chat had this newest number has met the message there as the pinned one.
CREATE TABLE IF NOT EXISTS earlier_pins (
  message TEXT PRIMARY KEY REFERENCES messages (id) ON DELETE CASCADE,
  pinned_until INTEGER NOT NULL
);

-- Whoever couldn't read a message when it was corrected doesn't get the line about that.
CREATE TABLE IF NOT EXISTS withheld (
  message TEXT NOT NULL REFERENCES messages (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  PRIMARY KEY (message, person_id)
);

CREATE TABLE IF NOT EXISTS reactions (
  message TEXT NOT NULL REFERENCES messages (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  profile_id TEXT,
  reaction TEXT NOT NULL,
  at INTEGER NOT NULL,
  PRIMARY KEY (message, person_id, reaction)
);

CREATE TABLE IF NOT EXISTS bookmarks (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  message TEXT NOT NULL REFERENCES messages (id) ON DELETE CASCADE,
  name TEXT NOT NULL DEFAULT '',
  updated_at INTEGER NOT NULL,
  UNIQUE (person_id, message)
);
`;

export const messagesFeature: Feature = {
  tables,
  routes: { chat: messageRoutes },
  plain,
  start: backend => backend.write(() => renewPins(backend)),
  jobs: [{ every: 500, run: deliverDueMessages }],
};
