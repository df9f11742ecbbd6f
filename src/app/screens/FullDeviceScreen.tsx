/*
 * Fills the page with a picture, an explanation of the full disk and a retry button, and leaves
 * the retry itself to the caller. In a browser the explanation gains a second paragraph, set off
 * by a blank line. The promise from `onRetry` isn't awaited, so the button shows no progress.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { Invitation } from '@/core/ui/empty/Invitation';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { Platform } from '@/core/utils/platformInfo';
import { FullDevicePicture } from '../pictures/FullDevicePicture';

/** Shown in place of the app while its database can't be made, since the device is full. */
export function FullDeviceScreen({ onRetry }: { onRetry: () => Promise<unknown> }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const text = t('error_media_disk_full');
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <Invitation
        text={Platform.OS === 'web' ? `${text}\n\n${t('msg_app_full_browser')}` : text}
        button={t('btn_splash_retry')}
        onPress={() => void onRetry()}
      >
        <FullDevicePicture />
      </Invitation>
    </MySafeAreaView>
  );
}
