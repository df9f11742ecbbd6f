import { beforeAll, expect, test, vi } from 'vitest';
import type { Client } from '@tests/helpers/client';
import { byClock } from '@tests/helpers/clocks';
import { holdAnswer, setUpPicnic } from '@tests/helpers/picnic';

const picnic = setUpPicnic({ plain: true });
let { server, ann, group } = picnic;
beforeAll(() => void ({ server, ann, group } = picnic));

const rowsOf = ({ app }: Client) => app.databaseChatStore.getMessage(group).fetch();
const written = (text: string) => ann.app.MessageModel.generateTextMessage(group, ann.person.uid, text);
const posted = (path = 'message/send') => server.backend.log.list().filter(call => call.path === path).length;
const onServer = () => server.backend.db.all<{ content: string; is_recalled: number }>('SELECT * FROM messages');
const textsOnServer = () => onServer().map(({ content }) => JSON.parse(content).message as string);

/** Pictures in the app's own files; a name of nothing stands for one that is gone. */
async function pictures(...names: string[]) {
  const { files } = ann.app;
  return Promise.all(
    names.map(async name => {
      const kept = name && (await files.keep(new Blob(['<svg xmlns="http://www.w3.org/2000/svg"/>']), name));
      return kept ? { uri: kept.uri, name } : { uri: 'file:///gone.svg', name: 'gone.svg' };
    }),
  );
}
const withPictures = async (...names: string[]) =>
  ann.app.MessageModel.generateFileMessage(group, ann.person.uid, await pictures(...names), false);

test('a message stands in the chat at once, and gives way to the one that the server keeps', async () => {
  const message = written('Hello');
  const onSuccess = vi.fn(() => {
    throw new Error('a screen that is gone');
  });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { isAnswered, release } = holdAnswer(ann.app.chatApi, 'sendMessage');
  ann.app.connection.default.disconnect();
  const sending = ann.app.submitMessage(message, { onSuccess });
  await isAnswered;
  expect(await rowsOf(ann)).toMatchObject([{ id: message.id, message_id: 0, state: 'SENDING' }]);
  release();
  await sending;
  expect(onSuccess).toHaveBeenCalledExactlyOnceWith(true);
  const rows = await rowsOf(ann);
  expect(rows).toMatchObject([{ content: { message: 'Hello' }, state: null }]);
  expect(rows[0]!.message_id).toBeGreaterThan(0);
  expect(rows[0]!.id).not.toBe(message.id);
  await ann.goOnline();
});

test('what was written offline waits, marked, and goes out in the order in which it was written', async () => {
  ann.goOffline();
  const callbacks = { onSuccess: vi.fn(), onFailure: vi.fn() };
  for (const text of ['One', 'Two', 'Three']) await ann.app.submitMessage(written(text), callbacks);
  expect((await rowsOf(ann)).map(({ state }) => state)).toEqual(['FAILED', 'FAILED', 'FAILED']);
  expect(callbacks.onSuccess.mock.calls.length + callbacks.onFailure.mock.calls.length).toBe(0);
  await ann.goOnline();
  await vi.waitUntil(async () => (await rowsOf(ann)).every(({ message_id }) => message_id > 0));
  expect(textsOnServer().slice(-3)).toEqual(['One', 'Two', 'Three']);
});

test('texts that are typed quickly keep their order, though the first answer is slow', async () => {
  server.turnOn({ name: 'slow_answer', value: 50, path: 'message/send', times: 1 });
  const texts = Array.from({ length: 8 }, (_, i) => `Quick ${i}`);
  await Promise.all(texts.map(text => ann.app.submitMessage(written(text))));
  expect(textsOnServer().slice(-8)).toEqual(texts);
});

test('one picture that does not go up keeps the whole message back, with its own pictures', async () => {
  const message = await withPictures('a.svg', '', 'c.svg');
  await ann.app.submitMessage(message);
  expect(posted()).toBe(0);
  const [row] = await rowsOf(ann);
  expect(row).toMatchObject({ id: message.id, state: 'FAILED' });
  expect(row!.content.files!.map(({ url }) => url.slice(0, 7))).toEqual(['file://', 'file://', 'file://']);
});

test('pictures go up first, and nothing goes out that only this device has to know', async () => {
  await ann.app.submitMessage(await withPictures('a b.svg', 'c & d.svg'));
  const content = JSON.parse(onServer().at(-1)!.content);
  expect(content.files).toMatchObject([{ origin_name: 'a b.svg' }, { origin_name: 'c & d.svg' }]);
  expect(JSON.stringify(content)).not.toMatch(/file:|localPath|null/);
});

test('of several failed messages, those that are taken back go, even while they are sent again', async () => {
  ann.goOffline();
  const [first, second, third] = [written('Keep'), written('Drop'), written('Drop too')];
  for (const message of [first, second, third]) await ann.app.submitMessage(message);
  await ann.app.recallMessage(group, 0);
  await ann.app.recallMessage(group, second.id);
  const failed = (await rowsOf(ann)).find(({ id }) => id === third.id)!;
  await Promise.all([ann.app.recallMessage(group, third.id), ann.app.submitMessage(failed)]);
  expect((await rowsOf(ann)).map(({ id }) => id)).toEqual([first.id]);
  await ann.goOnline();
  await vi.waitUntil(() => textsOnServer().includes('Keep'));
  await ann.rest();
  expect(textsOnServer().join()).not.toContain('Drop');
});

