/*
 * Turns a chosen sound into its translated label. A sound without a row, null and undefined
 * included, gets the default label.
 */
import i18n from '@/core/i18n/i18n';
import { NotificationSoundType } from '../constants/notificationSounds';

const names = new Map<string | null | undefined, string>([
  [NotificationSoundType.SILENT, 'title_notification_sound_silent'],
  [NotificationSoundType.ONLY_VIBRATION, 'title_notification_sound_only_vibrate'],
  [NotificationSoundType.SOUND_1, 'title_notification_sound_1'],
  [NotificationSoundType.SOUND_2, 'title_notification_sound_2'],
  [NotificationSoundType.SOUND_3, 'title_notification_sound_3'],
]);

/**
 * Translates at each call, so the label follows the language in use then.
 */
export const getNotificationSoundName = (sound?: string | null) =>
  i18n.t(names.get(sound) ?? 'title_notification_sound_default');
