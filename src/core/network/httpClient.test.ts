/*
 * Runs the HTTP client against a real server on the loopback address, to check envelopes,
 * failures, token refresh, sign-outs, time limits and cancelling. A test starts a client with
 * freshly imported modules, sets `reply` to decide the answers, makes calls, and then looks at the
 * result, at `received` or at the stored tokens. The server must be listening before a client
 * starts, because its port goes into the base address. The tests on progress put a fake axios
 * adapter in the server's place.
 */
import { createServer, type IncomingMessage, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { parseLikeHermes } from '@tests/helpers/hermes';
import { anything, tryDecode } from './shapes';

vi.mock('@/core/navigation/navigation', () => ({ onGotoMaintainScreen: vi.fn(), onGotoUpdateScreen: vi.fn() }));

interface Received {
  path: string;
  method?: string;
  headers: IncomingMessage['headers'];
  body: string;
}
/** An HTTP status and body; undefined drops the connection. */
type Reply = [status: number, body?: unknown] | undefined;

const ok = (data: unknown, message = ''): Reply => [200, { code: 200, data, message }];
const REFRESH = '/auth/v1/token/refresh';

let server: Server;
let received: Received[];
/**
 * Asked once for every request, the refresh included, and read anew each time, so a test can swap
 * it between calls. A promise holds the answer back.
 */
let reply: (call: Received) => Reply | Promise<Reply>;
const refreshes = () => received.filter(({ path }) => path === REFRESH);

/** Imports a fresh copy of the app's modules. */
async function startClient() {
  // Without a reset, state kept in modules, such as the endpoints, would carry over from the
  // previous test. The imports below follow it, so the modules handed to the test are the very
  // ones the client uses.
  vi.resetModules();
  const { setEndpoints } = await import('@/core/platform/endpoints/buildEndpoints');
  // Comes before the two base URLs are read: createHttpClient takes them as plain strings, which a
  // later change of the endpoints would not reach.
  setEndpoints({ API_URL: `http://127.0.0.1:${(server.address() as AddressInfo).port}` });
  const { createHttpClient } = await import('./httpClient');
  const { SOCIAL_URL, CHAT_URL } = await import('./endpoints');
  const signIn = await import('@/core/storage/signInKeys');
  const { globalVariable } = await import('@/core/utils/globalVariable');
  const { myEmitter } = await import('@/core/utils/emitter');
  const { registerLoginState } = await import('./requestHeaders');
  // Counts sign-out events and does nothing else, so the tokens stay in storage unless a test
  // gives it an implementation.
  const signOuts = vi.fn();
  myEmitter.addListener('ACTION_LOGOUT', signOuts);
  return {
    social: createHttpClient(SOCIAL_URL),
    chat: createHttpClient(CHAT_URL),
    signIn,
    globalVariable,
    registerLoginState,
    signOuts,
  };
}

async function startSignedIn() {
  const client = await startClient();
  client.signIn.saveAuthValidateResponse({ token: 'old', refresh_token: 'refresh 1', uid: 7 });
  return client;
}

beforeEach(async () => {
  received = [];
  reply = () => ok('done');
  server = createServer(async (request, response) => {
    let body = '';
    for await (const piece of request) body += piece;
    const call = { path: request.url ?? '', method: request.method, headers: request.headers, body };
    received.push(call);
    const answer = await reply(call);
    if (!answer) return request.socket.destroy();
    response.writeHead(answer[0], { 'Content-Type': 'application/json' });
    // A string goes out as it is, which lets a test send HTML or broken JSON. Other bodies are
    // written as JSON.
    response.end(typeof answer[1] === 'string' ? answer[1] : JSON.stringify(answer[1]));
  });
  // Port 0 lets the system pick a free one. Its number is known only once the server listens.
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
});

afterEach(() => {
  server.closeAllConnections();
  server.close();
});

test('a request carries the client headers, and has a body only when it is given one', async () => {
  const { social, signIn } = await startSignedIn();
  await social.post('/friend/list', { page: 1 });
  await social.post('friend/list');
  await social.post('password/setup', {});

  expect(received.map(({ path }) => path)).toEqual([
    '/social/v1/friend/list',
    '/social/v1/friend/list',
    '/social/v1/password/setup',
  ]);
  expect(received.map(({ body }) => body)).toEqual(['{"page":1}', '', '{}']);
  // The time zone is in hours east of UTC: getTimezoneOffset gives -120 for UTC+2, which becomes
  // '2'.
  expect(received[0]!.headers).toMatchObject({
    'content-type': 'application/json;charset=UTF-8',
    'accept-language': 'en',
    'x-client-tz': String(-new Date().getTimezoneOffset() / 60),
    'x-app-type': '3',
    'x-access-token': 'old',
  });
  expect(received[0]!.headers['x-device-id']).toMatch(/^vemo_chat_/);
  expect(received[0]!.headers['x-request-id']).not.toBe(received[1]!.headers['x-request-id']);
  expect(received[0]!.headers).not.toHaveProperty('x-client-ver');
  // Without a temporary token none is sent, even if a user is signed in.
  expect(received[2]!.headers).not.toHaveProperty('x-access-token');

  signIn.setTokenTemp('temporary');
  await social.post('password/setup', {});
  expect(received[3]!.headers['x-access-token']).toBe('temporary');
});

test.each<[string, Reply, unknown]>([
  ['an empty list is a result', ok([]), []],
  ['no data: the text is the result', ok(null, 'saved'), 'saved'],
  ['0 counts as no data', ok(0, 'saved'), 'saved'],
])('%s', async (_, answer, result) => {
  const { social } = await startClient();
  reply = () => answer;
  expect(await social.post('general')).toEqual(result);
});

// Failures are matched in part: fields that aren't listed may hold anything, but a listed `code:
// undefined` must hold. With status 500 the body's code 404 and its message are not passed on,
// since the status is checked before the envelope is read. The 201 is a failure although its
// envelope says 200.
test.each<[string, Reply, object]>([
  [
    'a refusal',
    [200, { code: 404, data: { id: 1 }, message: 'gone' }],
    { code: 404, data: { id: 1 }, message: 'gone' },
  ],
  ['a no to a question', ok(false, 'wrong PIN'), { code: 200, data: false, message: 'wrong PIN' }],
  [
    'success without an envelope',
    [200, '<html>sign in to the hotel</html>'],
    { reason: 'unreadable', code: undefined, message: expect.stringContaining('reach the server') },
  ],
  ['an empty answer', [200, ''], { reason: 'unreadable' }],
  [
    'one that breaks off in a text full of quotes',
    [200, `{"data": "${'\\"'.repeat(200_000)}`],
    { reason: 'unreadable' },
  ],
  ['201', [201, { code: 200, data: 1 }], { code: 201 }],
  ['500', [500, { code: 404, message: 'trace' }], { reason: 'status', code: undefined }],
  ['a cut connection', undefined, { reason: 'unanswered' }],
])('%s fails the call', async (_, answer, failure) => {
  const { social } = await startClient();
  reply = () => answer;
  await expect(social.post('general', {}, { isQuestion: true })).rejects.toMatchObject(failure);
});

test('one record that is too deep for Hermes to parse does not cost the rest of the answer', async () => {
  parseLikeHermes();
  const { social } = await startClient();
  // Each of the 5000 rounds opens an array and an object, 10,000 levels together. The key holds an
  // escaped quote and a bracket, and the id in the answer has a lone "{", so code that finds the
  // depth by counting brackets must skip those inside texts.
  const deep = `${'[{"\\"]": '.repeat(5000)}1${'}, 2]'.repeat(5000)}`;
  reply = () => [200, `{"code": 200, "data": [{"id": "a {", "deep": ${deep}, "name": "\\\\"}, {"id": "b"}]}`];

  const [spoiled, good] = (await social.post('general')) as Record<string, unknown>[];
  expect(spoiled).toMatchObject({ id: 'a {', name: '\\' });
  // Even `anything` refuses what stands in place of the deep value, so a decoder notices the gap,
  // while the fields beside it stay usable.
  expect(tryDecode(anything, spoiled!.deep)).toBeUndefined();
  expect(good).toEqual({ id: 'b' });
});

test('offline, nothing is sent', async () => {
  const { social, globalVariable } = await startClient();
  globalVariable.isInternetReachable = false;
  await expect(social.post('general')).rejects.toMatchObject({ reason: 'offline' });
  expect(received).toEqual([]);
});

test('some responses are handled app-wide, and leave the caller no message to show', async () => {
  const { social } = await startClient();
  const navigation = await import('@/core/navigation/navigation');
  const { openModals } = await import('@/core/utils/feedback');
  const ask = async (code: number, data: unknown) => {
    reply = () => [200, { code, data, message: 'for the person' }];
    await expect(social.post('general')).rejects.toMatchObject({ code, message: '', data: undefined });
  };

  await ask(999, { time: 'noon' });
  expect(navigation.onGotoMaintainScreen).toHaveBeenCalledWith({ time: 'noon' });
  await ask(888, { required_update_message: '<b>new</b>' });
  expect(navigation.onGotoUpdateScreen).toHaveBeenCalledWith('<b>new</b>');
  for (const code of [2902, 2903]) {
    await ask(code, null);
    expect(openModals.getState().at(-1)).toMatchObject({ name: 'MyAlert', props: { message: 'for the person' } });
  }
});

/** Accepts only the new token, and refreshes the old one. */
const expired = (call: Received): Reply => {
  if (call.path === REFRESH) return ok({ token: 'new', refresh_token: 'refresh 2' });
  return call.headers['x-access-token'] === 'new' ? ok(call.path) : [401, {}];
};

test('twenty calls with an expired token cause one refresh, and all succeed', async () => {
  const { social, chat, signIn, signOuts } = await startSignedIn();
  // Some 401s arrive long after the refresh has finished.
  reply = async call => {
    const answer = expired(call);
    // Holds the 401 until the new token is stored. The client then sees that the refused token is
    // no longer the current one, and repeats the call without another refresh.
    if (answer?.[0] === 401 && call.path.endsWith('late')) await vi.waitUntil(() => signIn.getToken() === 'new');
    return answer;
  };
  // Calls 0, 5, 10 and 15 are late. Odd numbers go through `social` and even ones through `chat`,
  // so both clients have to share one refresh.
  const paths = Array.from({ length: 20 }, (_, i) => (i % 5 === 0 ? `${i}/late` : `${i}`));
  const answers = await Promise.all(paths.map((path, i) => (i % 2 ? social : chat).post(path)));

  expect(answers).toEqual(paths.map((path, i) => `/${i % 2 ? 'social' : 'chat'}/v1/${path}`));
  expect(refreshes()).toHaveLength(1);
  expect(refreshes()[0]).toMatchObject({ body: '{}', headers: { 'x-access-token': 'refresh 1' } });
  expect([signIn.getToken(), signIn.getRefreshToken()]).toEqual(['new', 'refresh 2']);
  expect(signOuts).not.toHaveBeenCalled();
});

// `attempts` counts refresh requests and `events` sign-out events. Answers that say nothing about
// the sign-in, such as a 503, a lost connection or a web page, are tried three times and raise no
// event. A 401 counts as a refusal if its body is an object: with '<html>' it goes on to resultOf
// like any other bad status.
test.each<[string, Reply, { attempts: number; events: number; failure: object }]>([
  ['refused', [401, {}], { attempts: 3, events: 4, failure: { code: 401 } }],
  ['refused in an envelope', [200, { code: 403 }], { attempts: 3, events: 1, failure: { code: 401 } }],
  ['blocked: told once', [200, { code: 2902 }], { attempts: 1, events: 1, failure: { code: 401 } }],
  ['without a token', ok({ refresh_token: 'x' }), { attempts: 3, events: 0, failure: {} }],
  ['without data', ok(null, 'fine'), { attempts: 3, events: 0, failure: {} }],
  ['unanswered', undefined, { attempts: 3, events: 0, failure: { reason: 'unanswered' } }],
  ['server down', [503, {}], { attempts: 3, events: 0, failure: { reason: 'status' } }],
  ['maintenance', [200, { code: 999 }], { attempts: 1, events: 0, failure: { code: 999 } }],
  ['hotel page', [200, '<html>'], { attempts: 3, events: 0, failure: { reason: 'unreadable' } }],
  ['hotel page in place of a refusal', [401, '<html>'], { attempts: 3, events: 0, failure: { code: undefined } }],
])('a sign-in ends only when the server refuses it: %s', async (_, answer, { attempts, events, failure }) => {
  const { social, signIn, signOuts } = await startSignedIn();
  reply = call => (call.path === REFRESH ? answer : [401, {}]);
  await expect(social.post('a')).rejects.toMatchObject(failure);
  expect(refreshes()).toHaveLength(attempts);
  expect(signOuts).toHaveBeenCalledTimes(events);
  expect([signIn.getToken(), signIn.getRefreshToken()]).toEqual(['old', 'refresh 1']);
});

test('going offline between the refusal and the refresh signs nobody out', async () => {
  const { social, globalVariable, signIn, signOuts } = await startSignedIn();
  reply = () => {
    // The 401 still arrives, but transmit checks the connection before it sends the refresh, and
    // fails there.
    globalVariable.isInternetReachable = false;
    return [401, {}];
  };
  await expect(social.post('a')).rejects.toMatchObject({ reason: 'offline' });
  expect(signOuts).not.toHaveBeenCalled();
  expect(signIn.getToken()).toBe('old');
});

test('once a refusal has signed the user out, nothing more is requested or stored', async () => {
  const { social, signIn, signOuts } = await startSignedIn();
  // Clears the storage on the event. With the tokens gone, the refresh is given up after one
  // request, where the row 'refused' above makes three.
  signOuts.mockImplementation(signIn.clearStorageWhenLogout);
  reply = () => [401, {}];
  await expect(social.post('a')).rejects.toMatchObject({ code: 401 });
  expect(refreshes()).toHaveLength(1);
  expect(signOuts).toHaveBeenCalledOnce();
});

const hers = { token: 'hers', refresh_token: 'her refresh', uid: 8 };
const granted = ok({ token: 'new', refresh_token: 'refresh 2' });

test.each<[string, typeof hers | undefined, Reply]>([
  ['granted after a sign-out', undefined, granted],
  ['granted when somebody else has signed in', hers, granted],
  ['refused when somebody else has signed in', hers, [401, {}]],
])('a refresh that is %s changes nothing', async (_, next, answer) => {
  const { social, signIn, signOuts } = await startSignedIn();
  reply = call => {
    if (call.path !== REFRESH) return [401, {}];
    // The sign-out happens while the refresh is under way: its request has arrived, and its answer
    // hasn't left. The uid is then no longer the 7 that the call began with.
    signIn.clearStorageWhenLogout();
    if (next) signIn.saveAuthValidateResponse(next);
    return answer;
  };
  await expect(social.post('send', { text: 'mine' })).rejects.toMatchObject({ reason: 'cancelled' });
  expect(signIn.getToken()).toBe(next?.token);
  // The refused call and the refresh. A third request would be the first person's text, sent again
  // after the sign-out.
  expect(received).toHaveLength(2);
  expect(signOuts).not.toHaveBeenCalled();
});

test('a token that is refused again is not refreshed again, and the old refresh token stays if no new one comes', async () => {
  const { social, signIn } = await startSignedIn();
  reply = call => (call.path === REFRESH ? ok({ token: 'new' }) : [401, {}]);
  await expect(social.post('a')).rejects.toMatchObject({ reason: 'status', code: undefined });
  // The call, the refresh, and the call again with 'new'. The second 401 goes straight to
  // resultOf, which starts no refresh and reports a bad status without a code.
  expect(received).toHaveLength(3);
  expect(signIn.getRefreshToken()).toBe('refresh 1');
});

test('a guest has nothing to refresh', async () => {
  const { social, signIn, registerLoginState } = await startSignedIn();
  signIn.setTokenAnonymous('guest');
  registerLoginState(() => signIn.LOGIN_STATE.ANONYMOUS);
  reply = () => [401, {}];
  await expect(social.post('a')).rejects.toMatchObject({ code: 401 });
  // A single request, with the guest's token although 'old' is stored too. For a guest,
  // replaceToken rejects before any refresh.
  expect(received.map(({ headers }) => headers['x-access-token'])).toEqual(['guest']);
});

test.each([
  ['an upload', 'onUploadProgress', () => new FormData()],
  ['a long answer', 'onDownloadProgress', () => ({})],
] as const)(
  '%s may take minutes while it moves, and fails after 30 seconds in which nothing does',
  async (_, tell, body) => {
    const { social } = await startClient();
    const { default: axios } = await import('axios');
    // The adapter is changed on axios itself, so it has to be put back even when the test fails,
    // or later tests might not reach the server.
    const { adapter } = axios.defaults;
    onTestFinished(() => {
      axios.defaults.adapter = adapter;
      vi.useRealTimers();
    });
    vi.useFakeTimers();
    // A connection that makes progress every 20 seconds, ten times, and then stalls.
    axios.defaults.adapter = ({ timeout, signal, [tell]: onProgress }) =>
      new Promise((_, reject) => {
        // A limit of 30 seconds handed to axios itself would run out here in spite of the
        // progress, and the test would fail.
        if (timeout) setTimeout(reject, timeout);
        signal?.addEventListener?.('abort', reject);
        for (let i = 1; i <= 10; i++) {
          setTimeout(() => onProgress?.({ loaded: i, bytes: 1, lengthComputable: false }), i * 20_000);
        }
      });
    const onFailure = vi.fn();
    social.post('upload', body()).catch(onFailure);
    // The last progress comes at 200 seconds. With 30 seconds of silence allowed, the call must
    // still be running at 229 and fail at 230.
    await vi.advanceTimersByTimeAsync(229_000);
    expect(onFailure).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1000);
    expect(onFailure.mock.lastCall).toMatchObject([{ reason: 'timeout' }]);
  },
);

