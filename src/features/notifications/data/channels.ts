import i18n from '@/core/i18n/i18n';
import { reasonOf } from '@/core/network/failure';
import { localNotifications } from '@/core/platform/localNotifications';
import type { Channel } from '@/core/platform/localNotifications/types';
import { needCreateChannels, setNeedCreateChannels } from '@/core/storage/settings';
import { PLATFORM_ANDROID, Platform } from '@/core/utils/platformInfo';
import { NotificationSoundType } from '../constants/notificationSounds';
import { getNotificationSoundName } from '../functions/notificationSoundName';

/** Of the channel and of the one notification in it. */
const UNREAD_SUMMARY = 'unread_message_channel';

const { SILENT, ONLY_VIBRATION, SOUND_DEFAULT } = NotificationSoundType;

/** The server names the channel by the sound that the person has chosen. */
const idOf = (sound: NotificationSoundType) => `vemo_chat_default_channel_${sound}`;

/** For a message that names no channel. */
export const DEFAULT_CHANNEL = idOf(SOUND_DEFAULT);

const channelOf = (sound: NotificationSoundType): Channel => ({
  id: idOf(sound),
  name: getNotificationSoundName(sound),
  importance: sound === SILENT ? 'low' : 'high',
  sound: sound === SILENT || sound === ONLY_VIBRATION ? undefined : sound,
  vibration: sound !== SILENT,
});

export async function createAndroidChannels(): Promise<void> {
  if (Platform.OS !== PLATFORM_ANDROID || !needCreateChannels()) return;
  try {
    for (const sound of Object.values(NotificationSoundType)) await localNotifications.createChannel(channelOf(sound));
    setNeedCreateChannels(true);
  } catch (error) {
    console.warn('CheckNotification: the channels are not there', reasonOf(error));
  }
}

/** What is still to be looked at, on the app's icon and in one notification that is replaced by the next. */
export async function setBadgeCount(count: number): Promise<void> {
  if (count > 0) {
    const title = i18n.t('noti_unread_count_title');
    await localNotifications.createChannel({ id: UNREAD_SUMMARY, name: title, importance: 'min' });
    const body = i18n.t('noti_unread_count_content').format(count);
    await localNotifications.show({ id: UNREAD_SUMMARY, title, body, channelId: UNREAD_SUMMARY });
  } else {
    await localNotifications.cancelAll();
  }
  await localNotifications.setBadge(Math.max(0, count || 0));
}
