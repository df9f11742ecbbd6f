import { localNotifications } from '@/core/platform/localNotifications';
import { pushMessages } from '@/core/platform/pushMessages';
import { getBadge, setBadge } from '@/core/storage/settings';
import { setNotificationData, type NotificationData } from '@/core/store/mainSlice';
import { store } from '@/core/store/store';
import { onOpenFromNotification } from './openNotification';
import { onNewMessageFCM } from './receivePush';

/**
 * What is tapped before the main screen is there waits for it. The start screen could never go on below another one.
 */
export function openOrKeep(data: NotificationData) {
  if (store.getState().main.hasMain) void onOpenFromNotification(data);
  else store.dispatch(setNotificationData(data));
}

/** Stores the number of unseen notifications whenever it changes. */
function keepBadge() {
  let kept = getBadge();
  store.subscribe(() => {
    const { total_unseen } = store.getState().notification.notifications;
    if (total_unseen !== kept) setBadge((kept = total_unseen));
  });
}

/** Called once: hears what the push service brings and what is tapped, for as long as the app runs. */
export async function notificationInit(): Promise<void> {
  pushMessages.onForegroundMessage(message => onNewMessageFCM(message, true));
  pushMessages.onOpened(({ data }) => openOrKeep(data));
  localNotifications.onBackgroundEvent(({ type, data }) => type === 'press' && openOrKeep(data));
  keepBadge();
}

/** Keeps the notification that started the app, if one did, for the main screen to open. */
export async function initNotifee(): Promise<void> {
  const launched = await localNotifications.launchNotification();
  if (launched) store.dispatch(setNotificationData(launched.data));
}
