/*
 * Tests the room's contexts as a screen reads them, and the font size of messages. A helper mounts
 * the provider with given route parameters and hands back the latest context. The tests share one
 * store and depend on their order: the second expects the group and the two messages that the
 * first one stored.
 */
import { act, useEffect } from 'react';
import { expect, test, vi } from 'vitest';
import socket from '@/core/network/socket/connection';
import '@/core/storage/tables/schema';
import { getFontScale, saveFontScale } from '@/core/storage/settings';
import { FontSizes } from '@/core/ui/sizes';
import { wait } from '@/core/utils/timing';
import { useMessage } from '@/features/messages/hooks/useMessage';
import { fakeMessage } from '@tests/helpers/factories';
import { mount } from '@tests/helpers/mount';
import { readAhead } from '../data/opening/readAhead';
import { getChatStore2 } from '../data/store/databaseChatStore';
import { useChatContext } from '../hooks/useChatContext';
import { ChatProvider } from './ChatProvider';
import { getFontSize } from './fontSize';

/**
 * Mocks are hoisted above the imports, so the object they use must be hoisted too. Tests swap its
 * `params` and keep the object itself.
 */
const route = vi.hoisted(() => ({ params: {} }));
vi.mock('@react-navigation/native', () => ({
  useRoute: () => route,
  // Without a navigator, focusing is imitated by an ordinary effect that runs on mount.
  useFocusEffect: (effect: () => void) => useEffect(effect, [effect]),
}));

async function room(params: object) {
  route.params = params;
  let seen!: ReturnType<typeof useChatContext>;
  function Reader() {
    const context = useChatContext();
    // Has no dependency list, so it runs after every render and `seen()` gives the context last
    // committed.
    useEffect(() => void (seen = context));
    return null;
  }
  const { unmount } = await mount(
    <ChatProvider>
      <Reader />
    </ChatProvider>,
  );
  return { seen: () => seen, unmount };
}

test('a room shows its draft, then the chat, and remembers where the person had stopped reading', async () => {
  const { seen, unmount } = await room({ groupId: 'g', draftGroup: { id: 'g', display_name: 'Draft' }, userId: 'bo' });
  expect(seen()).toMatchObject({ groupId: 'g', group: { display_name: 'Draft' }, canChat: true, searchKey: '' });
  await act(async () => {
    await getChatStore2().createOrUpdateGroups([
      { id: 'g', display_name: 'Open', group_type: 'OPEN_CHAT', current_message_id: 9, latest_seen: 7 },
    ]);
    // Two messages are stored, but the room was opened for `bo`, so only the second, `m2`, may
    // appear.
    await getChatStore2().createOrUpdateMessages([fakeMessage(1), fakeMessage(2, { creator_id: 'bo' })]);
  });
  await vi.waitFor(async () => {
    await act(() => wait(10));
    expect(seen()).toMatchObject({ group: { display_name: 'Open' }, isOpenChat: true, messages: [{ id: 'm2' }] });
  });
  // The person had read up to 7 while the chat's current message is 9, so there is something
  // unread.
  expect([seen().previousLastSeen.current, seen().needCheckUnreadSection.current]).toEqual([7, true]);
  await unmount();
});

test('a room that was read ahead is whole from its first render on', async () => {
  route.params = { groupId: 'g' };
  // Adds only the pinned message. The name `Open` and the reading position 7 come from the test
  // before.
  await getChatStore2().createOrUpdateGroups([{ id: 'g', pinned_message_id: 1 }]);
  readAhead('g');
  // Reads are served in their order, and the senders are read after the messages.
  for (let reads = 0; reads < 4; reads++) await getChatStore2().getMessage('g').fetch();
  // Collects what each render saw, so the first entry shows whether anything was still missing at
  // the start.
  const shown: unknown[] = [];
  function Reader() {
    const { group, messages, previousLastSeen } = useChatContext();
    const pinned = useMessage('g', group?.pinned_message_id);
    shown.push([group?.display_name, messages.length, pinned?.id, previousLastSeen.current]);
    return null;
  }
  const { unmount } = await mount(
    <ChatProvider>
      <Reader />
    </ChatProvider>,
  );
  expect(shown[0]).toEqual(['Open', 2, 'm1', 7]);
  await unmount();
});

test('scrolling to the bottom goes to the newest message, which is the last in the list', async () => {
  const { seen, unmount } = await room({ groupId: 'g' });
  const list = { scrollToEnd: vi.fn(), scrollToOffset: vi.fn() };
  Object.assign(seen().chatListRef, { current: list });
  seen().scrollToBottom(true);
  // The scroll is delayed by a timer. Waiting for either method lets the next line fail clearly if
  // the wrong one was called.
  await vi.waitUntil(() => list.scrollToEnd.mock.calls.length + list.scrollToOffset.mock.calls.length > 0);
  expect(list.scrollToEnd).toHaveBeenCalledExactlyOnceWith({ animated: true });
  await unmount();
});

test('leaving one screen of a chat does not make the other deaf', async () => {
  const [below, above] = [await room({ groupId: 'g' }), await room({ groupId: 'g' })];
  // Both rooms listen to the same event, so unmounting one must remove its own listener and leave
  // the other's.
  expect(socket.listeners('UserSeenMessage_g')).toHaveLength(2);
  await above.unmount();
  expect(socket.listeners('UserSeenMessage_g')).toHaveLength(1);
  await below.unmount();
});

// Scales 1 and 2 both give the base size, 1.5 gives one less, and 100 stops at the largest size. A
// memo folder multiplies the result by 1.5.
test.each([
  [1, undefined, FontSizes.sm],
  [2, undefined, FontSizes.sm],
  [1.5, undefined, FontSizes.sm - 1],
  [100, undefined, FontSizes.xxxl],
  [1, 'MYSELF_FOLDER', FontSizes.sm * 1.5],
])('texts at scale %d, in a chat of type %s', (scale, type, size) => {
  expect(getFontSize(scale, type, undefined, false)).toBeCloseTo(size);
});

test('only the settings keep a font scale', async () => {
  saveFontScale(3);
  getFontSize(1, 'NORMAL', undefined, false);
  // Saving is scheduled rather than immediate. Without this pause the check could pass before an
  // unwanted save had happened.
  await Promise.resolve();
  expect(getFontScale()).toBe(3);
  getFontSize(2);
  await Promise.resolve();
  expect(getFontScale()).toBe(2);
});
