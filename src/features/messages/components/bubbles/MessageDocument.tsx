import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { getImageFromExtensionFile } from '@/core/ui/media/documentIcon';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isImage } from '@/core/utils/files/kinds';
import { formatBytes } from '@/core/utils/files/limits';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { getShortenedFileName } from '@/core/utils/files/names';
import { getFileName } from '@/core/utils/files/paths';
import { viewFileAttach } from '../../data/viewFileAttach';
import { useRoomTraits } from '../../hooks/useRoomTraits';
import { BubblePressable } from '../BubblePressable';
import { rowStyles, sideStyle } from '../rowLayout';
import type { RowProps } from '../rowProps';
import { ScheduleMark } from './BubbleMark';
import { MessageUnreadable } from './MessageUnreadable';

const LONGEST_NAME = 33;
const WIDTH = normalize(230);

/** The card of a file. */
export function MessageDocument({ message, isMySide, isSchedule, isGroupMessages }: RowProps) {
  const { color } = useTheme();
  const { isMemo } = useRoomTraits();
  const file = message.content.files?.[0];
  if (!file) return <MessageUnreadable isMySide={isMySide} />;

  const ownGround = isSchedule ? color.primaryContrast : color.primary;
  const ownInk = isSchedule ? color.text[60] : color.text[0];
  const ink = { color: isMySide ? ownInk : color.primary };
  const card = [
    styles.card,
    { backgroundColor: isMySide ? ownGround : color.interface[0] },
    isMemo && globalStyles.fill,
  ];
  const content = (
    <>
      {isImage(file.url) && <Thumbnail source={getThumbnailUrl(file.url)} style={styles.picture} />}
      <View style={styles.row}>
        <View>{getImageFromExtensionFile(file.url, isMySide)}</View>
        <View style={styles.texts}>
          <MyTextMediumSm autolink={false} numberOfLines={2} style={ink}>
            {getShortenedFileName(file.origin_name || getFileName(file.url), LONGEST_NAME)}
          </MyTextMediumSm>
          <MyTextXs style={ink}>{formatBytes(file.size)}</MyTextXs>
        </View>
      </View>
    </>
  );
  return (
    <View style={[rowStyles.withMarks, sideStyle(isMySide)]}>
      {isGroupMessages ? (
        <BubblePressable message={message} onPress={() => void viewFileAttach(file)} style={card}>
          {content}
        </BubblePressable>
      ) : (
        <View style={card}>{content}</View>
      )}
      {isMySide && isSchedule && <ScheduleMark message={message} />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexShrink: 1, gap: Spacing.xs, padding: Spacing.xs, borderRadius: RadiusSizes.md },
  picture: { width: WIDTH, maxWidth: '100%', height: normalize(130), borderRadius: RadiusSizes.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xls, maxWidth: WIDTH, paddingRight: Spacing.xls },
  texts: { flexShrink: 1, maxWidth: normalize(175) },
});
