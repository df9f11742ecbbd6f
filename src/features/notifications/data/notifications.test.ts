/*
 * Runs the app's notification workers, slice and push handling against the server's own code,
 * started in the same process. News reaches the store by push, by fetching a page or over the
 * socket, and the tests compare the store with what is displayed and with the server's rows. One
 * store, one server and one signed-in session serve all tests, so the setup runs in a fixed order:
 * the address, then the app's modules, the store, the watchers, the session, the socket and the
 * push device. Before each test the list, the server's entries and the displayed notifications are
 * emptied.
 */
import { configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { notify } from '@server/features/notifications';
import { startSession } from '@server/kernel/sessions';
import { startServer } from '@server/start';
import { holdAnswer } from '@tests/helpers/picnic';

/**
 * `vi.mock` factories are moved above the imports, so a plain constant would not exist yet when
 * they run. `vi.hoisted` creates the mock early enough for them.
 */
const onGotoUpdateScreen = vi.hoisted(() => vi.fn());
vi.mock('@/features/friends/data/fetchProfiles', () => ({ fetchUnlisted: vi.fn(async () => {}) }));
// The rest of the navigation module stays real, and only the jump to the update screen is
// replaced, so that its calls can be counted.
vi.mock('@/core/navigation/navigation', async original => ({ ...(await original<object>()), onGotoUpdateScreen }));

const server = await startServer({ seed: false, quiet: true });
// The app's modules are imported dynamically below because static imports are evaluated before any
// statement here. This way the server's address is set before they load.
setEndpoints({ API_URL: server.url });

const { mainReducer, setHasMain } = await import('@/core/store/mainSlice');
const { registerStore } = await import('@/core/store/store');
const { runWatchers } = await import('@/core/store/watchers');
const { connectSocket, getConnectionState, logoutSocket, onSocket } = await import('@/core/network/socket/connection');
const { appState } = await import('@/core/platform/appState');
const { localNotifications } = await import('@/core/platform/localNotifications');
const { getBadge, getNotiLatestDate } = await import('@/core/storage/settings');
const { getToken, saveAuthValidateResponse, setToken, setTokenAnonymous } = await import('@/core/storage/signInKeys');
const { myEmitter } = await import('@/core/utils/emitter');
const { globalVariable } = await import('@/core/utils/globalVariable');
const { fetchUnlisted } = await import('@/features/friends/data/fetchProfiles');
const { profileReducer } = await import('@/core/store/profileSlice');
const { notificationReducer, sendNotificationState } = await import('./notificationSlice');
const { pushMessages } = await import('@/core/platform/pushMessages');
const { setBadgeCount, showAppTotal } = await import('./badge');
const { clearNotificationsByGroupId } = await import('./clearNotifications');
const { onBackgroundMessage } = await import('./receivePush');
const workers = await import('./workers');
const { notificationInit } = await import('./start');
const { brokenFailure } = await import('@/core/network/failure');
const { tryAgainNow } = await import('@/core/network/keepTrying');
const { notificationApis } = await import('@/core/network/services/registry');
const { readAllNotification } = (await import('../hooks/useNotificationReadAll')).useNotificationReadAll();

const saga = createSagaMiddleware();
const store = configureStore({
  reducer: { main: mainReducer, notification: notificationReducer, profile: profileReducer },
  // With the saga middleware alone, Redux Toolkit's default checks are absent. They would warn
  // about actions that carry functions, as the callbacks in `fetchPage` do.
  middleware: () => new Tuple(saga),
});
registerStore(store as never);
// A saga can only run once its middleware is mounted, which `configureStore` has done above.
saga.run(runWatchers, workers.notificationWatchers);
await notificationInit();

/**
 * Calls one of the server's test routes and unwraps `data`. The status isn't checked, so a refused
 * request shows up only as a wrong or absent answer.
 */
async function post<Answer>(path: string, body: object): Promise<Answer> {
  const headers = { 'Content-Type': 'application/json' };
  const answer = await fetch(`${server.url}/test/${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
  return ((await answer.json()) as { data: Answer }).data;
}
const state = () => store.getState().notification.notifications;
/**
 * Makes a promise of a fetch that runs through the store. It settles only when the worker calls
 * one of the callbacks, so a fetch that is dropped on the way leaves the test waiting until it
 * times out.
 */
const fetchPage = (request: { page_number: number; latest_date?: string | null }) =>
  new Promise((onSuccess, onFailure) =>
    store.dispatch(workers.fetchNotifications({ request, callback: { onSuccess, onFailure } })),
  );

const { uid: me } = await post<{ uid: string }>('person', { name: 'Mina', phone: '+821012345678' });
saveAuthValidateResponse({ ...startSession(server.backend.db, me, 'normal', { id: 'a', name: 'Phone' }), uid: me });
connectSocket();
await vi.waitUntil(() => getConnectionState() === 'REGISTERED');
store.dispatch(workers.registerNotification({}));
// Dispatching doesn't wait for the request. Without this wait, the first test could make something
// happen before the server knows a device to push to.
await vi.waitUntil(() => server.backend.log.list().some(({ path }) => path === 'device/register'));

// Store and server outlive each test, so leftovers would change the next one's counts. The
// session, the socket and the registered device stay as they are. `notificationActive`, the tokens
// and `hasMain` aren't reset here: a test that changes them has to put them back.
beforeEach(async () => {
  vi.restoreAllMocks();
  vi.mocked(fetchUnlisted).mockClear();
  store.dispatch({ type: 'LOGOUT' });
  server.backend.db.run('DELETE FROM notifications');
  await localNotifications.cancelAll();
  globalVariable.groupActive = '';
});
afterAll(async () => {
  logoutSocket();
  await server.close();
});

/** The person presses "Mark All as Read" on another device. */
async function readAllElsewhere() {
  // A second session of the same person. The request goes out by plain `fetch` with that session's
  // token, past the app's own code, so the store can learn of it only from the server.
  const { token = '' } = startSession(server.backend.db, me, 'normal', { id: 'b', name: 'Tablet' });
  const headers = { 'Content-Type': 'application/json', 'x-access-token': token };
  await fetch(`${server.url}/noti/v1/message/read-all`, { method: 'POST', headers, body: '{}' });
}

/** The server has something to tell, over the push service and as an entry of the list. */
const happens = (data: Record<string, string>) =>
  server.backend.write(() => notify(server.backend, me, 'Jun', 'Hello', data));

test('a push is shown, listed and counted once, though the list brings it again', async () => {
  happens({ type: 'FRIEND_REQUEST', from_user: '{"id":"jun"}' });
  await vi.waitUntil(async () => (await localNotifications.displayed()).length === 1);
  expect(await localNotifications.displayed()).toMatchObject([{ data: { type: 'FRIEND_REQUEST' } }]);
  expect(state()).toMatchObject({ total_unseen: 1, messages: [{ title: 'Jun', is_read: false }] });

  // The push has already listed the entry and counted it. For news, `addNotificationItems` adds
  // the total less the entries already present, here 1 - 1 = 0, so the count stays at 1.
  await fetchPage({ page_number: 1, latest_date: '2020-01-01T00:00:00Z' });
  expect([state().total_unseen, state().messages.length, getBadge()]).toEqual([1, 1, 1]);
  expect(getNotiLatestDate()).toBeTruthy();
});

test('what came while the app was closed is not counted again with the news', async () => {
  happens({ type: 'LIKE_POST' });
  await vi.waitUntil(() => state().total_unseen === 1);
  // Empties the list as a fresh start would, while the server keeps its unseen entry. The badge
  // fetch then brings the 1 back without any entry in the list.
  store.dispatch({ type: 'LOGOUT' });
  store.dispatch(workers.fetchNotificationBadge({}));
  await vi.waitUntil(() => state().total_unseen === 1);

  await fetchPage({ page_number: 1, latest_date: '2020-01-01T00:00:00Z' });
  // The list was empty, so `addNotificationItems` finds nothing already counted and by itself
  // would make 1 + 1 = 2. The count has to settle at 1, which is why this waits instead of
  // checking at once.
  await vi.waitUntil(() => state().total_unseen === 1);
  expect(state().messages).toHaveLength(1);
});

// Both entries start as unread. The second page is answered while the server still counts 2, and
// is held back until the reading is done here. Letting that old answer win would show 2 again,
// where 1 is right after one entry was read and 0 after all were.
test.each([
  [
    'an entry',
    async () => void store.dispatch(sendNotificationState({ state: 'READ', id: state().messages[0]!.id })),
    1,
  ],
  ['all of them', readAllNotification, 0],
])('%s that was read while a page was on its way is not counted as unread again', async (_, read, unread) => {
  happens({ type: 'LIKE_POST' });
  happens({ type: 'LIKE_POST' });
  await fetchPage({ page_number: 1 });
  const held = holdAnswer(notificationApis, 'fetchNotifications');
  const page = fetchPage({ page_number: 1 });
  await held.isAnswered;
  await read();
  held.release();
  await page;
  expect(state().total_unread).toBe(unread);
});

test.each([
  ['is read in the list that came before', () => fetchPage({ page_number: 1 })],
  ['no longer counts as unread after a look at the list', workers.followNotifications],
])('an entry whose reading reaches the server late %s', async (_, learn) => {
  happens({ type: 'LIKE_POST' });
  await fetchPage({ page_number: 1 });
  // Fails only the first report. Later calls go to the real service, so the repeated one can reach
  // the server.
  vi.spyOn(notificationApis, 'sendReadNotification').mockRejectedValueOnce(brokenFailure('unanswered'));
  store.dispatch(sendNotificationState({ state: 'READ', id: state().messages[0]!.id }));
  await learn();
  // The server hasn't heard of the reading, so what it says replaces the local mark: entry and
  // count go back to unread together and don't contradict each other.
  expect(state()).toMatchObject({ total_unread: 1, messages: [{ is_read: false }] });
  tryAgainNow();
  // `waitFor` repeats a failing expectation until it holds. The report must first be sent again
  // and take effect.
  await vi.waitFor(() => expect(state()).toMatchObject({ total_unread: 0, messages: [{ is_read: true }] }));
});

test('opening and looking change the numbers here and at the server', async () => {
  happens({ type: 'LIKE_POST' });
  happens({ type: 'LIKE_POST' });
  await fetchPage({ page_number: 1 });
  const { id } = state().messages[0]!;
  store.dispatch(sendNotificationState({ state: 'READ', id }));
  // The same entry a second time: the reducer finds it read already and returns, so the unread
  // count goes from 2 to 1 and not on to 0.
  store.dispatch(sendNotificationState({ state: 'READ', id }));
  store.dispatch(sendNotificationState({ state: 'SEEN' }));
  expect(state()).toMatchObject({ total: 2, total_unread: 1, total_unseen: 0 });

  const atServer = () => server.backend.db.one('SELECT sum(is_seen) seen, sum(is_read) read FROM notifications');
  // The text comparison depends on the column order of the query. `SEEN` carries no id and covers
  // both rows, while `READ` touches one.
  await vi.waitUntil(() => JSON.stringify(atServer()) === '{"seen":2,"read":1}');
  store.dispatch(workers.fetchNotificationBadge({}));
  // Now the numbers come from the server, so equal values show that both sides agree and not just
  // that the store kept its own.
  await fetchPage({ page_number: 1 });
  expect(state()).toMatchObject({ total_unread: 1, total_unseen: 0 });
});

// The open chat only keeps the push off the screen: its entry is still listed. A push for somebody
// else is neither shown nor listed, and ids must match as a whole, since the last case's id
// contains this person's id and one more character.
test.each([
  ['the chat is open', { group: '{"id":"g1"}', noti_key: 'a' }, true],
  ['it is for the one who was signed in here before', { to_users: '["jun"]', noti_key: 'b' }, false],
  ['it is for somebody whose id only contains mine', { to_users: `["${me}0"]`, noti_key: 'c' }, false],
])('nothing is shown when %s', async (_, data, isListed) => {
  globalVariable.groupActive = 'g1';
  const wanted = { type: 'NEW_MESSAGE', need_add_to_noti_tab: 'true', ...data };
  await post('push', { uid: me, title: 'Jun', body: 'Hello', data: wanted });
  // A second push that nothing holds back. Once it is displayed, the check for exactly one
  // notification shows that the first wasn't displayed; the type can't tell them apart, as both
  // have the same.
  await post('push', { uid: me, title: 'Jun', body: 'Later', data: { type: 'NEW_MESSAGE' } });
  await vi.waitUntil(async () => (await localNotifications.displayed()).length > 0);
  expect(await localNotifications.displayed()).toMatchObject([{ data: { type: 'NEW_MESSAGE' } }]);
  expect(state().messages.length).toBe(isListed ? 1 : 0);
});

test.each([
  [
    'at once',
    async () => {
      // The handler is set before the reading happens elsewhere, or the server's message could
      // pass unheard. `stop` removes it, so that later tests don't follow the list by themselves.
      const stop = onSocket('FETCH_NOTIFICATION', workers.followNotifications);
      await readAllElsewhere();
      await vi.waitUntil(() => state().total_unread === 0);
      stop();
    },
  ],
  [
    'with the next look at the list, if the server doesn’t tell',
    async () => {
      await readAllElsewhere();
      await workers.followNotifications();
    },
  ],
])('what has been read on another device is read here %s', async (_, learn) => {
  happens({ type: 'FRIEND_REQUEST' });
  happens({ type: 'FRIEND_REQUEST' });
  await fetchPage({ page_number: 1 });
  expect(state()).toMatchObject({ total_unread: 2, messages: [{ is_read: false }, { is_read: false }] });
  await learn();
  expect(state()).toMatchObject({ total_unread: 0, messages: [{ is_read: true }, { is_read: true }] });
});

test('news is left to the list while somebody looks at it, and is fetched here otherwise', async () => {
  const [fetchPages, emit] = [vi.spyOn(notificationApis, 'fetchNotifications'), vi.spyOn(myEmitter, 'emit')];
  globalVariable.notificationActive = true;
  await workers.handleNews();
  // Put back before the expectations, because a failing one would end the test and leave the flag
  // set for those that follow.
  globalVariable.notificationActive = false;
  expect(emit).toHaveBeenCalledWith(workers.NOTIFICATION_NEWS, {});
  expect(fetchPages).not.toHaveBeenCalled();
  await workers.handleNews();
  expect(fetchPages).toHaveBeenCalledOnce();
});

test('whoever has asked for a friendship during a break of the connection is asked about with the news', async () => {
  // Each sender's id is the name of its type, so the expected set shows directly which entry was
  // picked: the friend request's sender, and not the one of the like.
  for (const type of ['LIKE_POST', 'FRIEND_REQUEST']) happens({ type, from_user: `{"id":"${type}"}` });
  await workers.fetchNewNotifications();
  expect(fetchUnlisted).toHaveBeenCalledWith(new Set(['FRIEND_REQUEST']));
});

test('what the server has taken back leaves the list with the next news', async () => {
  for (let i = 0; i < 3; i += 1) happens({ type: 'CALENDAR_EVENT_ADD_WATCHER' });
  await fetchPage({ page_number: 1 });
  const [newest, invitation, oldest] = state().messages.map(({ id }) => id);
  // Removes the middle one of three. `followNewestPage` drops an entry missing from the page only
  // if its time lies strictly between the page's oldest and newest, so the two others have to stay
  // as its bounds.
  server.backend.db.run('DELETE FROM notifications WHERE id = ?', invitation);
  await workers.followNotifications();
  expect(state().messages.map(({ id }) => id)).toEqual([newest, oldest]);
});

/** As the push service hands it over. */
const arrives = (body: string, data: Record<string, string> = {}, android?: { channelId: string }) =>
  pushMessages.deliver({ title: 'Jun', body, android, data: { type: 'NEW_MESSAGE', ...data } });
const shownCount = async () => (await localNotifications.displayed()).length;

test('each push stands by itself, in its own words, until its chat is opened', async () => {
  const show = vi.spyOn(localNotifications, 'show');
  const deleteChannel = vi.spyOn(localNotifications, 'deleteChannel');
  arrives('a <b & c <3\nbye', { group_id: 'g1', badge: '1', fcm_options: '{}' });
  arrives('Again', { group_id: 'g1' });
  arrives('Elsewhere', { group_id: 'g2' }, { channelId: 'vemo_chat_default_channel_silent' });
  await vi.waitUntil(async () => (await shownCount()) === 3);
  // The text arrives unchanged, with its angle brackets, ampersand and line break. `badge` and
  // `fcm_options` are left out of the data, and a push that names no channel gets the default one.
  expect(show.mock.calls[0]).toEqual([
    {
      title: 'Jun',
      body: 'a <b & c <3\nbye',
      data: { type: 'NEW_MESSAGE', group_id: 'g1' },
      channelId: 'vemo_chat_default_channel',
    },
  ]);
  expect(deleteChannel).not.toHaveBeenCalled();

  arrives('Taken back', { group_id: 'g2', message_id: '7' });
  arrives('Still good', { group_id: 'g1', message_id: '8' });
  await vi.waitUntil(async () => (await shownCount()) === 5);
  // Five are shown, three of `g1` and two of `g2`. The condition gets the message id as a number.
  // "Taken back" matches it, and "Elsewhere", which has no message id, goes as well: 5 - 2 = 3.
  clearNotificationsByGroupId('g2', id => id === 7);
  await vi.waitUntil(async () => (await shownCount()) === 3);
  arrives('Elsewhere', { group_id: 'g2' });
  await vi.waitUntil(async () => (await shownCount()) === 4);
  // Without a condition, everything of the chat goes: the three of `g1`, which leaves the one of
  // `g2` that came last.
  clearNotificationsByGroupId('g1');
  await vi.waitUntil(async () => (await shownCount()) === 1);
  expect(await localNotifications.displayed()).toMatchObject([{ data: { group_id: 'g2' } }]);
});

test('the badge goes back to 0 and takes the notifications along, however the updates overlap', async () => {
  const setBadge = vi.spyOn(localNotifications, 'setBadge');
  // Both updates start before either has finished. They must still reach the system in the order
  // of the calls, or the badge could end at 3.
  await Promise.all([setBadgeCount(3), setBadgeCount(0)]);
  expect([setBadge.mock.calls, await shownCount()]).toEqual([[[3], [0]], 0]);
});

test('a push’s badge counts in the background, and the app’s own total while its main screen is in front', async () => {
  const setBadge = vi.spyOn(localNotifications, 'setBadge');
  store.dispatch(setHasMain(true));
  showAppTotal(2);
  arrives('In front', { badge_number: '9' });
  const look = vi.spyOn(appState, 'current').mockReturnValue('background');
  showAppTotal(3);
  onBackgroundMessage({ data: { badge_number: '5' } });
  // Counted before the person left the app.
  showAppTotal(4);
  look.mockRestore();
  showAppTotal(2);
  await setBadgeCount(0);
  store.dispatch(setHasMain(false));
  // The 9 is missing because the app was in front when that push came, and the 4 because a
  // background push had already set 5. Back in front, the app's total counts again and writes 2.
  expect(setBadge.mock.calls.flat()).toEqual([2, 3, 5, 2, 0]);
});

test.each([
  ['after a sign-out that the push service could not hear of, is the last, and goes from the screen', '', [1, 0]],
  ['for a guest stays, and others follow', 'guest', [0, 1]],
])('a push %s', async (_, guestToken, expected) => {
  const deleteToken = vi.spyOn(pushMessages, 'deleteToken').mockClear();
  // The session's token is put aside for one call and restored before the expectation, so that the
  // tests after this one are still signed in even if it fails.
  const token = getToken()!;
  setToken('');
  setTokenAnonymous(guestToken);
  // The system itself shows it.
  await localNotifications.show({ title: 'Jun', body: 'Hello', data: {} });
  await onBackgroundMessage({ data: { type: 'NEW_MESSAGE', noti_key: 'a', badge_number: '3' } });
  setToken(token);
  setTokenAnonymous('');
  // The pair holds how often the push token was deleted and how many notifications remain: 1 and 0
  // after the sign-out, 0 and 1 for the guest.
  expect([deleteToken.mock.calls.length, await shownCount()]).toEqual(expected);
});

test.each([
  ['true', 1],
  ['True', 1],
  ['TRUE', 0],
])('a push that asks to be listed with "%s" makes %i entries, however often it comes', (answer, count) => {
  arrives('Hello', { noti_key: 'k', need_add_to_noti_tab: answer });
  arrives('Hello', { noti_key: 'k', need_add_to_noti_tab: answer });
  // The second push has the same key, and `addNotificationItem` returns on a known id before it
  // counts, so list and unseen count both stay at 1. "TRUE" isn't among the accepted spellings and
  // adds nothing.
  expect([state().messages.length, state().total_unseen]).toEqual([count, count]);
});

test.each([
  ['999999', [['Too old']]],
  ['0', []],
  ['soon', []],
  ['', []],
])('a push with the lowest version "%s" locks the app only if this build is older', (min_version, calls) => {
  // This mock is shared by all cases, so earlier calls are cleared to let each case see only its
  // own.
  onGotoUpdateScreen.mockClear();
  arrives('Update', { type: 'UPDATE_APP_VERSION', message: 'Too old', ...(min_version && { min_version }) });
  expect(onGotoUpdateScreen.mock.calls).toEqual(calls);
});

test.each([null, '2020-01-01T00:00:00Z'])('a catch-up from %s leaves the screen’s page alone', async latest_date => {
  // Deliberately not awaited, so that the catch-up starts while this page is still on its way. If
  // the catch-up cancelled it, its promise would never settle.
  const page = fetchPage({ page_number: 1 });
  await fetchPage({ page_number: 1, latest_date });
  await expect(page).resolves.toMatchObject({ messages: [] });
});

// One entry is listed and 25 follow unseen by the app, so the newest page alone would not reach
// back to the old one; all 26 must end up in the list. Deleting the push device isn't undone
// before the next test, so a test that waits for a push from `happens` has to stand above this
// one.
test('more news than a page holds leaves no gap in the list', async () => {
  happens({ type: 'LIKE_POST' });
  await fetchPage({ page_number: 1 });
  // Nothing is pushed.
  server.backend.db.run('DELETE FROM push_devices');
  for (let i = 0; i < 25; i += 1) happens({ type: 'LIKE_POST' });
  await workers.followNotifications();
  await vi.waitFor(() => expect(state().messages).toHaveLength(26));
});
