/*
 * Runs the chat store's operations against the project's own database module and checks the rows
 * that result. A typical test stores records through the store, often a second and partial record
 * for the same id, then reads back through the store's queries or straight from the tables. The
 * tests share one store and one signed-in person, so their independence rests on the database
 * reset that runs before them. Within a test the order of calls matters, since later steps build
 * on the rows that earlier ones left.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { UserRecord } from '@/core/network/answers/profiles';
import { sortBy } from '@/core/storage/database/clauses';
import '@/core/storage/tables/schema';
import { database } from '@/core/storage/database/database';
import { getLastFetchGroupMessage, setLastFetchGroupMessage } from '@/core/storage/settings';
import { setUid } from '@/core/storage/signInKeys';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { categorySchema, eventGroupSchema } from '@/core/storage/tables/posts';
import { userSchema } from '@/core/storage/tables/profiles';
import { fakeGroup, fakeMember, fakeMessage } from '@tests/helpers/factories';
import { BOT_SUPPORT_ID } from '../../constants/messageTypes';
import type { GroupInput, MemberInput } from '../groups/storeGroups';
import { queryGroupsFiltered } from '../search/queries';
import { getChatStore2 } from './databaseChatStore';

/**
 * The store is a single shared instance and keeps no rows of its own, so resetting the database is
 * enough to start a test without rows.
 */
const store = getChatStore2();

beforeEach(async () => {
  // Reactions are stored under this id, and without one `updateMessageReaction` returns before it
  // writes. It also makes the member 'me' the person's own.
  setUid('me');
  await database.reset();
});

/**
 * The default id is the one that `fakeGroup()` gives its record.
 */
const groupRow = (id = 'g') => database.find(groupSchema, id);
/**
 * Takes the row's own id, not the message number: `fakeMessage(1)` is stored as 'm1'.
 */
const messageRow = (id: string) => database.find(messageSchema, id);

