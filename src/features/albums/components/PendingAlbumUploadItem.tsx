import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatNumber } from '@/core/utils/number';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { submitUploadAlbums } from '@/features/chat/data/albums/uploadAlbums';
import { removeAlbumJob, stopAlbumJob } from '../data/albumJobs';
import { countUploaded } from '../functions/uploadAlbumModel';
import { useAlbum, useUploadAlbum } from '../hooks/useAlbums';
import { useUseUploadStatusStore } from '../hooks/useUploadCounts';
import { confirmDeletion } from './albumMenus';
import { ProgressBar } from './ProgressBar';

interface PendingAlbumUploadItemProps {
  groupId: string;
  albumId: string;
  id: string;
  imageSize?: number;
}

const IMAGE_SIZE = normalize(78);

/** One upload job, with its progress and the controls that stop, resume and remove it. */
export function PendingAlbumUploadItem({ groupId, albumId, id, imageSize = IMAGE_SIZE }: PendingAlbumUploadItemProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const album = useAlbum(groupId, albumId);
  const job = useUploadAlbum(groupId, albumId, id);
  const published = useUseUploadStatusStore(id);
  if (!job) return null;

  const isSending = job.state === MessageState.STATE_SENDING;
  const total = job.files?.length ?? 0;
  const uploaded = countUploaded(job, published);
  const resume = () => void submitUploadAlbums(job);
  const Control = isSending ? Pause : Play;
  return (
    <View style={styles.row}>
      <View style={styles.picture}>
        <Thumbnail source={getThumbnailUrl(job.files?.[0]?.url)} style={{ width: imageSize, height: imageSize }} />
        <View style={styles.dimmed}>
          <MyIconButton
            aria-label={t(isSending ? 'label_album_stop_upload' : 'label_album_resume_upload')}
            icon={<Control size={normalize(18)} color="white" fill="white" />}
            onPress={isSending ? () => stopAlbumJob(job) : resume}
            style={styles.control}
          />
        </View>
      </View>
      <View style={styles.content}>
        <View style={styles.line}>
          <MyTextBoldSm autolink={false} numberOfLines={1} style={globalStyles.fill}>
            {album?.name}
          </MyTextBoldSm>
          {!isSending && (
            <MyIconButton
              aria-label={t('label_album_remove_upload')}
              icon={<X size={normalize(18)} color={color.interface[60]} />}
              onPress={() => confirmDeletion('title_upload_pending_album_confirm', () => removeAlbumJob(job))}
            />
          )}
        </View>
        <ProgressBar height={8} progress={uploaded / (total || 1)} isDisabled={!isSending} />
        <View style={styles.line}>
          <MyTextSm style={{ color: isSending ? color.secondary : color.accents.primary }}>
            {t(isSending ? 'title_album_uploading_status' : 'title_album_pause_status')}
          </MyTextSm>
          {!isSending && (
            <MySecondaryButton
              title={t('btn_album_uploading_retry')}
              heightType={normalize(25)}
              onPress={resume}
              style={styles.retry}
              styleTitle={styles.retryTitle}
            />
          )}
          <MyTextSm style={styles.count}>{`${formatNumber(uploaded)}/${formatNumber(total)}`}</MyTextSm>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  picture: { borderRadius: RadiusSizes.md, overflow: 'hidden' },
  dimmed: { ...globalStyles.absoluteFill, ...globalStyles.center, backgroundColor: 'rgba(0,0,0,0.3)' },
  control: {
    width: normalize(38),
    height: normalize(38),
    borderRadius: normalize(19),
    borderWidth: 2,
    borderColor: 'white',
    ...globalStyles.center,
  },
  content: { flex: 1, justifyContent: 'space-between' },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, minHeight: normalize(25) },
  retry: { marginHorizontal: 0 },
  retryTitle: { fontSize: FontSizes.xs },
  count: { marginStart: 'auto' },
});
