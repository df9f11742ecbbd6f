/** expo-notifications: channels, the notification shade, and push messages. */
import type { ShownNotification } from '../android';
import type { AppProcess } from '../appProcess';
import type { Fake } from '../border';
import { askFor, expoPermission } from './permissions';

const PERMISSION = 'android.permission.POST_NOTIFICATIONS';

export interface Push {
  title: string;
  body: string;
  /** The push service carries only texts. */
  data: Record<string, string>;
}

const delivered = (request: ShownNotification) => ({ date: Date.now(), request });

export function receivePush(app: AppProcess, { title, body, data }: Push) {
  const identifier = crypto.randomUUID();
  const trigger = { type: 'push', remoteMessage: { data, notification: { title, body } } };
  const notification = delivered({ identifier, content: { title, body, data }, trigger });
  app.emitFrom('ExpoNotificationsEmitter', 'onDidReceiveNotification', notification);
  app.emitFrom('ExpoNotificationsHandlerModule', 'onHandleNotification', { id: identifier, notification });
}

export function tapNotification(app: AppProcess, shown: ShownNotification) {
  app.android.notifications.delete(shown.identifier);
  app.emitFrom('ExpoNotificationsEmitter', 'onDidReceiveNotificationResponse', {
    actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
    notification: delivered(shown),
  });
}

export const notifications: Fake = ({ android }) => ({
  expo: {
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: async () => expoPermission(android, PERMISSION),
      async requestPermissionsAsync() {
        await askFor(android, [PERMISSION]);
        return expoPermission(android, PERMISSION);
      },
    },
    ExpoNotificationChannelManager: {
      getNotificationChannelAsync: async (id: string) => android.channels.get(id) ?? null,
      setNotificationChannelAsync: async (id: string, channel: object) => void android.channels.set(id, channel),
      deleteNotificationChannelAsync: async (id: string) => void android.channels.delete(id),
    },
    ExpoNotificationScheduler: {
      async scheduleNotificationAsync(
        identifier: string,
        { data, ...texts }: ShownNotification['content'],
        trigger: object | null,
      ) {
        const content = { ...texts, dataString: JSON.stringify(data) };
        if (android.granted.has(PERMISSION)) android.notifications.set(identifier, { identifier, content, trigger });
        return identifier;
      },
    },
    ExpoNotificationPresenter: {
      getPresentedNotificationsAsync: async () => [...android.notifications.values()].map(delivered),
      dismissNotificationAsync: async (identifier: string) => void android.notifications.delete(identifier),
      dismissAllNotificationsAsync: async () => android.notifications.clear(),
    },
    ExpoNotificationsEmitter: { getLastNotificationResponse: () => null },
    ExpoNotificationsHandlerModule: { async handleNotificationAsync() {} },
    ExpoBadgeModule: { setBadgeCountAsync: async () => true },
    ExpoPushTokenManager: {
      getDevicePushTokenAsync: async () => 'token-of-the-test-phone',
      async unregisterForNotificationsAsync() {},
    },
    NotificationsServerRegistrationModule: { getRegistrationInfoAsync: async () => null },
    ExpoBackgroundNotificationTasksModule: {},
    ExpoNotificationCategoriesModule: {},
    ExpoNotificationChannelGroupManager: {},
    ExpoTopicSubscriptionModule: {},
  },
});
