/*
 * Form rule giving true for text containing a link, otherwise the error text.
 */
import i18n from '@/core/i18n/i18n';
import type { FieldRule } from '@/core/utils/formRules';
import { isValidLink } from './shopLinks';

export const linkRule: FieldRule = value => isValidLink(value) || i18n.t('invalid_link_format');
