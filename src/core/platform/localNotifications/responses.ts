/**
 * What was tapped, on Android. The system reports its own notifications for push messages and those that the app has
 * shown in one stream; the two services tell them apart.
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
// A restart of the screen without a new tap would find it again.
if (launch) clearLastNotificationResponse();

/** The notification whose tap started the app. */
export const launchNotification = launch?.notification;

/** Taps while the app runs. The one that started it can come once more: it is left out. */
export const onTapped = (handler: (notification: Notification) => void) => {
  const subscription = addNotificationResponseReceivedListener(response => {
    if (!launch || idOf(response) !== idOf(launch)) handler(response.notification);
  });
  return () => subscription.remove();
};
