/*
 * Runs the app's network layer against a real back-end in the same process, over HTTP and the
 * socket. One server, one loaded app and two people serve all the tests; before each, the back-end
 * is reset and the app gets a new session. The tests steer the server through its test routes,
 * then compare what the app reports with what the server logged. They cover token refresh,
 * sign-out and file upload.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { startSession } from '@server/kernel/sessions';
import { startServer, type RunningServer } from '@server/start';

let server: RunningServer;
let app: Awaited<ReturnType<typeof load>>;
let me: string;
let friend: string;

/**
 * Imports the app only when called, because its addresses are constants once it is loaded: a
 * static import at the top would run before `setEndpoints`.
 */
async function load() {
  const services = await import('./services/registry');
  const connection = await import('./socket/connection');
  const { getPhotoUrl } = await import('@/core/utils/files/mediaUrls');
  const { FileSource } = await import('./upload/vocabulary');
  const { myEmitter } = await import('@/core/utils/emitter');
  const signIn = await import('@/core/storage/signInKeys');
  return { ...services, ...connection, ...signIn, getPhotoUrl, FileSource, myEmitter };
}

async function atTest<Answer = unknown>(path: string, body: object): Promise<Answer> {
  const headers = { 'Content-Type': 'application/json' };
  const answer = await fetch(`${server.url}/test/${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
  return ((await answer.json()) as { data: Answer }).data;
}
/**
 * Counts HTTP paths and socket events alike, since the log holds both: `token/refresh` is a path,
 * `Register` an event.
 */
const received = (path: string) => server.backend.log.list().filter(call => call.path === path).length;

beforeAll(async () => {
  server = await startServer({ seed: false, quiet: true });
  setEndpoints({ API_URL: server.url });
  app = await load();
  // The friend is created first, because the second person's `friends` needs her uid.
  ({ uid: friend } = await atTest<{ uid: string }>('person', { phone: '+821012345678', name: 'Mina' }));
  ({ uid: me } = await atTest<{ uid: string }>('person', { phone: '+821012345679', name: 'Jun', friends: [friend] }));
});
afterAll(async () => {
  app.logoutSocket();
  await server.close();
});
beforeEach(async () => {
  await atTest('reset', {});
  app.saveAuthValidateResponse(startSession(server.backend.db, me, 'normal', { id: 'phone', name: 'Phone' }));
});

const profile = () => app.socialApi.fetchUserProfile({ uid: me });

test('calls share one token refresh, even if its first response is lost, and the socket follows', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await atTest('switch', { name: 'expired_sign_in', value: 'good', uid: me });
  await atTest('switch', { name: 'lost_answer', value: true, path: 'token/refresh', times: 1 });
  app.connectSocket();
  await vi.waitUntil(() => received('Register') > 0);

  const profiles = await Promise.all(Array.from({ length: 20 }, profile));
  expect(profiles.map(({ id }) => id)).toEqual(Array.from({ length: 20 }, () => me));
  // The first refresh loses its response and is repeated once, which makes two. Without sharing,
  // the 20 calls could each ask for their own.
  expect(received('token/refresh')).toBe(2);

  await vi.waitUntil(() => app.getConnectionState() === 'REGISTERED');
  const onMessage = vi.fn();
  app.onSocket('NewMessage', message => onMessage(message.content?.message));
  await atTest('message', { uid: friend, to: me, text: 'Are you coming?' });
  await vi.waitUntil(() => onMessage.mock.calls.length > 0);
  expect(onMessage).toHaveBeenCalledExactlyOnceWith('Are you coming?');

  // The token that the socket registered with is replaced; the registration stays valid.
  await atTest('switch', { name: 'expired_sign_in', value: 'good', uid: me });
  await profile();
  expect(await app.chatSocket.requestAppChatSupport()).toHaveProperty('id');
  await app.authApi.logout();
  // Logging out ends the session on the server, so the request that has just worked is now
  // refused, although `logoutSocket` hasn't been called yet.
  await expect(app.chatSocket.requestAppChatSupport()).rejects.toMatchObject({ code: 401 });
  app.logoutSocket();
  app.clearStorageWhenLogout();
});

// A refused refresh proves that the session is over, so the app signs out. An answer without
// tokens doesn't prove it, so the call fails but the person stays signed in.
test.each([
  ['refused', 'bad', true],
  ['answered without tokens', 'missing', false],
])('a refresh that is %s', async (_, value, isSignedOut) => {
  const onSignOut = vi.fn();
  app.myEmitter.addListener('ACTION_LOGOUT', onSignOut);
  await atTest('switch', { name: 'expired_sign_in', value, uid: me });
  await expect(profile()).rejects.toThrow();
  expect(onSignOut.mock.calls.length > 0).toBe(isSignedOut);
  app.myEmitter.off('ACTION_LOGOUT', onSignOut);
});

test('an uploaded picture can be downloaded under its stored name', async () => {
  const picture = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>';
  const [stored] = await app.uploadApi.uploadFiles([{ uri: picture, name: 'a.svg' }], app.FileSource.CHAT);
  const answer = await fetch(app.getPhotoUrl(stored?.url));
  expect([answer.status, await answer.text()]).toEqual([200, '<svg xmlns="http://www.w3.org/2000/svg"/>']);
});
