import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Server, type Socket } from 'socket.io';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { parseLikeHermes } from '@tests/helpers/hermes';

vi.mock('@/core/navigation/navigation', () => ({ onGotoMaintainScreen: vi.fn(), onGotoUpdateScreen: vi.fn() }));

type Payload = Record<string, unknown>;

let server: Server;
let url: string;
let asked: [event: string, payload: Payload][];
let reply: (event: string, payload: Payload) => Payload | undefined;
let connected: Socket[];
/** The only HTTP request in these tests is the token refresh. */
let refreshes: number;
let refreshed: Payload;
const registrations = () => asked.filter(([event]) => event === 'Register').map(([, payload]) => payload);

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  asked = [];
  connected = [];
  reply = () => ({ code: 200, data: { uid: '7' } });
  refreshes = 0;
  refreshed = { code: 503 };
  const http = createServer((_, response) => {
    refreshes += 1;
    response.end(JSON.stringify(refreshed));
  });
  server = new Server(http);
  server.on('connection', socket => {
    connected.push(socket);
    socket.on('disconnect', () => {
      connected = connected.filter(other => other !== socket);
    });
    socket.onAny((event: string, payload: Payload, acknowledge: (body: Payload) => void) => {
      asked.push([event, payload]);
      const answer = reply(event, payload);
      if (answer) acknowledge(answer);
    });
  });
  await new Promise<void>(resolve => http.listen(0, '127.0.0.1', resolve));
  url = `http://127.0.0.1:${(http.address() as AddressInfo).port}`;
});
afterEach(() => server.close());

async function startClient(isSignedIn = true) {
  vi.resetModules();
  (await import('@/core/platform/endpoints/buildEndpoints')).setEndpoints({ API_URL: url });
  const connection = await import('./connection');
  const { registerResends } = await import('../jobs/resendJobs');
  const signIn = await import('@/core/storage/signInKeys');
  connection.default.io.reconnectionDelay(1).randomizationFactor(0);

  const onMessage = vi.fn();
  const onFriend = vi.fn();
  const sendFailMessage = vi.fn(async () => {});
  connection.featureListeners.add(() => void connection.onSocket('NewMessage', onMessage));
  connection.featureListeners.add(() => void connection.onSocket('FriendAction', onFriend));
  registerResends({ HANDLE_SEND_FAILED_MESSAGES: sendFailMessage });
  (await import('../jobs/registerJobQueue')).registerJobQueue();
  if (isSignedIn) signIn.saveAuthValidateResponse({ token: 'mine', refresh_token: 'refresh', uid: 7 });
  const until = (state: string) => vi.waitUntil(() => connection.getConnectionState() === state, { interval: 1 });
  /** Resolves as soon as the client sees the disconnect, since it may reconnect a millisecond later. */
  const cut = () =>
    new Promise(resolve => {
      connection.default.once('disconnect', resolve);
      connected.find(({ id }) => id === connection.default.id)!.conn.close();
    });
  return { ...connection, signIn, onMessage, onFriend, sendFailMessage, until, cut };
}

const message = { id: 'm', group_id: 'picnic', message_id: 1, creator_id: 'bo' };

test('50 disconnects leave one socket, one registration each time, and every handler once', async () => {
  const client = await startClient();
  client.connectSocket();
  await client.until('REGISTERED');
  expect(registrations()[0]).toMatchObject({ token: 'mine', app_type: 3, client_lang: 'en' });

  for (let cut = 1; cut <= 50; cut++) {
    await client.cut();
    expect(client.getConnectionState()).toBe('CLOSED');
    // The app enters the foreground mid-reconnect: before the transport opens, or before the handshake ends.
    if (cut % 3 === 0) client.connectSocket();
    if (cut % 3 === 1) client.default.io.once('open', client.connectSocket);
    await client.until('REGISTERED');
    if (cut % 5 === 0) client.connectSocket();
  }
  await vi.waitFor(() => expect(connected).toHaveLength(1));
  expect(registrations()).toHaveLength(51);
  await vi.waitUntil(() => client.sendFailMessage.mock.calls.length > 0);

  server.emit('NewMessage', message);
  server.emit('FriendAction', { action: 'FRIEND_KNOCK', from_user: 'bo' });
  await vi.waitUntil(() => client.onFriend.mock.calls.length > 0);
  expect(client.onMessage).toHaveBeenCalledExactlyOnceWith(message);
  expect(client.onFriend).toHaveBeenCalledOnce();
  client.logoutSocket();
});

