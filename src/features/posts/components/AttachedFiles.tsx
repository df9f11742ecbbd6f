import { ScrollView, StyleSheet } from 'react-native';
import type { UploadedFile } from '@/core/network/answers/files';
import {
  TitleFileName,
  TitleFileSize,
  ViewFileAttach,
  ViewImageFileAttach,
  ViewTitleFileName,
} from '@/core/ui/forms/formKit';
import { getImageFromExtensionFile } from '@/core/ui/media/documentIcon';
import { normalize, Spacing } from '@/core/ui/sizes';
import { withLocalCopy } from '@/core/utils/actions/saveFiles';
import { openFileViewer } from '@/core/utils/actions/viewFiles';
import { formatBytes } from '@/core/utils/files/limits';
import { getFileUrl } from '@/core/utils/files/mediaUrls';

const warn = (error: unknown) => console.warn('A file could not be opened', error);

/** Opens the copy on the device, after downloading it if there is none. */
const openFile = ({ url, origin_name }: UploadedFile) =>
  withLocalCopy({ url: getFileUrl(url), origin_name }, copy => {
    if (copy) openFileViewer(copy).catch(warn);
  }).catch(warn);

/** A post's documents, as a row of chips. */
export const AttachedFiles = ({ files }: { files: readonly UploadedFile[] }) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
    {files.map(file => (
      <ViewFileAttach key={file.url} style={styles.chip} onPress={() => void openFile(file)}>
        <ViewImageFileAttach>{getImageFromExtensionFile(file.url, false, false, normalize(32))}</ViewImageFileAttach>
        <ViewTitleFileName>
          <TitleFileName autolink={false} numberOfLines={1}>
            {file.origin_name}
          </TitleFileName>
          <TitleFileSize>{formatBytes(file.size)}</TitleFileSize>
        </ViewTitleFileName>
      </ViewFileAttach>
    ))}
  </ScrollView>
);

const styles = StyleSheet.create({
  row: { gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingTop: Spacing.sm },
  chip: { maxWidth: normalize(220), paddingEnd: Spacing.sm },
});
