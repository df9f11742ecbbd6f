/**
 * Notification taps on Android. The system reports taps on push and local notifications in one stream; `pushMessages`
 * and `localNotifications` each filter it with `isPush`.
 */
import {
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getLastNotificationResponse,
  type Notification,
} from 'expo-notifications';

export const isPush = ({ request }: Notification) =>
  request.trigger !== null && 'type' in request.trigger && request.trigger.type === 'push';

const idOf = ({ request, date }: Notification) => `${request.identifier} ${date}`;

interface Launch {
  id?: string;
  /** Until it is taken. */
  notification?: Notification;
}

/** Read when the app is first shown. For a push, the system may have started it without showing it, long before the tap. */
let launch: Launch | undefined;

function readLaunch(): Launch {
  const notification = getLastNotificationResponse()?.notification;
  // Otherwise the same tap would be reported again when the activity restarts.
  if (notification) clearLastNotificationResponse();
  return { id: notification && idOf(notification), notification };
}

/** The notification whose tap opened the app, if it is a wanted one. Only once: the app may be closed and opened again. */
export function takeLaunchNotification(isWanted: (notification: Notification) => boolean): Notification | undefined {
  launch ??= readLaunch();
  const { notification } = launch;
  if (!notification || !isWanted(notification)) return undefined;
  launch.notification = undefined;
  return notification;
}

/** Subscribes to taps while the app runs. The launch tap can be delivered here too and is skipped. */
export function onTapped(handler: (notification: Notification) => void) {
  const { id } = (launch ??= readLaunch());
  const subscription = addNotificationResponseReceivedListener(({ notification }) => {
    if (idOf(notification) !== id) handler(notification);
  });
  return () => subscription.remove();
}
