/*
 * Draws a bordered row with a document's icon, name and size, and connects it to two separate
 * actions. Tapping the document part passes the whole file to `viewFileAttach`. The download
 * button turns the stored `url` into a full one with `getFileUrl` before saving. It is left out
 * when `isLocalUrl` says that the file is on the device, where there is nothing to download.
 */
import Download from 'lucide-react-native/icons/download';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { UploadedFile } from '@/core/network/answers/files';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { getImageFromExtensionFile } from '@/core/ui/media/documentIcon';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { saveFileAskPermission } from '@/core/utils/actions/saveFiles';
import { formatBytes } from '@/core/utils/files/limits';
import { getFileUrl, isLocalUrl } from '@/core/utils/files/mediaUrls';
import { getShortName } from '@/core/utils/files/names';
import { viewFileAttach } from '@/features/messages/data/viewFileAttach';

/** One of a note's documents: a tap opens it, the button saves it. */
export function DocumentRow({ file }: { file: UploadedFile }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { url, origin_name, size } = file;
  // With `||`, an empty `origin_name` also falls back to the short name made from the URL. This
  // fallback is for the text and the button's label; the save gets `origin_name` itself.
  const name = origin_name || getShortName(url);
  return (
    <View style={[styles.row, { borderColor: color.interface[30] }]}>
      <MyTouchableOpacity onPress={() => void viewFileAttach(file)} style={styles.document}>
        {getImageFromExtensionFile(url)}
        <View style={globalStyles.fill}>
          <MyTextSm autolink={false} numberOfLines={2}>
            {name}
          </MyTextSm>
          <MyTextXsGray numberOfLines={1}>{formatBytes(size)}</MyTextXsGray>
        </View>
      </MyTouchableOpacity>
      {!isLocalUrl(url) && (
        <MyIconButton
          aria-label={`${t('label_app_download')}: ${name}`}
          icon={<Download size={normalize(22)} color={color.interface[80]} />}
          onPress={() => void saveFileAskPermission(getFileUrl(url), undefined, origin_name)}
        />
      )}
    </View>
  );
}

/**
 * `flex: 1` gives the document part all the width that the button leaves, so the tap area grows to
 * the full row when there is no button.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.md,
    paddingEnd: Spacing.md,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
  document: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, padding: Spacing.xs },
});
