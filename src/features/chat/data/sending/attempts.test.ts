/*
 * Checks that a message reaches the server exactly as often as it was written, even if requests or
 * responses get lost on the way. A typical test arranges a loss, submits a message, reconnects so
 * that the app resends what is unconfirmed, and then counts the copies in the server's database
 * and in the app's. The tests share one server, one group and Ann's two devices, and keep apart by
 * their texts. The hard cases are those where an equal message exists that isn't a copy of the
 * lost one.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { addGroup, addMember, changeMember, touchGroup } from '@server/features/chats';
import { addPerson } from '@server/features/newPerson';
import { startClient, type Client } from '@tests/helpers/client';
import { holdAnswer, setUpPicnic } from '@tests/helpers/picnic';

/* Against a back-end that stores every request it gets, and never says which temporary row a message came from. */

const picnic = setUpPicnic({ plain: true });
/**
 * Assigned again in `beforeAll`, before the tests run. Defaults such as `client = ann` are
 * evaluated at each call, so the helpers below see the new values.
 */
let { server, ann, group } = picnic;
let annsTablet: Client;
beforeAll(async () => {
  ({ server, ann, group } = picnic);
  // A clock that is 3,600,000 ms, or one hour, behind. A test below relies on it.
  annsTablet = await startClient(server, ann.person, { clockAhead: -3_600_000 });
});
afterAll(() => annsTablet.stop());

/** Each test writes its own text, and begins without a socket: no push tells Ann what has arrived. */
let text = '';
beforeEach(({ task }) => {
  // In a table of cases the name includes the case's own words, so rows have different texts too.
  // Two tests with the same name would count each other's messages.
  text = task.name;
  ann.app.connection.default.disconnect();
});

const TOMORROW = new Date(Date.now() + 86_400_000);

const written = (scheduleAt?: Date, client = ann, groupId = group) =>
  client.run(app => app.MessageModel.generateTextMessage(groupId, ann.person.uid, text, null, [], scheduleAt));
const rows = (client = ann) => client.app.databaseChatStore.getMessage(group).fetch();
const rowsWithText = async (client = ann) => (await rows(client)).filter(({ content }) => content.message === text);
/**
 * The number 0 marks a message that the server hasn't confirmed. Sent messages have positive
 * numbers and scheduled ones negative numbers.
 */
const unsent = async (client = ann) => (await rows(client)).filter(({ message_id }) => message_id === 0);
/**
 * Counts copies from all senders and in all chats, including recalled ones. The expected numbers
 * below therefore include what the tablet or another member sent.
 */
const onServer = () =>
  server.backend.db.all<{ message_id: number; is_recalled: number }>(
    `SELECT message_id, is_recalled FROM messages WHERE json_extract(content, '$.message') = ? ORDER BY rowid`,
    text,
  );

/**
 * The server handles the request, but its response doesn't arrive. This holds for one request on
 * the path, so a test arranges it right before the call that it is meant for.
 */
const loseResponse = (path = 'message/send') => server.turnOn({ name: 'lost_answer', path, times: 1 });
/**
 * Here the server gets nothing, so no copy exists. Ann's next send fails, and the one after it
 * goes through again.
 */
const loseRequest = () => vi.spyOn(ann.app.chatApi, 'sendMessage').mockRejectedValueOnce(new Error('timeout'));
const succeed = () => {};
/** The server stores the message, and then reports an error of its own. */
function failAfterStoring() {
  // Taken before the spy replaces it, so that the mock can call the real method. Its first call
  // stores the message; its second one is refused with a 500, and that is the failure the app
  // sees.
  const { sendMessage } = ann.app.chatApi;
  vi.spyOn(ann.app.chatApi, 'sendMessage').mockImplementationOnce(async record => {
    await sendMessage(record);
    server.turnOn({ name: 'refused', value: 500, path: 'message/send', times: 1 });
    return sendMessage(record);
  });
}
/**
 * Reads the row again, because the first attempt has changed what is stored. The row must still
 * exist.
 */
const retry = async ({ id }: { id: string }) =>
  ann.app.submitMessage((await ann.app.databaseChatStore.getMessageById(id))!);

/** Resends run after each registration. */
async function reconnect(client = ann) {
  await client.rest();
  client.goOffline();
  await client.goOnline();
  // Fails the test by a timeout if a message of the group stays unconfirmed. It looks at `group`
  // alone, so tests in other chats call `retry` instead.
  await vi.waitUntil(async () => (await unsent(client)).length === 0);
  await client.rest();
}