describe('groups', () => {
  test('without a title get one of their members’ names, which stays and can be searched', async () => {
    // The title has to be derived from the members, whose factory names are their ids in capitals.
    await store.createOrUpdateGroups([
      fakeGroup({ display_name: null, members: [fakeMember('ann'), fakeMember('bo')] }),
    ]);
    expect(await groupRow()).toMatchObject({ display_name: 'ANN, BO', search_origin_group: 'ann, bo' });
    // Null here means that there is no title to take, so it must not wipe the derived one.
    await store.createOrUpdateGroups([fakeGroup({ display_name: null })]);
    expect((await groupRow()).display_name).toBe('ANN, BO');
    // A real title replaces the derived one, and the search text follows it. 'Đ' has no Unicode
    // decomposition, so stripping accents alone would not turn it into 'd'.
    await store.createOrUpdateGroups([fakeGroup({ display_name: 'Đà Lạt' })]);
    expect(await groupRow()).toMatchObject({ display_name: 'Đà Lạt', search_origin_group: 'da lat' });
  });

  test('are titled with a friend’s nickname until a record says that there is none', async () => {
    // Writes to the same group on each call, so a call starts from the nickname that the previous
    // one left.
    const titleWith = async (friendship: object) => {
      const members = [fakeMember('ann'), fakeMember('bo', friendship)];
      await store.createOrUpdateGroups([fakeGroup({ display_name: null, members })]);
      return (await groupRow()).display_name;
    };
    expect(await titleWith({ friend_ship: { nickname: 'Bobo' } })).toBe('ANN, Bobo');
    // A missing `friend_ship` says nothing, so the nickname stays.
    expect(await titleWith({ friend_ship: undefined }), 'nothing is said of it').toBe('ANN, Bobo');
    // An explicit null says that there is no friendship, so the title falls back to the member's
    // own name.
    expect(await titleWith({ friend_ship: null })).toBe('ANN, BO');
  });

  test('keep the members they were made with, while the members themselves are kept current', async () => {
    await store.createOrUpdateGroups([fakeGroup({ members: [fakeMember('ann')] })]);
    await store.createOrUpdateGroups([
      fakeGroup({ members: [fakeMember('ann', { role: 'ADMIN' }), fakeMember('bo')] }),
    ]);
    const row = await groupRow();
    // `members` is a snapshot from the first write: 'ann' is still 'MEMBER' there and 'bo' is
    // absent, although the second record brought both changes.
    expect(row.members).toMatchObject([{ member_id: 'ann', role: 'MEMBER' }]);
    expect(row.avatar_members.map(({ member_id }) => member_id)).toEqual(['ann', 'bo']);
    // The current roles are in the member table, where the second record has made 'ann' an admin.
    const members = await database.query(groupMemberSchema).fetch();
    expect(members.map(({ group_id, role }) => [group_id, role])).toEqual([
      ['g', 'ADMIN'],
      ['g', 'MEMBER'],
    ]);
  });

  test('take a record’s fields, null too, and keep the fields it lacks', async () => {
    await store.createOrUpdateGroups([fakeGroup({ name: 'Tea', avatar: 'a.png', settings: { mute_until: -1 } })]);
    // Null counts as a value and clears the avatar, while `name` and `group_type` are absent and
    // therefore stay.
    await store.createOrUpdateGroups([{ id: 'g', avatar: null, settings: {} }]);
    expect(await groupRow()).toMatchObject({ name: 'Tea', avatar: null, settings: {}, group_type: 'NORMAL' });
  });

  test('that two answers bring at the same time are stored once', async () => {
    // The three writes start without waiting for one another. They must neither insert the group
    // twice nor fail because it already exists.
    const stored = await Promise.all([1, 2, 3].map(() => store.createOrUpdateGroups([fakeGroup()])));
    expect(stored).toEqual([true, true, true]);
    expect(await store.getGroups().fetch()).toHaveLength(1);
  });

  test('are deleted with their messages, which come anew if the person comes back', async () => {
    await store.createOrUpdateMessages([fakeMessage(1), fakeMessage(2, { group_id: 'other' })]);
    // No group 'g' is stored yet, so the delete's check for a stored owner fails and the messages
    // stay. Deleting nothing still counts as success.
    expect(await store.deleteGroups(['g'])).toBe(true);
    expect(await database.query(messageSchema).fetch()).toHaveLength(2);

    // Sets a mark first, so that finding none at the end proves that the delete cleared it.
    setLastFetchGroupMessage('g', '2024-05-06T00:00:00Z');
    await store.createOrUpdateGroups([fakeGroup()]);
    // One stored id in the list is enough for the message delete to apply; the unknown one does no
    // harm.
    await store.deleteGroups(['g', 'unknown']);
    expect((await database.query(messageSchema).fetch()).map(({ id }) => id)).toEqual(['m2']);
    expect(getLastFetchGroupMessage('g')).toBeUndefined();
  });

  test('are listed unless a record has said that they are hidden', async () => {
    const shown = async () => (await database.query(groupSchema, queryGroupsFiltered()).fetch()).map(({ id }) => id);
    // Builds a record from just the given fields, so that a missing `is_hidden` really is missing.
    const group = (id: string, more: object) => ({ id, group_type: 'NORMAL', ...more });
    await store.createOrUpdateGroups([
      group('unsaid', {}),
      group('null', { is_hidden: null }),
      group('away', { is_hidden: true }),
    ]);
    // The query sets no order here, so the ids are sorted before comparing.
    expect((await shown()).sort()).toEqual(['null', 'unsaid']);
    // This record doesn't mention `is_hidden`, so the earlier true must survive it.
    await store.createOrUpdateGroups([group('away', { name: 'Tea' })]);
    expect(await shown()).not.toContain('away');
    await store.createOrUpdateGroups([group('away', { is_hidden: null })]);
    expect(await shown()).toContain('away');
    await store.createOrUpdateGroups([group('room', { group_type: 'OPEN_CHAT', is_hidden: true })]);
    expect(await shown(), 'a room at which the person only looks').not.toContain('room');
    // Again nothing is said of `is_hidden`, but the person is now among the members, and that is
    // what brings the room back.
    await store.createOrUpdateGroups([group('room', { group_type: 'OPEN_CHAT', members: [fakeMember('me')] })]);
    expect(await shown(), 'joined on another device').toContain('room');
  });

  test('of customers are listed again when they go on', async () => {
    // Comparing the count with 1 works because 'case' is the sole group in this test's database.
    const isListed = async (status: string) => {
      await store.createOrUpdateGroups([{ id: 'case', group_type: 'SUPPORT_FOLDER', status }]);
      return (await database.query(groupSchema, queryGroupsFiltered()).fetch()).length === 1;
    };
    expect(await isListed('ACTIVE')).toBe(true);
    await store.createOrUpdateGroups([{ id: 'case', is_hidden: true }]);
    // A status that isn't active leaves the group hidden.
    expect(await isListed('TEMPORARILY_FINISHED')).toBe(false);
    // Going back to 'ACTIVE' undoes the hiding, though the record has no `is_hidden`.
    expect(await isListed('ACTIVE')).toBe(true);
  });

  test('count their posts, also below 0', async () => {
    await store.createOrUpdateGroups([fakeGroup()]);
    await store.updateTotalEvent('g', false);
    expect((await groupRow()).total_announcements).toBe(-1);
    await store.updateTotalEvent('g', true);
    // -1 + 1 gives 0. Had the first step stopped at 0, this would be 1.
    expect((await groupRow()).total_announcements).toBe(0);
    // The server has the post, so its form mustn't fail.
    vi.spyOn(database, 'write').mockRejectedValueOnce(new Error('The disk is full'));
    // The rejection applies to one write. `updateTotalEvent` catches it and resolves to false
    // instead of throwing.
    expect(await store.updateTotalEvent('g', true)).toBe(false);
  });
});

