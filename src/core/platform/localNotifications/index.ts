/*
 * Shows and tracks the app's own notifications through `expo-notifications`. Loading the module
 * installs the handler that lets them appear while the app is in front. Taps come from the shared
 * stream in `responses`, where pushes are filtered out, and are then split by whether the app is
 * active at that moment. The tap that started the app doesn't arrive as an event: it is fetched
 * with `launchNotification`.
 */
import {
  AndroidImportance,
  deleteNotificationChannelAsync,
  dismissAllNotificationsAsync,
  dismissNotificationAsync,
  getNotificationChannelAsync,
  getPermissionsAsync,
  getPresentedNotificationsAsync,
  requestPermissionsAsync,
  scheduleNotificationAsync,
  setBadgeCountAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
  type Notification,
  type PermissionResponse,
} from 'expo-notifications';
import { AppState } from 'react-native';
import { PERMISSION_RESULTS } from '../permissions/types';
import { isPush, onTapped, takeLaunchNotification } from './responses';
import type { DisplayedNotification, LocalNotifications, NotificationEvent } from './types';

const IMPORTANCE = {
  min: AndroidImportance.MIN,
  low: AndroidImportance.LOW,
  default: AndroidImportance.DEFAULT,
  high: AndroidImportance.HIGH,
};

// Without this, the library shows nothing while the app is in front.
setNotificationHandler({
  // An arriving notification leaves the badge alone; the count comes from `setBadge`.
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: true,
    shouldSetBadge: false,
  }),
});

const toResult = ({ granted, canAskAgain }: PermissionResponse) => {
  // `granted` is tested first, so `canAskAgain` only decides between the two refusals: BLOCKED
  // means that another request wouldn't prompt.
  if (granted) return PERMISSION_RESULTS.GRANTED;
  return canAskAgain ? PERMISSION_RESULTS.DENIED : PERMISSION_RESULTS.BLOCKED;
};

const describe = ({ request }: Notification): DisplayedNotification => ({
  id: request.identifier,
  data: request.content.data ?? {},
});

/**
 * `isWanted` is asked at the time of the tap, not when subscribing. The two subscriptions below
 * pass opposite tests, so a tap counts for one side only.
 */
const onEvent = (handler: (event: NotificationEvent) => void, isWanted: () => boolean) =>
  onTapped(notification => {
    if (!isPush(notification) && isWanted()) handler({ type: 'press', ...describe(notification) });
  });

const isInFront = () => AppState.currentState === 'active';

export const localNotifications: LocalNotifications = {
  checkPermission: async () => toResult(await getPermissionsAsync()),
  requestPermission: async () => toResult(await requestPermissionsAsync()),

  async createChannel({ id, name, importance, sound, vibration = true }) {
    await setNotificationChannelAsync(id, {
      name,
      importance: IMPORTANCE[importance],
      sound: sound ? `${sound}.wav` : null,
      enableVibrate: vibration,
    });
  },
  hasChannel: async id => (await getNotificationChannelAsync(id)) !== null,
  deleteChannel: deleteNotificationChannelAsync,

  // Both triggers show it at once; the one with `channelId` also selects the Android channel.
  show: ({ id, title, body, data, channelId }) =>
    scheduleNotificationAsync({
      identifier: id,
      content: { title, body, data },
      trigger: channelId ? { channelId } : null,
    }),
  displayed: async () => (await getPresentedNotificationsAsync()).map(describe),
  async cancel(ids) {
    await Promise.all(ids.map(dismissNotificationAsync));
  },
  cancelAll: dismissAllNotificationsAsync,

  onForegroundEvent: handler => onEvent(handler, isInFront),
  onBackgroundEvent: handler => onEvent(handler, () => !isInFront()),
  async launchNotification() {
    // A push that opened the app is refused here but not used up, so it can still be taken by a
    // caller that wants pushes.
    const tapped = takeLaunchNotification(notification => !isPush(notification));
    return tapped && describe(tapped);
  },

  async setBadge(count) {
    await setBadgeCountAsync(count);
  },
};
