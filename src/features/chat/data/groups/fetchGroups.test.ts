/*
 * Tests how one device pulls chats, messages and folders from a local back-end and what it then
 * has in its database. Emma is signed in on the device, while Minji mostly acts through direct
 * calls, so the device learns of her changes only by pulling or by a handler that the test calls.
 * Each test starts with an emptied device and a new chat on the server that the device hasn't
 * pulled yet. Spies on `chatApi` and the stores lose, hold back or reorder answers.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { startServer, type RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { holdAnswer } from '@tests/helpers/picnic';

/** Loads one client's modules against the local back-end. The other person calls the back-end directly. */
async function startClient() {
  // The endpoint has to be set before the modules load. Static imports would be evaluated before
  // the server has a URL, which is why everything below is imported dynamically.
  setEndpoints({ API_URL: server.url });
  await import('@/core/storage/tables/schema');
  return {
    ...(await import('./fetchGroups')),
    ...(await import('../folders/fetchFolders')),
    ...(await import('../messages/fetchMessages')),
    ...(await import('../messages/deletedMessages')),
    ...(await import('../live/socketEvents')),
    ...(await import('../messages/receipts')),
    ...(await import('./unread')),
    ...(await import('../store/chatStore')),
    ...(await import('../store/databaseChatStore')),
    ...(await import('@/core/network/failure')),
    ...(await import('@/core/storage/settings')),
    ...(await import('@/core/storage/signInKeys')),
    ...(await import('@/core/storage/clearData')),
    ...(await import('@/core/storage/database/database')),
    chatApi: (await import('@/core/network/services/registry')).chatApi,
  };
}

let server: RunningServer;
let app: Awaited<ReturnType<typeof startClient>>;
let minji: Device;
let emma: Device;
let groupId: string;

// The order matters: `startClient` reads `server.url`, and both sign-ins need the running server.
beforeAll(async () => {
  server = await startServer({ quiet: true });
  app = await startClient();
  emma = await new Device(server).signInAs('emma');
  minji = await new Device(server).signInAs('minji');
});
afterAll(() => server.close());

