import i18n from '@/core/i18n/i18n';
import type { FieldRule } from '@/core/utils/formRules';

/** A rule for a field that must match the form's `password`. */
export type RepeatedPasswordRule = (
  value: string | null | undefined,
  form: { password?: string | null },
) => true | string;

export const ValidPassWordType = {
  /** Long enough, but a kind of character is missing. */
  LENGTH: 'LENGTH',
  /** Every kind of character, but too short. */
  CHARACTER: 'CHARACTER',
  VALID: 'VALID',
  OTHER: 'OTHER',
} as const;
export type ValidPassWordType = (typeof ValidPassWordType)[keyof typeof ValidPassWordType];

const SHORTEST = 8;

/**
 * The last kind reaches from ";" to "_", so a capital letter counts as a special character and a hyphen doesn't. People
 * have passwords that were accepted by this rule, and it is asked of them at every sign-in.
 */
const kinds = [/[0-9]/, /[a-zA-Z]/, /[@#$%^&+=!'?*:;-_]/];

const hasEveryKind = (password: string) => kinds.every(kind => kind.test(password));
const isOneLine = (password: string) => !/[\n\r\u2028\u2029]/.test(password);

const isAccepted = (password: string) => hasEveryKind(password) && password.length >= SHORTEST && isOneLine(password);

export function isValidPasswordSetting(password: string): ValidPassWordType {
  const isLong = password.length >= SHORTEST;
  if (hasEveryKind(password)) return isLong ? ValidPassWordType.VALID : ValidPassWordType.CHARACTER;
  return isLong ? ValidPassWordType.LENGTH : ValidPassWordType.OTHER;
}

/** For the password of an account, a new one and the present one alike. */
export const yupPasswordSetting = (): FieldRule => password => {
  if (!password) return i18n.t('invalid_password_format');
  return isAccepted(password) || i18n.t('invalid_password_format_character');
};

export const yupConfirmPasswordSetting = (): RepeatedPasswordRule => (repeated, form) => {
  if (!repeated && !form.password) return i18n.t('invalid_password_format');
  return repeated === form.password || i18n.t('invalid_password_confirm');
};

export const yupPasswordRequired = (): FieldRule => password =>
  Boolean(password) || i18n.t('invalid_password_format_required');

export const yupPasswordOpenChatRequired = (): FieldRule => password => {
  if (!password) return i18n.t('invalid_password_format_required');
  return password.length >= 6 || i18n.t('error_confirm_password_open_chat');
};

/** The rules for a password as one text. */
export const getPassWordInformation = () =>
  [
    i18n.t('title_password_condition'),
    `- ${i18n.t('title_password_condition_min_length')}`,
    `- ${i18n.t('title_password_condition_format')}`,
  ].join('\n');
