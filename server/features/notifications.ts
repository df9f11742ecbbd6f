/*
 * Keeps a notification list for each person and pushes messages to people with a registered
 * device. A new entry is stored first, then the person is told to fetch the list, and only then
 * does the push go out, which account settings can suppress without touching the stored entry. An
 * entry about somebody's deed also gets a row in a second table naming that author; from it come
 * the current name in the title, the check for repeats and the removal of an author's entries.
 * Seen and read are separate marks, each set by its own requests.
 */
import { randomUUID } from 'node:crypto';
import type {
  NotificationBadgeAnswer,
  NotificationListAnswer,
  NotificationRecord,
  PushData,
} from '@/core/network/answers/notifications';
import type { AccountSettings } from '@/core/network/answers/profiles';
import { forMembers, type Backend, type Call, type Routes } from '../kernel/calls';
import { readTime, serverTime } from '../kernel/changeClock';
import { ANY_OF, asJson, fromJson, type Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, type PlainCall, type PlainRules } from '../kernel/plain';
import { page, text, type Body } from '../kernel/reading';
import { nameFor, requirePerson, type Person } from './people';
import { mayReach } from './reach';

/**
 * A row of notifications joined with its author. author_id isn't a column of that table: it comes
 * from notification_authors and is null for an entry that nobody's deed caused. data holds JSON
 * text, and the two marks are 0 or 1.
 */
interface NotificationRow {
  id: string;
  /** Whoever did what it tells. */
  author_id: string | null;
  title: string;
  body: string;
  data: string;
  is_seen: number;
  is_read: number;
  created_at: number;
}

/**
 * The condition is pasted into the SQL and has no values of its own, so it must be fixed text
 * without placeholders. The default matches every row of the person.
 */
const count = (db: Database, personId: string, condition = '1 = 1'): number =>
  db.one<{ n: number }>(`SELECT count(*) n FROM notifications WHERE person_id = ? AND ${condition}`, personId)?.n ?? 0;

/**
 * With an author, the title is worked out anew for the reader, so a changed name shows in old
 * entries too; the stored title serves only entries without one.
 */
function notificationRecord({ db, me }: Call, row: NotificationRow): NotificationRecord {
  const message = fromJson<PushData>(row.data, {});
  return {
    id: row.id,
    title: row.author_id ? nameFor(me, requirePerson(db, row.author_id), db) : row.title,
    body: row.body,
    is_seen: row.is_seen === 1,
    is_read: row.is_read === 1,
    created_at: serverTime(row.created_at),
    thumbnail: message.thumbnail,
    message,
  };
}

export const settingsOf = (person: Person) => fromJson<AccountSettings>(person.settings, {});

/** The person chooses one sound for planner alarms, one for the map and one for the rest. Each has its channel. */
function channelFor(person: Person, { type, post, map_event }: PushData) {
  const { planner_alarm_sound, map_notification_sound, notification_sound } = settingsOf(person);
  const usual = post || map_event ? map_notification_sound : notification_sound;
  const isAlarm = type === 'CALENDAR_EVENT_ALARM' || type === 'CALENDAR_EVENT_REMINDER';
  // An alarm wins over the map: a CALENDAR_EVENT_ALARM that also carries map_event takes
  // planner_alarm_sound. An unset or empty choice falls to sound_default. Android fixes a
  // channel's sound once the channel exists, so the sound is part of the channel's id.
  const sound = (isAlarm ? planner_alarm_sound : usual) || 'sound_default';
  return { channelId: `vemo_chat_default_channel_${sound}`, sound };
}

/** The account setting that a person switches each of these on with. Until then they are off. */
const SWITCHES = {
  CREATE_POST: 'enable_map_post_notifications',
  COMMENT_POST_AUTHOR: 'enable_map_comment_notifications',
  REPLY_COMMENT_POST: 'enable_map_comment_notifications',
  LIKE_POST: 'enable_map_like_notifications',
} as const;

/**
 * Only a setting of exactly true lets a listed type through: LIKE_POST with empty settings is off.
 * A type that isn't listed, such as the empty one push passes when data has none, can't be
 * switched off here.
 */
const isSwitchedOff = (person: Person, type: string): boolean =>
  type in SWITCHES && settingsOf(person)[SWITCHES[type as keyof typeof SWITCHES]] !== true;

/**
 * DISTINCT gives a person with several devices once, so push sends once for each person. Those
 * without a device drop out.
 */
export const withPushDevice = (db: Database, people: string[]): string[] =>
  db
    .all<{ id: string }>(`SELECT DISTINCT person_id id FROM push_devices WHERE person_id IN ${ANY_OF}`, asJson(people))
    .map(row => row.id);

/** A push message goes to those who have registered a device for it, over the connection that the device has open. */
export function push(backend: Backend, people: string[], title: string, body: string, data: PushData): void {
  for (const id of withPushDevice(backend.db, people)) {
    const person = requirePerson(backend.db, id);
    if (isSwitchedOff(person, data.type ?? '')) continue;
    const android = channelFor(person, data);
    backend.live.push(id, { title, body, android, data: { ...data, to_users: asJson([id]) } });
  }
}

/** Puts an entry into a person's notification list and tells their devices. What is switched off stands there silently. */
export function notify(backend: Backend, personId: string, title: string, body: string, data: PushData): string {
  const id = randomUUID();
  // The entry's own id travels in the stored data and in the push, so both refer to the same row.
  const message = { ...data, noti_key: id, need_add_to_noti_tab: 'true' };
  const entry = { id, person_id: personId, title, body, data: asJson(message), created_at: backend.clock.next() };
  backend.db.put('notifications', entry);
  backend.live.tell(personId, 'FETCH_NOTIFICATION', {});
  push(backend, [personId], title, body, message);
  return id;
}

