/*
 * Sends messages, photos, planner items and map posts from one client over a line that the tests
 * slow down or hold up, and checks what reaches the back-end, in which order and after how many
 * uploads. The client talks to the line's address and the line leads to the server, so each
 * request can be delayed on its way. `pass` moves bytes and clock forward together, and
 * `travelUntil` repeats that until something is so. Results are mostly read from the server's
 * database and request log, since a promise that settles on the client doesn't prove that anything
 * arrived.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startClient, type Client } from '@tests/helpers/client';
import { Line } from '@tests/helpers/line';
import { beQuiet } from '@tests/helpers/picnic';
import { taskForm, titlesByDay } from '@tests/helpers/planner';
import { startTestServer, type TestServer } from '@tests/helpers/server';

/* A phone in a train. Its clock is the test's, and goes on by a second whenever the line has carried a second's bytes. */

/** 50 kbit/s. */
const BYTES_PER_SECOND = 6250;
const DAY = '2090-03-01';

let server: TestServer<'Ann', 'Picnic'>;
let line: Line;
let ann: Client;

beforeEach(async () => {
  beQuiet();
  server = await startTestServer({ people: ['Ann'], groups: { Picnic: ['Ann'] }, plain: true });
  line = await new Line().open(server.url);
  ann = await startClient({ ...server, url: line.url }, server.people.Ann);
  await ann.rest();
  // The client has come to rest, so the requests of its start are forgotten here and `calls`
  // counts only what a test causes.
  server.backend.log.reset();
  // Faked only now, so the start above runs on real timers. `Date` stays real, and
  // `shouldAdvanceTime` lets the faked timers also go on with real time while a test merely waits.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true });
});
afterEach(async () => {
  await ann.stop();
  vi.useRealTimers();
  vi.restoreAllMocks();
  await line.close();
  await server.close();
});

/**
 * Counts requests that reached the server, including those whose answer got lost on the way back.
 */
const calls = (path: string) => server.backend.log.list().filter(call => call.path === path).length;
/**
 * The messages in the order of their last change, by their text. One with an empty or missing
 * text, such as a message of photos, is listed as "files".
 */
const texts = () =>
  server.backend.db
    .all<{ content: string }>('SELECT content FROM messages ORDER BY changed')
    .map(({ content }) => (JSON.parse(content) as { message?: string }).message || 'files');
const rows = () => ann.app.databaseChatStore.getMessage(server.groups.Picnic).fetch();
const write = (text: string) =>
  ann.app.submitMessage(ann.app.MessageModel.generateTextMessage(server.groups.Picnic, ann.person.uid, text));

async function pickPhotos(count: number, size: number) {
  // The number is padded with spaces to `size` characters, so each file is slightly larger than
  // `size` and no two of them are equal.
  const photo = (i: number) => `<svg xmlns="http://www.w3.org/2000/svg"><!-- ${String(i).padEnd(size)} --></svg>`;
  const keep = (i: number) => ann.app.files.keep(new Blob([photo(i)]), `${i}.svg`);
  return Promise.all(Array.from({ length: count }, (_, i) => keep(i)));
}
const messageWith = (photos: Awaited<ReturnType<typeof pickPhotos>>) =>
  ann.app.MessageModel.generateFileMessage(server.groups.Picnic, ann.person.uid, photos, false);

/** What the line carries in a second is read before the second is over, however slow this machine is. */
async function pass(seconds: number) {
  for (let i = 0; i < seconds; i += 1) {
    // The bytes go first and the clock second, so a timeout that is due within this second still
    // finds what the line could deliver in time. `pass(60)` carries up to 375,000 bytes.
    await line.pass(BYTES_PER_SECOND);
    await vi.advanceTimersByTimeAsync(1000);
  }
}

/** Lets time pass until this is so, and as long as the line has something to carry. */
async function travelUntil(isThere: () => boolean) {
  while (!isThere()) {
    // The clock isn't pushed on while the line is idle, or timeouts would run out only because
    // this machine is slow. If the line stays idle and the condition false, `waitUntil` throws, so
    // the loop can't go on forever.
    await vi.waitUntil(() => line.isBusy || isThere());
    await pass(1);
  }
}

test('a planner item whose answer is late stands there once, beside an older equal one', async () => {
  const save = () => ann.app.createOrKeepItem(taskForm('Walk', DAY), [], [], { id: ann.person.uid });
  await save();
  const { release } = line.hold('calendar/event/create');
  const saving = save();
  // The new item is listed while its answer is still held back, next to the equal one from before.
  await vi.waitUntil(async () => (await ann.app.fetchTasks()).length === 2);
  // Half a minute is enough for the save to end without its answer, which is released only
  // afterwards and must not add a third "Walk" or leave anything unsent.
  await pass(30);
  await saving;
  release();
  expect([await titlesByDay(ann), await ann.app.fetchUnsentTasks()]).toEqual([{ [DAY]: 'Walk,Walk' }, []]);
});

test.each([
  ['in one message', (photos: Awaited<ReturnType<typeof pickPhotos>>) => [photos]],
  ['in a message each', (photos: Awaited<ReturnType<typeof pickPhotos>>) => photos.map(photo => [photo])],
])('eight photos leave on a slow line, %s, and each goes up once', async (_, split) => {
  // Eight times 37,000 bytes are 296,000, which takes the line more than 47 seconds.
  const lists = split(await pickPhotos(8, 37_000));
  line.slowDown();
  let last: Promise<void> | undefined;
  // Each message is given the promise of the one before, and the first gets undefined. Nothing is
  // awaited here, because the promises need the time that `travelUntil` lets pass.
  for (const list of lists) last = ann.app.submitMessage(messageWith(list), { after: last });
  await travelUntil(() => texts().length === lists.length);
  expect(calls('upload')).toBe(8);
});

