import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { MessageRecord } from '@/core/network/answers/messages';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet, holdAnswer } from '@tests/helpers/picnic';
import { startTestServer } from '@tests/helpers/server';

const start = () =>
  startTestServer({
    people: ['Ann', 'Bo'],
    groups: {
      Picnic: ['Ann', 'Bo'],
      Work: ['Ann', 'Bo'],
      Old: ['Bo', 'Ann'],
      Party: ['Ann', 'Bo'],
      Club: ['Bo', 'Ann'],
      Choir: ['Bo', 'Ann'],
    },
  });
let server: Awaited<ReturnType<typeof start>>;
let ann: Client;
let bo: Client;

beforeAll(async () => {
  server = await start();
  [ann, bo] = await Promise.all([startClient(server, server.people.Ann), startClient(server, server.people.Bo)]);
});
afterAll(async () => {
  await Promise.all([ann.stop(), bo.stop()]);
  await server.close();
});
beforeEach(() => {
  beQuiet();
  server.backend.log.reset();
});

const groupOf = async ({ app }: Client, id: string) => (await app.fetchGroupsOnce()).find(group => group.id === id);
const messagesOf = ({ app }: Client, id: string) => app.databaseChatStore.getMessage(id).fetch();
const calls = (path: string) => server.backend.log.list().filter(call => call.path === path).length;

/** Bo sends a message; resolves when Ann's device has stored it. */
async function say(group: string, text: string): Promise<MessageRecord> {
  const heard = new Promise<MessageRecord>(resolve => {
    const listen = (message: MessageRecord) => {
      if (message.content?.message !== text) return;
      ann.app.myEmitter.off('NEW_MESSAGE', listen);
      resolve(message);
    };
    ann.app.myEmitter.addListener('NEW_MESSAGE', listen);
  });
  await bo.app.submitMessage(bo.app.MessageModel.generateTextMessage(group, bo.person.uid, text));
  return heard;
}

/** Pushes any event to Ann's devices. */
const tellAnn = (event: string, payload: object) =>
  server.backend.write(() => server.backend.live.tell(ann.person.uid, event as 'NewMessage', payload as MessageRecord));

test('a new message counts as unread and is acknowledged; an old one that comes late changes no mark', async () => {
  const { Picnic } = server.groups;
  const first = await say(Picnic, 'First');
  const second = await say(Picnic, 'Second');
  expect(await groupOf(ann, Picnic)).toMatchObject({
    current_message_id: second.message_id,
    latest_seen: 0,
    latest_message: { content: { message: 'Second' } },
  });
  await vi.waitUntil(() => calls('message/received') >= 2);

  await ann.app.sendSeenMessage(Picnic, second.message_id);
  await ann.app.handleMessage(first);
  await ann.app.handleMessage({ ...second, content: { message: 'Before the edit' }, updated_at: 1 });
  expect(await groupOf(ann, Picnic)).toMatchObject({
    current_message_id: second.message_id,
    latest_seen: second.message_id,
    latest_message: { content: { message: 'Second' } },
  });
  expect((await messagesOf(ann, Picnic)).map(({ content }) => content.message)).toEqual(['First', 'Second']);
});

test('a burst of messages is stored in few writes, and a recall within it is kept', async () => {
  const { Party } = server.groups;
  const last = await say(Party, 'Wait for it');
  const burst = Array.from({ length: 400 }, (_, i) => ({
    ...last,
    id: `burst ${i}`,
    message_id: last.message_id + 1 + i,
    updated_at: last.updated_at! + 1 + i,
  }));
  const newest = burst.at(-1)!;
  const told = vi.fn();
  const writes = vi.spyOn(ann.app.database, 'write');
  ann.app.myEmitter.addListener('NEW_MESSAGE', told);
  for (const message of burst) tellAnn('NewMessage', message);
  tellAnn('UpdatedMessage', { ...newest, content: {}, is_recalled: true, updated_at: newest.updated_at + 1 });
  await vi.waitUntil(() => told.mock.calls.length === burst.length);
  ann.app.myEmitter.off('NEW_MESSAGE', told);

  expect(writes.mock.calls.length).toBeLessThan(burst.length / 10);
  const stored = await messagesOf(ann, Party);
  expect(stored.slice(-burst.length).map(({ id }) => id)).toEqual(burst.map(({ id }) => id));
  expect(await groupOf(ann, Party)).toMatchObject({
    current_message_id: newest.message_id,
    latest_seen: 0,
    latest_message: { id: newest.id, is_recalled: true },
  });
});