test.each([
  ['while it is on its way', { isOnItsWay: true, isLost: false }],
  ['after the answer got lost', { isOnItsWay: false, isLost: true }],
  ['by its old name, just after it has arrived', { isOnItsWay: false, isLost: false }],
])('taken back %s, it is taken back for everybody', async (when, { isOnItsWay, isLost }) => {
  if (isLost) server.turnOn({ name: 'lost_answer', path: 'message/send', times: 1 });
  const [message, onDone] = [written(`Oops, ${when}`), vi.fn()];
  ann.app.connection.default.disconnect();
  const { isAnswered, release } = holdAnswer(ann.app.chatApi, 'sendMessage');
  if (!isOnItsWay) release();
  const sending = ann.app.submitMessage(message);
  await (isOnItsWay ? isAnswered : sending);
  const recalling = ann.app.recallMessage(group, message.id, onDone);
  await vi.waitUntil(async () => (await rowsOf(ann)).every(({ id }) => id !== message.id));
  release();
  await recalling;
  expect(onDone).toHaveBeenCalledOnce();
  expect(onServer().at(-1)).toMatchObject({ is_recalled: 1 });
  const shown = (await rowsOf(ann)).filter(({ is_recalled }) => !is_recalled);
  expect(shown.map(({ content }) => content.message)).not.toContain(`Oops, ${when}`);
  await ann.goOnline();
});

test('of two quick reactions the later one counts, whichever answer comes first', async () => {
  await ann.app.submitMessage(written('Funny'));
  const [{ message_id } = { message_id: 0 }] = await rowsOf(ann);
  server.turnOn({ name: 'slow_answer', value: 50, path: 'message/react', times: 1 });
  const first = ann.app.reactMessage(group, message_id, '😆');
  await vi.waitUntil(() => posted('message/react') === 1);
  await Promise.all([
    first,
    ann.app.reactMessage(group, message_id, '👍'),
    ann.app.reactMessage(group, message_id, '👍'),
  ]);
  const { uid } = ann.person;
  const [row] = await rowsOf(ann);
  expect(row!.reactions).toEqual({ reactions: { '😆': [uid], '👍': [uid] }, last_react: { [uid]: '👍' } });
});

test.each([
  ['recalled', { is_recalled: true }, (number: number) => ann.app.recallMessage(group, number)],
  ['hidden', { is_hide: true }, (number: number) => ann.app.toggleHideMessage(group, number, true)],
  [
    'reacted to',
    { reactions: { reactions: { '👍': [expect.any(String)] } } },
    (number: number) => ann.app.reactMessage(group, number, '👍'),
  ],
])('a message is %s here whatever the response holds', async (_, change, act) => {
  ann.app.connection.default.disconnect();
  await ann.app.submitMessage(written('Changed'));
  const [{ id, message_id } = { id: '', message_id: 0 }] = await rowsOf(ann);
  await act(message_id);
  expect(await rowsOf(ann)).toMatchObject([{ id, content: { message: 'Changed' }, ...change }]);
  await ann.goOnline();
});

test.each([
  ['recalled', (number: number) => ann.app.recallMessage(group, number)],
  ['hidden', (number: number) => ann.app.toggleHideMessage(group, number, true)],
])('a message that can’t be %s without a connection stays, and the person is told', async (_, act) => {
  await ann.app.submitMessage(written('For somebody else'));
  const before = await rowsOf(ann);
  const told = vi.fn();
  ann.app.toastRef.current = { show: told, hide() {} };
  ann.goOffline();
  await act(before[0]!.message_id);
  expect(told).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ type: 'error', title: expect.any(String) }));
  expect(await rowsOf(ann)).toEqual(before);
  ann.app.toastRef.current = null;
});

test('a message is hidden here too if an earlier change arrives just before the response', async () => {
  ann.app.connection.default.disconnect();
  await ann.app.submitMessage(written('Hidden'));
  const [row] = await rowsOf(ann);
  await ann.app.chatApi.reactMessage({ group_id: group, message_id: row!.message_id, reaction_type: '👍' });
  const earlier = await ann.app.chatApi.fetchMessages({ group_id: group });
  const { isAnswered, release } = holdAnswer(ann.app.chatApi, 'toggleHideMessage');
  const hiding = ann.app.toggleHideMessage(group, row!.message_id, true);
  await isAnswered;
  await ann.app.databaseChatStore.createOrUpdateMessages(earlier.messages);
  release();
  await hiding;
  expect(await ann.app.databaseChatStore.getMessageById(row!.id)).toMatchObject({ is_hide: true });
  await ann.goOnline();
});

