/*
 * Formats a birthday, or gives a translated text without one.
 */
import i18n from '@/core/i18n/i18n';
import { formatDate } from '@/core/utils/dates';

export const getDateOfBirthStr = (birthday?: string | null) =>
  birthday ? formatDate(birthday) : i18n.t('title_user_edit_date_of_birth_none');
