/*
 * Runs the conditions for chat lists, searches and posts against a real database and compares the
 * ids that come back. One set of chats, messages and posts is stored before the first test,
 * through the chat store, so that the search columns are there to be searched. The tests only read
 * these rows and so don't depend on their order, but a row added to the set can change several
 * expected lists.
 */
import { beforeAll, describe, expect, test } from 'vitest';
import '@/core/storage/tables/schema';
import { database } from '@/core/storage/database/database';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { getChatStore2 } from '../store/databaseChatStore';
import { queryEventFilter, queryGroupsFiltered, queryMessageFiltered, type GroupFilter } from './queries';

beforeAll(async () => {
  const group = (id: string, group_type: string, more = {}) => ({
    id,
    group_type,
    is_hidden: false,
    is_staff: false,
    ...more,
  });
  const store = getChatStore2();
  await store.createOrUpdateGroups([
    group('ann', 'PERSONAL', { display_name: 'Anneliese Đỗ' }),
    group('tea', 'NORMAL', { display_name: '100% Tea_House' }),
    group('picnic', 'CALENDAR_EVENT'),
    group('gone', 'NORMAL', { is_hidden: true }),
    group('mine', 'OPEN_CHAT', { is_staff: true }),
    group('open', 'OPEN_CHAT'),
    group('customer', 'SUPPORT_FOLDER', { is_staff: true, parent_id: 'shop' }),
    group('seller', 'SUPPORT_FOLDER', { parent_id: 'other' }),
    group('memo', 'MYSELF_FOLDER'),
    group('me', 'MYSELF'),
    group('help', 'support'),
  ]);
  await store.createOrUpdateMessages([
    { id: 'm1', message_id: 1, group_id: 'tea', content: { message: 'Trà sữa' } },
    { id: 'm2', message_id: 2, group_id: 'tea', content: { message: 'Coffee' } },
  ]);
  // The hour must have one digit, because a zero is put before it. The title is the id unless one
  // is given.
  const post = (id: string, hour: number, category: string, title = id) => ({
    id,
    title,
    group_id: 'tea',
    category: { id: category },
    created_at: `2024-05-06 0${hour}:00:00`,
  });
  // Stored in an order that is sorted neither way by time (1, 3, 2 o'clock), so "new menu old" can
  // come only from sorting.
  await store.createOrUpdateEvents([post('old', 1, 'news'), post('new', 3, 'news'), post('menu', 2, 'food', 'MENÜ')]);
});

describe('chats', () => {
  const everything = 'ann tea picnic mine open customer seller memo me help';
  // The last column lists the expected ids, separated by blanks. The search rows check that signs
  // are taken literally: as a wildcard, the percent sign in "a%e" would find "Anneliese".
  test.each<[string, GroupFilter | undefined, string]>([
    ['all but those put away', undefined, everything],
    [
      'the tab with all chats, without those that the person runs',
      { folderId: 'DEFAULT' },
      'ann tea picnic open seller',
    ],
    ['memos', { folderId: 'INDEX' }, 'memo'],
    ['open chats of others', { folderId: 'OPEN_CHAT' }, 'open'],
    ['the person’s own open chats', { folderId: 'OPEN_CHAT', isStaff: true }, 'mine'],
    ['all open chats, for counting', { folderId: 'OPEN_CHAT', isBadgeCalculate: true }, 'mine open'],
    ['chats between two', { folderId: 'FRIEND' }, 'ann'],
    ['the customers of a shop', { folderId: 'shop' }, 'customer'],
    ['a shop where the person is the customer', { folderId: 'other' }, ''],
    ['no tab of that name', { folderId: 'CREATE_CHANNEL' }, ''],
    ['one kind', { group_type: 'MYSELF' }, 'me'],
    ['a name in other letters', { textSearch: ' ANNELIESE do' }, 'ann'],
    ['blanks, which are no search', { textSearch: '  ' }, everything],
    ['a percent sign, which is one', { textSearch: '0% t' }, 'tea'],
    ['an underscore, which is one', { textSearch: 'tea_h' }, 'tea'],
    ['signs that stand nowhere', { textSearch: 'a%e' }, ''],
  ])('%s', async (_, filter, ids) => {
    const rows = await database.query(groupSchema, queryGroupsFiltered(filter)).fetch();
    // The query promises no order, so both sides are sorted. Splitting an empty text gives one
    // empty id, which `filter(Boolean)` drops, so that '' means no chats.
    expect(rows.map(({ id }) => id).sort()).toEqual(ids.split(' ').filter(Boolean).sort());
  });

  test('no more than asked for', async () => {
    const count = async (limit: number) =>
      (await database.query(groupSchema, queryGroupsFiltered({ limit })).fetch()).length;
    // A limit of 0 counts as no limit, so all ten chats that aren't hidden come back.
    expect([await count(3), await count(0)]).toEqual([3, 10]);
  });
});

test('messages are found by their text, whatever its accents', async () => {
  const found = async (textSearch?: string) =>
    (await database.query(messageSchema, queryMessageFiltered({ textSearch })).fetch()).length;
  // The word "tea" finds nothing although both messages are in the chat `tea`: the search looks at
  // the text alone.
  expect([await found('tra SUA'), await found(), await found('tea')]).toEqual([1, 2, 0]);
});

test.each([
  ['newest first', {}, 'new menu old'],
  ['of one kind', { category: 'news' }, 'new old'],
  ['of every kind', { category: 'ALL', groupId: 'tea' }, 'new menu old'],
  ['of another group', { groupId: 'x' }, ''],
  ['by their title', { textSearch: 'menu', groupId: 'tea' }, 'menu'],
])('posts: %s', async (_, filter, ids) => {
  const rows = await database.query(eventGroupSchema, queryEventFilter(filter)).fetch();
  // The ids are joined as they come, since here the order is part of the result.
  expect(rows.map(({ id }) => id).join(' ')).toBe(ids);
});
