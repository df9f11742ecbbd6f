import {
  addNotificationReceivedListener,
  getDevicePushTokenAsync,
  unregisterForNotificationsAsync,
  type Notification,
} from 'expo-notifications';
import { isPush, launchNotification, onTapped } from '../localNotifications/responses';
import type { PushMessage, PushMessages } from './types';

function toMessage({ request }: Notification): PushMessage {
  const remote = request.trigger && 'remoteMessage' in request.trigger ? request.trigger.remoteMessage : undefined;
  const shown = remote?.notification;
  return {
    data: remote?.data ?? request.content.data ?? {},
    notification: shown
      ? {
          title: shown.title ?? undefined,
          body: shown.body ?? undefined,
          android: { channelId: shown.channelId ?? undefined, sound: shown.sound ?? undefined },
        }
      : undefined,
  };
}

export const pushMessages: PushMessages = {
  async getToken() {
    try {
      return String((await getDevicePushTokenAsync()).data);
    } catch {
      // The build carries no account with the push service, or the service can't be reached.
      return undefined;
    }
  },
  deleteToken: unregisterForNotificationsAsync,

  onForegroundMessage(handler) {
    const subscription = addNotificationReceivedListener(notification => {
      if (isPush(notification)) handler(toMessage(notification));
    });
    return () => subscription.remove();
  },
  /** The system displays background pushes. The app only learns of them from a tap or from the back-end. */
  onBackgroundMessage: () => () => {},
  onOpened: handler =>
    onTapped(notification => {
      if (isPush(notification)) handler(toMessage(notification));
    }),
  launchMessage: async () =>
    launchNotification && isPush(launchNotification) ? toMessage(launchNotification) : undefined,

  deliver() {},
};
