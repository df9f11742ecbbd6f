import { I18nManager } from 'react-native';
import type { ViewStyle } from 'react-native';
import { isRightToLeft } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';

/**
 * The flex direction for a row that follows reading order, such as a bullet and its text. The app's language doesn't
 * mirror the layout, so such a row has to be reversed explicitly.
 */
export function useReadingRow(): ViewStyle {
  const { language } = useTranslation();
  return { flexDirection: isRightToLeft(language) === I18nManager.getConstants().isRTL ? 'row' : 'row-reverse' };
}
