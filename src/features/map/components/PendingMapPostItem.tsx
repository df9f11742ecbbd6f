/*
 * Draws one unsent map post as an upload card and joins the card's buttons to the functions that
 * send, stop and remove that post. The post is looked up in the map store by its id, so a change
 * there redraws the card, and a post that is gone from the store leaves nothing on the screen.
 * Progress comes from two places, the post's own images and the upload status kept under the same
 * id.
 */
import { StyleSheet } from 'react-native';
import { ResponseCode } from '@/core/network/envelope';
import { globalStyles } from '@/core/ui/globalStyles';
import { RadiusSizes, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { PendingUpload } from '@/features/albums/components/PendingUpload';
import { useUseUploadStatusStore } from '@/features/albums/hooks/useUploadCounts';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { FileStore } from '@/features/chat/data/sending/fileStore';
import { useMapStore } from '../data/mapStore';
import { removePendingMapPost, sendMapPost, stopMapPost } from '../data/sendMapPost';

/** The card of a post that the server doesn't have yet. */
export function PendingMapPostItem({ id, imageSize }: { id: string; imageSize?: number }) {
  const { color } = useTheme();
  const post = useMapStore(state => state.pendingMapPost[id]);
  const published = useUseUploadStatusStore(id);
  if (!post) return null;
  const images = post.images ?? [];
  const resume = () => {
    FileStore.tellMissing(images);
    void sendMapPost(post);
  };
  // The larger of the two counts is shown, so one that lags can't pull the progress back: with 5
  // images, 2 of them no longer local, and 3 published, `done` is 3. A post refused with NOT_FOUND
  // gets no resume handler, while stop and remove stay.
  return (
    <PendingUpload
      title={post.content}
      picture={images[0]?.url}
      imageSize={imageSize}
      isSending={post.state === MessageState.STATE_SENDING}
      done={Math.max(images.filter(({ url }) => !isLocalUrl(url)).length, published)}
      total={images.length}
      onStop={() => stopMapPost(id)}
      onResume={post.refusal === ResponseCode.NOT_FOUND ? undefined : resume}
      onRemove={() => removePendingMapPost(id)}
      style={[styles.card, { backgroundColor: color.background.primary }]}
    />
  );
}

const styles = StyleSheet.create({
  card: {
    ...globalStyles.shadow,
    // Fixed, since a long text would widen a card that stands in a row.
    width: SCREEN_WIDTH - 2 * Spacing.md,
    padding: Spacing.xs,
    borderRadius: RadiusSizes.md,
  },
});