test.each([
  ['its response is lost', [loseResponse]],
  ['its request is lost', [loseRequest]],
  ['the server fails after storing it', [failAfterStoring]],
  ['both responses are lost', [loseResponse, loseResponse]],
  ['both requests are lost', [loseRequest, loseRequest]],
  ['the first request is lost', [loseRequest, succeed]],
  ['the first response is lost', [loseResponse, succeed]],
  ['the second request is lost', [succeed, loseRequest]],
  ['the first response and the second request are lost', [loseResponse, loseRequest]],
  ['the first request and the second response are lost', [loseRequest, loseResponse]],
])('equal messages arrive as often as they were written when %s', async (_, fates) => {
  // One message is written per fate. With a lost response and then a lost request, the server
  // holds one copy before the reconnect and must hold two after it: the first message is
  // recognised, the second resent. Looking merely for an equal text would drop the second.
  for (const fate of fates) {
    fate();
    await ann.app.submitMessage(written());
  }
  await reconnect();
  expect(onServer()).toHaveLength(fates.length);
  expect(await rowsWithText()).toHaveLength(fates.length);
});

test('of three equal messages typed at once, the one whose request is lost is the one that is resent', async () => {
  await ann.goOnline();
  await ann.rest();
  loseRequest();
  const messages = [written(), written(), written()];
  await Promise.all(messages.map(message => ann.app.submitMessage(message)));
  // The loss hits the first send, so this also shows that the messages go out in the order in
  // which they were submitted. The array must match in length too: the other two are confirmed.
  expect(await unsent()).toMatchObject([{ id: messages[0]!.id, state: 'FAILED' }]);
  await reconnect();
  expect(onServer()).toHaveLength(3);
});

test('a lost response marks the message, and taps on "retry" during the resend post nothing', async () => {
  loseResponse();
  const onFailure = vi.fn();
  await ann.app.submitMessage(written(), { onFailure });
  expect(onFailure).toHaveBeenCalledOnce();
  const [failed] = await unsent();
  expect(failed).toMatchObject({ state: 'FAILED' });
  await Promise.all([ann.app.submitMessage(failed!), ann.app.submitMessage(failed!), reconnect()]);
  // This object was read before the resend and still says that the message failed. Submitting it
  // must not post again, although the stored row has been confirmed since.
  await ann.app.submitMessage(failed!);
  expect(onServer()).toHaveLength(1);
});

test.each([
  ['arrives', succeed],
  ['is lost', loseResponse],
])('a message whose push comes first is shown once and counts as sent, if the response %s', async (_, fate) => {
  // Undoes the disconnect in `beforeEach`, since this test needs the push.
  await ann.goOnline();
  await ann.rest();
  fate();
  const callbacks = { onSuccess: vi.fn(), onFailure: vi.fn() };
  // Holds the response back until `release`, so that the push is certain to come first. The push
  // must fill in the temporary row and not add a second one.
  const { release } = holdAnswer(ann.app.chatApi, 'sendMessage');
  const sending = ann.app.submitMessage(written(), callbacks);
  await vi.waitUntil(async () => (await rowsWithText()).some(({ message_id }) => message_id > 0));
  expect(await rowsWithText()).toHaveLength(1);
  release();
  await sending;
  expect(await rowsWithText()).toMatchObject([{ state: null }]);
  // The push proves that the message was stored, so a lost response after it is no failure.
  expect([callbacks.onSuccess.mock.calls.length, callbacks.onFailure.mock.calls.length]).toEqual([1, 0]);
});

test('the app ends while one message waits for its response and an equal one for its turn', async () => {
  // The response is never released, so the submissions below can't be awaited. When the app ends,
  // the server has the first message but not the second, and both look unconfirmed.
  const { isAnswered } = holdAnswer(ann.app.chatApi, 'sendMessage');
  for (const message of [written(), written()]) void ann.app.submitMessage(message);
  await isAnswered;
  await ann.written();
  await ann.restart();
  await reconnect();
  expect(onServer()).toHaveLength(2);
});

test('a device whose clock is an hour behind tells an earlier equal message from its own', async () => {
  await ann.app.submitMessage(written());
  // The tablet must know the earlier message before it writes its own. If it is 12:00, the tablet
  // dates its message 11:00, so by the clock the earlier message would look like the later one,
  // and thus like a copy.
  await vi.waitUntil(async () => (await rowsWithText(annsTablet)).length === 1);
  annsTablet.app.connection.default.disconnect();
  // `loseRequest` affects Ann's first device only, so the tablet needs a spy of its own.
  vi.spyOn(annsTablet.app.chatApi, 'sendMessage').mockRejectedValueOnce(new Error('timeout'));
  await annsTablet.run(app => app.submitMessage(written(undefined, annsTablet)));
  await reconnect(annsTablet);
  expect(onServer()).toHaveLength(2);
});

