/*
 * Checks that a bad line doesn't lose messages, double them or change their order. Each test has
 * its own server and a client for Ann, with Bo in the same group, so cuts and failures don't carry
 * over. What the client has stored is compared with what was sent and what the server holds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ask } from '@server/tests/device';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer } from '@tests/helpers/server';

const start = () => startTestServer({ people: ['Ann', 'Bo'], groups: { Picnic: ['Ann', 'Bo'] } });
let server: Awaited<ReturnType<typeof start>>;
let ann: Client;
let group: string;

beforeEach(async () => {
  beQuiet();
  server = await start();
  group = server.groups.Picnic;
  ann = await startClient(server, server.people.Ann);
  await ann.rest();
});
afterEach(async () => {
  await ann.stop();
  await server.close();
});

const rows = () => ann.app.databaseChatStore.getMessage(group).fetch();

test('after 50 disconnects there is one socket, and every message sent meanwhile has arrived once', async () => {
  const socket = ann.app.connection.default;
  // Disable automatic reconnection, so that only the network report reconnects.
  socket.io.reconnectionDelay(600_000).reconnectionDelayMax(600_000);
  ann.app.globalVariable.groupActive = group;
  // The handler that `once` adds below removes itself, so a difference at the end comes from
  // reconnecting.
  const listeners = () =>
    ['connect', 'disconnect', 'NewMessage', 'FriendAction'].map(name => socket.listeners(name).length);
  const listenersBefore = listeners();
  const said: string[] = [];
  const say = (text: string) => {
    said.push(text);
    return ask(server, 'message', { from: server.people.Bo.uid, group_id: group, text });
  };
  // Leaves out the registration made at the start, so that one for each of the 50 cuts remains.
  server.backend.log.reset();

  for (let cut = 1; cut <= 50; cut++) {
    await say(`Before ${cut}`);
    await new Promise(resolve => {
      socket.once('disconnect', resolve);
      server.backend.live.cut();
    });
    await say(`During ${cut}`);
    ann.app.connectAtOnce();
    await vi.waitUntil(() => ann.app.getConnectionState() === 'REGISTERED');
  }

  // Each round adds two texts, so 100 are expected, half of them sent while the client was cut
  // off. Comparing whole lists also catches duplicates and a wrong order.
  await vi.waitFor(async () => expect((await rows()).map(({ content }) => content.message)).toEqual(said));
  expect(server.backend.log.list().filter(({ path }) => path === 'Register')).toHaveLength(50);
  await vi.waitUntil(() => server.backend.live.io.of('/').sockets.size === 1);
  expect(listeners()).toEqual(listenersBefore);
});

test('failed messages are resent in order and once, though a response was lost and the app was closed', async () => {
  const write = (text: string) =>
    ann.app.submitMessage(ann.app.MessageModel.generateTextMessage(group, ann.person.uid, text));
  // With the socket closed, only the response could tell the client that the server has `One`, and
  // that response is lost.
  ann.app.connection.default.disconnect();
  server.turnOn({ name: 'lost_answer', path: 'message/send', times: 1 });
  await write('One');
  ann.goOffline();
  for (const text of ['Two', 'Three', 'Four']) await write(text);
  // To the client, `One` looks the same as the three written offline, so resending has to cope
  // with a message that the server already holds.
  expect((await rows()).map(({ state }) => state)).toEqual(['FAILED', 'FAILED', 'FAILED', 'FAILED']);

  await ann.restart();
  await ann.rest();
  const onServer = server.backend.db.all<{ content: string }>('SELECT content FROM messages ORDER BY changed');
  const texts = ['One', 'Two', 'Three', 'Four'];
  expect(onServer.map(({ content }) => JSON.parse(content).message)).toEqual(texts);
  await vi.waitFor(async () =>
    expect((await rows()).map(({ content, state }) => [content.message, state])).toEqual(
      texts.map(text => [text, null]),
    ),
  );
});
