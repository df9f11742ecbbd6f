import type { ProfileRecord } from '@/core/network/answers/profiles';

/** What people can hide of themselves, each with the setting that says from whom. */
export const hideableFields = {
  phone: 'share_phone_mode',
  birthday: 'share_birthday_mode',
} as const satisfies { [Field in keyof ProfileRecord]?: string };

export type HideableField = keyof typeof hideableFields;
