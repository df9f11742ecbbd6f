import {
  deleteToken,
  getMessaging,
  getToken,
  onMessage,
  setBackgroundMessageHandler,
  type RemoteMessage,
} from '@react-native-firebase/messaging';
import type { Notification } from 'expo-notifications';
import { isPush, onTapped, takeLaunchNotification } from '../localNotifications/responses';
import type { PushMessage, PushMessages } from './types';

const toMessage = ({ notification, data = {} }: RemoteMessage): PushMessage => ({ notification, data });
const toTapped = ({ request }: Notification): PushMessage => ({ data: request.content.data ?? {} });

/**
 * Messages come through Firebase's library, because it alone also hears those that the system shows in the background.
 * Taps are read from the notification itself: for its own list of them, the library would keep all texts on the device
 * (`firebase.json` forbids it).
 */
export const firebasePushes: PushMessages = {
  async getToken() {
    try {
      return await getToken(getMessaging());
    } catch {
      // The phone has no Google services, or they can't be reached. The next start asks again.
      return undefined;
    }
  },
  deleteToken: () => deleteToken(getMessaging()),

  onForegroundMessage: handler => onMessage(getMessaging(), message => handler(toMessage(message))),
  onBackgroundMessage: handler => setBackgroundMessageHandler(getMessaging(), message => handler(toMessage(message))),

  onOpened: handler =>
    onTapped(notification => {
      if (isPush(notification)) handler(toTapped(notification));
    }),
  async launchMessage() {
    const tapped = takeLaunchNotification(isPush);
    return tapped && toTapped(tapped);
  },

  deliver() {},
};
