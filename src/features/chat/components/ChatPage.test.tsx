/*
 * Checks when an open chat page gives way to the notice that the person isn't in the chat. Both
 * tests mount a page around a short text, change the groups in the store and then read the
 * document's text.
 */
import { act } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { setUid } from '@/core/storage/signInKeys';
import { mount } from '@tests/helpers/mount';
import { getChatStore2 } from '../data/store/databaseChatStore';
import { ChatPage } from './ChatPage';

/**
 * With fixed metrics the provider can render its children at once instead of waiting for a native
 * measurement.
 */
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

test('whoever is removed from a chat reads no further on a page of it that is open', async () => {
  setUid('me');
  const store = getChatStore2();
  await store.createOrUpdateGroups([{ id: 'g', name: 'Rovers' }]);
  const { unmount } = await mount(
    <SafeAreaProvider initialMetrics={metrics}>
      <ChatPage groupId="g">Bring boots</ChatPage>
    </SafeAreaProvider>,
  );
  const text = () => document.body.textContent;
  // A mere change of the group must leave the page open.
  await act(() => store.createOrUpdateGroups([{ id: 'g', name: 'Old Rovers' }]));
  expect(text()).toBe('Bring boots');
  await act(() => store.deleteGroups(['g']));
  // The deletion reaches the page asynchronously, so the check is repeated until the notice has
  // been rendered.
  await vi.waitFor(() => act(async () => expect(text()).toContain('You’re not in this chat')));
  expect(text()).not.toContain('boots');
  await unmount();
});

test('a page of a personal chat in which nobody has written yet stays open', async () => {
  setUid('me');
  const store = getChatStore2();
  const { unmount } = await mount(
    <SafeAreaProvider initialMetrics={metrics}>
      <ChatPage groupId="me&you">Block</ChatPage>
    </SafeAreaProvider>,
  );
  // The first answer of the server's that has nothing of the chat.
  await act(() => store.deleteGroups(['me&you']));
  // Writing another group changes the stored groups once more, and the page must still not take
  // its own chat for gone.
  await act(() => store.createOrUpdateGroups([{ id: 'other', name: 'Rovers' }]));
  expect(document.body.textContent).toBe('Block');
  await unmount();
});