/** Tells somebody what the caller has done. */
export function notifyOfDeed(call: Call, personId: string, words: string, data: PushData): void {
  // Without reach, nothing is stored, told or pushed.
  if (!mayReach(call.db, call.me, personId)) return;
  const me = requirePerson(call.db, call.me);
  const id = notify(call, personId, nameFor(personId, me, call.db), words, { ...data, thumbnail: me.avatar });
  // This has to follow notify, since the row refers to the notification by foreign key.
  call.db.put('notification_authors', { notification_id: id, person_id: call.me });
}

/**
 * Its placeholder takes the author's id, bound where the subquery stands: second in hasTold.
 * Deleting a person cascades to these rows, so entries can be found by author only while the
 * account still exists.
 */
const BY = 'SELECT notification_id FROM notification_authors WHERE person_id = ?';

/** Whether the caller has told this before, as when a like is taken back and given again. */
export const hasTold = ({ db, me }: Call, personId: string, type: string, post: string): boolean =>
  !!db.one(
    `SELECT 1 FROM notifications
      WHERE person_id = ? AND id IN (${BY}) AND data ->> '$.type' = ? AND data ->> '$.post' = ?`,
    personId,
    me,
    type,
    post,
  );

/** Each entry begins with the name of whoever did what it tells, so it goes with their account. */
export const withdrawNotificationsBy = (db: Database, personId: string) =>
  db.run(`DELETE FROM notifications WHERE id IN (${BY})`, personId);

function list(body: Body, call: Call): NotificationListAnswer {
  const since = readTime(body.latest_date) ?? 0;
  const { limit, offset } = page(body);
  const rows = call.db.all<NotificationRow>(
    `SELECT notifications.*, author.person_id author_id
       FROM notifications LEFT JOIN notification_authors author ON notification_id = notifications.id
      WHERE notifications.person_id = ? AND created_at > ?
      ORDER BY created_at DESC LIMIT ? OFFSET ?`,
    call.me,
    since,
    limit,
    offset,
  );
  // With a start time, total is just the size of this page: 3 newer entries give 3. Without one it
  // counts the whole list, so a page of 20 out of 120 gives 120. total_unread ignores both time
  // and page.
  return {
    messages: rows.map(row => notificationRecord(call, row)),
    total: since > 0 ? rows.length : count(call.db, call.me),
    total_unread: count(call.db, call.me, 'is_read = 0'),
  };
}

/** The caller's other devices show the marks, too. */
const mark = (column: 'is_seen' | 'is_read', condition: string) => (call: Call, id?: string) => {
  // The number of values must match the placeholders: an id may be given only where the condition
  // has one, as in markRead.
  const values = id === undefined ? [call.me] : [call.me, id];
  // Rows already marked are left out, so a repeated request changes nothing and tells nobody.
  // person_id keeps the id of another person's entry from matching.
  const unmarked = `person_id = ? AND ${column} = 0${condition}`;
  const marked = call.db.run(`UPDATE notifications SET ${column} = 1 WHERE ${unmarked}`, ...values);
  if (marked > 0) call.live.tell(call.me, 'FETCH_NOTIFICATION', {}, call.caller?.session);
  return { is_noted: true };
};

const markAllSeen = mark('is_seen', '');
const markAllRead = mark('is_read', '');
const markRead = mark('is_read', ' AND id = ?');

const notificationRoutes: Routes = {
  'device/register': forMembers((body, call) => {
    const device = { device_id: text(body.did), push_token: text(body.pid, 4000), person_id: call.me };
    // A token reaches one device, and so one person: the newest who registers it.
    call.db.run('DELETE FROM push_devices WHERE push_token = ?', device.push_token);
    // The old rows of the token must be gone before this one is written; in the reverse order the
    // deletion would take the new row as well.
    call.db.put('push_devices', device, 'device_id');
    return { is_registered: true };
  }),
  'message/get': forMembers(list),
  'message/unseen-badge': forMembers((_, call): NotificationBadgeAnswer => ({
    total_unseen: count(call.db, call.me, 'is_seen = 0'),
  })),
  'message/received': forMembers(() => ({ is_noted: true })),
  'message/seen': forMembers((_, call) => markAllSeen(call)),
  'message/read': forMembers((body, call) => markRead(call, text(body.message_id))),
  'message/read-all': forMembers((_, call) => markAllRead(call)),
};

/**
 * These calls set marks and thereby tell FETCH_NOTIFICATION, which is withheld here.
 * message/received tells nothing, so it needs only the answer rule.
 */
const unannounced: PlainCall = { ...arbitraryAnswer, withholds: event => event === 'FETCH_NOTIFICATION' };

const plain: PlainRules = {
  calls: {
    'message/read-all': unannounced,
    'message/received': arbitraryAnswer,
    'message/seen': unannounced,
    'message/read': unannounced,
  },
};

const tables = `
CREATE TABLE IF NOT EXISTS notifications (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  title TEXT NOT NULL,
  body TEXT NOT NULL,
  data TEXT NOT NULL,
  is_seen INTEGER NOT NULL DEFAULT 0,
  is_read INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS notifications_by_person ON notifications (person_id, created_at);

-- Of those that tell what somebody has done.
CREATE TABLE IF NOT EXISTS notification_authors (
  notification_id TEXT PRIMARY KEY REFERENCES notifications (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE
);
CREATE INDEX IF NOT EXISTS notification_authors_by_person ON notification_authors (person_id);

CREATE TABLE IF NOT EXISTS push_devices (
  device_id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  push_token TEXT NOT NULL
);
`;

export const notificationsFeature: Feature = { tables, routes: { noti: notificationRoutes }, plain };
