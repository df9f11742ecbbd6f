import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSmGray } from '@/core/ui/text/textVariants';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatNumber } from '@/core/utils/number';
import { useAlbum } from '../hooks/useAlbums';

interface AlbumItemHorizontalProps {
  groupId: string;
  /** The album's id. */
  item: string;
  thumbnailSize?: number;
  isSelection?: boolean;
  isChecked?: boolean;
  onPressed?: (albumId: string) => void;
}

const THUMBNAIL_SIZE = normalize(60);

/** An album as a row, which can be a choice among others. */
export function AlbumItemHorizontal({
  groupId,
  item,
  thumbnailSize = THUMBNAIL_SIZE,
  ...props
}: AlbumItemHorizontalProps) {
  const { t } = useTranslation();
  const album = useAlbum(groupId, item);
  const content = (
    <View style={[styles.content, props.isSelection && styles.besideBox]}>
      <Thumbnail
        source={getThumbnailUrl(album?.avatar)}
        style={{ width: thumbnailSize, height: thumbnailSize, borderRadius: RadiusSizes.md }}
      />
      <View style={globalStyles.fill}>
        <MyTextBold autolink={false} numberOfLines={1}>
          {album?.name}
        </MyTextBold>
        <MyTextSmGray>{t('title_chat_option_album_count').format(formatNumber(album?.total_images ?? 0))}</MyTextSmGray>
      </View>
    </View>
  );
  if (!props.isSelection) return <View style={styles.row}>{content}</View>;
  return (
    <MyCheckbox
      role="radio"
      type={TypeCheckBox.CIRCLE}
      isChecked={props.isChecked}
      onClick={() => props.onPressed?.(item)}
      rightComponent={content}
      style={styles.row}
    />
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  content: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  besideBox: { marginStart: Spacing.sm },
});
