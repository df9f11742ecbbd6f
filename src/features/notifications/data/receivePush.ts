import { onGotoUpdateScreen } from '@/core/navigation/navigation';
import { PushData } from '@/core/network/answers/notifications';
import { tryDecode } from '@/core/network/shapes';
import { localNotifications } from '@/core/platform/localNotifications';
import type { PushMessage } from '@/core/platform/pushMessages/types';
import { getUid } from '@/core/storage/signInKeys';
import type { NotificationData } from '@/core/store/mainSlice';
import { store } from '@/core/store/store';
import { capMarks } from '@/core/utils/combiningMarks';
import { getNowISO } from '@/core/utils/dates';
import { globalVariable } from '@/core/utils/globalVariable';
import { getAppVersionCode } from '@/core/utils/identity';
import { isTrueServer } from '@/core/utils/values';
import { updateVersionCode } from '@/features/account/data/profileSlice';
import { fetchProfile } from '@/features/friends/data/fetchProfiles';
import { NotificationState } from '../constants/notificationState';
import { getRecordId } from '../functions/destination';
import { DEFAULT_CHANNEL, setBadgeCount } from './channels';
import { addNotificationItems, sendNotificationState } from './notificationSlice';

/** The server lists the ids as text, with whatever stands between them. Without a list, everybody is meant. */
function isForMe({ to_users }: NotificationData): boolean {
  const ids = String(to_users ?? '').match(/[^\s,"'[\]]+/g);
  return !ids || ids.includes(getUid() ?? '');
}

/** What the phone's system does with messages that arrive behind the app. Of an open chat, the person sees them there. */
async function show({ notification, data }: PushMessage) {
  const { title, body, android } = notification ?? {};
  const groupId = getRecordId(data.group);
  if (!title || !body || (groupId && groupId === globalVariable.groupActive)) return;

  const channelId = android?.channelId ?? DEFAULT_CHANNEL;
  await localNotifications.show({ title: capMarks(title), body: capMarks(body), data, channelId });
}

function list({ notification, data }: PushMessage) {
  const item = {
    id: String(data.noti_key),
    title: notification?.title ?? '',
    body: notification?.body ?? '',
    is_seen: false,
    is_read: false,
    created_at: getNowISO(),
    thumbnail: data.thumbnail ? String(data.thumbnail) : undefined,
    message: data,
  };
  store.dispatch(addNotificationItems([item]));
}

/** What a message means for the app itself, besides what it says to the person. */
function act({ type, min_version, version, message, from_user }: NotificationData) {
  const sender = getRecordId(from_user);
  if (type === 'AUTO_FRIEND_FROM_PHONEBOOK' && sender) void fetchProfile(sender);
  if (type !== 'UPDATE_APP_VERSION') return;
  if (Number(getAppVersionCode()) < Number(min_version)) onGotoUpdateScreen(String(message ?? ''));
  if (Number(version)) store.dispatch(updateVersionCode(Number(version)));
}

/** A message of the push service has arrived. */
export async function onNewMessageFCM(pushed: PushMessage, isInFront: boolean): Promise<void> {
  const data = tryDecode(PushData, pushed.data) ?? {};
  const message = { ...pushed, data };
  if (!isForMe(data)) return;
  if (data.noti_key) {
    store.dispatch(sendNotificationState({ state: NotificationState.RECEIVED, id: String(data.noti_key) }));
    if (isTrueServer(data.need_add_to_noti_tab)) list(message);
  }
  act(data);
  if (isInFront) await show(message);
  if (data.badge_number) await setBadgeCount(Number(data.badge_number));
}
