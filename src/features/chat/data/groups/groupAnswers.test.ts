/*
 * Tests what is left on Ann's device when answers, pushes and deletions overtake one another. Bo
 * changes a chat on the server, and the test decides when Ann's device hears of it: it holds back
 * an answer, hands over a push, or does one within the other. The checks then read Ann's stored
 * chat and messages, not the server's. Server and clients are shared by all tests, the chat is
 * not.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import type { MessageRecord } from '@/core/network/answers/messages';
import { startClient, type Client } from '@tests/helpers/client';
import { letTimePass } from '@tests/helpers/clocks';
import { beQuiet, holdAnswer } from '@tests/helpers/picnic';
import { startTestServer, type TestServer } from '@tests/helpers/server';

/* Responses and pushes that cross, against a back-end whose timestamps tell as little as the protocol allows. */

const PIN = 'a'.repeat(64);
const HOUR = 3_600_000;
let server: TestServer<'Ann' | 'Bo'>;
let ann: Client;
let bo: Client;
let group_id: string;

beforeAll(async () => {
  server = await startTestServer({ plain: true, people: ['Ann', 'Bo'] });
  [ann, bo] = await Promise.all([startClient(server, server.people.Ann), startClient(server, server.people.Bo)]);
  // Locking a chat sends this PIN, so it must be set up first. Once is enough, since it isn't tied
  // to one of the chats.
  await ann.app.authApi.pinCodeSetup({ pincode: PIN });
});
afterAll(async () => {
  await Promise.all([ann.stop(), bo.stop()]);
  await server.close();
});

/** Each test has a new chat. Ann's socket is closed, so she gets only the pushes that the test hands to her. */
beforeEach(async () => {
  beQuiet();
  ann.app.connection.default.disconnect();
  group_id = (await bo.app.chatApi.createGroup({ group_type: 'NORMAL', name: 'Tea', members: [ann.person.uid] })).id;
  // This pull stores the chat, so a test that expects it to be gone or changed starts from a known
  // row.
  await ann.app.fetchGroupList();
});

/**
 * Undefined once the chat is no longer in Ann's list, which is how the tests recognise a removal.
 */
const chat = async () => (await ann.app.fetchGroupsOnce()).find(({ id }) => id === group_id);
const preview = async () => (await chat())?.latest_message.content?.message;
const messages = () => ann.app.databaseChatStore.getMessage(group_id).fetch();
const say = (message: string) => bo.app.chatApi.sendMessage({ group_id, type: 'TEXT', content: { message } });
const lock = () => ann.app.chatApi.updateLockGroup({ group_id, is_lock: true, pin_code: PIN });
const removeAnn = () => bo.app.chatApi.removeMember({ group_id, members: [ann.person.uid] });

async function push(event: string, payload: object) {
  // The listeners are called as the socket would call them, and nothing they return is awaited.
  // `ann.written()` is what keeps the test from reading too early.
  for (const listener of ann.app.connection.default.listeners(event)) listener(payload);
  await ann.written();
}

/**
 * The id is made of chat and action, so two different lines in one chat don't collide. The time is
 * in whole seconds: 1,700,000,000,500 ms becomes 1,700,000,000.
 */
const pushLine = (action: string) =>
  push('GroupNewHistory', {
    id: `${group_id} ${action}`,
    group_id,
    message_id: 90,
    type: 'HISTORY',
    creator_id: bo.person.uid,
    content: { action, data: { members: [ann.person.uid] } },
    updated_at: Math.floor(Date.now() / 1000),
  });

test("a chat's detail is stored although its time is before that of the list", async () => {
  const { fetchGroupDetail } = ann.app.chatApi;
  // The answer is the real one except for its time. If times decided, the lock in it would be
  // dropped as older than the stored row.
  vi.spyOn(ann.app.chatApi, 'fetchGroupDetail').mockImplementationOnce(async request => ({
    ...(await fetchGroupDetail(request)),
    updated_at: '2001-01-01T00:00:00Z',
  }));
  await lock();
  await ann.app.fetchGroupDetail(group_id);
  expect((await chat())?.is_lock).toBe(true);
});

test('the newest edit counts, also after the back-end’s clock was set back', async () => {
  const { message_id } = await say('one');
  const edit = (message: string) => bo.app.editMessage({ group_id, message_id, content: { message } });
  await edit('two');
  await ann.app.fetchGroupMessage(group_id);
  letTimePass(-HOUR);
  // 'three' gets a time about an hour before that of 'two', so comparing times would keep 'two'.
  // The clock is put right even if the edit fails, or the later tests would run an hour behind.
  await edit('three').finally(() => letTimePass(HOUR));
  await ann.app.fetchGroupMessage(group_id);
  const edited = (await messages()).find(message => message.message_id === message_id);
  expect(edited?.content.message).toBe('three');
});

