import { onGotoUpdateScreen } from '@/core/navigation/navigation';
import { PushData } from '@/core/network/answers/notifications';
import { reasonOf } from '@/core/network/failure';
import { tryDecode } from '@/core/network/shapes';
import { localNotifications } from '@/core/platform/localNotifications';
import type { PushMessage } from '@/core/platform/pushMessages/types';
import { getTokenAnonymous, getUid, isLoggedApp } from '@/core/storage/signInKeys';
import { updateVersionCode } from '@/core/store/profileSlice';
import { store } from '@/core/store/store';
import { capMarks } from '@/core/utils/combiningMarks';
import { latest } from '@/core/utils/generation';
import { globalVariable } from '@/core/utils/globalVariable';
import { getAppVersionCode } from '@/core/utils/identity';
import { fetchProfile } from '@/features/friends/data/fetchProfiles';
import { getSupportRequestUnreadReply } from '@/features/support/data/supportRequestActions';
import { NotificationChannel } from '../constants/notificationChannel';
import { NotificationState } from '../constants/notificationState';
import { NotiKeys } from '../constants/notiKeys';
import { describeChannel } from '../functions/channelRules';
import type { PushPayload } from '../functions/createNotificationMode';
import { getRecordId } from '../functions/destination';
import { setBadgeCount } from './badge';
import { addNotificationItem, sendNotificationState } from './notificationSlice';
import { stopNotifications } from './stopNotifications';

const decodePush = ({ notification, data }: PushMessage): PushPayload => ({
  notification,
  data: tryDecode(PushData, data) ?? {},
});

/** The server lists the ids as text, with whatever stands between them. Without a list, everybody is meant. */
function isForMe({ to_users }: PushData): boolean {
  const ids = String(to_users ?? '').match(/[^\s,"'[\]]+/g);
  return !ids || ids.includes(getUid() ?? '');
}

/** The system only shows pushes that arrive in the background. Messages of the open chat are seen there. */
async function showNotification({ notification, data: payload }: PushPayload) {
  const { title, body, android } = notification ?? {};
  const groupId = getRecordId(payload.group);
  if (!title || !body || (groupId && groupId === globalVariable.groupActive)) return;

  const isWanted = latest();
  const channelId = android?.channelId || NotificationChannel.TOVIK_DEFAULT_CHANNEL;
  // Never delete a channel to renew it: Android removes its notifications with it.
  await localNotifications.createChannel(describeChannel(channelId, android?.sound));
  const { fcm_options: _options, badge: _badge, badge_number: _number, ...data } = payload;
  if (isWanted()) await localNotifications.show({ title: capMarks(title), body: capMarks(body), data, channelId });
}

function noteNewVersion({ min_version, version, message }: PushData) {
  if (Number(getAppVersionCode()) < Number(min_version)) onGotoUpdateScreen(message ?? '');
  if (Number(version)) store.dispatch(updateVersionCode(Number(version)));
}

/** What a push means for the app itself, besides what it says to the person. */
function act(data: PushData, fromForeground: boolean) {
  const sender = getRecordId(data.from_user);
  if (data.type === NotiKeys.REPLY_SUPPORT_REQUEST && fromForeground) store.dispatch(getSupportRequestUnreadReply({}));
  if (data.type === NotiKeys.UPDATE_APP_VERSION) noteNewVersion(data);
  if (data.type === NotiKeys.AUTO_FRIEND_FROM_PHONEBOOK && sender) void fetchProfile(sender);
}

const asksToBeListed = ({ need_add_to_noti_tab: answer }: PushData) => answer === 'true' || answer === 'True';

export function onNewMessageFCM(pushed: PushMessage, fromForeground: boolean): void {
  const message = decodePush(pushed);
  const { data } = message;
  if (!isForMe(data)) return;

  if (fromForeground) {
    showNotification(message).catch(error => console.warn('CheckNotification: a push was not shown', reasonOf(error)));
    // While the main screen counts for itself, its total is the newer one.
    if (data.badge_number && !store.getState().main.hasMain) void setBadgeCount(Number(data.badge_number));
  }
  if (data.noti_key) store.dispatch(sendNotificationState({ state: NotificationState.RECEIVED, id: data.noti_key }));
  if (!data.type) return;
  if (data.noti_key && asksToBeListed(data)) store.dispatch(addNotificationItem(message));
  act(data, fromForeground);
}

/** May run without any screen. The system itself shows the message; the badge and the count are the app's. */
export async function onBackgroundMessage(pushed: PushMessage): Promise<void> {
  // A sign-out without a network can't tell the push service. This message is then the last, and goes from the screen.
  if (!isLoggedApp() && !getTokenAnonymous()) return stopNotifications();

  const { badge_number } = decodePush(pushed).data;
  const badge = badge_number && isLoggedApp() ? setBadgeCount(Number(badge_number)) : undefined;
  onNewMessageFCM(pushed, false);
  await badge;
}
