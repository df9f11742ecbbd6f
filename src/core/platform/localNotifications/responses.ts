/**
 * Notification taps on Android. The system reports taps on push and local notifications in one stream; `pushMessages`
 * and `localNotifications` each filter it with `isPush`.
 */
import {
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getLastNotificationResponse,
  type Notification,
  type NotificationResponse,
} from 'expo-notifications';

export const isPush = ({ request }: Notification) =>
  request.trigger !== null && 'type' in request.trigger && request.trigger.type === 'push';

const idOf = ({ notification }: NotificationResponse) => `${notification.request.identifier} ${notification.date}`;

const launch = getLastNotificationResponse();
// Otherwise the same tap would be reported again when the activity restarts.
if (launch) clearLastNotificationResponse();

/** The notification whose tap started the app. */
export const launchNotification = launch?.notification;

/** Subscribes to taps while the app runs. The launch tap can be delivered here too and is skipped. */
export const onTapped = (handler: (notification: Notification) => void) => {
  const subscription = addNotificationResponseReceivedListener(response => {
    if (!launch || idOf(response) !== idOf(launch)) handler(response.notification);
  });
  return () => subscription.remove();
};