test.each(['fetchGroups', 'fetchGroupDetail'] as const)('a removal is not undone by a slow %s', async call => {
  // The message makes the chat a change since the last pull. Otherwise the held list might not
  // contain it and could not bring it back.
  await say('Secret');
  const held = holdAnswer(ann.app.chatApi, call);
  const late = call === 'fetchGroups' ? ann.app.fetchGroupList() : ann.app.fetchGroupDetail(group_id);
  // The server has to answer before the removal. An answer given later would know of it, and there
  // would be nothing to undo.
  await held.isAnswered;
  await removeAnn();
  await pushLine('GROUP_REMOVED_MEMBERS');
  expect(await chat()).toBeUndefined();
  held.release();
  await late;
  expect(await chat()).toBeUndefined();
});

test('a chat comes back with its messages when the person is added again', async () => {
  const before = await say('Before');
  await removeAnn();
  await ann.app.fetchGroupList();
  // A push about a chat that Ann has left must store neither the message nor the chat.
  await push('UpdatedMessage', before);
  expect([await chat(), await messages()]).toEqual([undefined, []]);

  await bo.app.chatApi.addMember({ group_id, members: [ann.person.uid] });
  await pushLine('GROUP_ADDED_MEMBERS');
  // The handler may still be fetching when `push` returns, so the test polls until chat and
  // message are there.
  await vi.waitUntil(async () => (await chat()) && (await messages()).length === 1);
  await push('NewMessage', await say('Welcome back'));
  expect((await messages()).map(({ content }) => content.message)).toContain('Welcome back');
});

test('a change that the server put into an earlier request is not lost to a later one', async () => {
  const detail = holdAnswer(ann.app.chatApi, 'fetchGroupDetail');
  const { fetchGroups } = ann.app.chatApi;
  let later: Promise<unknown> | undefined;
  // The list is asked first, but its request reaches the server last. In between the detail is
  // asked and answered, then the chat is locked. So the earlier question has the newer answer: the
  // list knows of the lock, the detail doesn't.
  vi.spyOn(ann.app.chatApi, 'fetchGroups').mockImplementationOnce(async request => {
    later = ann.app.fetchGroupDetail(group_id);
    await detail.isAnswered;
    await lock();
    return fetchGroups(request);
  });
  await ann.app.fetchGroupList();
  detail.release();
  await later;
  // The late detail may have put back the unlocked state. This pull repairs that only if the first
  // list hasn't moved the mark past the lock.
  await ann.app.fetchGroupList();
  expect((await chat())?.is_lock).toBe(true);
});

test.each([
  ['a line in the chat', () => pushLine('GROUP_UPDATED')],
  ['an event', () => push('GroupNewHistoryNoLog', { action: 'GROUP_UPDATED', data: { group: { id: group_id } } })],
  ['somebody who asks to join', () => push('GroupNewPendingMembers', { group: { id: group_id } })],
])('a new device that hears of a change by %s while it fetches all chats does so once', async (_, tell) => {
  // Without a mark, `pullGroupList` takes the way of a new device, on which callers share one
  // request for all chats.
  ann.app.forgetFetchMarks();
  const held = holdAnswer(ann.app.chatApi, 'fetchGroups');
  const pull = ann.app.fetchGroupList();
  await held.isAnswered;
  // The held answer still says 'Tea', so the new name can only come from a request made after it.
  await bo.app.chatApi.updateGroup({ group_id, name: 'Coffee' });
  await tell();
  held.release();
  await pull;
  // Hearing of a change must not keep the long pull from setting its mark, or the next pull would
  // fetch all chats again.
  expect(ann.app.getLastFetchGroup()).toBeTruthy();
  await vi.waitUntil(async () => (await chat())?.name === 'Coffee');
});

test('a list whose `groups` is null still deletes chats and moves the mark', async () => {
  // This takes in whatever is still to be pulled, so the next answer has only the removal to tell.
  await ann.app.fetchGroupList();
  const mark = ann.app.getLastFetchGroup();
  await removeAnn();
  await ann.app.fetchGroupList();
  expect(await chat()).toBeUndefined();
  expect(ann.app.getLastFetchGroup()).not.toBe(mark);
});

describe("a response with a lower number for the chat's newest message", () => {
  const badge = async () => ann.app.getBadgeCountOfGroup(await chat());

  test('takes away the badge of a message that was deleted', async () => {
    const stays = await say('Stays');
    await ann.app.sendSeenMessage(group_id, stays.message_id);
    // The server never gets this message. If 'Stays' has number 5, the device now has 6 as the
    // newest, and the next list says 5 again.
    await push('NewMessage', {
      ...stays,
      id: 'deleted',
      message_id: stays.message_id + 1,
      content: { message: 'Goes' },
    });
    expect(await badge()).toBe(1);
    await ann.app.fetchGroupList();
    expect([await badge(), await preview()]).toEqual([0, 'Stays']);
  });

  test('does not undo a message that arrived while it was in flight', async () => {
    await ann.app.sendSeenMessage(group_id, (await say('First')).message_id);
    const held = holdAnswer(ann.app.chatApi, 'fetchGroups');
    const late = ann.app.fetchGroupList();
    await held.isAnswered;
    // The held answer knows only 'First'. Its number is lower here because it is older, not
    // because something was deleted, so badge and preview have to stay.
    await push('NewMessage', await say('Second'));
    // Earlier calls are cleared, so the empty list below means that storing the late answer causes
    // no request for the chat's detail.
    const details = vi.spyOn(ann.app.chatApi, 'fetchGroupDetail').mockClear();
    held.release();
    await late;
    expect([await badge(), await preview(), details.mock.calls]).toEqual([1, 'Second', []]);
  });
});

