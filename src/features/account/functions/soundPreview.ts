import type { SoundName } from '@/core/platform/sounds/types';
import { NotificationSoundType } from '@/features/notifications/constants/notificationSounds';

const files = new Map<unknown, SoundName>([
  [NotificationSoundType.SOUND_DEFAULT, 'sound_default'],
  [NotificationSoundType.SOUND_1, 'sound_1'],
  [NotificationSoundType.SOUND_2, 'sound_2'],
  [NotificationSoundType.SOUND_3, 'sound_3'],
]);

/** The file that a notification sound plays: none for silence and for vibration. */
export const getAudioSource = (sound?: string) => files.get(sound);