test('progress that is reported after an upload has ended is ignored', async () => {
  const { social } = await startClient();
  const { default: axios } = await import('axios');
  const { adapter } = axios.defaults;
  onTestFinished(() => void (axios.defaults.adapter = adapter));
  // Keeps the handler that the client passed to axios, so that it can be called again once the
  // call is over.
  let report = () => {};
  axios.defaults.adapter = async ({ onUploadProgress }) => {
    report = () => onUploadProgress?.({ loaded: 1, bytes: 1, lengthComputable: false });
    report();
    throw new axios.CanceledError();
  };
  const onUploadProgress = vi.fn();
  await expect(social.post('upload', new FormData(), { onUploadProgress })).rejects.toThrow();
  // By now `hasEnded` is true in transmit, so this report is dropped and the count stays at the
  // one from within the call.
  report();
  expect(onUploadProgress).toHaveBeenCalledOnce();
});

test('a call without a response times out, and an aborted one is cancelled', async () => {
  const { social } = await startClient();
  const form = new FormData();
  form.append('source', '0');
  // The request arrives and stays unanswered, for a form as well as for JSON, so the limit of 100
  // ms is what ends it.
  reply = () => new Promise(() => {});
  await expect(social.post('upload', form, { timeout: 100 })).rejects.toMatchObject({ reason: 'timeout' });
  await expect(social.post('general', {}, { timeout: 100 })).rejects.toMatchObject({ reason: 'timeout' });

  const stop = new AbortController();
  const call = social.post('upload', form, { signal: stop.signal });
  stop.abort();
  // Cancelling was the caller's own doing, so the empty message leaves nothing to show.
  await expect(call).rejects.toMatchObject({ reason: 'cancelled', message: '' });
});
