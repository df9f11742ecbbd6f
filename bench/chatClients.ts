/*
 * Times the messenger's client against a real test server, and beside it the same work done by a
 * device that only speaks the protocol. The tests share one server and Ann's client, which are
 * started once and closed at the end, so messages and chats stored by one test are still there in
 * the next. They cover a message on its way, catching up on missed ones, opening a chat and the
 * memory left after visits. The figures are printed as lines of JSON and have no limits.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { MessageRecord } from '@/core/network/answers/messages';
import { addMessage } from '@server/features/chats';
import { startSession } from '@server/kernel/sessions';
import { Device } from '@server/tests/device';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer, type TestPerson } from '@tests/helpers/server';
import { inBatches, percentile, timed } from './databaseMessages';

const round = (value: number) => Math.round(value * 1000) / 1000;

/** The console is the app's, and is kept quiet here. */
const print = (figure: object) => process.stdout.write(`${JSON.stringify(figure)}\n`);

/** What it took, beside the same done without an app. */
const report = (name: string, ms: number, yardstick: number) =>
  print({ name, ms: round(ms), yardstick: round(yardstick), ratio: round(ms / yardstick) });
const median = (times: readonly number[]) => percentile(times, 0.5);
const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

const start = () =>
  startTestServer({
    people: ['Ann', 'Bo', 'Cho', 'Dan'],
    groups: { Picnic: ['Ann', 'Bo'], Plain: ['Cho', 'Dan'] },
  });
let server: Awaited<ReturnType<typeof start>>;
let ann: Client;

beforeAll(async () => {
  beQuiet();
  server = await start();
  ann = await startClient(server, server.people.Ann);
});
afterAll(async () => {
  await ann.stop();
  await server.close();
});

/** Speaks the protocol, and nothing more. */
async function plainDevice({ uid }: TestPerson): Promise<Device> {
  // The session is written straight into the server's database, so no login is needed and none is
  // measured.
  const device = new Device(server);
  return device.accept(startSession(server.backend.db, uid, 'normal', { id: device.id, name: 'Plain' }));
}

/** What the room shows, as its screen follows it. */
const follow = ({ app }: Client, groupId: string, onMessages: (texts: (string | undefined)[]) => void) =>
  app
    .withCreators(app.queryMessageWindow({ groupId }, 50).observe())
    .subscribe(messages => onMessages(messages.map(({ content }) => content.message ?? undefined)));

test('a message on its way', async () => {
  const bo = await startClient(server, server.people.Bo);
  const [cho, dan] = [await plainDevice(server.people.Cho), await plainDevice(server.people.Dan)];
  await dan.listen();
  const { Picnic, Plain } = server.groups;
  // Both receivers call whatever this variable holds at that moment, and `road()` puts in a new
  // function for each message. Until then it does nothing, as the room may report its messages
  // before the first is sent.
  let arrived: (newest: string | undefined) => void = () => {};
  const room = follow(bo, Picnic, texts => arrived(texts.at(-1)));
  dan.socket!.on('NewMessage', (message: MessageRecord) => arrived(message.content?.message ?? undefined));

  const road = (text: string, send: () => Promise<unknown>) =>
    timed(async () => {
      // The receiver is in place before the message is sent, so a fast arrival can't be missed. It
      // compares the text because the room may also report a list whose last message is an older
      // one.
      const arrival = new Promise<void>(resolve => (arrived = last => last === text && resolve()));
      // Not awaited: the time ends when the message is shown, and the sender's own answer may come
      // later.
      void send();
      await arrival;
    });
  const [app, plain]: [number[], number[]] = [[], []];
  // App and plain device take turns, so both meet the same state of the machine.
  for (let i = 0; i < 400; i += 1) {
    const text = `Text ${i}`;
    const message = ann.app.MessageModel.generateTextMessage(Picnic, ann.person.uid, text);
    app.push(await road(text, () => ann.app.submitMessage(message)));
    // A short rest lets work that follows the arrival finish, so that it doesn't count towards the
    // next message.
    await pause(5);
    const body = { group_id: Plain, type: 'TEXT', id: message.id, content: { message: text } };
    plain.push(await road(text, () => cho.call('chat/message/send', body)));
    await pause(5);
  }
  // The first ones pay for what is compiled and loaded.
  const [warmApp, warmPlain] = [app.slice(100), plain.slice(100)];
  const name = 'a message written here is shown there';
  // Of 400 messages, 300 are left after the warm-up.
  report(`${name}, median`, median(warmApp), median(warmPlain));
  report(`${name}, 95th percentile`, percentile(warmApp, 0.95), percentile(warmPlain, 0.95));
  room.unsubscribe();
  dan.close();
  await bo.stop();
});

/** Says so many things in a chat, as fast as the server can write them down. */
function talk(groupId: string, count: number) {
  const { backend, people } = server;
  // All messages go into one write, rather than one for each.
  backend.write(() => {
    for (let i = 0; i < count; i += 1) {
      const content = { message: `Shall we meet at seven, or is half past ${i} better for you?` };
      addMessage(backend, { groupId, authorId: people.Bo.uid, type: 'TEXT', content });
    }
  });
}

