import { createAction, type PayloadAction } from '@reduxjs/toolkit';
import { put, takeEvery } from 'redux-saga/effects';
import type { NotificationBadgeAnswer, NotificationListAnswer } from '@/core/network/answers/notifications';
import { keepTrying } from '@/core/network/keepTrying';
import { notificationApis } from '@/core/network/services/registry';
import { pushMessages } from '@/core/platform/pushMessages';
import { getNotiLatestDate, setNotiLatestDate, type FetchMark } from '@/core/storage/settings';
import { store } from '@/core/store/store';
import type { Watcher } from '@/core/store/watchers';
import { worker, type WorkerCallback } from '@/core/store/worker';
import { nextMoment } from '@/core/utils/answerOrder';
import { myEmitter, type NoPayload } from '@/core/utils/emitter';
import { latest } from '@/core/utils/generation';
import {
  DEFAULT_PAGE_COUNT,
  DEFAULT_PAGE_COUNT_ALL,
  DEFAULT_PAGE_NUMBER,
  globalVariable,
} from '@/core/utils/globalVariable';
import { getDeviceId } from '@/core/utils/identity';
import { fetchUnlisted } from '@/features/friends/data/fetchProfiles';
import { NotificationState } from '../constants/notificationState';
import { getRecordId, isAboutPerson } from '../functions/destination';
import {
  addNotificationItems,
  fetchNotificationBadgeSuccess,
  fetchNotificationsSuccess,
  followNewestPage,
  sendNotificationState,
  updateNotificationStateSuccess,
  type StateReport,
} from './notificationSlice';

export const NOTIFICATION_NEWS = 'NOTIFICATION_NEWS';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** Notifications may have come, or have been read or taken back elsewhere. */
    [NOTIFICATION_NEWS]: NoPayload;
  }
}

interface PageQuestion {
  /** With a date: everything that is newer, whatever the page. A catch-up names the field even if it has no date. */
  request: { page_number: number; latest_date?: FetchMark | null };
  callback?: WorkerCallback<NotificationListAnswer>;
}

interface Question<Answer = unknown> {
  callback?: WorkerCallback<Answer>;
}

export const fetchNotifications = createAction<PageQuestion>('FetchNotification');
export const registerNotification = createAction<Question>('REGISTER_NOTIFICATION');
export const fetchNotificationBadge = createAction<Question<NotificationBadgeAnswer>>('fetchNotificationBadge');

const catchUp = () =>
  new Promise((onSuccess, onFailure) => {
    const request = { page_number: DEFAULT_PAGE_NUMBER, latest_date: getNotiLatestDate() };
    store.dispatch(fetchNotifications({ request, callback: { onSuccess, onFailure } }));
  });

const tellList = () => myEmitter.emit(NOTIFICATION_NEWS, {});

/** Fetches what is newer than the stored notifications. */
export function fetchNewNotifications() {
  tellList();
  return keepTrying('notifications', catchUp);
}

/** For the server's event. The list asks by itself while it is looked at, and what it gets holds more. */
export const handleNews = () => (globalVariable.notificationActive ? tellList() : fetchNewNotifications());

/** Brings the list on the screen up to date: what is new, and what has been read or taken back elsewhere. */
export async function followNotifications(): Promise<void> {
  const isWanted = latest('newest notifications');
  const page = await fetchPage({ request: { page_number: DEFAULT_PAGE_NUMBER } });
  if (!isWanted()) return;
  const known = new Set(store.getState().notification.notifications.messages.map(({ id }) => id));
  store.dispatch(followNewestPage(page));
  // More have come than the page holds.
  const isJoined = page.messages.length < DEFAULT_PAGE_COUNT || page.messages.some(({ id }) => known.has(id));
  if (known.size > 0 && !isJoined) void fetchNewNotifications();
}

let readAt = 0;

/** Call it when the person reads something, and when the server has heard of it. */
export const noteReading = () => void (readAt = nextMoment());

async function fetchPage(question: PageQuestion): Promise<NotificationListAnswer> {
  const { page_number, latest_date } = question.request;
  const askedAt = nextMoment();
  const page = await notificationApis.fetchNotifications({
    page_number,
    page_count: latest_date ? DEFAULT_PAGE_COUNT_ALL : DEFAULT_PAGE_COUNT,
    latest_date: latest_date || undefined,
  });
  // The server may still count what has been read meanwhile.
  return readAt > askedAt ? fetchPage(question) : page;
}

/** The lists of friends and requests may be minutes old, and whoever has asked meanwhile is to stand there at once. */
function askWhoTheyAre({ messages }: NotificationListAnswer) {
  const people = messages.flatMap(({ message }) => (isAboutPerson(message) && getRecordId(message.from_user)) || []);
  fetchUnlisted(new Set(people)).catch(error => console.debug('CheckNotification: nobody was asked about', error));
}

function takePage(answer: NotificationListAnswer, { request }: PageQuestion) {
  const { page_number, latest_date } = request;
  setNotiLatestDate(answer.latest_date);
  if ('latest_date' in request) askWhoTheyAre(answer);
  const change = latest_date
    ? addNotificationItems(answer)
    : fetchNotificationsSuccess({ needClear: page_number === 1, data: answer });
  // What came while the app was closed may be in the count already, so the server is asked for it.
  return globalVariable.notificationActive ? change : [change, fetchNotificationBadge({})];
}

async function registerDevice() {
  const pid = await pushMessages.getToken();
  if (pid) await notificationApis.registerNotification({ did: getDeviceId(), pid });
}

const reports = {
  [NotificationState.RECEIVED]: (id?: string) => notificationApis.sendReceivedNotification({ noti_key: id }),
  [NotificationState.SEEN]: () => notificationApis.sendSeenNotification({}),
  async [NotificationState.READ](id?: string) {
    noteReading();
    await notificationApis.sendReadNotification({ message_id: id });
    noteReading();
    // A page that came after a failed try has brought the entry back as unread.
    store.dispatch(updateNotificationStateSuccess({ state: NotificationState.READ, id }));
  },
};

function* report({ payload }: PayloadAction<StateReport>): Generator {
  void keepTrying(`notification ${payload.id} ${payload.state}`, () => reports[payload.state](payload.id));
  yield put(updateNotificationStateSuccess(payload));
}

function* watchReports() {
  yield takeEvery(sendNotificationState, report);
}

/** Only the list tells of a failure. */
export const notificationWatchers: readonly Watcher[] = [
  worker(registerNotification, {
    call: () => keepTrying('registration for pushes', registerDevice),
    latestOf: () => 'device',
  }),
  worker(fetchNotificationBadge, {
    call: () =>
      new Promise<NotificationBadgeAnswer>(resolve => {
        void keepTrying('badge', async () => resolve(await notificationApis.fetchNotificationBadge()));
      }),
    // The server may have counted just before it heard that the list is being looked at.
    done: ({ total_unseen }) => fetchNotificationBadgeSuccess(globalVariable.notificationActive ? 0 : total_unseen),
    latestOf: () => 'badge',
  }),
  watchReports,
  worker(fetchNotifications, {
    call: fetchPage,
    done: takePage,
    // A catch-up must not cancel a page that the screen waits for.
    latestOf: ({ request }) => ('latest_date' in request ? 'catch-up' : 'page'),
  }),
];
