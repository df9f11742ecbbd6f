import { reasonOf } from '@/core/network/failure';
import { localNotifications } from '@/core/platform/localNotifications';
import { needCreateChannels, setNeedCreateChannels } from '@/core/storage/settings';
import { PLATFORM_ANDROID, Platform } from '@/core/utils/platformInfo';
import { NotificationSoundType } from '../constants/notificationSounds';
import { describeChannel, getSoundChannelId } from '../functions/channelRules';

/** Creates a channel for each sound, so that the system can show a background push with the chosen one. */
export async function createAndroidChannels(): Promise<void> {
  if (Platform.OS !== PLATFORM_ANDROID || !needCreateChannels()) return;
  try {
    for (const sound of Object.values(NotificationSoundType)) {
      await localNotifications.createChannel(describeChannel(getSoundChannelId(sound), sound));
    }
    setNeedCreateChannels(true);
  } catch (error) {
    console.warn('CheckNotification: the channels are not there', reasonOf(error));
  }
}
