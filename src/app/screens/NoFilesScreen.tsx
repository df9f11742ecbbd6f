import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { Invitation } from '@/core/ui/empty/Invitation';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { PrivateWindowPicture } from '../pictures/PrivateWindowPicture';

/** Shown in place of the app in a browser's window that gives it no files for its database. `reason` is a text's key. */
export function NoFilesScreen({ reason }: { reason: TextKey }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <Invitation text={t(reason)}>
        <PrivateWindowPicture />
      </Invitation>
    </MySafeAreaView>
  );
}
