import { getTableName } from 'drizzle-orm';
import type { MessageModel } from '@/core/storage/tables/messages';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { rangeOnServer } from '@tests/helpers/planner';
import { RANGE } from './constants';
import type { Device } from './device';
import type { World } from './world';

/** What says when this device wrote a row, what is only searched by, and snapshots that nobody sees. */
const unseen: Record<string, readonly string[]> = {
  // The faces of a collage follow when the chat next changes.
  groups: ['updated_at', 'members', 'avatar_members', 'search_origin_group', 'message_count'],
  events: ['updated_at', 'number_index', 'search_origin_event'],
  category: ['updated_at'],
  // The letter under which a friend is listed is that of the day on which they were first stored.
  profiles: ['updated_at', 'search_name', 'first_character'],
  messages: [
    'search_origin_message',
    'state',
    'status_raw',
    'bookmark',
    'changed_at',
    'updated_at',
    'created_at',
    'pending_id',
  ],
  group_members: [],
  // A range doesn't say which occurrences a series has; the days do.
  tasks: ['updated_at', 'created_at', 'histories', 'children', 'statuses'],
};

/** What lists show of the records that they keep a copy of. */
const shown: Record<string, (value: never) => unknown> = {
  'groups latest_message': ({ id, content, is_recalled, is_hide }: MessageModel) => [
    id,
    is_recalled ? 'recalled' : is_hide ? 'hidden' : content,
  ],
  'tasks creator': ({ id }: { id: string }) => id,
  'tasks status': ({ id }: { id: string }) => id,
  'tasks watchers_data': ({ watchers }: { watchers: { status: string; user: { id: string } }[] }) =>
    watchers?.map(({ status, user }) => [user?.id, status]),
  'messages reactions': ({ reactions }: { reactions: Record<string, string[]> }) =>
    Object.entries(reactions ?? {}).map(([kind, by]) => [kind, [...by].sort()]),
};

const isNothing = (value: unknown): boolean =>
  value === null ||
  value === undefined ||
  value === '' ||
  value === false ||
  value === 0 ||
  (typeof value === 'object' && !(value instanceof Date) && Object.values(value).every(isNothing));

/** As a plain back-end writes a time in UTC, and as the app keeps it. */
const IN_MICROSECONDS = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d:\d\d\.\d{3})000Z?$/;

/** Without what is empty, and in one order. */
function plainly(value: unknown): unknown {
  if (value instanceof Date) return value.toISOString();
  if (typeof value === 'string') return value.replace(IN_MICROSECONDS, '$1T$2Z');
  if (Array.isArray(value)) return value.map(plainly);
  if (typeof value !== 'object' || value === null) return value;
  const fields = Object.entries(value).filter(([name, field]) => !isNothing(field) && name !== 'target_language');
  return Object.fromEntries(
    fields.sort(([a], [b]) => a.localeCompare(b)).map(([name, field]) => [name, plainly(field)]),
  );
}

export type Held = Map<string, string>;
const whole: Held = new Map();

const putInto = (held: Held) => (table: string, id: string, record: object) => {
  held.set(`${table} ${id}`, 'is there');
  whole.set(`${table} ${id}`, JSON.stringify(plainly(record)).slice(0, 700));
  for (const [name, value] of Object.entries(record)) {
    if (name === 'id' || unseen[table]?.includes(name) || isNothing(value)) continue;
    held.set(`${table} ${id} ${name}`, JSON.stringify(plainly(shown[`${table} ${name}`]?.(value as never) ?? value)));
  }
};

/** What is held against the back-end's own answers, read past the app's decoding. */
const told: Record<string, readonly string[]> = {
  groups: [
    'name',
    'pinned',
    'is_lock',
    'latest_seen',
    'current_message_id',
    'pinned_message_id',
    'group_type',
    'latest_message',
  ],
  messages: ['content', 'is_recalled', 'is_hide', 'is_edited', 'reactions', 'type', 'message_id', 'creator_id'],
  events: ['title', 'like_count', 'comment_count', 'is_liked', 'is_pinned', 'content_list', 'category_id'],
  category: ['title'],
  profiles: ['type', 'friendship', 'phone', 'birthday'],
  tasks: ['title', 'event_type', 'from_date', 'to_date', 'status', 'creator', 'watchers_data', 'can_edit'],
  folders: ['name', 'pinned'],
};
export const isTold = (key: string) => {
  const [table, , name] = key.split(' ');
  return !!told[table!] && (!name || told[table!]!.includes(name));
};

