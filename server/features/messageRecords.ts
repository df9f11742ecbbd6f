/*
 * Builds the message records that readers get from stored rows. messageRecords fetches writers,
 * anonymous profiles, reactions and the viewer's bookmarks for all rows together, then makes one
 * record per row and keeps their order. The viewer matters throughout: hidden content, ballots,
 * bookmarks, shared profiles and one's own reactions can come out differently for each. For a
 * record that goes to many the viewer is left out, and differsByReader tells which rows need a
 * record per reader instead.
 */
import type { MessageContent, MessageRecord } from '@/core/network/answers/messages';
import type { UserRecord } from '@/core/network/answers/profiles';
import { hideableFields } from '@/features/people/constants/personFields';
import { serverTime } from '../kernel/changeClock';
import type { Complete } from '../kernel/complete';
import { ANY_OF, asJson, fromJson, groupBy, type Database } from '../kernel/database';
import { asBody, type Body } from '../kernel/reading';
import { findPerson, peopleById, relationBetween, shownFields, userRecord, type Person } from './people';

/** Writes in support chats on behalf of the app. */
export const BOT_SUPPORT_ID = 'BOT_SUPPORT_ID';

/**
 * `id` is the key to which reactions and bookmarks point; `message_id` is a separate number. The
 * `is_` flags are 0 or 1, `content` and `mentions` are JSON text.
 */
export interface MessageRow {
  id: string;
  group_id: string;
  message_id: number;
  author_id: string;
  author_profile_id: string | null;
  temporary_id: string | null;
  type: string;
  content: string;
  mentions: string;
  created_at: number;
  delivered_at: number;
  changed_at: number;
  schedule_at: number | null;
  is_edited: number;
  is_recalled: number;
  is_hide: number;
  is_isolated: number;
  changed: number;
}

interface AnonymousProfileRow {
  id: string;
  name: string;
  avatar: string;
}

/**
 * Also the pattern for writers who aren't found: creatorOf then puts in the author's id and an
 * empty name.
 */
const BOT: UserRecord = { id: BOT_SUPPORT_ID, name: 'VemoChat', avatar: '', acc_type: 'normal', is_default: true };

/** A person under another name: nothing in the record leads back to the account. */
export const anonymousUser = (profile: AnonymousProfileRow): UserRecord => ({
  id: profile.id,
  name: profile.name,
  avatar: profile.avatar,
  acc_type: 'anonymous',
  is_default: false,
});

export function anonymousProfilesById(db: Database, wanted: Iterable<string | null>): Map<string, AnonymousProfileRow> {
  // Rows without a profile bring null, and one profile may stand in many rows; with both sorted
  // out, an empty list needs no query.
  const list = [...new Set(wanted)].filter(id => id !== null);
  if (list.length === 0) return new Map();
  const rows = db.all<AnonymousProfileRow>(`SELECT * FROM anonymous_profiles WHERE id IN ${ANY_OF}`, asJson(list));
  return new Map(rows.map(row => [row.id, row]));
}

interface ReactionRow {
  message: string;
  person_id: string;
  /** The anonymous profile under which it was given. Choosing another one later must not tell who it was. */
  profile_id: string | null;
  reaction: string;
}

function reactionsTo(db: Database, messages: MessageRow[]): Map<string, ReactionRow[]> {
  // The order by time matters to reactionRecord, where a later row overwrites an earlier one in
  // `last`.
  const rows = db.all<ReactionRow>(
    `SELECT * FROM reactions WHERE message IN ${ANY_OF} ORDER BY at`,
    asJson(messages.map(message => message.id)),
  );
  return groupBy(rows, row => row.message);
}

function reactionRecord(rows: ReactionRow[], viewerId?: string): Complete<MessageRecord>['reactions'] {
  const [reactions, last]: [Record<string, string[]>, Record<string, string>] = [{}, {}];
  for (const { reaction, person_id, profile_id } of rows) {
    // If p1 reacted under profile a7, p1 gets "p1" and can tell it as their own, while others get
    // "a7". Without a profile the account is named to all.
    const who = person_id === viewerId ? person_id : (profile_id ?? person_id);
    (reactions[reaction] ??= []).push(who);
    last[who] = reaction;
  }
  return { reactions, last_react: last };
}

/** A hidden message is for its writer, and for those who run the chat and may show it again. */
function isHiddenFrom(db: Database, row: MessageRow, viewerId: string | undefined): boolean {
  if (row.is_hide === 0 || row.author_id === viewerId) return false;
  const runsChat = `SELECT 1 FROM members
    WHERE group_id = ? AND person_id = ? AND role IN ('OWNER', 'ADMIN') AND is_isolated = 0`;
  // Nobody passes without a viewer, so a message sent to many never carries hidden content. Admins
  // who are isolated don't count as running the chat.
  return !viewerId || !db.one(runsChat, row.group_id, viewerId);
}