describe('members', () => {
  // A person whose account is 'ann' but who takes part in this chat as 'owl'.
  const hidden = fakeMember('ann', {
    id: 'g_owl',
    profile_id: 'owl',
    user: { id: 'owl', name: 'Owl', is_default: false } as MemberInput['user'],
  });

  test('are known by the name under which they take part; their account stays findable', async () => {
    await store.createOrUpdateMember([
      { ...hidden, group_id: 'g' },
      { ...fakeMember('bo', { friend_ship: { nickname: 'Bobby' } }), group_id: 'g' },
    ]);
    // Sorting by row id puts 'g_bo' before 'g_owl', which the destructuring relies on.
    const [bo, owl] = await database.query(groupMemberSchema, sortBy(groupMemberSchema.id)).fetch();
    expect(owl).toMatchObject({ member_id: 'owl', profile_id: 'owl' });
    expect(bo).toMatchObject({ member_id: 'bo', profile_id: 'bo' });
    // The user row links the chat name to the account: 'owl' has `original_id` 'ann'.
    // `endMembership` finds the person's own member rows through this column.
    const users = await database.query(userSchema, sortBy(userSchema.id)).fetch();
    expect(users.map(({ id, original_id, nick_name }) => [id, original_id, nick_name])).toEqual([
      ['bo', 'bo', 'Bobby'],
      ['owl', 'ann', null],
    ]);
    // Writing a stored row back must not change the member's ids.
    await store.createOrUpdateMember([{ ...owl!, latest_seen: 7 }]);
    expect(await store.getGroupMemberByIds('g', ['owl'])).toMatchObject([{ member_id: 'owl', latest_seen: 7 }]);
  });

  test('are found by their row or by their name in the chat, and changed there only', async () => {
    await store.createOrUpdateMember([
      { ...fakeMember('bo'), group_id: 'g' },
      { ...fakeMember('bo', { id: 'h_bo' }), group_id: 'h' },
    ]);
    // Finds the row by `member_id`. Seeing message 4 also implies having received it, so both
    // marks rise to 4.
    await store.updateMemberSeenMessage('g', 'bo', 4);
    // The same member, this time found by the id of the row.
    await store.updateGroupMemberRole('g', 'g_bo', 'ADMIN');
    // Matches no row, so it changes nothing and doesn't throw.
    await store.updateGroupMemberRole('g', 'nobody', 'OWNER');
    expect(await store.getGroupMember('g', 'bo')).toMatchObject([
      { latest_seen: 4, latest_received: 4, role: 'ADMIN' },
    ]);
    expect(await store.getGroupMember('h', 'bo')).toMatchObject([{ latest_seen: null, role: 'MEMBER' }]);
  });
});

