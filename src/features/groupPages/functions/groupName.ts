import i18n from '@/core/i18n/i18n';
import { yupRequired, type FieldRule } from '@/core/utils/formRules';

/** Letters, numbers and the plain space. */
export const openChatNameRule: FieldRule = name => {
  const trimmed = name?.trim();
  if (!trimmed) return i18n.t('invalid_create_open_chat_required');
  return /^[\p{L}\p{N} ]+$/u.test(trimmed) || i18n.t('invalid_open_chat_name_validate');
};

export const groupNameRule = yupRequired('title_chat_option_group_name_not_empty');
