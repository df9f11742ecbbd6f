/** expo-notifications: channels, the notification shade, and the badge. */
import type { ShownNotification } from '../android';
import type { AppProcess } from '../appProcess';
import type { Fake } from '../border';
import { askFor, expoPermission } from './permissions';

const PERMISSION = 'android.permission.POST_NOTIFICATIONS';

const delivered = (request: ShownNotification) => ({ date: Date.now(), request });

export function tellOfTap(app: AppProcess, shown: ShownNotification) {
  app.newestTap = {
    actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
    notification: delivered(shown),
  };
  app.emitFrom('ExpoNotificationsEmitter', 'onDidReceiveNotificationResponse', app.newestTap);
}

export const notifications: Fake = app => {
  const { android } = app;
  return {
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
      ExpoNotificationsEmitter: {
        getLastNotificationResponse: () => app.newestTap,
        clearLastNotificationResponse: () => void (app.newestTap = null),
      },
      ExpoNotificationsHandlerModule: { async handleNotificationAsync() {} },
      ExpoBadgeModule: {
        async setBadgeCountAsync(count: number) {
          android.badge = count;
          return true;
        },
      },
      ExpoPushTokenManager: {},
      NotificationsServerRegistrationModule: { getRegistrationInfoAsync: async () => null },
      ExpoBackgroundNotificationTasksModule: {},
      ExpoNotificationCategoriesModule: {},
      ExpoNotificationChannelGroupManager: {},
      ExpoTopicSubscriptionModule: {},
    },
  };
};
