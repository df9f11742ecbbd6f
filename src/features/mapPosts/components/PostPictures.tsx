/*
 * Previews a post's pictures in a row of at most two tiles, with a badge on the second when there
 * are more. A single picture keeps its own shape within limits, while two are shown as equal
 * squares. A tap reports the id of the file, not its position, which fits the currentId that the
 * full view of a post starts from.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MapImage } from '@/core/network/answers/map';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { AbsoluteVideoIcon } from '@/core/ui/media/AbsoluteVideoIcon';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { getTotalCountDisplay } from '@/features/posts/functions/getTotalCountDisplay';

interface PostPicturesProps {
  files: readonly MapImage[];
  onPress: (fileId: string) => void;
}

/**
 * Sets both how many tiles are cut from the list and which tile carries the badge.
 */
const SHOWN = 2;
/** A very long screenshot would fill many screens, and a very wide one would be a line. */
const [NARROWEST, WIDEST] = [0.6, 3];

/**
 * The ratio is divided by 100 to give width over height: 150 becomes 1.5, 20 becomes 0.2 and is
 * raised to 0.6, and 1000 becomes 10 and is lowered to 3. A missing ratio or a 0 gives 0, which
 * `||` replaces by 1, a square; `??` would let the 0 through to be raised to 0.6.
 */
const shapeOf = ({ file_data }: MapImage) => Math.min(Math.max((file_data?.ratio ?? 0) / 100 || 1, NARROWEST), WIDEST);

/** A post's first two pictures in the feed, and how many more there are. */
export function PostPictures({ files, onPress }: PostPicturesProps) {
  const { t } = useTranslation();
  // An empty list shows nothing at all, not even the row.
  const [first] = files;
  if (!first) return null;
  // Five files leave 3 for the badge. One file gives -1 and two give 0, so the badge asks for more
  // than 0.
  const rest = files.length - SHOWN;
  return (
    <View style={styles.row}>
      {files.slice(0, SHOWN).map((file, nth) => (
        <MyTouchableOpacity
          key={file.id}
          aria-label={`${t('label_media_preview')} ${nth + 1}`}
          style={[styles.picture, { aspectRatio: files.length === 1 ? shapeOf(first) : 1 }]}
          onPress={() => onPress(file.id)}
        >
          <Thumbnail source={getThumbnailUrl(file.file_data?.url)} style={StyleSheet.absoluteFill} />
          <AbsoluteVideoIcon url={file.file_data?.url} iconSize={normalize(40)} />
          {nth === SHOWN - 1 && rest > 0 && (
            <View style={styles.more}>
              <MyTextBoldSm style={styles.moreText}>{getTotalCountDisplay(rest)}</MyTextBoldSm>
            </View>
          )}
        </MyTouchableOpacity>
      ))}
    </View>
  );
}

/**
 * With flex 1 the tiles share the width equally, and the aspect ratio then sets their height.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.xxs },
  picture: { flex: 1, borderRadius: normalize(12), overflow: 'hidden' },
  more: {
    position: 'absolute',
    end: Spacing.xs,
    bottom: Spacing.xs,
    minWidth: normalize(36),
    paddingHorizontal: Spacing.xs,
    paddingVertical: Spacing.xxs,
    borderRadius: normalize(16),
    alignItems: 'center',
    backgroundColor: 'rgba(10,10,10,0.6)',
  },
  moreText: { color: 'white', paddingBottom: 0 },
});