test('an equal message from the other device does not stand in for one that was written offline', async () => {
  ann.goOffline();
  await ann.app.submitMessage(written());
  await annsTablet.app.submitMessage(written());
  // Lets the app attempt a request while its socket stays away. `goOnline` would start a resend by
  // itself, before the loss is arranged.
  ann.app.globalVariable.isInternetReachable = true;
  loseRequest();
  await ann.app.submitMessage((await unsent())[0]!);
  await reconnect();
  expect(onServer()).toHaveLength(2);
});

test('an equal message from the other device does not stand in for one that was refused', async () => {
  await ann.goOnline();
  await ann.rest();
  server.turnOn({ name: 'refused', value: 403, path: 'message/send', times: 1 });
  const { isAnswered, release } = holdAnswer(ann.app.chatApi, 'sendMessage');
  const sending = ann.app.submitMessage(written());
  // The refusal applies to one request on the server, whoever sends it. It must have hit Ann's
  // message before the tablet sends, or it would hit the tablet's.
  await isAnswered;
  await annsTablet.app.submitMessage(written());
  await vi.waitUntil(async () => (await rowsWithText()).some(({ message_id }) => message_id > 0));
  release();
  await sending;
  // The tablet's push arrived while Ann's message was waiting, and must not have confirmed her
  // row.
  expect(await unsent()).toMatchObject([{ state: 'FAILED' }]);
  await reconnect();
  expect(onServer()).toHaveLength(2);
});

// The other message is given as a function because the table is built before `beforeEach` sets the
// text.
test.each([
  ['sent now, for one that is scheduled', TOMORROW, () => written()],
  ['scheduled for another day', TOMORROW, () => written(new Date(TOMORROW.getTime() + 86_400_000))],
  ['of another type', undefined, () => ({ ...written(), type: 'EXTEND_MESSAGE' })],
])('the same text does not stand in for a lost request if it is %s', async (_, scheduleAt, other) => {
  loseRequest();
  await ann.app.submitMessage(written(scheduleAt));
  await annsTablet.app.submitMessage(other());
  await reconnect();
  expect(onServer()).toHaveLength(2);
});

test('an earlier equal message is told apart by the chat list, even while an older message is unconfirmed', async () => {
  loseRequest();
  await ann.app.submitMessage(ann.app.MessageModel.generateTextMessage(group, ann.person.uid, 'Older'));
  await annsTablet.app.submitMessage(written());
  // Without a socket, this is how Ann's app learns of the tablet's message before she writes the
  // equal one. The text "Older" isn't counted at the end, but `reconnect` waits for that message
  // too.
  await ann.app.fetchGroupList();
  loseRequest();
  await ann.app.submitMessage(written());
  await reconnect();
  expect(onServer()).toHaveLength(2);
});

test("another member's equal message does not stand in for one whose request was lost", async () => {
  loseRequest();
  await ann.app.submitMessage(written());
  const bo = await startClient(server, server.people.Bo);
  await bo.app.submitMessage(bo.app.MessageModel.generateTextMessage(group, bo.person.uid, text));
  await bo.stop();
  await reconnect();
  expect(onServer()).toHaveLength(2);
});

// Arranged after the first send, so it hits the search that the retry makes. It applies once, so
// the search after the reconnect succeeds and finds the copy.
test.each([
  ['gets no response', () => loseResponse('message/list')],
  ['is refused', () => server.turnOn({ name: 'refused', value: 403, path: 'message/list', times: 1 })],
])('nothing is resent while the search for its copy %s', async (_, fate) => {
  loseResponse();
  await ann.app.submitMessage(written());
  fate();
  await ann.app.submitMessage((await unsent())[0]!);
  expect(await unsent()).toMatchObject([{ state: 'FAILED' }]);
  await reconnect();
  expect(onServer()).toHaveLength(1);
});

test.each([404, 400, 403])('the first message to a person is resent if the chat is refused with %d', async code => {
  const name = `Stranger ${code}`;
  const uid = addPerson(server.backend.db, { name, phone: `821055550${code}`, salt: '', password: '' });
  loseRequest();
  // The chat between two people is named by their sorted ids. Each code gets a new person, so the
  // server has no such chat yet, and a refused search means that there can't be a copy.
  const message = written(undefined, ann, [ann.person.uid, uid].sort().join('&'));
  await ann.app.submitMessage(message);
  server.turnOn({ name: 'refused', value: code, path: 'message/list' });
  await retry(message);
  expect(onServer()).toHaveLength(1);
});

