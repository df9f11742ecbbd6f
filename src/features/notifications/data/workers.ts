import { createAction } from '@reduxjs/toolkit';
import type { NotificationBadgeAnswer, NotificationListAnswer } from '@/core/network/answers/notifications';
import { notificationApis } from '@/core/network/services/registry';
import { offSocket, onSocket } from '@/core/network/socket/connection';
import { pushMessages } from '@/core/platform/pushMessages';
import { setNotiLatestDate } from '@/core/storage/settings';
import type { Watcher } from '@/core/store/watchers';
import { worker, type WorkerCallback } from '@/core/store/worker';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_COUNT_ALL, globalVariable } from '@/core/utils/globalVariable';
import { getDeviceId } from '@/core/utils/identity';
import { NotificationState } from '../constants/notificationState';
import {
  addNotificationItems,
  fetchNotificationBadgeSuccess,
  fetchNotificationsSuccess,
  sendNotificationState,
} from './notificationSlice';

interface PageQuestion {
  /** With a date: everything that is newer, whatever the page. */
  request: { page_number: number; latest_date?: string | null };
  callback?: WorkerCallback<NotificationListAnswer>;
}

interface Question<Answer = unknown> {
  callback?: WorkerCallback<Answer>;
}

export const fetchNotifications = createAction<PageQuestion>('FetchNotification');
export const registerNotification = createAction<Question>('REGISTER_NOTIFICATION');
export const fetchNotificationBadge = createAction<Question<NotificationBadgeAnswer>>('fetchNotificationBadge');

const fetchPage = ({ request: { page_number, latest_date } }: PageQuestion) =>
  notificationApis.fetchNotifications({
    page_number,
    page_count: latest_date ? DEFAULT_PAGE_COUNT_ALL : DEFAULT_PAGE_COUNT,
    latest_date: latest_date || undefined,
  });

function takePage(answer: NotificationListAnswer, { request: { page_number, latest_date } }: PageQuestion) {
  setNotiLatestDate(answer.messages[0]?.created_at);
  const change = latest_date
    ? addNotificationItems(answer.messages)
    : fetchNotificationsSuccess({ needClear: page_number === 1, data: answer });
  // What came while the app was closed may be in the count already, so the server is asked for it.
  return globalVariable.notificationActive ? change : [change, fetchNotificationBadge({})];
}

/** The local back-end plays the push service, too, over the app's own connection. */
const LOCAL_PUSH = 'test:push';

async function registerDevice() {
  offSocket(LOCAL_PUSH);
  onSocket(LOCAL_PUSH, pushMessages.deliver);
  const pid = await pushMessages.getToken();
  if (pid) await notificationApis.registerNotification({ did: getDeviceId(), pid });
}

const reports = {
  [NotificationState.RECEIVED]: (id?: string) => notificationApis.sendReceivedNotification({ noti_key: id }),
  [NotificationState.SEEN]: () => notificationApis.sendSeenNotification({}),
  [NotificationState.READ]: (id?: string) => notificationApis.sendReadNotification({ message_id: id }),
};

/** None of them tells of a failure but the list's: the next time that the app comes to the front, they run again. */
export const notificationWatchers: readonly Watcher[] = [
  worker(registerNotification, { call: registerDevice, latestOf: () => 'device' }),
  worker(fetchNotificationBadge, {
    call: () => notificationApis.fetchNotificationBadge(),
    done: ({ total_unseen }) => fetchNotificationBadgeSuccess(total_unseen),
    latestOf: () => 'badge',
  }),
  worker(sendNotificationState, { call: ({ state, id }) => reports[state](id) }),
  worker(fetchNotifications, {
    call: fetchPage,
    done: takePage,
    // News must not take a page away from the screen that waits for it.
    latestOf: ({ request }) => (request.latest_date ? 'news' : 'page'),
  }),
];