test('a sent message stays, even if its chat is not stored yet', async () => {
  ann.app.connection.default.disconnect();
  await ann.app.databaseChatStore.deleteGroups([group]);
  await ann.app.submitMessage(written('A note'));
  expect(await rowsOf(ann)).toMatchObject([{ content: { message: 'A note' }, state: null }]);
  await ann.app.fetchGroupDetail(group);
  await ann.goOnline();
});

test('setting the clock back does not reorder what waits to be sent', async () => {
  ann.goOffline();
  for (const [hours, text] of ['First', 'Second', 'Third'].entries()) {
    await byClock(-hours * 3_600_000, () => ann.app.submitMessage(written(text)));
  }
  await ann.goOnline();
  await vi.waitUntil(() => posted() === 3);
  await ann.rest();
  expect(textsOnServer().slice(-3)).toEqual(['First', 'Second', 'Third']);
});

test('an edit keeps the pictures that stand there, and is not sent when a new one does not go up', async () => {
  await ann.app.submitMessage(await withPictures('old.svg'));
  const [message] = await rowsOf(ann);
  const [kept] = message!.content.files!;
  const [fresh, gone] = await pictures('new.svg', '');
  const edit = (picture: object) =>
    ann.app.editMessage({
      group_id: group,
      message_id: message!.message_id,
      content: { files: [{ ...picture, url: Object(picture).uri }, kept!] },
    });

  const told = vi.fn();
  ann.app.toastRef.current = { show: told, hide() {} };
  expect(await edit(gone!)).toBe(false);
  expect(posted('message/update')).toBe(0);
  ann.goOffline();
  expect(await edit(kept!)).toBe(false);
  await ann.goOnline();
  expect(told, 'the caller tells').not.toHaveBeenCalled();

  await edit(fresh!);
  const [edited] = await rowsOf(ann);
  expect(edited!.content.files!.map(({ origin_name }) => origin_name)).toEqual(['new.svg', 'old.svg']);
  ann.app.toastRef.current = null;
});

async function schedule(text: string) {
  const later = new Date(Date.now() + 3_600_000);
  await ann.app.submitMessage(
    ann.app.MessageModel.generateTextMessage(group, ann.person.uid, text, undefined, [], later),
  );
  return (await rowsOf(ann)).find(({ content }) => content.message === text)!;
}

test.each<[string, (id: string) => Promise<void>, object]>([
  ['“Send now” is pressed again', id => ann.app.sendScheduleNow(group, id), { is_recalled: 0 }],
  ['it is deleted', id => ann.app.recallMessage(group, id), { is_recalled: 1 }],
])('the next scheduled message is left alone when %s for one whose answer was lost', async (name, press, left) => {
  const first = await schedule(`Tea: ${name}`);
  ann.app.connection.default.disconnect();
  server.turnOn({ name: 'lost_answer', path: 'message/send-schedule-now', times: 1 });
  await ann.app.sendScheduleNow(group, first.id);
  await schedule(`Milk: ${name}`);
  await press(first.id);
  const rowOf = (text: string) =>
    server.backend.db.one(`SELECT * FROM messages WHERE json_extract(content, '$.message') = ?`, `${text}: ${name}`);
  expect(rowOf('Milk')).toMatchObject({ message_id: first.message_id, is_recalled: 0 });
  expect(rowOf('Tea')).toMatchObject(left);
  await ann.goOnline();
});

test('an edit of a scheduled message that has gone out changes neither it nor the next one that gets its number', async () => {
  const edit = ({ id, message_id }: { id: string; message_id: number }, message: string) =>
    ann.app.editMessage({ id, group_id: group, message_id, content: { message } });

  const first = await schedule('Bring tea');
  expect(await edit(first, 'Bring green tea')).toBe(true);
  await ann.app.chatApi.sendScheduleNow({ group_id: group, message_id: first.message_id });
  const second = await schedule('Bring milk');
  expect(second.message_id).toBe(first.message_id);

  expect(await edit(first, 'Bring black tea')).toBe(false);
  expect(textsOnServer().slice(-2).sort()).toEqual(['Bring green tea', 'Bring milk']);
  expect(await edit(second, 'Bring oat milk')).toBe(true);
});

test('a message whose pictures are still going up is not sent by the next person', async () => {
  const { isAnswered, release } = holdAnswer(ann.app.uploadApi, 'uploadFiles');
  const sending = ann.app.submitMessage(await withPictures('private.svg'));
  await isAnswered;
  await ann.signIn(server.people.Bo);
  release();
  await sending;
  expect(posted()).toBe(0);
  expect(await rowsOf(ann)).toEqual([]);
  await ann.signIn(server.people.Ann);
});

test('a failed message that is tried again just as the next person signs in does not become theirs', async () => {
  ann.goOffline();
  await ann.app.submitMessage(written('Private'));
  const [failed] = await rowsOf(ann);
  await Promise.all([ann.app.submitMessage(failed!), ann.signIn(server.people.Bo)]);
  await ann.rest();
  expect(await rowsOf(ann)).toEqual([]);
  expect(textsOnServer()).not.toContain('Private');
  await ann.signIn(server.people.Ann);
});
