import type { Channel } from '@/core/platform/localNotifications/types';
import type { SoundName } from '@/core/platform/sounds/types';
import { NotificationChannel } from '../constants/notificationChannel';
import { NotificationSoundType } from '../constants/notificationSounds';

const { TOVIK_DEFAULT_CHANNEL, TOVIK_NEW_ORDER_CHANNEL, TOVIK_DISH_DONE_CHANNEL, TOVIK_BADGE_CHANNEL } =
  NotificationChannel;
const { SILENT, ONLY_VIBRATION, SOUND_DEFAULT, SOUND_1, SOUND_2, SOUND_3 } = NotificationSoundType;

const SOUND_FILES: SoundName[] = [SOUND_DEFAULT, SOUND_1, SOUND_2, SOUND_3];

export function getChannelNameById(id = ''): string {
  if (id.startsWith(TOVIK_NEW_ORDER_CHANNEL)) return 'New order channel';
  if (id.startsWith(TOVIK_DISH_DONE_CHANNEL)) return 'Dish done channel';
  if (id.startsWith(TOVIK_BADGE_CHANNEL)) return 'Badge channel';
  return id.startsWith(TOVIK_DEFAULT_CHANNEL) ? id : 'Default channel';
}

/** The server names the channel by the sound that the person has chosen. */
export const getSoundChannelId = (sound: NotificationSoundType) => `${TOVIK_DEFAULT_CHANNEL}_${sound}`;

/** The channel that a push names. A sound that the app doesn't have gives way to the usual one. */
export function describeChannel(id: string, sound?: string | null): Channel {
  const isSilent = id.includes(SILENT);
  const isMute = isSilent || id.includes(ONLY_VIBRATION);
  return {
    id,
    name: getChannelNameById(id),
    importance: isSilent ? 'low' : 'high',
    sound: isMute ? undefined : (SOUND_FILES.find(file => file === sound) ?? SOUND_DEFAULT),
    vibration: !isSilent,
  };
}
