/*
 * Hooks notifications into the app. The screen is imported when it is asked for, while the
 * watchers, the app-link handler and the socket listeners are handed over as start-up work. Socket
 * events lead either to fresh notifications or to clearing the tray.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { onSocket } from '@/core/network/socket/connection';
import { AppKey, MessageKey } from '@/core/network/socket/eventNames';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { onAppLink } from '@/core/utils/actions/links';
import { clearNotificationsByGroupId } from './data/clearNotifications';
import { openSupportLink } from './data/openSupportLink';
import { fetchNewNotifications, handleNews, notificationWatchers } from './data/workers';

function registerSocket() {
  onSocket(AppKey.FETCH_NOTIFICATION, handleNews);
  // What was taken back, or read on another device, goes from the tray.
  onSocket(MessageKey.UPDATE_MESSAGE, ({ group_id, message_id, is_recalled }) => {
    // Other updates of a message leave its push in the tray.
    if (is_recalled) clearNotificationsByGroupId(group_id, id => id === message_id);
  });
  // Reading one message covers the earlier ones: for 40, pushes 39 and 40 go and 41 stays.
  onSocket(MessageKey.TYPE_MYSELF_SEEN_MESSAGE, ({ group_id, message_id }) =>
    clearNotificationsByGroupId(group_id, id => id <= message_id),
  );
}

export const notificationsFeature = {
  screens: {
    [ScreenConstant.NOTIFICATIONS_SCREEN]: async () =>
      (await import('./screens/NotificationScreen')).NotificationScreen,
  },
  atStart: {
    watchers: notificationWatchers,
    setUp: () => onAppLink(openSupportLink),
    socketListeners: registerSocket,
    // Signed out, nothing is fetched.
    catchUp: () => isLoggedApp() && void fetchNewNotifications(),
  },
} satisfies Feature;
