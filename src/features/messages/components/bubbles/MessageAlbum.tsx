import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { tryDecode } from '@/core/network/shapes';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextBoldWhite, MyTextMediumXs, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatNumber } from '@/core/utils/number';
import { ProgressBar } from '@/features/albums/components/ProgressBar';
import { countUploaded } from '@/features/albums/functions/uploadAlbumModel';
import { useUploadAlbum } from '@/features/albums/hooks/useAlbums';
import { useUseUploadStatusStore } from '@/features/albums/hooks/useUploadCounts';
import { MessageState } from '@/features/chat/constants/messageTypes';
import type { UploadAlbum } from '@/features/chat/data/store/chatStoreState';
import { openAlbum } from '../../data/navigateToDetail';
import { AlbumData } from '../../functions/contentShapes';
import { BubblePressable } from '../BubblePressable';
import { rowStyles, sideStyle } from '../rowLayout';
import type { RowProps } from '../rowProps';
import { ScheduleMark } from './BubbleMark';

function UploadStatus({ upload }: { upload: UploadAlbum }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const published = useUseUploadStatusStore(upload.id);
  const files = upload.files ?? [];
  const uploaded = countUploaded(upload, published);
  const isUploading = upload.state === MessageState.STATE_SENDING;
  return (
    <View style={styles.status}>
      <ProgressBar progress={uploaded / (files.length || 1)} height={normalize(8)} isDisabled={!isUploading} />
      <MyTextXs style={{ color: isUploading ? color.secondary : color.accents.primary }}>
        {isUploading
          ? t('title_message_album_status_uploading').format(`${formatNumber(uploaded)}/${formatNumber(files.length)}`)
          : t('title_album_pause_status')}
      </MyTextXs>
    </View>
  );
}

/** Photos and videos that were added to an album, or are being uploaded to it. */
export function MessageAlbum({ message, isMySide, isSchedule }: RowProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const album = tryDecode(AlbumData, message.content.data);
  const upload = useUploadAlbum(album?.group_id, album?.id, album?.upload_id);
  if (!album) return null;

  const isSending = message.state === MessageState.STATE_SENDING;
  const hasOwnLook = isMySide && !isSending && !isSchedule;
  const ink = { color: hasOwnLook ? color.text[0] : color.text[60] };
  const total = formatNumber(album.total_images ?? 0);
  return (
    <View style={[rowStyles.withMarks, sideStyle(isMySide)]}>
      <BubblePressable
        message={message}
        onPress={() => openAlbum(message)}
        style={[styles.bubble, { backgroundColor: hasOwnLook ? color.primary : color.interface[0] }]}
      >
        <View>
          <Thumbnail source={getThumbnailUrl(album.avatar)} style={styles.cover} />
          {isSending && upload && (
            <View style={[styles.cover, styles.veil]}>
              <MyTextBoldWhite>{`+${total}`}</MyTextBoldWhite>
            </View>
          )}
        </View>
        <View style={globalStyles.fill}>
          <MyTextBoldSm autolink={false} numberOfLines={1} style={ink}>
            {album.name}
          </MyTextBoldSm>
          {isSending ? (
            upload && <UploadStatus upload={upload} />
          ) : (
            <>
              <MyTextXs style={ink}>{t('title_message_album_total_count').format(total)}</MyTextXs>
              <MyTextMediumXs style={[styles.details, ink]}>{t('btn_message_album_view_detail')}</MyTextMediumXs>
            </>
          )}
        </View>
      </BubblePressable>
      {isMySide && isSchedule && <ScheduleMark message={message} />}
    </View>
  );
}

const styles = StyleSheet.create({
  bubble: {
    flexDirection: 'row',
    flexShrink: 1,
    width: '90%',
    gap: Spacing.xsm,
    padding: Spacing.xsm,
    borderRadius: RadiusSizes.md,
  },
  cover: {
    width: normalize(56),
    height: normalize(56),
    borderRadius: RadiusSizes.xs,
    borderWidth: 1,
    borderColor: 'white',
  },
  veil: { ...globalStyles.center, position: 'absolute', backgroundColor: 'rgba(0,0,0,0.3)' },
  status: { gap: Spacing.xxs, marginTop: Spacing.xxs },
  details: { alignSelf: 'flex-end', marginTop: Spacing.xxxs, textDecorationLine: 'underline' },
});
