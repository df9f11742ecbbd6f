/*
 * Draws an album as a square cover with a caption and decides where a tap leads. The album is read
 * from the store by group and album id unless the caller passes one, and the tile stays empty
 * while there is neither. With a totalRemaining above 0 the tile changes its role: a dark layer
 * with a number replaces the picture count, and a general title replaces the album's name.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { FontSizes, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextBoldWhite, MyTextSmWhite } from '@/core/ui/text/textVariants';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatNumber } from '@/core/utils/number';
import type { StoredAlbum } from '@/features/chat/data/store/chatStoreState';
import { urlOfImage } from '../functions/mediaToSave';
import { useAlbum } from '../hooks/useAlbums';
import { openAlbumMenu } from './albumMenus';
import { MoreButton } from './MoreButton';
import { UploadAlbumProcessing } from './UploadAlbumProcessing';

interface GroupAlbumProps {
  groupId: string;
  /** The album's id. */
  item: string;
  /** Shown in place of the stored album. */
  album?: StoredAlbum;
  /**
   * Adds the options button over the corner, whichever role the tile has.
   */
  needShowMore?: boolean;
  /** Above 0, the tile stands for this many further albums. */
  totalRemaining?: number;
  /**
   * Used only if totalRemaining is above 0. Without it, such a tile reacts to a tap like an
   * ordinary one.
   */
  onOpenMore?: () => void;
  /**
   * Stops taps on the cover and caption. The options button stands outside that touchable and
   * isn't affected.
   */
  disabled?: boolean;
  /** The tile's width; without it the tile fills the width it is given. */
  imageSize?: number;
  /**
   * Replaces the step to the album's own screen.
   */
  onItemPress?: (album: StoredAlbum) => void;
  style?: StyleProp<ViewStyle>;
}

/** An album's tile: its first picture, the number of pictures and its name. */
export function GroupAlbumComponent({ groupId, item, totalRemaining = 0, ...props }: GroupAlbumProps) {
  const { t } = useTranslation();
  // Read even if the caller passes an album, because a hook may not be called conditionally.
  const stored = useAlbum(groupId, item);
  const album = props.album ?? stored;
  // Comes after the hooks, so that their number stays the same when the album appears in the store
  // or leaves it.
  if (!album) return null;
  // With totalRemaining 5 the cover shows "+5"; with 0, the default, it shows the number of
  // pictures.
  const standsForMore = totalRemaining > 0;

  const onPress = () => {
    // The first handler that fits wins: onOpenMore for a tile that stands for more, then
    // onItemPress, then the album's screen.
    if (standsForMore && props.onOpenMore) props.onOpenMore();
    else if (props.onItemPress) props.onItemPress(album);
    else navigate(ScreenConstant.ALBUM_DETAIL, { groupId, albumId: album.id });
  };

  return (
    <View style={[{ width: props.imageSize }, props.style]}>
      <MyTouchableOpacity disabled={props.disabled} onPress={onPress}>
        <View style={styles.cover}>
          <Thumbnail source={getThumbnailUrl(urlOfImage(album.images?.[0]))} style={styles.picture} />
          {standsForMore ? (
            <View style={styles.more}>
              <MyTextBoldWhite>{totalRemaining >= 99 ? '99' : `+${totalRemaining}`}</MyTextBoldWhite>
            </View>
          ) : (
            <UploadAlbumProcessing groupId={groupId} albumId={album.id}>
              <View style={styles.badge}>
                <MyTextSmWhite style={styles.count}>{formatNumber(album.images?.length ?? 0)}</MyTextSmWhite>
              </View>
            </UploadAlbumProcessing>
          )}
        </View>
        <MyTextBoldSm autolink={false} numberOfLines={2} style={styles.caption}>
          {standsForMore ? t('title_album_other') : album.name}
        </MyTextBoldSm>
      </MyTouchableOpacity>
      {props.needShowMore && (
        <MoreButton
          label={t('label_album_options').format(album.name ?? '')}
          onPress={() => void openAlbumMenu(groupId, album)}
        />
      )}
    </View>
  );
}

/**
 * The cover's hidden overflow clips the picture and the dark layer to the rounded corners.
 */
const styles = StyleSheet.create({
  cover: { aspectRatio: 1, borderRadius: RadiusSizes.md, overflow: 'hidden' },
  picture: { width: '100%', aspectRatio: 1 },
  more: { ...globalStyles.absoluteFill, ...globalStyles.center, backgroundColor: 'rgba(0,0,0,0.6)' },
  badge: {
    position: 'absolute',
    left: Spacing.xls,
    bottom: Spacing.xls,
    paddingHorizontal: Spacing.xls,
    borderRadius: RadiusSizes.md,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  count: { fontSize: FontSizes.xs },
  caption: { marginTop: Spacing.xls },
});
