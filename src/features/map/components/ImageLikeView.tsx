/*
 * Draws a like button whose state comes from two sources: the map store's entry for the picture,
 * and the prop until there is such an entry. A press hands `likeImage` the state shown at that
 * moment, and the button holds no state of its own.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { PostAction } from '@/core/ui/buttons/PostAction';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { LikedIcon, NotLikedIcon } from '@/features/posts/components/likeIcons';
import { likeImage } from '../data/imageLikes';
import { useMapStore } from '../data/mapStore';

interface ImageLikeViewProps {
  imageId: string;
  /** What the picture's own record says, until another answer has said it. */
  isLiked?: boolean | null;
}

/** The like button at the corner of a picture. */
export function ImageLikeView({ imageId, isLiked }: ImageLikeViewProps) {
  const { t } = useTranslation();
  // Selects this picture's flag alone, so a like on another picture doesn't render this button
  // again.
  const isKnownAsLiked = useMapStore(state => state.imageLiked[imageId]?.is_like);
  // With `||` a stored false would lose to an older true. Stored false and prop true give false;
  // nothing stored and prop true give true; neither gives false.
  const isOn = !!(isKnownAsLiked ?? isLiked);
  return (
    <View style={styles.badge}>
      <PostAction
        Icon={isOn ? LikedIcon : NotLikedIcon}
        iconSize={normalize(18)}
        fillColor="white"
        aria-label={t('label_app_like')}
        aria-pressed={isOn}
        onPressed={() => likeImage(imageId, isOn)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    ...globalStyles.center,
    position: 'absolute',
    start: Spacing.xxs,
    bottom: Spacing.xxs,
    width: normalize(28),
    height: normalize(28),
    borderRadius: normalize(14),
    backgroundColor: '#0A0A0A80',
  },
});
