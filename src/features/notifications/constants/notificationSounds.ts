/** The sounds that a person can choose for notifications. Each has a channel of its own on Android. */
export const NotificationSoundType = {
  SILENT: 'silent',
  ONLY_VIBRATION: 'only_vibration',
  SOUND_DEFAULT: 'sound_default',
  SOUND_1: 'sound_1',
  SOUND_2: 'sound_2',
  SOUND_3: 'sound_3',
} as const;
export type NotificationSoundType = (typeof NotificationSoundType)[keyof typeof NotificationSoundType];