test('catching up', async () => {
  const { Picnic } = server.groups;
  // This device is Ann's as well, so both sides ask for the same messages of the same chat.
  const plain = await plainDevice(server.people.Ann);
  const missed = [1, 1000, 5000] as const;
  const times = missed.map(() => ({ app: [] as number[], plain: [] as number[] }));
  // Brings the app up to date first. Otherwise the first timed pull would also fetch what was in
  // the chat before.
  await ann.app.fetchGroupMessage(Picnic);
  for (let round = 0; round < 7; round += 1) {
    for (const [i, count] of missed.entries()) {
      // Read before the new messages are written, so that the plain request covers the same gap
      // that the app has to close.
      const updated_at = ann.app.getLastFetchMessage(Picnic);
      talk(Picnic, count);
      times[i]!.plain.push(await timed(() => plain.call('chat/message/list', { group_id: Picnic, updated_at })));
      times[i]!.app.push(await timed(() => ann.app.fetchGroupMessage(Picnic)));
      // A pull that fails is only logged, and would count as a fast one.
      expect(ann.app.getLastFetchMessage(Picnic)).not.toBe(updated_at);
    }
  }
  const [app, yardstick] = (['app', 'plain'] as const).map(kind => {
    const [one = 0, few = 0, many = 0] = times.map(list => median(list[kind]));
    // The cost of one message is the slope between the two ends: with medians of 4 ms for one
    // message and 504 ms for 5,000, it is 500 / 4999, about 0.1 ms. The fixed part is simply the
    // time for a single message.
    return { fixed: one, few, many, each: (many - one) / 4999 };
  });
  report('catching up on 1,000 messages', app!.few, yardstick!.few);
  report('catching up on 5,000 messages', app!.many, yardstick!.many);
  report('catching up, fixed part', app!.fixed, yardstick!.fixed);
  report('catching up, for each message', app!.each, yardstick!.each);
});

/** Chats with this many messages each, stored on Ann's device. */
async function fillChats(names: readonly string[], messages: number) {
  const at = new Date(0).toISOString();
  for (const group_id of names) {
    await ann.app.databaseChatStore.createOrUpdateGroups([{ id: group_id, group_type: 'NORMAL', name: group_id }]);
    const records = Array.from({ length: messages }, (_, i) => ({
      id: `${group_id} ${i}`,
      group_id,
      message_id: i + 1,
      creator_id: ann.person.uid,
      type: 'TEXT',
      content: { message: `Shall we meet at seven, or is half past ${i} better for you?` },
      created_at: at,
      delivered_at: at,
      updated_at: i,
    }));
    // 10,000 messages make 20 batches, stored one after the other.
    for (const batch of inBatches(records, 500)) await ann.app.databaseChatStore.createOrUpdateMessages(batch);
  }
}

const named = (name: string, count: number) => Array.from({ length: count }, (_, i) => `${name} ${i}`);

/** Ends when the room's messages are there, and leaves it again. */
async function visit(groupId: string) {
  // The first messages may arrive while `follow()` is still subscribing, when there is nothing to
  // unsubscribe yet. So their arrival only resolves the promise, and the closing waits until all
  // three subscriptions exist.
  const room = { close: () => {} };
  await new Promise<void>(resolve => {
    const messages = follow(ann, groupId, () => resolve());
    const members = ann.app.observeMembers(groupId).subscribe();
    const group = ann.app.observeGroupById(groupId, () => {});
    room.close = () => [messages, members, group].forEach(part => part.unsubscribe());
  });
  room.close();
}

test('opening', async () => {
  const [long, short] = [named('Long', 12), named('Short', 12)];
  await fillChats(long, 10_000);
  await fillChats(short, 100);
  const times = { long: [] as number[], short: [] as number[] };
  // Each chat is visited just once, since a second visit could profit from rows that are already
  // in memory.
  for (const i of long.keys()) {
    times.short.push(await timed(() => visit(short[i]!)));
    times.long.push(await timed(() => visit(long[i]!)));
  }
  // The first two of twelve visits are dropped as a warm-up, which leaves ten for each median.
  const warm = [times.long, times.short].map(list => median(list.slice(2))) as [number, number];
  report('opening a chat of 10,000 messages, beside one of 100', ...warm);
});

test('memory', async () => {
  const chats = named('Visited', 100);
  await fillChats(chats, 100);
  const weigh = async () => {
    await pause(100);
    // `gc` exists only when Node runs with `--expose-gc`; without that flag this line throws.
    gc!();
    return process.memoryUsage().heapUsed / 2 ** 20;
  };
  const visitAll = async () => {
    for (const id of chats) await visit(id);
    return weigh();
  };
  const before = await weigh();
  // The first time, it fills with as many rows as the database remembers at most.
  const [first, again] = [await visitAll(), await visitAll()];
  // The second round is compared with the first, not with the start: 80 megabytes and then 84 give
  // 1.05. A ratio well above 1 would mean that closed chats leave something behind.
  print({
    name: 'memory after 100 chats opened and closed, beside after the 100 before',
    megabytes: round(again),
    yardstick: round(first),
    ratio: round(again / first),
    before: round(before),
  });
});