export async function toldTo(world: World, { uid }: Device): Promise<Held> {
  const held: Held = new Map();
  const put = putInto(held);
  const putAll = (table: string, list: unknown) => {
    for (const record of (list ?? []) as { id: string }[]) put(table, record.id, record);
  };
  const raw = world.raw(uid);
  const { groups } = await raw.call('chat/group/list', {});
  putAll('groups', groups);
  for (const { id: group_id, group_type } of groups ?? []) {
    putAll('messages', (await raw.call('chat/message/list', { group_id })).messages);
    if (group_type !== 'NORMAL') continue;
    const { events } = await raw.call('chat/event/list', { group_id });
    putAll(
      'events',
      events?.map((post: { category?: { id: string } }) => Object.assign(post, { category_id: post.category?.id })),
    );
    putAll('category', (await raw.call('chat/event/category/list', { group_id })).categories);
  }
  const { friends, invitations, requests, blocks } = await raw.call('social/friend/friend-and-request-list');
  for (const list of [friends, invitations, requests, blocks]) putAll('profiles', list);
  putAll('profiles', [await raw.call('social/account/profile', {})]);
  putAll('tasks', rangeOnServer(world.server, uid, RANGE).datas);
  putAll('folders', (await raw.call('chat/group-folder/list')).groups);
  return new Map([...held].filter(([key]) => isTold(key)));
}

/** One entry for each field of each record, by table, id and name. */
export async function heldBy(device: Device, tables?: readonly string[]): Promise<Held> {
  const { app } = device;
  const held: Held = new Map();
  const put = putInto(held);
  const groupIds = new Set((await app.databaseChatStore.getGroups().fetch()).map(({ id }) => id));
  for (const table of app.schema.tables) {
    const name = getTableName(table);
    if (tables && !tables.includes(name)) continue;
    for (const row of (await app.database.query(table).fetch()) as { id: string; group_id?: string; type?: string }[]) {
      // What is left of a chat that is gone shows nowhere, nor do people with whom there is nothing.
      const isUnsent =
        (name === 'messages' && (row as MessageModel).message_id === 0) ||
        (name === 'tasks' && (row as TaskModel).is_offline_status);
      const isOfNobody = name === 'profiles' && !row.type && row.id !== device.uid;
      const isSeen = !isUnsent && !isOfNobody && (!row.group_id || name === 'profiles' || groupIds.has(row.group_id));
      if (isSeen) put(name, row.id, row);
    }
  }
  const { groupFolders, albums, bookmarks, members } = app.getChatStore();
  for (const folder of Object.values(groupFolders.byId)) {
    put('folders', folder.id, {
      ...folder,
      staff: Object.values(members.byGroupId[folder.id]?.byId ?? {}).map(one => [one.member_id, one.role]),
    });
  }
  if (tables) return held;
  for (const [groupId, list] of Object.entries(albums.byGroupId)) {
    if (groupIds.has(groupId))
      for (const album of Object.values(list.byId)) put('albums', `${groupId}/${album.id}`, album);
  }
  for (const [groupId, list] of Object.entries(bookmarks.byGroupId)) {
    if (groupIds.has(groupId))
      for (const bookmark of Object.values(list.byId)) put('bookmarks', `${groupId}/${bookmark.id}`, bookmark);
  }
  const unsentIds = new Set((await app.fetchUnsentTasks()).map(({ id }) => id));
  const { statuses, vereriziSetting } = app.getVereriziStore();
  put('planner', 'own', { statuses, vereriziSetting });
  for (const day of app.storedDays().filter(day => day >= RANGE.from_date && day <= RANGE.to_date)) {
    const { tasks, events, birthdays } = app.getEventListByDate(day);
    const sent = (ids?: readonly string[] | null) => [...(ids ?? [])].filter(id => !unsentIds.has(id)).sort();
    // A plain back-end leaves out a day that has only lost its holidays.
    const entry = { tasks: sent(tasks), events: sent(events), birthdays };
    if (!isNothing(entry)) put('days', day, entry);
  }
  for (const card of await device.more.fetchOwnCards())
    put('cards', card.id, device.more.getBusinessCardStore().getCardItem(card.id) ?? {});
  const { messages, total_unread } = app.store.getState().notification.notifications;
  put('notifications', 'all', { total_unread });
  for (const notification of messages) put('notifications', notification.id, notification);
  // Feeds list what the server has just named.
  for (const { id } of device.mapFeed) put('mapPosts', id, app.getMapStore().postList.byId[id] ?? {});
  return held;
}

/** Takes out those of these messages that the last one lacks. */
export function forgetEarlier(all: Record<string, Held>, earlier: ReadonlySet<string>): Record<string, Held> {
  const lists = Object.values(all);
  const last = lists.at(-1)!;
  for (const held of lists) {
    for (const key of held.keys()) {
      const [table, id] = key.split(' ');
      if (table === 'messages' && earlier.has(id!) && !last.has(`messages ${id}`)) held.delete(key);
    }
  }
  return all;
}

/** Where not all have the same. The last one has nothing old. */
export function differences(all: Record<string, Held>): string[] {
  const keys = new Set(Object.values(all).flatMap(held => Array.from(held.keys())));
  const lists = Object.entries(all);
  return [...keys].sort().flatMap(key => {
    const record = key.split(' ').slice(0, 2).join(' ');
    // A missing record is told once.
    if (key !== record && lists.some(([, held]) => !held.has(record))) return [];
    const values = lists.map(([, held]) => held.get(key));
    if (new Set(values).size === 1) return [];
    const what = key === record ? `\n      ${whole.get(key)}` : '';
    return `${key}${what}\n${lists.map(([label, held]) => `      ${label}: ${held.get(key) ?? '-'}`).join('\n')}`;
  });
}
