/*
 * Shows a large loading indicator in the theme's primary colour; the caller's props are spread
 * last, so they override the size, colour and label set here.
 */
import { ActivityIndicator } from 'react-native';
import type { ActivityIndicatorProps } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useTheme } from '../theme/ThemeProvider';

export function Spinner(props: ActivityIndicatorProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  // Android's indicator ignores "aria-label".
  return (
    <ActivityIndicator size="large" color={color.primary} accessibilityLabel={t('label_app_loading')} {...props} />
  );
}