beforeEach(async () => {
  // Mocks go first, so that no leftover one, such as a replaced `database.open`, takes part in the
  // clearing below.
  vi.restoreAllMocks();
  for (const level of ['debug', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  app.clearStorageWhenLogout();
  app.getChatStore().reset();
  await app.clearDatabase();
  // Signing in comes after the clearing, which would otherwise sign Emma out again.
  app.saveAuthValidateResponse({ token: emma.token, uid: emma.uid, refresh_token: emma.refreshToken });
  const created = { group_type: 'NORMAL', name: 'Picnic', members: [emma.uid] };
  groupId = (await minji.call('chat/group/create', created)).id;
});

const say = (message: string) =>
  minji.call('chat/message/send', { group_id: groupId, type: 'TEXT', content: { message } });
const stored = async () => (await app.getChatStore2().getGroups().fetch()).find(({ id }) => id === groupId);
/**
 * Messages without a text are left out, so the tests can compare with the plain texts that were
 * said.
 */
const texts = async () =>
  (await app.getChatStore2().getMessage(groupId).fetch()).flatMap(({ content }) => content.message ?? []);

test('the first pull brings every chat, later ones only changes and removals', async () => {
  await app.fetchGroupList();
  expect(await stored()).toMatchObject({ display_name: 'Picnic' });
  const all = await app.getChatStore2().getGroups().fetch();
  expect(all.length).toBeGreaterThan(5);
  expect(app.getLastFetchGroup()).toBeTruthy();

  // The spy comes after the first pull, so its first result is the answer to the second one. Only
  // Picnic has changed by then, hence a single chat.
  const asked = vi.spyOn(app.chatApi, 'fetchGroups');
  await say('Tomorrow?');
  await app.fetchGroupList();
  expect((await asked.mock.results[0]!.value).groups).toHaveLength(1);
  expect(app.getBadgeCountOfGroup(await stored())).toBeGreaterThan(0);

  // The messages are fetched before the removal. Without that, the empty list at the end would
  // prove nothing.
  await app.fetchGroupMessage(groupId);
  await minji.call('chat/member/remove', { group_id: groupId, members: [emma.uid] });
  await app.fetchGroupList();
  expect(await stored()).toBeUndefined();
  expect(await texts()).toEqual([]);
});

// The last column is how many further requests the same pull makes when the fetch marks are
// forgotten while its answer is on the way. `pullChanges` still stores its chats and merely leaves
// the mark alone, so it makes none; a pull of messages asks once more.
describe.each([
  ['chats', 'fetchGroups', () => app.fetchGroupList(), 0],
  // No registration asks for those of a room that is only being opened.
  ['messages', 'fetchMessages', () => app.fetchGroupMessage(groupId), 1],
] as const)('a pull of %s', (_, request, pull, repeats) => {
  test('asks for everything when it finds the database new', async () => {
    // This pull sets a mark. Only then does an undefined `updated_at` below show that the mark was
    // dropped when the database was opened, and that it is read after the opening.
    await pull();
    // A browser without room deletes the database, and the next one to be opened is empty.
    vi.spyOn(app.database, 'open').mockImplementation(async () => app.forgetFetchMarks());
    const asked = vi.spyOn(app.chatApi, request);
    await pull();
    expect(asked.mock.calls[0]![0]).toMatchObject({ updated_at: undefined });
  });

  test('during which the database is lost moves no mark, and everything is asked for', async () => {
    await say('Tomorrow?');
    await pull();
    const held = holdAnswer(app.chatApi, request);
    const underWay = pull();
    await held.isAnswered;
    app.forgetFetchMarks();
    const asked = vi.spyOn(app.chatApi, request);
    held.release();
    await underWay;
    expect(asked).toHaveBeenCalledTimes(repeats);
    await pull();
    // For messages the first call is the repeat from within the pull, for chats it is the request
    // of the pull just made. Both have to ask without a mark.
    expect(asked.mock.calls[0]![0]).toMatchObject({ updated_at: undefined });
  });
});

// One pull fails at the request and the next at the write. Had either moved the mark, 'one' would
// lie before it and the last pull wouldn't bring it.
test('a pull whose answer is lost, or can’t be stored, is asked again from the same point', async () => {
  await app.fetchGroupMessage(groupId);
  const mark = app.getLastFetchGroupMessage(groupId);
  await say('one');
  vi.spyOn(app.chatApi, 'fetchMessages').mockRejectedValueOnce(app.brokenFailure('unanswered'));
  await app.fetchGroupMessage(groupId);
  vi.spyOn(app.getChatStore2(), 'createOrUpdateMessages').mockResolvedValueOnce(false);
  await app.fetchGroupMessage(groupId);
  expect(app.getLastFetchGroupMessage(groupId)).toBe(mark);
  await app.fetchGroupMessage(groupId);
  expect(await texts()).toEqual(['one']);
});

test('a chat that is deleted while the lists read its messages is fetched wholly when it comes back', async () => {
  // The real functions are taken before the spy replaces one of them, so the mock can still store
  // the messages itself.
  const { createOrUpdateMessages, deleteGroups } = app.getChatStore2();
  await say('one');
  vi.spyOn(app.getChatStore2(), 'createOrUpdateMessages').mockImplementationOnce(async messages => {
    const isStored = await createOrUpdateMessages(messages);
    // Only the next query is replaced. It deletes the chat at the moment when the messages are
    // stored but the pull isn't over, and a mark set after that would hide 'one' from the next
    // fetch.
    vi.spyOn(app.database, 'query').mockReturnValueOnce({ fetch: () => deleteGroups([groupId]) } as never);
    return isStored;
  });
  await app.fetchGroupMessage(groupId);
  expect(app.getLastFetchGroupMessage(groupId)).toBeUndefined();
  await app.fetchGroupMessage(groupId);
  expect(await texts()).toEqual(['one']);
});

test('a response that arrives after the response to a later request does not undo it', async () => {
  await app.fetchGroupList();
  const old = await app.chatApi.fetchGroupDetail({ group_id: groupId });
  const late = vi.spyOn(app.chatApi, 'fetchGroupDetail');
  let arrive = () => {};
  // The promise runs its function at once, so `arrive` is the real one before anybody calls it.
  // Only the first request gets this promise; the second goes to the server and returns the new
  // name.
  late.mockReturnValueOnce(new Promise(resolve => void (arrive = () => resolve(old))));
  const waiting = app.fetchGroupDetail(groupId);
  await minji.call('chat/group/update', { group_id: groupId, name: 'Party' });
  await app.fetchGroupDetail(groupId);
  arrive();
  await waiting;
  expect((await stored())?.name).toBe('Party');
});

test('a response does not lower a member’s read mark', async () => {
  await app.fetchGroupDetail(groupId);
  // The mark of 9 is written on the device only, so the next answer carries a lower one for Minji.
  await app.getChatStore2().updateMemberSeenMessage(groupId, minji.uid, 9);
  await app.fetchGroupDetail(groupId);
  expect(await app.getChatStore2().getGroupMember(groupId, minji.uid)).toMatchObject([{ latest_seen: 9 }]);
});

test('a list that was requested first but answered last still delivers its changes', async () => {
  await app.fetchGroupList();
  const { fetchGroups } = app.chatApi;
  // The list takes its place in the order before this mock runs, so the detail counts as the later
  // question. Yet the message is sent after the detail was answered, and only the list's answer
  // knows of it. Dropping that answer without asking again would lose 'Meanwhile'.
  vi.spyOn(app.chatApi, 'fetchGroups').mockImplementationOnce(async request => {
    await app.fetchGroupDetail(groupId);
    await say('Meanwhile');
    return fetchGroups(request);
  });
  await app.fetchGroupList();
  expect((await stored())?.latest_message.content?.message).toBe('Meanwhile');
});

test('nothing of one person reaches the next one on this device', async () => {
  const answer = await app.chatApi.fetchGroups({});
  let arrive = () => {};
  vi.spyOn(app.chatApi, 'fetchGroups').mockReturnValueOnce(
    new Promise(resolve => void (arrive = () => resolve(answer))),
  );
  // The pull starts as Emma's and ends when Minji is signed in. There is no await between its
  // start and the logout.
  const pull = app.fetchGroupList();
  app.clearStorageWhenLogout();
  await app.clearDatabase();
  app.saveAuthValidateResponse({ token: minji.token, uid: minji.uid });
  arrive();
  await pull;
  expect(await app.getChatStore2().getGroups().fetch()).toEqual([]);
  // A mark left behind by Emma would make Minji's first pull ask for changes only, and her older
  // chats would never come.
  expect(app.getLastFetchGroup()).toBeUndefined();
});

test('a message to the next person doesn’t wait for the pull of the one before', async () => {
  const held = holdAnswer(app.chatApi, 'fetchGroups');
  const pull = app.fetchGroupList();
  await held.isAnswered;
  app.clearStorageWhenLogout();
  await app.clearDatabase();
  app.saveAuthValidateResponse({ token: minji.token, uid: minji.uid });
  const text = { group_id: groupId, type: 'TEXT', content: { message: 'Welcome' } };
  // The pull is released only further down. If the handler waited for it, this line would never
  // finish and the test would time out.
  await app.handleMessage(await emma.call('chat/message/send', text));
  expect(await texts()).toEqual(['Welcome']);
  held.release();
  await pull;
});

test('somebody who isn’t signed in asks for nothing and has the fixed tabs', async () => {
  // Emma's folders are loaded first, so the exact list of ids below also shows that none of them
  // is left.
  await app.fetchFolderList();
  app.saveLastChannelTabIndex('a folder');
  app.clearStorageWhenLogout();
  const asked = vi.spyOn(app.chatApi, 'fetchGroups');
  await app.fetchGroupList();
  await app.fetchFolderList();
  expect(asked).not.toHaveBeenCalled();
  expect(app.getChatStore().groupFolders.allIds).toEqual(['DEFAULT', 'INDEX']);
  expect(app.getLastChannelTabIndex()).toBe('DEFAULT');
});

test('what was seen counts as read once the server knows, and stays read', async () => {
  const { message_id } = await say('one');
  await app.fetchGroupList();
  expect(app.getBadgeCountOfGroup(await stored())).toBeGreaterThan(0);
  // The server doesn't get the first read mark, so the badge has to stay. Clearing it anyway would
  // make the device disagree with the server.
  vi.spyOn(app.chatApi, 'sendSeenMessage').mockRejectedValueOnce(app.brokenFailure('unanswered'));
  await app.sendSeenMessage(groupId, message_id);
  expect(app.getBadgeCountOfGroup(await stored())).toBeGreaterThan(0);
  await app.sendSeenMessage(groupId, message_id);
  // A mark for an earlier message comes last and must not bring the badge back.
  await app.sendSeenMessage(groupId, message_id - 1);
  expect(app.getBadgeCountOfGroup(await stored())).toBe(0);
});

test('messages that others have deleted are gone here, too, and from the list of chats', async () => {
  await say('stays');
  const { message_id } = await say('goes');
  await app.fetchGroupList();
  await app.fetchGroupMessage(groupId);
  // The newest message is the one to go, because deleting the older one would leave the preview as
  // it is. The event goes straight to the handler, and the server still has both messages.
  await app.handleDeleteMessage({ gid: groupId, deleted_message_ids: [message_id] });
  expect(await texts()).toEqual(['stays']);
  expect((await stored())?.latest_message.content?.message).toBe('stays');
});