test('what the person reads on another device is read here, and what they write there leaves the rest unread', async () => {
  const tablet = await startClient(server, server.people.Ann);
  const { Choir } = server.groups;
  const [, second] = [await say(Choir, 'One'), await say(Choir, 'Two'), await say(Choir, 'Three')];
  const unread = async () => ann.app.getBadgeCountOfGroup(await groupOf(ann, Choir));
  expect(await unread()).toBe(3);
  await tablet.app.sendSeenMessage(Choir, second.message_id);
  await vi.waitUntil(async () => (await unread()) === 1);
  tellAnn('MyselfSeenMessage', { group_id: Choir, message_id: second.message_id - 1 });
  const four = await say(Choir, 'Four');
  expect(await unread(), 'an old mark that comes late').toBe(2);

  await tablet.app.submitMessage(tablet.app.MessageModel.generateTextMessage(Choir, ann.person.uid, 'Good morning'));
  await vi.waitUntil(async () => (await groupOf(ann, Choir))?.current_message_id === four.message_id + 1);
  expect([await unread(), tablet.app.getBadgeCountOfGroup(await groupOf(tablet, Choir))]).toEqual([3, 3]);
  tellAnn('MyselfSeenMessage', { group_id: Choir, message_id: four.message_id });
  await vi.waitUntil(async () => (await unread()) === 0);

  await tablet.app.submitMessage(
    tablet.app.MessageModel.generateTextMessage(server.groups.Work, ann.person.uid, 'From the tablet'),
  );
  await vi.waitUntil(async () => (await groupOf(ann, server.groups.Work))?.latest_seen === 1);
  await tablet.stop();
});

test('a message of a chat that is not here is neither stored nor announced nor acknowledged', async () => {
  const told = vi.fn();
  const message = { ...(await say(server.groups.Work, 'Hi')), id: 'x', group_id: 'elsewhere' };
  const acknowledged = vi.spyOn(ann.app.chatApi, 'sendReceivedMessage');
  ann.app.myEmitter.addListener('NEW_MESSAGE', told);
  await ann.app.handleMessage(message);
  ann.app.myEmitter.off('NEW_MESSAGE', told);
  expect([await messagesOf(ann, 'elsewhere'), told.mock.calls, acknowledged.mock.calls]).toEqual([[], [], []]);
});

test('a message that arrives while its new chat is being fetched becomes the preview', async () => {
  const { fetchGroupDetail } = ann.app.chatApi;
  vi.spyOn(ann.app.chatApi, 'fetchGroupDetail').mockImplementationOnce(async request => {
    const group = await fetchGroupDetail(request);
    await bo.app.submitMessage(bo.app.MessageModel.generateTextMessage(group.id, bo.person.uid, 'Second'));
    return group;
  });
  const chat = [ann.person.uid, bo.person.uid].sort().join('&');
  await bo.app.submitMessage(bo.app.MessageModel.generateTextMessage(chat, bo.person.uid, 'First'));
  await vi.waitUntil(async () => (await groupOf(ann, chat))?.latest_message.content?.message === 'Second');
});

test('a message that comes while a new device fetches all chats doesn’t make it fetch them again', async () => {
  const { Choir } = server.groups;
  const message = await say(Choir, 'Louder');
  await ann.app.forgetGroups([Choir]);
  ann.app.forgetFetchMarks();
  const held = holdAnswer(ann.app.chatApi, 'fetchGroups');
  const pull = ann.app.fetchGroupList();
  await held.isAnswered;
  const handling = ann.app.handleMessage(message);
  // Whatever was written before has been stored once this can be read.
  expect(await messagesOf(ann, Choir)).toEqual([]);
  held.release();
  await Promise.all([pull, handling]);
  expect(ann.app.getLastFetchGroup()).toBeTruthy();
  expect(await messagesOf(ann, Choir)).toMatchObject([{ content: { message: 'Louder' } }]);
});

