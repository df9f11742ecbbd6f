import { configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { notify } from '@server/features/notifications';
import { startSession } from '@server/kernel/sessions';
import { startServer } from '@server/start';

const server = await startServer({ seed: false, quiet: true });
setEndpoints({ API_URL: server.url });

const { mainReducer } = await import('@/core/store/mainSlice');
const { registerStore } = await import('@/core/store/store');
const { runWatchers } = await import('@/core/store/watchers');
const { connectSocket, getConnectionState, logoutSocket } = await import('@/core/network/socket/connection');
const { localNotifications } = await import('@/core/platform/localNotifications');
const { getBadge, getNotiLatestDate } = await import('@/core/storage/settings');
const { saveAuthValidateResponse } = await import('@/core/storage/signInKeys');
const { globalVariable } = await import('@/core/utils/globalVariable');
const { profileReducer } = await import('@/features/account/data/profileSlice');
const { notificationReducer, sendNotificationState } = await import('./notificationSlice');
const workers = await import('./workers');
const { notificationInit } = await import('./start');

const saga = createSagaMiddleware();
const store = configureStore({
  reducer: { main: mainReducer, notification: notificationReducer, profile: profileReducer },
  middleware: () => new Tuple(saga),
});
registerStore(store as never);
saga.run(runWatchers, workers.notificationWatchers);
await notificationInit();

async function post<Answer>(path: string, body: object): Promise<Answer> {
  const headers = { 'Content-Type': 'application/json' };
  const answer = await fetch(`${server.url}/test/${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
  return ((await answer.json()) as { data: Answer }).data;
}
const state = () => store.getState().notification.notifications;
const fetchPage = (request: { page_number: number; latest_date?: string | null }) =>
  new Promise((onSuccess, onFailure) =>
    store.dispatch(workers.fetchNotifications({ request, callback: { onSuccess, onFailure } })),
  );

const { uid: me } = await post<{ uid: string }>('person', { name: 'Mina', phone: '+821012345678' });
saveAuthValidateResponse({ ...startSession(server.backend.db, me, 'normal', { id: 'a', name: 'Phone' }), uid: me });
connectSocket();
await vi.waitUntil(() => getConnectionState() === 'REGISTERED');
store.dispatch(workers.registerNotification({}));
await vi.waitUntil(() => server.backend.log.list().some(({ path }) => path === 'device/register'));

beforeEach(async () => {
  store.dispatch({ type: 'LOGOUT' });
  server.backend.db.run('DELETE FROM notifications');
  await localNotifications.cancelAll();
  globalVariable.groupActive = '';
});
afterAll(async () => {
  logoutSocket();
  await server.close();
});

/** The server has something to tell, over the push service and as an entry of the list. */
const happens = (data: Record<string, string>) =>
  server.backend.write(() => notify(server.backend, me, 'Jun', 'Hello', data));

test('a push is shown, listed and counted once, though the list brings it again', async () => {
  happens({ type: 'FRIEND_REQUEST', from_user: '{"id":"jun"}' });
  await vi.waitUntil(async () => (await localNotifications.displayed()).length === 1);
  expect(await localNotifications.displayed()).toMatchObject([{ data: { type: 'FRIEND_REQUEST' } }]);
  expect(state()).toMatchObject({ total_unseen: 1, messages: [{ title: 'Jun', is_read: false }] });

  await fetchPage({ page_number: 1, latest_date: '2020-01-01T00:00:00Z' });
  expect([state().total_unseen, state().messages.length, getBadge()]).toEqual([1, 1, 1]);
  expect(getNotiLatestDate()).toBeTruthy();
});

test('what came while the app was closed is not counted again with the news', async () => {
  happens({ type: 'LIKE_POST' });
  await vi.waitUntil(() => state().total_unseen === 1);
  store.dispatch({ type: 'LOGOUT' });
  store.dispatch(workers.fetchNotificationBadge({}));
  await vi.waitUntil(() => state().total_unseen === 1);

  await fetchPage({ page_number: 1, latest_date: '2020-01-01T00:00:00Z' });
  await vi.waitUntil(() => state().total_unseen === 1);
  expect(state().messages).toHaveLength(1);
});

test('opening and looking change the numbers here and at the server', async () => {
  happens({ type: 'LIKE_POST' });
  happens({ type: 'LIKE_POST' });
  await fetchPage({ page_number: 1 });
  const { id } = state().messages[0]!;
  store.dispatch(sendNotificationState({ state: 'READ', id }));
  store.dispatch(sendNotificationState({ state: 'READ', id }));
  store.dispatch(sendNotificationState({ state: 'SEEN' }));
  expect(state()).toMatchObject({ total: 2, total_unread: 1, total_unseen: 0 });

  const atServer = () => server.backend.db.one('SELECT sum(is_seen) seen, sum(is_read) read FROM notifications');
  await vi.waitUntil(() => JSON.stringify(atServer()) === '{"seen":2,"read":1}');
  store.dispatch(workers.fetchNotificationBadge({}));
  await fetchPage({ page_number: 1 });
  expect(state()).toMatchObject({ total_unread: 1, total_unseen: 0 });
});

test.each([
  ['the chat is open', { group: '{"id":"g1"}', noti_key: 'a' }, true],
  ['it is for the one who was signed in here before', { to_users: '["jun"]', noti_key: 'b' }, false],
])('nothing is shown when %s', async (_, data, isListed) => {
  globalVariable.groupActive = 'g1';
  const wanted = { type: 'NEW_MESSAGE', need_add_to_noti_tab: 'true', ...data };
  await post('push', { uid: me, title: 'Jun', body: 'Hello', data: wanted });
  await post('push', { uid: me, title: 'Jun', body: 'Later', data: { type: 'NEW_MESSAGE' } });
  await vi.waitUntil(async () => (await localNotifications.displayed()).length > 0);
  expect(await localNotifications.displayed()).toMatchObject([{ data: { type: 'NEW_MESSAGE' } }]);
  expect(state().messages.length).toBe(isListed ? 1 : 0);
});
