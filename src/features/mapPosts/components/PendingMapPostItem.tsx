/*
 * Draws the card of one map post that is being sent or has come to a halt. The card has no state
 * of its own: it reads the post from the map store by id, takes the number of uploaded pictures
 * from a second store, and lets the post's state decide which controls are offered. Its buttons
 * call the functions that send, stop or remove the post, and the card follows what the stores then
 * hold.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { FontSizes, normalize, RadiusSizes, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl, isLocalUrl } from '@/core/utils/files/mediaUrls';
import { formatNumber } from '@/core/utils/number';
import { confirmDeletion } from '@/features/albums/components/albumMenus';
import { ProgressBar } from '@/features/albums/components/ProgressBar';
import { useUseUploadStatusStore } from '@/features/albums/hooks/useUploadCounts';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { useMapStore } from '@/features/map/data/mapStore';
import { removePendingMapPost, sendMapPost, stopMapPost } from '@/features/map/data/sendMapPost';

interface PendingMapPostItemProps {
  id: string;
  /**
   * Side of the square thumbnail; the dimmed layer with the button stretches along with it.
   */
  imageSize?: number;
}

const IMAGE_SIZE = normalize(78);

/** A post that the server doesn't have yet, with its progress and the controls that stop, resume and remove it. */
export function PendingMapPostItem({ id, imageSize = IMAGE_SIZE }: PendingMapPostItemProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const post = useMapStore(state => state.pendingMapPost[id]);
  const published = useUseUploadStatusStore(id);
  // The post leaves the store when it is no longer pending, perhaps while this card is still
  // mounted, and then nothing is drawn.
  if (!post) return null;

  // Every state but SENDING is treated as paused, a failed one included. Only then can the post be
  // removed or retried, so a post can't be removed from here in the middle of sending.
  const isSending = post.state === MessageState.STATE_SENDING;
  // A post may have no pictures. The bar and the count are then left out, which also avoids
  // dividing by zero.
  const images = post.images ?? [];
  // Two signs of progress are compared, as either may lag behind: pictures whose url is no longer
  // local, and the counter of the upload. With 5 pictures, 2 of them with a remote url, and a
  // counter of 3, done is 3, the bar stands at 0.6 and the text reads 3/5.
  const done = Math.max(images.filter(({ url }) => !isLocalUrl(url)).length, published);
  // Shared by the round button and the retry button. It sends the post as it was at this render,
  // and void marks the promise as deliberately not awaited.
  const resume = () => void sendMapPost(post);
  // The capital letter matters: JSX takes a lowercase tag for the name of a built-in element, not
  // for a variable.
  const Control = isSending ? Pause : Play;
  return (
    <View style={[styles.card, { backgroundColor: color.background.primary }]}>
      <View style={styles.picture}>
        <Thumbnail source={getThumbnailUrl(images[0]?.url)} style={{ width: imageSize, height: imageSize }} />
        <View style={styles.dimmed}>
          <MyIconButton
            aria-label={t(isSending ? 'label_album_stop_upload' : 'label_album_resume_upload')}
            icon={<Control size={normalize(18)} color="white" fill="white" />}
            onPress={isSending ? () => stopMapPost(id) : resume}
            style={styles.control}
          />
        </View>
      </View>
      <View style={styles.content}>
        <View style={styles.line}>
          <MyTextBoldSm autolink={false} numberOfLines={1} style={globalStyles.fill}>
            {post.content}
          </MyTextBoldSm>
          {!isSending && (
            <MyIconButton
              aria-label={t('label_album_remove_upload')}
              icon={<X size={normalize(18)} color={color.interface[60]} />}
              onPress={() => confirmDeletion('title_upload_pending_album_confirm', () => removePendingMapPost(id))}
            />
          )}
        </View>
        {images.length > 0 && (
          <ProgressBar height={normalize(8)} progress={done / images.length} isDisabled={!isSending} />
        )}
        <View style={styles.line}>
          <MyTextXs style={{ color: isSending ? color.secondary : color.accents.primary }}>
            {t(isSending ? 'title_album_uploading_status' : 'title_album_pause_status')}
          </MyTextXs>
          {!isSending && (
            <MySecondaryButton
              title={t('btn_album_uploading_retry')}
              heightType={normalize(25)}
              onPress={resume}
              style={styles.retry}
              styleTitle={styles.retryTitle}
            />
          )}
          {images.length > 0 && (
            <MyTextBoldSm style={styles.count}>{`${formatNumber(done)}/${formatNumber(images.length)}`}</MyTextBoldSm>
          )}
        </View>
      </View>
    </View>
  );
}

/**
 * Some sizes depend on each other. The control is a circle because its radius of 19 is half of its
 * 38. A line is at least 25 high, the height given to the retry button, so that the row doesn't
 * jump when that button comes or goes. The picture hides its overflow so that the dimmed layer
 * gets the rounded corners too.
 */
const styles = StyleSheet.create({
  card: {
    ...globalStyles.shadow,
    flexDirection: 'row',
    gap: Spacing.sm,
    // Fixed, since a long text would widen a card that stands in a row.
    width: SCREEN_WIDTH - 2 * Spacing.md,
    padding: Spacing.xs,
    borderRadius: RadiusSizes.md,
  },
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