test('a message that was taken back, or deleted, can be read nowhere any more', async () => {
  const { Picnic } = server.groups;
  const [gone, secret] = [await say(Picnic, 'Gone'), await say(Picnic, 'Secret')];
  await bo.app.recallMessage(Picnic, secret.message_id);
  tellAnn('GroupDeletedMessages', { gid: Picnic, deleted_message_ids: [gone.message_id] });
  await vi.waitUntil(async () => !JSON.stringify(await messagesOf(ann, Picnic)).match(/Gone|Secret/));
  expect(JSON.stringify(await groupOf(ann, Picnic))).not.toMatch(/Gone|Secret/);
});

test('a chat is deleted when the person is removed, and only hidden when it is finished', async () => {
  const { Old, Work } = server.groups;
  const line = (group_id: string, action: string, members: string[]) => ({
    id: `${action} ${members}`,
    group_id,
    message_id: 90,
    type: 'HISTORY',
    creator_id: bo.person.uid,
    content: { action, data: { members } },
  });
  tellAnn('GroupNewHistory', line(Old, 'GROUP_REMOVED_MEMBERS', [bo.person.uid]));
  await vi.waitUntil(() => calls('group/detail') > 0);
  expect(await groupOf(ann, Old)).toBeDefined();
  tellAnn('GroupNewHistory', line(Old, 'GROUP_REMOVED_MEMBERS', [ann.person.uid]));
  await vi.waitUntil(async () => !(await groupOf(ann, Old)));
  expect(await messagesOf(ann, Old)).toEqual([]);

  tellAnn('GroupNewHistory', line(Work, 'GROUP_FINISHED', []));
  await vi.waitUntil(async () => (await groupOf(ann, Work))?.is_hidden);
  expect(await messagesOf(ann, Work)).not.toEqual([]);
});

test('late responses and new messages store nothing in a chat that the person was removed from', async () => {
  const { Club } = server.groups;
  const { message_id } = await say(Club, 'Members only');
  const held = (['fetchMessages', 'reactMessage'] as const).map(name => holdAnswer(ann.app.chatApi, name));
  const late = [ann.app.fetchGroupMessage(Club), ann.app.reactMessage(Club, message_id, '👍')];
  await Promise.all(held.map(({ isAnswered }) => isAnswered));
  await bo.app.chatApi.removeMember({ group_id: Club, members: [ann.person.uid] });
  await vi.waitUntil(async () => !(await groupOf(ann, Club)));
  for (const { release } of held) release();
  await Promise.all(late);
  await ann.app.submitMessage(ann.app.MessageModel.generateTextMessage(Club, ann.person.uid, 'Too late'));
  expect([await messagesOf(ann, Club), ann.app.getLastFetchMessage(Club)]).toEqual([[], undefined]);
});

test('a folder that the person makes or deletes on another device comes and goes here', async () => {
  const tablet = await startClient(server, server.people.Ann);
  const folder = await tablet.app.createFolder({ name: 'Stall', members: [], suggestions: [], settings: {} });
  const isHere = () => !!ann.app.getChatStore().groupFolders.byId[folder!.id];
  await vi.waitUntil(isHere);
  await tablet.app.deleteFolder(folder!.id);
  await vi.waitUntil(() => !isHere());
  await tablet.stop();
});

test('after a break, each message is handled once, and the open room has what was missed', async () => {
  const { Picnic } = server.groups;
  ann.goOffline();
  await bo.app.submitMessage(bo.app.MessageModel.generateTextMessage(Picnic, bo.person.uid, 'Missed'));
  ann.app.globalVariable.groupActive = Picnic;
  await ann.goOnline();
  await vi.waitUntil(async () => (await messagesOf(ann, Picnic)).at(-1)?.content.message === 'Missed');
  const told = vi.fn();
  ann.app.myEmitter.addListener('NEW_MESSAGE', told);
  await say(Picnic, 'Once');
  expect(told).toHaveBeenCalledOnce();
  ann.app.myEmitter.off('NEW_MESSAGE', told);
});

