import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer } from '@tests/helpers/server';

const opened = vi.hoisted(() => vi.fn());
vi.mock('@/core/navigation/navigation', async original => ({
  ...(await original<object>()),
  navigate: opened,
  push: opened,
}));

const start = () => startTestServer({ people: ['Ann', 'Bo'], groups: { Open: ['Bo', 'Ann'], Other: ['Bo'] } });
let server: Awaited<ReturnType<typeof start>>;
let ann: Client;
beforeAll(async () => {
  server = await start();
  server.backend.write(() => server.backend.db.run("UPDATE groups SET group_type = 'OPEN_CHAT'"));
  ann = await startClient(server, server.people.Ann);
});
afterAll(async () => {
  await ann.stop();
  await server.close();
});
beforeEach(() => {
  beQuiet();
  opened.mockClear();
});

test('a chat opens after fetching its new messages, or at once when it is fresh', async () => {
  const groupId = server.groups.Open;
  const asked = vi.spyOn(ann.app.chatApi, 'fetchMessages');
  await ann.app.navigateToChat({ groupId, focusMessage: 3 });
  expect(opened.mock.calls).toEqual([['ChatScreen', { groupId, focusMessage: 3, key: groupId }]]);
  expect(asked).toHaveBeenCalledOnce();
  await ann.app.navigateToChat({ groupId }, true);
  expect([asked.mock.calls.length, opened.mock.calls.length]).toEqual([1, 2]);
  // What was written in a planner item's chat while this device was away is in no push.
  await ann.app.navigateToChat({ groupId, isGroupVererizi: true });
  await vi.waitUntil(() => asked.mock.calls.length > 1);
});

test.each([
  ['by its id alone', {}],
  ['from a list', { group: { is_lock: true } }],
  ['from a record that is older than the lock', { group: { is_lock: false } }],
  ['from a search, whose records do not say whether it is locked', { group: {} }],
])('a locked chat asks for the PIN, also when it is opened %s', async (_, params) => {
  const groupId = server.groups.Open;
  await ann.app.databaseChatStore.createOrUpdateGroups([{ id: groupId, is_lock: true }]);
  await ann.app.navigateToChat({ groupId, ...params }, true);
  expect(opened).toHaveBeenCalledExactlyOnceWith('PinCodeSetupScreen', {
    screenType: 'TYPE_VALIDATE',
    callback: expect.any(Function),
  });
  opened.mock.calls[0]![1].callback();
  expect(opened).toHaveBeenLastCalledWith('ChatScreen', { groupId, ...params, key: groupId });
  await ann.app.databaseChatStore.createOrUpdateGroups([{ id: groupId, is_lock: false }]);
});

test('a chat that another device locks while it opens asks for the PIN', async () => {
  const groupId = server.groups.Open;
  const store = ann.app.databaseChatStore;
  // The opening waits until the lock is stored, however long that takes.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const opening = ann.app.navigateToChat({ groupId });
  await ann.app.fetchGroupById(groupId);
  await store.createOrUpdateGroups([{ id: groupId, is_lock: true }]);
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  await opening;
  await store.createOrUpdateGroups([{ id: groupId, is_lock: false }]);
  expect(opened.mock.calls.map(([route]) => route)).toEqual(['PinCodeSetupScreen']);
});

test('a locked chat that is open further down the stack does not ask again', async () => {
  const groupId = server.groups.Open;
  const { routersRef } = await import('@/core/navigation/navigation');
  routersRef.current = [{ key: 'room', name: 'ChatScreen', params: { groupId } }];
  await ann.app.navigateToChat({ groupId, group: { is_lock: true } }, true);
  await ann.app.navigateToChat({ groupId: server.groups.Other, group: { is_lock: true } }, true);
  routersRef.current = null;
  expect(opened.mock.calls.map(([route]) => route)).toEqual(['ChatScreen', 'PinCodeSetupScreen']);
});

test('a locked chat asks for the PIN before this device has heard of it', async () => {
  const groupId = server.groups.Open;
  const setLock = (isLocked: number) => server.backend.db.run('UPDATE members SET is_lock = ?', isLocked);
  setLock(1);
  await ann.app.databaseChatStore.deleteGroups([groupId]);
  await ann.app.navigateToChat({ groupId });
  expect(opened).toHaveBeenCalledExactlyOnceWith('PinCodeSetupScreen', expect.anything());
  setLock(0);
});

test('an open chat shows others first what it is about', async () => {
  const { Open, Other } = server.groups;
  ann.app.navigationToOverviewOpenChat(Other);
  await vi.waitUntil(() => opened.mock.calls.length > 0);
  expect(opened).toHaveBeenLastCalledWith('OverviewOpenChatScreen', { groupId: Other });
  ann.app.navigationToOverviewOpenChat(Open);
  await vi.waitUntil(() => opened.mock.calls.length > 1);
  expect(opened).toHaveBeenLastCalledWith('ChatScreen', { groupId: Open, key: Open });
  // The person hasn't joined it, so it is in no list.
  expect(await ann.app.queryGroups({ folderId: 'DEFAULT' })).toMatchObject([{ id: Open }]);
  const told = vi.fn();
  ann.app.toastRef.current = { show: told, hide() {} };
  ann.app.navigationToOverviewOpenChat('unknown');
  await vi.waitUntil(() => told.mock.calls.length > 0);
  expect(opened).toHaveBeenCalledTimes(2);
});