test('a large photo may take longer than the system takes to accept its bytes', async () => {
  // At 6250 bytes a second this photo needs at least 40 seconds.
  const [photo] = await pickPhotos(1, 250_000);
  line.slowDown();
  void ann.app.submitMessage(messageWith([photo!]));
  await travelUntil(() => texts().length === 1);
  expect(calls('upload')).toBe(1);
});

test('photos that have failed go up a minute later, without those that had arrived', async () => {
  const photos = await pickPhotos(3, 100);
  const first = line.hold('upload');
  const sending = ann.app.submitMessage(messageWith(photos));
  await first.isAnswered;
  // Switched on once the held upload has its answer, so the fault hits another one, and only once.
  server.turnOn({ name: 'lost_answer', path: 'upload', times: 1 });
  first.release();
  await sending;
  expect(await rows()).toMatchObject([{ state: 'FAILED' }]);
  await pass(60);
  await vi.waitUntil(() => texts().length === 1);
  // Three uploads, and one more for the photo whose answer was lost, make four.
  expect([calls('upload'), calls('Register')]).toEqual([4, 0]);
});

test.each([
  ['the message itself was lost', () => {}],
  ['the app was closed', () => ann.restart()],
])('photos that have arrived don’t go up again after %s', async (_, interrupt) => {
  const photos = await pickPhotos(3, 100);
  const { brokenFailure } = await import('@/core/network/failure');
  // Only the first attempt is rejected. The photos are up by then, so what follows has just the
  // message left to send.
  vi.spyOn(ann.app.chatApi, 'sendMessage').mockRejectedValueOnce(brokenFailure('timeout'));
  await ann.app.submitMessage(messageWith(photos));
  expect([calls('upload'), texts()]).toEqual([3, []]);
  await interrupt();
  await pass(60);
  await vi.waitUntil(() => texts().length === 1);
  expect(calls('upload')).toBe(3);
});

test('texts don’t wait for a video that is going up, nor do those that fail meanwhile', async () => {
  const [video] = await pickPhotos(1, 100);
  ann.goOffline();
  await ann.app.submitMessage(messageWith([video!]));
  await write('One');
  // While this upload is held, the video can't be finished, so "One" has to get past it.
  const { isAnswered, release } = line.hold('upload');
  ann.app.globalVariable.isInternetReachable = true;
  await ann.goOnline();
  await isAnswered;
  await vi.waitUntil(() => texts().includes('One'));

  ann.goOffline();
  await write('Two');
  ann.app.globalVariable.isInternetReachable = true;
  await ann.goOnline();
  await vi.waitUntil(() => texts().includes('Two'));
  release();
  await vi.waitUntil(() => texts().length === 3);
  // The video comes last although it was submitted first, and going online a second time hasn't
  // uploaded it again.
  expect([texts(), calls('upload')]).toEqual([['One', 'Two', 'files'], 1]);
});

test('a text that fails while an earlier one is sent again goes out after it', async () => {
  ann.goOffline();
  await write('One');
  // Holding this answer keeps the first round of sending unfinished while "Two" fails and the
  // client comes online once more.
  const { isAnswered, release } = line.hold('message/list');
  ann.app.globalVariable.isInternetReachable = true;
  await ann.goOnline();
  await isAnswered;
  ann.goOffline();
  await write('Two');
  ann.app.globalVariable.isInternetReachable = true;
  await ann.goOnline();
  release();
  await vi.waitUntil(() => texts().length === 2);
  expect(texts()).toEqual(['One', 'Two']);
});

test('texts don’t wait for a map post that is going up again', async () => {
  const [picture] = await pickPhotos(1, 100);
  ann.goOffline();
  await ann.app.sendMapPost({ content: 'Lake', imagesSelected: [picture!] });
  const { isAnswered, release } = line.hold('upload');
  ann.app.globalVariable.isInternetReachable = true;
  await ann.goOnline();
  await isAnswered;
  ann.goOffline();
  await write('One');
  ann.app.globalVariable.isInternetReachable = true;
  await ann.goOnline();
  await vi.waitUntil(() => texts().includes('One'));
  release();
  // Waits until the released post has left the pending ones, so that it isn't still on its way
  // when the client is stopped.
  await vi.waitUntil(() => Object.keys(ann.app.getMapStore().pendingMapPost).length === 0);
});

test('texts that were typed on a dead connection arrive in their order', async () => {
  line.slowDown();
  const [first] = ['One', 'Two', 'Three'].map(write);
  await vi.waitUntil(() => line.isBusy);
  // Only the clock moves here, without `line.pass`, so to the app the connection is dead and the
  // first text's attempt ends without an answer.
  await vi.advanceTimersByTimeAsync(30_000);
  await first;
  // Time for the line to notice that nobody waits for that request any more.
  await vi.advanceTimersByTimeAsync(5000);
  line.speedUp();
  await pass(60);
  await vi.waitUntil(() => texts().length === 3);
  expect(texts()).toEqual(['One', 'Two', 'Three']);
});
