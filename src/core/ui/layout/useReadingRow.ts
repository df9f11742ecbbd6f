import { I18nManager } from 'react-native';
import type { ViewStyle } from 'react-native';
import { isRightToLeft } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';

/**
 * For a row that is read like a sentence: a dot and its line, a question and its answer. The app's language doesn't
 * mirror the screens, so such a row turns by itself.
 */
export function useReadingRow(): ViewStyle {
  const { language } = useTranslation();
  return { flexDirection: isRightToLeft(language) === I18nManager.getConstants().isRTL ? 'row' : 'row-reverse' };
}
