import { configureStore } from '@reduxjs/toolkit';
import { act, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import { interactions } from '@/core/platform/interactions';
import { clearDatabase } from '@/core/storage/clearData';
import '@/core/storage/tables/schema';
import { database } from '@/core/storage/database/database';
import { remove } from '@/core/storage/database/operations';
import { setUid } from '@/core/storage/signInKeys';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { wait } from '@/core/utils/timing';
import { getSocialStore2 } from '@/features/friends/data/databaseSocialStore';
import { fakeGroup, fakeMessage } from '@tests/helpers/factories';
import { mount, mountHook } from '@tests/helpers/mount';
import { MessageType } from '../constants/messageTypes';
import type { GroupInput } from '../data/groups/storeGroups';
import { lastPulls } from '../data/messages/fetchMessages';
import { storeMessages } from '../data/messages/storeMessages';
import { getChatStore } from '../data/store/chatStore';
import { forgetGroups, getChatStore2 } from '../data/store/databaseChatStore';
import { useChatStore } from './useChatStore';
import { useGroup } from './useGroup';
import { useGroups } from './useGroups';
import { useMainBadge, type Badges } from './useMainBadge';
import { useAdmin, useMayPin } from './useMembers';
import { useMessageNews } from './useMessageNews';
import { useMessagesByGroupId } from './useMessagesByGroupId';

const device = vi.hoisted(() => ({ state: 'active', tell: (_state: string) => {} }));
vi.mock('@/core/platform/appState', () => ({
  appState: {
    current: () => device.state,
    onChange(listener: (state: string) => void) {
      device.tell = state => listener((device.state = state));
      return () => {};
    },
  },
}));

const store = getChatStore2();
beforeEach(async () => {
  setUid('me');
  await database.reset();
  getChatStore().reset();
});

const pass = (time: number) => act(() => wait(time));

/** Retries the check until it passes: how soon a change is rendered depends on the machine's load. */
async function eventually(check: () => void) {
  const end = Date.now() + 10_000;
  for (;;) {
    await pass(10);
    try {
      return check();
    } catch (error) {
      if (Date.now() > end) throw error;
    }
  }
}

const slices = {
  notification: () => ({ notifications: { total_unseen: 2, total_unread: 0, messages: [] } }),
  auth: () => ({ uid: 'me' }),
};
const withStore = (children: ReactNode) => <Provider store={configureStore({ reducer: slices })}>{children}</Provider>;

const chat = (id: string, unread: number, more: Partial<GroupInput> = {}): GroupInput =>
  fakeGroup({ id, current_message_id: 10, latest_seen: 10 - unread, ...more });

test('badges count what is unread, once a burst is over, and not in the background', async () => {
  const drawn: Badges[] = [];
  const Badge = () => {
    const badges = useMainBadge('shop');
    if (drawn.at(-1) !== badges) drawn.push(badges);
    return null;
  };
  getChatStore().createOrUpdateFolders([{ id: 'shop' }, { id: 'closed', status: 'DELETED' }]);
  await store.createOrUpdateGroups([
    chat('muted', 3, { settings: { mute_until: -1 } }),
    chat('hidden', 5, { is_hidden: true }),
    chat('ahead', -2),
    chat('uncounted', 0, { latest_seen: -1 }),
    chat('support', 5, { group_type: 'supported_group_me' }),
    chat('customer', 4, { group_type: 'SUPPORT_FOLDER', parent_id: 'shop', is_staff: true }),
    chat('late customer', 6, { group_type: 'SUPPORT_FOLDER', parent_id: 'closed', is_staff: true }),
  ]);
  await getSocialStore2().updateFriendRelationships('ann', 'INVITATIONS');
  const { unmount } = await mount(withStore(<Badge />));
  const expected = { messageBadge: 7, groupFolderBadge: 4, friendBadge: 1, notificationBadge: 2, totalBadge: 10 };
  await eventually(() => expect(drawn.at(-1)).toEqual(expected));

  const before = drawn.length;
  const burstStart = performance.now();
  for (let current_message_id = 11; current_message_id < 21; current_message_id++) {
    await act(async () => void (await store.createOrUpdateGroups([{ id: 'muted', current_message_id }])));
  }
  await eventually(() => expect(drawn.at(-1)).toEqual({ ...expected, messageBadge: 17, totalBadge: 20 }));
  // At most one update per debounce time, however long the writes took.
  expect(drawn.length - before).toBeLessThanOrEqual(1 + (performance.now() - burstStart) / 600);

  await act(async () => device.tell('background'));
  await store.createOrUpdateGroups([{ id: 'muted', latest_seen: 20 }]);
  await pass(700);
  expect(drawn.at(-1)?.messageBadge).toBe(17);
  await act(async () => device.tell('active'));
  await eventually(() => expect(drawn.at(-1)?.messageBadge).toBe(4));
  await unmount();
});

test('a list keeps the rows that have not changed, and is empty once the data is cleared', async () => {
  await store.createOrUpdateGroups([
    chat('a', 0, { date_sort: '2024-05-02' }),
    chat('b', 0, { date_sort: '2024-05-01' }),
  ]);
  const { current, unmount } = await mountHook(useGroups, {});
  const showsNow = (...ids: string[]) => eventually(() => expect(current().groups.map(({ id }) => id)).toEqual(ids));
  await showsNow('a', 'b');
  const [a] = current().groups;
  await store.createOrUpdateGroups([{ id: 'b', date_sort: '2024-05-03' }]);
  await showsNow('b', 'a');
  expect(current().groups[1]).toBe(a);
  await clearDatabase();
  await showsNow();
  await store.createOrUpdateGroups([chat('c', 0)]);
  await showsNow('c');
  await unmount();
});

test('a chat is its draft until its row is stored; without a draft, `onMissing` is called', async () => {
  const onMissing = vi.fn();
  const drafted = await mountHook(useGroup, 'g', { id: 'g', display_name: 'Draft' }, onMissing);
  const missing = await mountHook(useGroup, 'g', undefined, onMissing);
  await eventually(() => expect(onMissing).toHaveBeenCalledOnce());
  expect(drafted.current()?.display_name).toBe('Draft');
  await store.createOrUpdateGroups([chat('g', 0, { display_name: 'Stored' })]);
  await eventually(() => {
    expect([drafted.current()?.display_name, missing.current()?.display_name]).toEqual(['Stored', 'Stored']);
  });
  await drafted.unmount();

  await act(() => database.write(remove(groupSchema, 'g')));
  await eventually(() => expect(onMissing).toHaveBeenCalledTimes(2));
  await pass(0);
  expect(missing.current()?.display_name, 'stays while its screen closes').toBe('Stored');
  await missing.unmount();
});

test('a history is read from its end, grows by pages, and shows each message once while it is being sent', async () => {
  const message = (message_id: number, id = `m${message_id}`) => ({
    id,
    message_id,
    group_id: 'g',
    creator_id: 'ann',
    created_at: new Date(message_id * 1000),
  });
  await getSocialStore2().insertOrUpdateUsers([{ id: 'ann', name: 'Ann' }]);
  await store.createOrUpdateMessages(Array.from({ length: 200 }, (_, i) => message(i + 1)));
  await store.createOrUpdateMessages([message(0, 'sending'), message(-1)]);

  const drawn: string[][] = [];
  const { current, unmount } = await mountHook(() => {
    const read = useMessagesByGroupId({ groupId: 'g' });
    drawn.push(read.messages.map(({ id }) => id));
    return read;
  });
  const numbers = () => current().messages.map(({ message_id }) => message_id);
  await eventually(() => expect(numbers()).toEqual([...Array.from({ length: 50 }, (_, i) => 151 + i), 0, -1]));
  expect(current().messages[0]?.creator?.name).toBe('Ann');

  const last = current().messages[49];
  const before = drawn.length;
  await database.write(remove(messageSchema, 'sending'), storeMessages([message(201, 'sent')]));
  await eventually(() => expect(numbers().slice(-3)).toEqual([200, 201, -1]));
  expect(current().messages).toContain(last);
  for (const ids of drawn.slice(before)) expect(ids.filter(id => id.startsWith('sen'))).toHaveLength(1);

  act(() => current().loadTo(100));
  expect(current().isLoading).toBe(true);
  await eventually(() => expect(numbers()[0]).toBeLessThanOrEqual(100));
  expect(drawn.slice(before), 'never blank while it grows').not.toContainEqual([]);
  expect(current()).toMatchObject({ hasMore: true, isLoading: false });
  await act(async () => current().loadMore());
  await eventually(() => expect(numbers()[0]).toBe(1));
  expect(current().hasMore).toBe(false);
  await unmount();
});

test('what a person may do follows from their own membership, under whatever name', async () => {
  let rights: (ReturnType<typeof useAdmin> & { mayPin: boolean }) | undefined;
  const Rights = ({ groupId }: { groupId: string }) => {
    rights = { ...useAdmin(groupId), mayPin: useMayPin(groupId) };
    return null;
  };
  const member = (group_id: string, member_id: string, role: string, is_active = true) => {
    const user = { id: `${member_id} hidden`, name: 'x', is_default: false };
    return { id: `${group_id}_${member_id}`, group_id, member_id, profile_id: user.id, role, is_active, user };
  };
  await store.createOrUpdateMember([
    member('g', 'me', 'ADMIN'),
    member('g', 'ann', 'OWNER'),
    member('left', 'me', 'OWNER', false),
  ]);
  const { render, unmount } = await mount(withStore(<Rights groupId="g" />));
  await eventually(() => expect(rights).toMatchObject({ isAdmin: true, isOwner: false }));
  expect(['OWNER', 'ADMIN', 'MEMBER', ''].map(role => rights!.isRoleGreater(role))).toEqual([
    false,
    false,
    true,
    false,
  ]);
  await render(withStore(<Rights groupId="left" />));
  await eventually(() => expect(rights).toMatchObject({ isAdmin: false, isOwner: false, isStaff: undefined }));
  expect(rights!.isRoleGreater('MEMBER')).toBe(false);

  const pinning = [
    ['NORMAL', 'MEMBER', true],
    ['OPEN_CHAT', 'MEMBER', false],
    ['OPEN_CHAT', 'ADMIN', true],
  ] as const;
  for (const [group_type, role, mayPin] of pinning) {
    const groupId = `${group_type} ${role}`;
    await store.createOrUpdateGroups([chat(groupId, 0, { group_type })]);
    await store.createOrUpdateMember([member(groupId, 'me', role)]);
    await render(withStore(<Rights groupId={groupId} />));
    await eventually(() => expect(rights).toMatchObject({ isMember: true, mayPin }));
  }

  const isOver: (() => void)[] = [];
  const runAfter = vi.spyOn(interactions, 'runAfter').mockImplementation(task => {
    isOver.push(task);
    return () => {};
  });
  const opening = await mountHook(useMayPin, 'OPEN_CHAT ADMIN');
  await pass(50);
  expect(opening.current(), 'a large room opens before its members are read').toBe(false);
  await act(async () => isOver.forEach(task => task()));
  await eventually(() => expect(opening.current()).toBe(true));
  await opening.unmount();
  runAfter.mockRestore();

  await store.createOrUpdateGroups([chat('g', 0, { total_members: 2 })]);
  const group = await mountHook(useGroup, 'g');
  await render(withStore(<Rights groupId="g" />));
  await eventually(() => expect([rights!.isAdmin, group.current()?.total_members]).toEqual([true, 2]));
  await act(() => forgetGroups(['g']));
  await eventually(() => expect([rights!.isAdmin, group.current()?.total_members]).toEqual([false, 1]));
  expect(rights!.isMember).toBe(false);
  await group.unmount();
  await unmount();
});

test('a component re-renders only for the fields of the chat store that it has read', async () => {
  let drawn = 0;
  const { current, unmount } = await mountHook(() => {
    drawn += 1;
    return useChatStore().groupFolders.allIds;
  });
  const before = drawn;
  await act(async () => getChatStore().createOrUpdateAlbums('g', [{ id: 'a' }]));
  expect(drawn).toBe(before);
  await act(async () => getChatStore().createOrUpdateFolders([{ id: 'f' }]));
  expect(current()).toEqual(['f']);
  await unmount();
});

test('there is news of a post, however many others have changed since', async () => {
  lastPulls.setState({ club: 'done' });
  const change = (updated_at: number) =>
    storeMessages(
      Array.from({ length: 30 }, (_, i) => {
        const content = { message: '', data: { id: `post ${i}` } };
        return fakeMessage(i + 1, { group_id: 'club', type: MessageType.EVENT, content, updated_at: updated_at + i });
      }),
    );
  await database.write(change(100));
  const { current, unmount } = await mountHook(useMessageNews, 'club', MessageType.EVENT, 'post 0');
  await eventually(() => expect(current()).toHaveLength(1));
  await database.write(change(200));
  await eventually(() => expect(current()?.[0]).toMatchObject({ message_id: 1, updated_at: 200 }));
  await unmount();
});
