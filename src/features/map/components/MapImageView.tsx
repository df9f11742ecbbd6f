/*
 * Draws one grid tile from an item that may be a picture, a business or an open chat.
 * `useImageDisplay` gives the address of the image and `kindOfItem` chooses what is laid over it:
 * a caption for a business or chat, a media mark or the caller's own overlay for a picture. A
 * press on the tile hands the item back to the caller.
 */
import Lock from 'lucide-react-native/icons/lock';
import LockOpen from 'lucide-react-native/icons/lock-open';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Store from 'lucide-react-native/icons/store';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { AbsoluteMediaType } from '@/core/ui/media/AbsoluteMediaType';
import { AbsoluteVideoIcon } from '@/core/ui/media/AbsoluteVideoIcon';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { kindOfItem, type GridItem } from '../functions/gridItem';
import { useImageDisplay } from '../hooks/useImageDisplay';

/** Whether an open chat needs a password. */
export function RoomLock({ isLocked, size = normalize(14) }: { isLocked: boolean; size?: number }) {
  const Icon = isLocked ? Lock : LockOpen;
  return (
    <View style={styles.lock}>
      <Icon size={size} color="white" />
    </View>
  );
}

/**
 * A missing or empty avatar is passed on as it is, without asking for its thumbnail, and the shop
 * icon is given as the default.
 */
function BusinessCaption({ item }: { item: GridItem }) {
  return (
    <>
      <View style={styles.label}>
        <MyTextMediumXs autolink={false} numberOfLines={2} style={styles.white}>
          {item.name}
        </MyTextMediumXs>
      </View>
      <View style={styles.corner}>
        <MyAvatar
          size={normalize(24)}
          source={item.avatar && getThumbnailUrl(item.avatar)}
          defaultAvatar={<Store color="#858585" />}
          defaultAvatarSize={normalize(14)}
        />
      </View>
    </>
  );
}

/**
 * An item without `settings` gets no lock at all, while settings without `is_has_password` show an
 * open one. `pill` stands after `label` because later styles win, so its radius replaces the
 * label's. The name may shrink, so a long one is cut instead of pushing the pill wider.
 */
function CommunityCaption({ item }: { item: GridItem }) {
  return (
    <>
      <View style={[styles.label, styles.pill]}>
        <MessagesSquare size={normalize(12)} color="white" />
        <MyTextXs autolink={false} numberOfLines={1} style={[styles.white, styles.name]}>
          {item.name}
        </MyTextXs>
      </View>
      {item.settings && (
        <View style={styles.corner}>
          <RoomLock isLocked={!!item.settings.is_has_password} />
        </View>
      )}
    </>
  );
}

interface MapImageViewProps<Item> {
  item: Item;
  /**
   * Only handed on to `renderOtherViewItem`; the tile itself doesn't need it.
   */
  index: number;
  /**
   * Gets the item itself, so one function can serve all tiles.
   */
  onItemPressed: (item: Item) => void;
  /** What lies over a picture, in place of the mark that tells videos from photos. */
  renderOtherViewItem?: (info: { item: Item; index: number }) => ReactNode;
  /**
   * Reaches the thumbnail only, after its full-size style, and can therefore override that.
   */
  imageStyle?: StyleProp<ViewStyle>;
}

/** A square tile of the grid. */
export function MapImageView<Item extends GridItem>(props: MapImageViewProps<Item>) {
  const { item, index, renderOtherViewItem } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  // The thumbnail is made from this address, while the video icon and the media mark get the
  // address itself.
  const url = useImageDisplay(item);
  const kind = kindOfItem(item);
  // The caller's overlay stands beside the touchable, not inside it, so a button in the overlay
  // isn't nested in the tile's own. It is drawn for pictures only: a business keeps its caption
  // even if `renderOtherViewItem` is given. An empty name falls back to the general label, as `||`
  // is used.
  return (
    <View style={[styles.tile, { borderColor: color.interface[0] }]}>
      <MyTouchableOpacity
        aria-label={item.name || t('label_media_preview')}
        onPress={() => props.onItemPressed(item)}
        style={styles.picture}
      >
        <Thumbnail source={getThumbnailUrl(url)} style={[styles.picture, props.imageStyle]} />
        <AbsoluteVideoIcon url={url} iconSize={normalize(40)} />
        {kind === 'business' && <BusinessCaption item={item} />}
        {kind === 'community' && <CommunityCaption item={item} />}
        {kind === 'media' && !renderOtherViewItem && <AbsoluteMediaType url={url} />}
      </MyTouchableOpacity>
      {kind === 'media' && renderOtherViewItem?.({ item, index })}
    </View>
  );
}

/**
 * The tile's height follows its width, so a column 120 wide gives a tile 120 high. Captions and
 * corners are absolute and take no room from the picture.
 */
const styles = StyleSheet.create({
  tile: { flex: 1, aspectRatio: 1, borderWidth: 1, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  white: { color: 'white' },
  label: {
    position: 'absolute',
    start: Spacing.xxs,
    end: Spacing.xxs,
    bottom: Spacing.xxs,
    paddingHorizontal: Spacing.xls,
    paddingVertical: Spacing.xxxs,
    borderRadius: RadiusSizes.xs,
    backgroundColor: '#0A0A0AA6',
  },
  pill: {
    end: undefined,
    maxWidth: '94%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    borderRadius: normalize(12),
  },
  name: { flexShrink: 1 },
  corner: { position: 'absolute', top: Spacing.xxs, end: Spacing.xxs },
  lock: {
    ...globalStyles.center,
    width: normalize(22),
    height: normalize(22),
    borderRadius: normalize(11),
    backgroundColor: '#0A0A0A99',
  },
});