describe('messages', () => {
  test('can be searched, and say whether they hold a link', async () => {
    const link = { webContent: { url: 'https://example.com' } };
    await store.createOrUpdateMessages([
      fakeMessage(1, { content: { message: 'Café Đỏ', ...link } }),
      fakeMessage(2, { content: { webContent: { url: '' } } }),
    ]);
    expect(await messageRow('m1')).toMatchObject({ search_origin_message: 'cafe do', has_link: true });
    // An empty address doesn't count as a link.
    expect(await messageRow('m2')).toMatchObject({ search_origin_message: '', has_link: false });
    // A partial record leaves the other fields alone.
    await store.createOrUpdateMessages([{ id: 'm1', state: 'FAILED', creator_id: '' }]);
    // An empty `creator_id` is treated like a missing one, so 'ann' stays. The search text and the
    // link flag survive as well, although the record has no content to derive them from.
    expect(await messageRow('m1')).toMatchObject({
      search_origin_message: 'cafe do',
      has_link: true,
      creator_id: 'ann',
      state: 'FAILED',
    });
    await store.createOrUpdateMessages([fakeMessage(1, { state: 'SENT' })]);
    expect((await messageRow('m1')).state).toBe('SENT');
  });

  test('don’t go back to an older state when answers and pushes overtake each other', async () => {
    await store.createOrUpdateMessages([fakeMessage(1, { updated_at: 9, content: { message: 'edited' } })]);
    // 5 is less than the stored 9, so this late record is ignored.
    await store.createOrUpdateMessages([fakeMessage(1, { updated_at: 5 })]);
    expect((await messageRow('m1')).content.message).toBe('edited');
  });

  test('that were recalled are no longer previewed in the chat list', async () => {
    await store.createOrUpdateGroups([fakeGroup({ latest_message: fakeMessage(2, { updated_at: 1 }) })]);
    // Message 1 is not the one previewed, so recalling it must leave the preview of message 2
    // alone.
    await store.createOrUpdateMessages([fakeMessage(1, { is_recalled: true, updated_at: 2, content: {} })]);
    expect((await groupRow()).latest_message.content).toEqual({ message: 'Text 2' });
    await store.createOrUpdateMessages([fakeMessage(2, { is_recalled: true, updated_at: 2, content: {} })]);
    expect((await groupRow()).latest_message).toMatchObject({ is_recalled: true, content: {} });
  });

  test('that are unhidden are previewed again', async () => {
    const hidden = fakeMessage(2, { is_hide: true, content: {}, updated_at: 1 });
    await store.createOrUpdateGroups([fakeGroup({ latest_message: hidden })]);
    const times = { delivered_at: '2024-05-06T10:00:00Z', changed_at: '2024-05-06T10:05:00Z', updated_at: 2 };
    await store.createOrUpdateMessages([fakeMessage(2, { is_hide: false, ...times })]);
    // The hidden preview had no content, so the text can come only from the new record.
    expect((await groupRow()).latest_message).toMatchObject({ is_hide: false, content: { message: 'Text 2' } });
  });

  test('name a writer of whom nothing else is known, and change nobody who is', async () => {
    await store.createOrUpdateMember([fakeMember('bo', { friend_ship: { nickname: 'Bobby' } })]);
    const by = (creator: UserRecord) => ({ creator_id: creator.id, creator });
    await store.createOrUpdateMessages([
      fakeMessage(1, by({ id: 'owl', name: 'Owl', is_default: false })),
      fakeMessage(2, by({ id: 'bo', name: 'Robert', avatar: 'old.png' })),
      fakeMessage(3, by({ id: BOT_SUPPORT_ID, name: 'Bot' })),
      fakeMessage(4, by({ id: 'cy', name: 'Cy' })),
    ]);
    const users = await database.query(userSchema, sortBy(userSchema.id)).fetch();
    // 'bo' keeps the stored name, nickname and avatar. 'cy' is taken as an account, so
    // `original_id` is its own id, whereas 'owl' has `is_default` false and the account behind it
    // is unknown, hence null. The support bot gets no row.
    expect(
      users.map(({ id, original_id, name, nick_name, avatar }) => [id, original_id, name, nick_name, avatar]),
    ).toEqual([
      ['bo', 'bo', 'BO', 'Bobby', null],
      ['cy', 'cy', 'Cy', null, null],
      ['owl', null, 'Owl', null, null],
    ]);
  });

  test('that are unsent are not changed by a change to the number 0', async () => {
    await store.createOrUpdateMessages([fakeMessage(0, { id: 'a' }), fakeMessage(0, { id: 'b' }), fakeMessage(3)]);
    // Both unsent messages have the number 0, so a change by number would hit the two at once.
    await store.recallMessage('g', 0);
    await store.recallMessage('other', 3);
    await store.updateMessageState('g', undefined, 'FAILED');
    // The one call here that names an existing message by a usable number and the right group, so
    // 'm3' alone changes.
    await store.toggleHideMessage('g', 3, true);
    const rows = await store.getMessage('g').fetch();
    expect(rows.map(({ id, is_recalled, is_hide, state }) => [id, !!is_recalled, !!is_hide, state])).toEqual([
      ['a', false, false, null],
      ['b', false, false, null],
      ['m3', false, true, null],
    ]);
    // Unsent messages can still be deleted singly, because this goes by row id. An empty id is
    // skipped, which leaves two of the three rows.
    await store.deleteMessage('a');
    await store.deleteMessage('');
    expect(await store.getMessage('g').fetch()).toHaveLength(2);
  });

  test('hold each reaction of a person once', async () => {
    await store.createOrUpdateMessages([
      fakeMessage(1, { reactions: { reactions: { '👍': ['ann'] }, last_react: {} } }),
    ]);
    // Awaits each write, since the next one adds to the stored reactions. The repeated '👍' doesn't
    // list 'me' twice, and `last_react` ends with the latest, '❤'.
    for (const reaction of ['👍', '👍', '❤']) await store.updateMessageReaction('g', 1, reaction);
    expect((await messageRow('m1')).reactions).toEqual({
      reactions: { '👍': ['ann', 'me'], '❤': ['me'] },
      last_react: { me: '❤' },
    });
  });
});