test('an event with a record that is too deep for Hermes to parse does not cost the connection', async () => {
  const client = await startClient();
  client.connectSocket();
  await client.until('REGISTERED');
  parseLikeHermes();
  const deep = Array.from({ length: 600 }).reduce<unknown>(inner => [inner], 'deep');
  server.emit('NewMessage', { ...message, content: { data: deep } });
  server.emit('FriendAction', { action: 'FRIEND_KNOCK', from_user: 'bo' });
  await vi.waitUntil(() => client.onFriend.mock.calls.length > 0);
  expect(registrations()).toHaveLength(1);
  client.logoutSocket();
});

test('signing out while disconnected does not break the next sign-in', async () => {
  const client = await startClient();
  client.logoutSocket();
  client.connectSocket();
  client.logoutSocket();
  client.connectSocket();
  await client.until('REGISTERED');
  await client.cut();
  await client.until('REGISTERED');

  client.logoutSocket();
  expect(client.getConnectionState()).toBe('DISCONNECTED');
  expect(client.needRegisterLister()).toBe(true);
  expect(await client.checkSocketConnected()).toBe(false);
  client.connectSocket();
  await client.until('REGISTERED');
  expect(await client.checkSocketConnected()).toBe(true);

  server.emit('NewMessage', message);
  await vi.waitUntil(() => client.onMessage.mock.calls.length > 0);
  expect(client.onMessage).toHaveBeenCalledOnce();
  client.logoutSocket();
});

test('when the network is back, the socket reconnects without waiting', async () => {
  const client = await startClient();
  client.connectAtOnce();
  client.connectSocket();
  await client.until('REGISTERED');
  client.default.io.reconnectionDelay(60_000).reconnectionDelayMax(60_000);
  await client.cut();
  client.connectAtOnce();
  await client.until('REGISTERED');
  expect(registrations()).toHaveLength(2);

  client.logoutSocket();
  client.connectAtOnce();
  expect(client.default.active).toBe(false);
});

test('a network that comes back under a living socket brings what was refused meanwhile', async () => {
  const client = await startClient();
  const fetchMissed = vi.fn();
  client.onReconnected(fetchMissed);
  client.connectSocket();
  await client.until('REGISTERED');
  await vi.waitUntil(() => client.sendFailMessage.mock.calls.length === 1);
  expect(fetchMissed).not.toHaveBeenCalled();

  client.connectAtOnce();
  await vi.waitUntil(() => client.sendFailMessage.mock.calls.length === 2);
  expect(fetchMissed).toHaveBeenCalledOnce();
  expect(connected).toHaveLength(1);
  client.logoutSocket();
});

test('a registration that fails is repeated, though the socket stays connected', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const client = await startClient();
  reply = () => ({ code: 500 });
  client.connectSocket();
  await vi.waitUntil(() => registrations().length === 1);
  reply = () => ({ code: 200, data: { uid: '7' } });
  // Each look lets a second pass.
  await vi.waitUntil(() => client.getConnectionState() === 'REGISTERED', { interval: 1000 });
  expect(connected).toHaveLength(1);
  client.logoutSocket();
  vi.useRealTimers();
});

test('a token that expires without any HTTP request is refreshed for the next registration', async () => {
  const client = await startClient();
  client.connectSocket();
  await client.until('REGISTERED');
  reply = (_, { token }) => ({ code: token === 'fresh' ? 200 : 401, data: { uid: '7' } });
  refreshed = { code: 200, data: { token: 'fresh' } };
  await client.cut();
  await client.until('REGISTERED');
  expect(registrations().map(({ token }) => token)).toEqual(['mine', 'mine', 'fresh']);
  expect(refreshes).toBe(1);
  client.logoutSocket();
});

test.each([
  ['the app comes to the front', 'connectSocket'],
  ['the network is back', 'connectAtOnce'],
] as const)('a new token that could not be had is asked for again when %s', async (_, occasion) => {
  const client = await startClient();
  const warnings = vi.mocked(console.warn).mockClear().mock.calls;
  reply = (_, { token }) => ({ code: token === 'fresh' ? 200 : 401, data: { uid: '7' } });
  client.connectSocket();
  await vi.waitUntil(() => warnings.flat().includes('No new token'));
  expect(registrations()).toHaveLength(1);

  refreshed = { code: 200, data: { token: 'fresh' } };
  client[occasion]();
  await client.until('REGISTERED');
  client.logoutSocket();
});

