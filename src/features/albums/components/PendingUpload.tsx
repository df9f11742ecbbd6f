/*
 * Shows an upload as a row with a dimmed picture, a title, a progress bar and a status line. It
 * keeps no state: isSending switches between two forms, and the caller has to change that prop
 * after a handler runs. While sending, the round control stops the upload and removal isn't
 * offered. Otherwise the control resumes it, and the buttons for removal and another try appear.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatNumber } from '@/core/utils/number';
import { confirmDeletion } from './albumMenus';
import { ProgressBar } from './ProgressBar';

interface PendingUploadProps {
  title?: string | null;
  /** The address of the first file. */
  picture?: string | null;
  /**
   * The side of the square picture, already scaled by the caller; the default is scaled here.
   */
  imageSize?: number;
  /**
   * False stands for whatever isn't sending, a failure included, and is shown as paused.
   */
  isSending: boolean;
  /** How many of the files are on the server. */
  done: number;
  /**
   * With 0, the bar and the count are left out, which also avoids a division by zero. With done 3
   * and total 12, the bar gets 0.25 and the text reads 3/12.
   */
  total: number;
  /**
   * Called at once, without a question, and offered only while sending.
   */
  onStop: () => void;
  /** Absent if another try can't help. */
  onResume?: () => void;
  /** Called once the person has confirmed it. */
  onRemove: () => void;
  style?: StyleProp<ViewStyle>;
}

/** An upload with its progress and the controls that stop, resume and remove it. */
export function PendingUpload(props: PendingUploadProps) {
  const {
    title,
    picture,
    imageSize = normalize(78),
    isSending,
    done,
    total,
    onStop,
    onResume,
    onRemove,
    style,
  } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  // The icon shows what a press will do, not the present state. The capital letter matters: JSX
  // would take a lower-case name for a built-in element.
  const Control = isSending ? Pause : Play;
  // Undefined if the upload is paused and can't be resumed. The round button is then left out,
  // like the one for another try, and removal is the only control that remains.
  const onControl = isSending ? onStop : onResume;
  // Both resume controls call the same onResume. Removal goes through confirmDeletion, which
  // receives onRemove as the action to confirm.
  return (
    <View style={[styles.row, style]}>
      <View style={styles.picture}>
        <Thumbnail source={getThumbnailUrl(picture)} style={{ width: imageSize, height: imageSize }} />
        <View style={styles.dimmed}>
          {onControl && (
            <MyIconButton
              aria-label={t(isSending ? 'label_album_stop_upload' : 'label_album_resume_upload')}
              icon={<Control size={normalize(18)} color="white" fill="white" />}
              onPress={onControl}
              style={styles.control}
            />
          )}
        </View>
      </View>
      <View style={styles.content}>
        <View style={styles.line}>
          <MyTextBoldSm autolink={false} numberOfLines={1} style={globalStyles.fill}>
            {title}
          </MyTextBoldSm>
          {!isSending && (
            <MyIconButton
              aria-label={t('label_album_remove_upload')}
              icon={<X size={normalize(18)} color={color.interface[60]} />}
              onPress={() => confirmDeletion('title_upload_pending_album_confirm', onRemove)}
            />
          )}
        </View>
        {total > 0 && <ProgressBar height={normalize(8)} progress={done / total} isDisabled={!isSending} />}
        <View style={styles.line}>
          <MyTextXs style={{ color: isSending ? color.secondary : color.accents.primary }}>
            {t(isSending ? 'title_album_uploading_status' : 'title_album_pause_status')}
          </MyTextXs>
          {!isSending && onResume && (
            <MySecondaryButton
              title={t('btn_album_uploading_retry')}
              heightType={normalize(25)}
              onPress={onResume}
              style={styles.retry}
              styleTitle={styles.retryTitle}
            />
          )}
          {total > 0 && (
            <MyTextBoldSm style={styles.count}>{`${formatNumber(done)}/${formatNumber(total)}`}</MyTextBoldSm>
          )}
        </View>
      </View>
    </View>
  );
}

/**
 * A line is at least as high as the retry button, 25 before scaling, so the status line doesn't
 * shrink when that button goes. The automatic start margin pushes the count to the end of its
 * line, with or without the button.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.sm, paddingVertical: Spacing.xs },
  picture: { borderRadius: RadiusSizes.xs, overflow: 'hidden' },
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
