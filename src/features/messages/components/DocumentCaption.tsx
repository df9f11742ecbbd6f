import { StyleSheet, View } from 'react-native';
import type { UploadedFile } from '@/core/network/answers/files';
import { getImageFromExtensionFile } from '@/core/ui/media/documentIcon';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSmWhite, MyTextXs } from '@/core/ui/text/textVariants';
import { formatBytes } from '@/core/utils/files/limits';

/** Names a picture that was sent as a document, at the bottom of the viewer. */
export const DocumentCaption = ({ file }: { file: Partial<UploadedFile> }) => (
  <View style={styles.row}>
    {getImageFromExtensionFile(file.url)}
    <View style={styles.texts}>
      <MyTextSmWhite autolink={false} numberOfLines={2}>
        {file.origin_name}
      </MyTextSmWhite>
      <MyTextXs style={styles.size}>{formatBytes(file.size)}</MyTextXs>
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    padding: Spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: '#FFFFFF66',
  },
  texts: { flex: 1 },
  size: { color: '#CBCBCB' },
});
