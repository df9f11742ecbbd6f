import { eq } from 'drizzle-orm';
import { findGroup, findMember } from '@server/features/chats';
import { groupRecords, visibleTo, type GroupRow, type MemberRow } from '@server/features/groupRecords';
import { messageRecords, type MessageRow } from '@server/features/messageRecords';
import type { Client } from '@tests/helpers/client';
import type { Setting } from './setting';
import type { World } from './world';

interface AnyMessage {
  id?: string | null;
  message_id?: number | null;
  creator_id?: string | null;
  type?: string | null;
  content?: object | null;
  is_edited?: boolean | null;
  is_recalled?: boolean | null;
  is_hide?: boolean | null;
  reactions?: { reactions?: Record<string, string[]> | null; last_react?: Record<string, string> | null } | null;
}

/** What the list of chats shows of a message. */
const previewOf = ({ id, creator_id, content, is_recalled, is_hide }: AnyMessage) => ({
  id,
  creator_id,
  content: is_recalled ? 'recalled' : is_hide ? 'hidden' : content,
});

/** A message as this person must see it. Their own reactions may stand under their account or their profile. */
function seenBy({ person }: Client, { profiles, isPlain }: Setting) {
  const account = (id: string) => (id === profiles.get(person.uid) ? person.uid : id);
  return (message: AnyMessage) => {
    const given = Object.entries(message.reactions?.reactions ?? {});
    const last = Object.entries(message.reactions?.last_react ?? {});
    // With times in whole seconds, nothing tells the order of going back and forth between reactions already given.
    const isUnordered = (id: string) =>
      isPlain && given.filter(([, ids]) => ids.map(account).includes(account(id))).length > 1;
    return {
      ...previewOf(message),
      message_id: message.message_id ?? 0,
      type: message.type,
      is_edited: !!message.is_edited,
      reactions: Object.fromEntries(given.map(([kind, ids]) => [kind, [...new Set(ids.map(account))].sort()])),
      lastReactions: Object.fromEntries(
        last.map(([id, kind]) => [account(id), isUnordered(id) ? 'one of several' : kind]),
      ),
    };
  };
}

interface Member {
  name: string | null | undefined;
  isMe: boolean;
  isActive: boolean;
  /** Nobody waits any more for somebody who has left to read. */
  read: number | null | undefined;
}

interface Chat {
  isMuted?: boolean;
  isLocked?: boolean;
  newest?: number | null;
  read?: number | null;
  badge?: number;
  preview?: ReturnType<typeof previewOf>;
  /** By the id under which they write. */
  members: Record<string, Member>;
  messages: ReturnType<ReturnType<typeof seenBy>>[];
}
export type Chats = Record<string, Chat>;

/** What the server holds for this person, read past the protocol and the app's decoding. */
export function chatsOnServer(client: Client, setting: Setting): Chats {
  const [{ db }, { uid }] = [setting.server.backend, client.person];
  const rows = db.all<GroupRow>(
    `SELECT groups.* FROM groups JOIN members ON group_id = groups.id
      WHERE person_id = ? AND is_active = 1 AND status <> 'DELETED'`,
    uid,
  );
  const chats = groupRecords({ ...setting.server.backend, me: uid, timeZone: 0 }, rows).map((group): [string, Chat] => {
    const { condition, values } = visibleTo(findMember(db, group.id, uid)!);
    // What couldn't be sent when it was due stays recalled, without a place in the chat.
    const numbered = `${condition} AND message_id > 0`;
    const messages = db.all<MessageRow>(`SELECT * FROM messages WHERE ${numbered} ORDER BY message_id`, ...values);
    const members = (group.members ?? []).map(({ member_id, user, is_active, latest_seen }) => [
      user?.id,
      { name: user?.name, isMe: member_id === uid, isActive: !!is_active, read: is_active ? latest_seen : 0 },
    ]);
    const chat = {
      isMuted: !!group.settings?.mute_until,
      isLocked: !!group.is_lock,
      newest: group.current_message_id,
      read: group.latest_seen,
      badge: Math.max(0, (group.current_message_id ?? 0) - (group.latest_seen ?? 0)),
      preview: previewOf(group.latest_message ?? {}),
      members: Object.fromEntries(members),
      messages: messageRecords(db, messages, uid).map(seenBy(client, setting)),
    };
    return [group.id, chat];
  });
  return Object.fromEntries(chats);
}

