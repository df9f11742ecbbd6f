import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { onSocket } from '@/core/network/socket/connection';
import { AppKey } from '@/core/network/socket/eventNames';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { onAppLink } from '@/core/utils/actions/links';
import { openSupportLink } from './data/openSupportLink';
import { fetchNewNotifications, notificationWatchers } from './data/workers';

export const notificationsFeature = {
  screens: {
    [ScreenConstant.NOTIFICATIONS_SCREEN]: async () =>
      (await import('./screens/NotificationScreen')).NotificationScreen,
  },
  atStart: {
    watchers: notificationWatchers,
    setUp: () => onAppLink(openSupportLink),
    socketListeners: () => void onSocket(AppKey.FETCH_NOTIFICATION, fetchNewNotifications),
    catchUp: () => isLoggedApp() && void fetchNewNotifications(),
  },
} satisfies Feature;