describe('the chat list and the room show the last version of a message', () => {
  type Versions = Record<'sent' | 'edited' | 'recalled' | 'hidden' | 'shown', MessageRecord>;

  /** The first three are from the same second. */
  async function versions(): Promise<Versions> {
    // Only this version is on the server; the others are made up here and reach the device by push
    // alone.
    const sent = await say('Sent');
    const edited = { ...sent, is_edited: true, content: { message: 'Edited' } };
    const recalled = { ...edited, is_recalled: true, content: {} };
    // `Number` keeps the sum from joining strings. With 'Sent' at 100, the hidden version is at
    // 101 and the one shown again at 102, while edit and recall stay at 100.
    const hidden = { ...sent, is_hide: true, content: {}, updated_at: Number(sent.updated_at) + 1 };
    return { sent, edited, recalled, hidden, shown: { ...sent, updated_at: hidden.updated_at + 1 } };
  }

  // Within one second the time can't decide, so an edit wins over the sent message and a recall
  // over the edit, whatever comes last. Otherwise the later time wins: hiding at 101 doesn't undo
  // showing at 102. Undefined stands for a version without text.
  test.each<[string, (keyof Versions)[], string | undefined]>([
    ['the edit arrives before the message', ['edited', 'sent'], 'Edited'],
    ['the message is pushed again after its edit', ['sent', 'edited', 'sent'], 'Edited'],
    ['the edit is pushed again after the recall', ['sent', 'edited', 'recalled', 'edited'], undefined],
    ['it was hidden before it arrived', ['hidden', 'sent'], undefined],
    ['it is shown again, and the hiding is repeated', ['sent', 'hidden', 'shown', 'hidden'], 'Sent'],
  ])('%s', async (_, order, text) => {
    const all = await versions();
    for (const name of order) await push(name === 'sent' ? 'NewMessage' : 'UpdatedMessage', all[name]);
    // The preview and the room are compared together, since a version taken by only one of them
    // would leave the two in disagreement.
    expect([await preview(), (await messages()).at(-1)?.content.message]).toEqual([text, text]);
  });

  test('a list of chats from before the edit arrives after it', async () => {
    const { edited } = await versions();
    await push('UpdatedMessage', edited);
    // The server knows nothing of the edit and answers with 'Sent' from the same second, which
    // must not replace it.
    await ann.app.fetchGroupList();
    expect(await preview()).toBe('Edited');
  });

  test('only its number is pushed when it is recalled', async () => {
    const { sent } = await versions();
    await push('NewMessage', sent);
    const data = { group: { id: group_id }, message_id: sent.message_id };
    // The push has neither content nor time, so the recall must be applied to the stored message
    // with this number.
    await push('GroupNewHistoryNoLog', { action: 'GROUP_RECALL_MESSAGE', data });
    expect((await chat())?.latest_message.is_recalled).toBe(true);
  });

  test('it is pushed again after it was deleted', async () => {
    const stays = await say('Stays');
    const goes = { ...stays, id: 'goes', message_id: stays.message_id + 1, content: { message: 'Goes' } };
    await push('NewMessage', goes);
    await push('GroupDeletedMessages', { gid: group_id, deleted_message_ids: [goes.message_id] });
    await vi.waitUntil(async () => (await preview()) === 'Stays');
    await push('NewMessage', goes);
    // No message is left in the room because 'Stays' was never pushed to Ann and she hasn't
    // fetched the messages. It shows in the preview only.
    expect([await preview(), await messages()]).toEqual(['Stays', []]);
  });

  test('it is deleted while a response that previews it is in flight', async () => {
    await say('Stays');
    const goes = await say('Goes');
    const answer = holdAnswer(ann.app.chatApi, 'fetchGroupDetail');
    const fetching = ann.app.fetchGroupDetail(group_id);
    await answer.isAnswered;
    // The row is deleted behind the API, after the held answer was made. That answer still
    // previews 'Goes', while any later one finds 'Stays'.
    server.backend.db.run('DELETE FROM messages WHERE id = ?', goes.id);
    await push('GroupDeletedMessages', { gid: group_id, deleted_message_ids: [goes.message_id] });
    // The handler writes twice.
    await ann.written();
    answer.release();
    await fetching;
    // The late answer may need another request to correct the preview, so the test waits for the
    // result instead of reading it at once.
    await vi.waitUntil(async () => (await preview()) === 'Stays');
  });
});