test('a post keeps what a later record leaves out', async () => {
  const post = { id: 'p', group_id: 'g', title: 'Lễ hội', category: { id: 'c' }, created_at: '2024-05-06 10:00:00' };
  // Neither record has an `updated_at`, so the stored one must come from the clock, no earlier
  // than this moment.
  const begun = Date.now();
  await store.createOrUpdateEvents([post]);
  // Lacks the group, title and time, and its category id is null. None of that may clear what the
  // first record stored.
  await store.createOrUpdateEvents([{ id: 'p', like_count: 2, category: { id: null } }]);
  const [row] = await store.getEvents('g');
  expect(row).toMatchObject({ category_id: 'c', search_origin_event: 'le hoi', like_count: 2 });
  // A time without a zone is read as UTC. Months count from 0 in `Date.UTC`, so 4 is May.
  expect(row?.created_at).toBe(Date.UTC(2024, 4, 6, 10));
  expect(row?.updated_at).toBeGreaterThanOrEqual(begun);

  await store.createOrUpdateCategories([{ id: 'c', title: 'News', group_id: 'g' }]);
  expect(await store.deleteCategories(['unknown'])).toBe(true);
  expect(await database.query(eventGroupSchema).fetch()).toHaveLength(1);
  // The posts go before their category, because their delete applies only while the category is
  // still stored.
  await store.deleteCategories(['c']);
  expect(await database.query(eventGroupSchema).fetch()).toHaveLength(0);
  expect(await database.query(categorySchema).fetch()).toHaveLength(0);
});

test('a batch that can’t be stored resolves to false', async () => {
  // `members` should be a list, so a number makes the batch fail.
  const impossible = { id: 'g', members: 7 } as unknown as GroupInput;
  vi.spyOn(console, 'warn').mockImplementationOnce(() => {});
  // The valid group 'h' shares the batch and must not be stored either, which the empty table at
  // the end confirms.
  expect(await store.createOrUpdateGroups([fakeGroup({ id: 'h' }), impossible])).toBe(false);
  // An empty or missing batch is skipped without a write and counts as stored.
  expect(await store.createOrUpdateMessages([])).toBe(true);
  expect(await store.createOrUpdateMember(undefined)).toBe(true);
  expect(await store.getGroups().fetch()).toHaveLength(0);
});