/**
 * Messages as the viewer gets them. Without a viewer, as everybody may get them: nobody's own bookmark is named, so
 * that a message sent to many overwrites nobody's.
 */
export function messageRecords(db: Database, rows: MessageRow[], viewerId?: string): MessageRecord[] {
  if (rows.length === 0) return [];
  const people = peopleById(
    db,
    rows.map(row => row.author_id),
  );
  const profiles = anonymousProfilesById(
    db,
    rows.map(row => row.author_profile_id),
  );
  const reactions = reactionsTo(db, rows);
  const bookmarks = viewerId ? bookmarksOf(db, rows, viewerId) : undefined;
  return rows.map(row => {
    // `creator_id` is taken from this record and not from the row, so that the account id doesn't
    // give away who wrote under a profile.
    const creator = creatorOf(row, people, profiles);
    const record: Complete<MessageRecord, 'bookmark' | 'pending_id' | 'child_type' | 'state' | 'status_raw'> = {
      id: row.id,
      temporary_id: row.temporary_id,
      group_id: row.group_id,
      message_id: row.message_id,
      creator_id: creator.id,
      creator,
      type: row.type,
      content: row.is_recalled || isHiddenFrom(db, row, viewerId) ? {} : contentFor(db, row, viewerId),
      mentions: fromJson<string[]>(row.mentions, []),
      created_at: serverTime(row.created_at),
      delivered_at: serverTime(row.delivered_at),
      changed_at: serverTime(row.changed_at),
      schedule_at: row.schedule_at === null ? null : serverTime(row.schedule_at),
      updated_at: row.changed,
      is_edited: row.is_edited === 1,
      is_recalled: row.is_recalled === 1,
      is_hide: row.is_hide === 1,
      reactions: reactionRecord(reactions.get(row.id) ?? [], viewerId),
    };
    // With a viewer, null says that there is no bookmark; without one the field is missing
    // altogether.
    return bookmarks ? { ...record, bookmark: bookmarks.get(row.id) ?? null } : record;
  });
}

/** A friend's profile comes with what its sender knows of them. Each viewer gets only what the friend shows them. */
function withShownFields(db: Database, content: MessageContent, viewerId = ''): MessageContent {
  const contact = asBody(content.contact);
  const user = asBody(contact.user);
  // The friend is read anew each time, so the record follows what they show now and not what the
  // sender's message saved.
  const friend = findPerson(db, String(user.id));
  const isFriend = relationBetween(db, friend?.id ?? '', viewerId)?.type === 'FRIEND';
  const shown: Body = friend ? shownFields(friend, isFriend, friend.id === viewerId) : {};
  // Keeps the fields that the message has and adds none; a hideable one takes its value from
  // `shown` and becomes undefined if it isn't there.
  const only = (record: Body) =>
    Object.fromEntries(
      Object.entries(record).map(([field, value]) => [field, field in hideableFields ? shown[field] : value]),
    );
  return { ...content, contact: { ...only(contact), user: only(user) } };
}

/** Each reader gets a record of their own. */
export const differsByReader = (row: MessageRow): boolean => row.is_hide === 1 || row.type === 'PROFILE_MESSAGE';

/** A vote's message tells the viewer whether they have voted. */
function contentFor(db: Database, row: MessageRow, viewerId: string | undefined): MessageContent {
  const content = fromJson<MessageContent>(row.content, {});
  if (row.type === 'PROFILE_MESSAGE') return withShownFields(db, content, viewerId);
  if (row.type !== 'POLL' || !viewerId) return content;
  const ballot = db.one('SELECT 1 FROM ballots WHERE entry_id = ? AND person_id = ?', content.event_id, viewerId);
  // Without a ballot the content stays as stored; no `has_voted: false` is put in.
  return ballot ? { ...content, has_voted: true } : content;
}

/**
 * The profile is asked before the account, so whoever wrote under one is shown by it alone. A
 * writer who isn't found still gets a record, so that the message isn't lost.
 */
function creatorOf(row: MessageRow, people: Map<string, Person>, profiles: Map<string, AnonymousProfileRow>) {
  if (row.author_id === BOT_SUPPORT_ID) return BOT;
  const profile = row.author_profile_id ? profiles.get(row.author_profile_id) : undefined;
  if (profile) return anonymousUser(profile);
  const person = people.get(row.author_id);
  return person ? userRecord(person) : { ...BOT, id: row.author_id, name: '' };
}

function bookmarksOf(db: Database, rows: MessageRow[], viewerId: string): Map<string, { id: string }> {
  const found = db.all<{ id: string; message: string }>(
    `SELECT id, message FROM bookmarks WHERE person_id = ? AND message IN ${ANY_OF}`,
    viewerId,
    asJson(rows.map(row => row.id)),
  );
  return new Map(found.map(({ id, message }) => [message, { id }]));
}
