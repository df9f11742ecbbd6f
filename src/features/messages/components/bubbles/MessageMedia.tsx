/* oxlint-disable react/no-array-index-key -- a tile is its place in the grid */
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { UploadedFile } from '@/core/network/answers/files';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { PlayButton } from '@/core/ui/media/PlayButton';
import { ButtonSize, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isVideo } from '@/core/utils/files/kinds';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { getTileRatio, groupImagesIntoRows } from '../../functions/mediaGrid';
import { useGroupImages } from '../../hooks/useGroupImages';
import { useThumbnailImage } from '../../hooks/useThumbnailImage';
import { BubblePressable } from '../BubblePressable';
import { rowStyles, sideStyle } from '../rowLayout';
import type { RowProps } from '../rowProps';
import { BubbleMark, ScheduleMark } from './BubbleMark';
import { BubbleQuote } from './BubbleQuote';
import { MessageUnreadable } from './MessageUnreadable';

const GRID_WIDTH = normalize(180);
const GAP = Spacing.xxs;

const getPlayButtonSize = (tilesInRow: number) => (tilesInRow < 3 ? ButtonSize.xs : normalize(20));

interface TileProps extends Pick<RowProps, 'message' | 'isGroupMessages'> {
  file: UploadedFile;
  tilesInRow: number;
}

function Tile({ message, isGroupMessages, file, tilesInRow }: TileProps) {
  const { t } = useTranslation();
  const { onGoToPreview } = useGroupImages(message.group_id);
  const source = useThumbnailImage(file.localPath, getThumbnailUrl(file.url));
  const width = (GRID_WIDTH - GAP * (tilesInRow - 1)) / tilesInRow;
  const picture = (
    <>
      <Thumbnail source={source} style={[styles.tile, { width, height: width / getTileRatio(file, tilesInRow) }]} />
      <PlayButton isShow={isVideo(file.url)} size={getPlayButtonSize(tilesInRow)} style={styles.play} />
    </>
  );
  if (!isGroupMessages) return <View>{picture}</View>;
  return (
    <BubblePressable
      message={message}
      aria-label={t(isVideo(file.url) ? 'label_message_video' : 'label_message_photo')}
      onPress={() => void onGoToPreview(file.id, message.message_id)}
    >
      {picture}
    </BubblePressable>
  );
}

/** Photos and videos, three to a row. */
export function MessageMedia(row: RowProps) {
  const { message, isMySide, isSchedule, isGroupMessages } = row;
  const { t } = useTranslation();
  const { color } = useTheme();
  const { files, quoteId } = message.content;
  if (!files?.length) return <MessageUnreadable isMySide={isMySide} />;

  const panel = [styles.panel, { backgroundColor: isMySide && !isSchedule ? color.primary : color.primaryContrast }];
  return (
    <View style={[rowStyles.withMarks, sideStyle(isMySide)]}>
      <View style={[styles.grid, !!quoteId && panel]}>
        <BubbleQuote {...row} />
        {groupImagesIntoRows(files).map((tiles, index) => (
          <View key={index} style={styles.row}>
            {tiles.map((file, place) => (
              <Tile
                key={place}
                message={message}
                isGroupMessages={isGroupMessages}
                file={file}
                tilesInRow={tiles.length}
              />
            ))}
          </View>
        ))}
      </View>
      {isMySide && isSchedule ? (
        <ScheduleMark message={message} />
      ) : (
        <BubbleMark
          icon={ImagePlus}
          aria-label={t('title_chat_add_image_to_album')}
          onPress={() => navigate(ScreenConstant.ALBUM_LIST_SCREEN, { groupId: message.group_id ?? '', message })}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { gap: GAP },
  panel: { flexShrink: 1, padding: Spacing.xs, borderRadius: RadiusSizes.md },
  row: { flexDirection: 'row', justifyContent: 'flex-end', gap: GAP },
  tile: { borderRadius: RadiusSizes.md, borderWidth: StyleSheet.hairlineWidth, borderColor: '#0A0A0A4D' },
  play: { ...globalStyles.absoluteFill, ...globalStyles.center },
});