async function membersOnDevice({ app, person }: Client, groupId: string): Promise<Chat['members']> {
  const members = await app.database.query(app.groupMemberSchema, eq(app.groupMemberSchema.group_id, groupId)).fetch();
  const users = await app.database.query(app.userSchema).fetch();
  return Object.fromEntries(
    members.map(({ member_id, is_active, latest_seen }) => {
      const user = users.find(({ id }) => id === member_id);
      const isMe = user?.original_id === person.uid;
      return [member_id, { name: user?.name, isMe, isActive: !!is_active, read: is_active ? latest_seen : 0 }];
    }),
  );
}

/** What stands in the device's database, also what nobody would see there. */
export async function chatsOnDevice(client: Client, setting: Setting): Promise<Chats> {
  const { app } = client;
  const chats: Chats = {};
  for (const group of await app.databaseChatStore.getGroups().fetch()) {
    chats[group.id] = {
      isMuted: !!group.settings.mute_until,
      isLocked: !!group.is_lock,
      newest: group.current_message_id,
      read: group.latest_seen,
      badge: app.getBadgeCountOfGroupList([group]),
      preview: previewOf(group.latest_message),
      members: await membersOnDevice(client, group.id),
      messages: [],
    };
  }
  const messages = await app.database.query(app.messageSchema).fetch();
  const seen = seenBy(client, setting);
  for (const message of [...messages].sort(app.byMessageOrder)) {
    (chats[message.group_id ?? ''] ??= { members: {}, messages: [] }).messages.push(seen(message));
  }
  return chats;
}

/** The numbers of the delivered messages that a room shows once it has loaded so many. */
export async function numbersInRoom({ app }: Client, groupId: string, count: number): Promise<number[]> {
  const messages = await app.queryMessageWindow({ groupId, sortBy: 'asc' }, count).fetch();
  return messages.flatMap(({ message_id }) => (message_id > 0 ? message_id : []));
}

/** The chats between two others that this device's database knows of, in whatever table. */
export async function chatsOfOthers({ app, person }: Client): Promise<string[]> {
  const found = new Set<string>();
  for (const table of app.schema.tables) {
    const rows = JSON.stringify(await app.database.query(table).fetch());
    for (const [pair] of rows.matchAll(/(?<=")[\w-]{36}&[\w-]{36}/g)) if (!pair.includes(person.uid)) found.add(pair);
  }
  return [...found];
}

/**
 * What a device doesn't know until the next list of chats: how far others have read, and where its own badge begins if a
 * number is missing here. It may be that of a message that is gone, or isn't for this person.
 */
export function forgetReading(held: Chats, chats: Chats): void {
  for (const [id, { read, newest, messages }] of Object.entries(held)) {
    const unread = messages.filter(({ message_id }) => message_id > (read ?? 0));
    const isWhole = unread.length === Math.max(0, (newest ?? 0) - (read ?? 0));
    for (const chat of [held[id], chats[id]]) {
      if (!chat) continue;
      for (const member of Object.values(chat.members)) member.read = 0;
      Object.assign(chat, isWhole ? { read: 0 } : { read: 0, badge: 0 });
    }
  }
}

/**
 * Where the person's badge must begin in each chat: at the first message of another's after what has been in view. A
 * range, as the server may have passed over a message before or after that was deleted.
 */
export function marksByView({ person }: Client, { setting, ledger }: World): Record<string, [number, number]> {
  const { db } = setting.server.backend;
  const members = db.all<MemberRow>('SELECT * FROM members WHERE person_id = ? AND is_active = 1', person.uid);
  const marks = members.map((member): [string, [number, number]] => {
    const { condition, values } = visibleTo(member);
    const here = db.all<MessageRow>(`SELECT * FROM messages WHERE ${condition}`, ...values);
    const viewed = Math.max(member.sees_after, ledger.viewed.get(`${person.uid} ${member.group_id}`) ?? 0);
    const newest = findGroup(db, member.group_id)!.current_message_id;
    const isUnseen = (row: MessageRow) => row.author_id !== person.uid && row.message_id > viewed;
    const firstOf = (rows: MessageRow[]) =>
      Math.min(newest + 1, ...rows.filter(isUnseen).map(({ message_id }) => message_id));
    const deleted = ledger.deleted.filter(row => row.group_id === member.group_id);
    return [member.group_id, [firstOf([...here, ...deleted]) - 1, firstOf(here) - 1]];
  });
  return Object.fromEntries(marks);
}