test('a refused registration is made again with a new token or when the app comes to the front, never in a loop', async () => {
  const client = await startClient();
  reply = event => ({ code: event === 'Register' ? 401 : 200 });
  refreshed = { code: 200, data: { token: 'fresh' } };
  client.connectSocket();
  await vi.waitUntil(() => registrations().length === 2);
  // Acknowledgements are ordered, so the second refusal is handled by now. Any further refresh would be joined here.
  await client.postSocket('Ask');
  const { refreshToken } = await import('../tokenRefresh');
  await refreshToken(async () => ({ token: 'from another call' }));
  await client.postSocket('Ask');
  expect(registrations().map(({ token }) => token)).toEqual(['mine', 'fresh', 'from another call']);
  expect([refreshes, client.getConnectionState()]).toEqual([1, 'CONNECTED']);

  reply = () => ({ code: 200, data: { uid: '7' } });
  client.connectSocket();
  await client.until('REGISTERED');
  client.logoutSocket();
});

test('without a token nobody registers, and a changed language registers anew', async () => {
  const client = await startClient(false);
  client.connectSocket();
  await client.until('CONNECTED');
  client.signIn.setToken('mine');
  client.connectSocket();
  await client.until('REGISTERED');

  reply = () => undefined;
  const { saveLanguage } = await import('@/core/storage/settings');
  for (const language of ['ko', 'ko', 'vi']) {
    saveLanguage(language);
    client.setConnectionState('CONNECTED');
    void client.registerSocket();
  }
  await vi.waitUntil(() => registrations().length === 3);
  expect(registrations().map(({ client_lang }) => client_lang)).toEqual(['en', 'ko', 'vi']);
  client.logoutSocket();
});

test('how requests end', async () => {
  const client = await startClient();
  const navigation = await import('@/core/navigation/navigation');
  await expect(client.postSocket('Ask')).rejects.toMatchObject({ reason: 'offline' });
  client.connectSocket();
  await client.until('REGISTERED');

  const payload = { a: null, b: 0, c: { d: null } };
  reply = () => ({ code: 200, data: null });
  expect(await client.postSocket('Ask', payload)).toBeNull();
  expect(asked.at(-1)).toEqual(['Ask', { b: 0, c: { d: null } }]);

  reply = () => undefined;
  await expect(client.postSocket('Ask', {}, 10)).rejects.toMatchObject({ message: 'Socket Timeout' });

  const ends = async (answer: Payload, failure: Payload) => {
    reply = event => (event === 'Register' ? { code: 200, data: {} } : answer);
    await expect(client.postSocket('Ask')).rejects.toMatchObject(failure);
  };
  await ends({ code: 999, data: { time: 'noon' }, message: 'x' }, { code: 999, data: { time: 'noon' }, message: '' });
  expect(navigation.onGotoMaintainScreen).toHaveBeenCalledWith({ time: 'noon' });
  await ends({ code: 888 }, { code: 888 });
  expect(navigation.onGotoUpdateScreen).toHaveBeenCalledWith();
  await ends({ code: 404, message: 'gone' }, { code: 404, message: 'gone' });
  expect(registrations()).toHaveLength(1);
  await ends({ code: 403, message: 'who are you' }, { code: 403, message: 'who are you' });
  await vi.waitUntil(() => registrations().length === 2);
  client.logoutSocket();
});

test('a listener that fails stops neither the others nor the connection, and each can be removed alone', async () => {
  const client = await startClient();
  const heard = vi.fn();
  client.onSocket('News', () => {
    throw new Error('broken');
  });
  const removed = vi.fn();
  client.onSocket('News', removed)();
  client.onSocket('News', heard);
  client.onSocket('connect', () => {});
  client.connectSocket();
  await client.until('REGISTERED');
  server.emit('News');
  await vi.waitUntil(() => heard.mock.calls.length > 0);
  expect(heard).toHaveBeenCalledOnce();
  expect(removed).not.toHaveBeenCalled();
  client.logoutSocket();
});