test('a pull that fails after a break is repeated, though the socket stays connected', async () => {
  const { Picnic } = server.groups;
  ann.goOffline();
  await bo.app.submitMessage(bo.app.MessageModel.generateTextMessage(Picnic, bo.person.uid, 'On a bad line'));
  ann.app.globalVariable.groupActive = Picnic;
  server.backend.switches.set({
    name: 'lost_answer',
    value: true,
    path: 'message/list',
    uid: ann.person.uid,
    times: 1,
  });
  await ann.goOnline();
  await vi.waitUntil(async () => (await messagesOf(ann, Picnic)).at(-1)?.content.message === 'On a bad line');
});

test('whoever begins to run a chat reads in the open room what only those see, and no longer afterwards', async () => {
  const [{ Choir: group_id }, { uid }] = [server.groups, ann.person];
  const { message_id } = await say(group_id, 'Rude');
  await bo.app.chatApi.toggleHideMessage({ group_id, message_id, is_hide: true });
  const rude = async () => (await messagesOf(ann, group_id)).find(message => message.message_id === message_id);
  await vi.waitUntil(async () => (await rude())?.content.message === undefined);

  ann.app.globalVariable.groupActive = group_id;
  await bo.app.chatApi.promoteMember({ group_id, members: [uid] });
  await vi.waitUntil(async () => (await rude())?.content.message === 'Rude');
  for (const is_isolated of [true, false]) {
    await bo.app.chatApi.updateIsolatedMember({ group_id, user_id: uid, is_isolated });
    await vi.waitUntil(async () => (await rude())?.content.message === (is_isolated ? undefined : 'Rude'));
  }
  await bo.app.chatApi.demoteMember({ group_id, members: [uid] });
  await vi.waitUntil(async () => (await rude())?.content.message === undefined);
});

test('what was read offline counts as read once the connection is back', async () => {
  const { Picnic } = server.groups;
  const { message_id } = await say(Picnic, 'Read in the underground');
  ann.goOffline();
  await ann.app.sendSeenMessage(Picnic, message_id);
  await ann.app.sendSeenMessage(Picnic, message_id - 1);
  await ann.goOnline();
  await vi.waitUntil(async () => (await groupOf(ann, Picnic))?.latest_seen === message_id);
});

test('what is seen in two ways is reported once, and with the next look if that has failed', async () => {
  const { Picnic } = server.groups;
  const reports = vi.spyOn(ann.app.chatApi, 'sendSeenMessage').mockClear();
  const { message_id } = await say(Picnic, 'Seen as a row and as the end of the list');
  await Promise.all([ann.app.reportRead(Picnic, message_id), ann.app.reportRead(Picnic, message_id)]);
  await ann.app.reportRead(Picnic, message_id);
  expect(reports).toHaveBeenCalledOnce();

  for (const value of [403, 500]) {
    const next = await say(Picnic, `Answered with ${value}`);
    server.turnOn({ name: 'refused', value, path: 'message/seen', times: 1 });
    for (let times = 0; times < 2; times += 1) await ann.app.reportRead(Picnic, next.message_id);
    expect((await groupOf(ann, Picnic))?.latest_seen).toBe(next.message_id);
  }
  reports.mockRestore();
});

test('leaving one screen of the support chat keeps the listener for the other', () => {
  const listeners = () => ann.app.connection.default.listeners(`supported_group_${ann.person.uid}`).length;
  ann.app.listenerMyAppSupportGroup();
  ann.app.listenerMyAppSupportGroup();
  ann.app.removeListenerMyAppSupportGroup();
  expect(listeners()).toBe(1);
  ann.app.removeListenerMyAppSupportGroup();
  expect(listeners()).toBe(0);
});