test('a copy is recognised under a profile that the person chose on another device', async () => {
  const { backend } = server;
  const { uid } = ann.person;
  const plaza = backend.write(() => {
    const id = addGroup(backend, { group_type: 'OPEN_CHAT', name: 'Plaza' });
    addMember(backend, id, uid, { role: 'OWNER' });
    return id;
  });
  // The tablet too, which would otherwise ask for the chat when its first message comes.
  await Promise.all([ann, annsTablet].map(({ app }) => app.fetchGroupList()));
  backend.db.put('anonymous_profiles', { id: 'masked', person_id: uid, name: 'Masked', avatar: '' });
  // Changed after both devices fetched the chat, so Ann's app still writes under her own id while
  // the server stores the message under `masked`.
  backend.write(() => changeMember(backend, plaza, uid, { profile_id: 'masked' }));
  loseResponse();
  const message = written(undefined, ann, plaza);
  await ann.app.submitMessage(message);
  // The first retry can't learn of the new profile and so must not post. The second one can, and
  // recognises the copy.
  loseResponse('group/detail');
  await retry(message);
  await retry(message);
  expect(onServer()).toHaveLength(1);
  expect(await ann.app.databaseChatStore.getMessage(plaza).fetch()).toMatchObject([{ creator_id: 'masked' }]);
});

test.each([
  ['its response is lost', [loseResponse]],
  ['its request is lost after an equal one has arrived', [succeed, loseRequest]],
])('a scheduled message is scheduled once when %s', async (_, fates) => {
  for (const fate of fates) {
    fate();
    await ann.app.submitMessage(written(TOMORROW));
  }
  await reconnect();
  // The server keeps scheduled messages under negative numbers. The tests in this table expect one
  // for each message written, so a second equal one must not be mistaken for the first.
  expect(onServer().filter(({ message_id }) => message_id < 0)).toHaveLength(fates.length);
});

test('a message that waits for the group’s hours is sent once when its response is lost', async () => {
  // Hours and minutes in UTC, which `tz: 0` matches. At 10:30 the group opens from 12:30 to 14:30,
  // so a message written now has to wait.
  const [start_time, end_time] = [2, 4].map(hours => new Date(Date.now() + hours * 3_600_000).toJSON().slice(11, 16));
  const settings = { has_check_working_time: true, working_times: [{ start_time, end_time, tz: 0 }] };
  const setHours = async (change: object) => {
    server.backend.write(() => touchGroup(server.backend, group, { settings: JSON.stringify(change) }));
    await ann.app.fetchGroupList();
  };
  await setHours(settings);
  loseResponse();
  await ann.app.submitMessage(written());
  await reconnect();
  // Later tests share the group, and their messages would have to wait as well.
  await setHours({});
  expect(onServer()).toMatchObject([{ message_id: expect.any(Number) }]);
  // The message was written without a date, so this one comes from the group's hours.
  expect(await rowsWithText()).toMatchObject([{ schedule_at: expect.any(Date) }]);
});

test('a picture whose response is lost is recognised by its uploaded file, and not uploaded again', async () => {
  const { uri } = await ann.app.files.keep(new Blob(['<svg xmlns="http://www.w3.org/2000/svg"/>']), 'a.svg');
  const upload = vi.spyOn(ann.app.uploadApi, 'uploadFiles');
  loseResponse();
  await ann.app.submitMessage(
    ann.app.MessageModel.generateFileMessage(group, ann.person.uid, [{ uri, name: 'a.svg' }], false),
  );
  await reconnect();
  // A picture has no text to search for, so all media messages are counted. No other test here
  // sends one.
  expect(server.backend.db.all(`SELECT 1 FROM messages WHERE type = 'MEDIA'`)).toHaveLength(1);
  expect(upload).toHaveBeenCalledOnce();
});

test.each([
  ['response', loseResponse, [{ is_recalled: 1 }, { is_recalled: 0 }]],
  ['request', loseRequest, [{ is_recalled: 0 }]],
])('deleting a message whose %s was lost and typing it again leaves the new one', async (_, fate, expected) => {
  fate();
  const [message, onDone] = [written(), vi.fn()];
  await ann.app.submitMessage(message);
  // The recall first asks the server whether it has the message. Holding that response leaves time
  // to type the same text again while the recall is under way.
  const { isAnswered, release } = holdAnswer(ann.app.chatApi, 'fetchMessages');
  const recalling = ann.app.recallMessage(group, message.id, onDone);
  await isAnswered;
  // The row disappears at once, before the server has answered.
  expect(await unsent()).toEqual([]);
  await ann.app.submitMessage(written());
  release();
  await recalling;
  expect(onDone).toHaveBeenCalledOnce();
  // Oldest first. After a lost response, the stored copy is recalled and the new message stays.
  // After a lost request there is nothing to recall, and the new message must not be taken for the
  // old one.
  expect(onServer()).toMatchObject(expected);
});

test('a recall that cannot find out whether the server has the message does not claim success', async () => {
  loseResponse();
  const [message, onDone] = [written(), vi.fn()];
  await ann.app.submitMessage(message);
  // The search for the copy gets no response either, so the message may still be visible to others
  // and `onDone` must not be called.
  loseResponse('message/list');
  await ann.app.recallMessage(group, message.id, onDone);
  expect(onDone).not.toHaveBeenCalled();
});
