/*
 * Shows a list of photos and videos as a swipeable banner with a position label and optional
 * controls. BannerCarousel keeps two pieces of state, the current index and whether it plays, and
 * gives them to both Carousel, which moves the cells, and BannerIndicator, which shows them. Index
 * changes come back from Carousel, update the label and go on to the caller. An empty list shows a
 * placeholder instead.
 */
import { useState } from 'react';
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';
import type { PictureProps } from '@/core/platform/cachedPicture/types';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { globalStyles } from '../globalStyles';
import { ErrorImageDefault } from '../images/ErrorImageDefault';
import { MyImage } from '../images/MyImage';
import { AbsoluteVideoIcon } from '../media/AbsoluteVideoIcon';
import { MissingPicture } from '../pictures/placeholders';
import { normalize, SCREEN_WIDTH } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { BannerIndicator } from './BannerIndicator';
import { Carousel, type CarouselHandle, type CarouselLook, type CarouselProps } from './Carousel';

export enum BannerMode {
  DEFAULT = 'DEFAULT',
  LARGE_PARALLAX = 'LARGE_PARALLAX',
  SMALL_PARALLAX = 'SMALL_PARALLAX',
}

/**
 * `DEFAULT` leaves everything to Carousel: full-sized cells side by side. In `LARGE_PARALLAX` the
 * negative offset is subtracted from the width, so cells stand `width + normalize(8)` apart with a
 * gap between them. In `SMALL_PARALLAX` neighbours shrink to 85%.
 */
const looks: Record<BannerMode, CarouselLook> = {
  [BannerMode.DEFAULT]: {},
  [BannerMode.LARGE_PARALLAX]: { centreScale: 1, neighbourOffset: normalize(-8) },
  [BannerMode.SMALL_PARALLAX]: { centreScale: 1, neighbourOffset: 0, neighbourScale: 0.85 },
};

interface BannerItem {
  url?: string | null;
  file_data?: { url?: string | null } | null;
}

/**
 * Leaves out the props that BannerCarousel sets itself. The rest can be passed by callers and
 * reach Carousel through `carouselProps`.
 */
type HandedOn<Item> = Omit<
  CarouselProps<Item>,
  'data' | 'width' | 'height' | 'renderItem' | 'onIndexChange' | 'startIndex' | 'isEndless' | 'isPlaying' | 'look'
>;

interface BannerCarouselProps<Item> extends Partial<HandedOn<Item>> {
  items?: readonly Item[];
  width?: number;
  height?: number;
  carouselType?: BannerMode;
  /** Overrides the look of `carouselType`. */
  carouselConfig?: CarouselLook;
  /** Wraps around if there is more than one item. */
  loop?: boolean;
  /** The initial state; the user can toggle it. */
  autoPlay?: boolean;
  /**
   * Changing this later jumps to the new index and drops the place the user had reached.
   */
  defaultIndex?: number;
  onSnapToItem?: (index: number) => void;
  needShowIndicator?: boolean;
  /**
   * Adds the pause and plus buttons to the indicator, so it has no effect when `needShowIndicator`
   * is false.
   */
  needShowPausePlus?: boolean;
  onPlusViewPress?: () => void;
  /** Shows the banner placeholder, not the usual one, for a picture that fails to load. */
  isShowBannerError?: boolean;
  /** Replaces the default picture. */
  renderItem?: (item: Item) => ReactNode;
  renderHeaderItem?: (entry: { item: Item; index: number }) => ReactNode;
  renderFooterItem?: (entry: { item: Item; index: number }) => ReactNode;
  emptyComponent?: ReactNode;
  resizeMode?: PictureProps['resizeMode'];
  indicatorStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  carouselStyle?: StyleProp<ViewStyle>;
  ref?: Ref<CarouselHandle>;
}

/** The placeholder for a missing banner. */
export function ErrorBannerDefault({ style }: { style?: StyleProp<ViewStyle> }) {
  const { color } = useTheme();
  return (
    <View style={[globalStyles.center, { borderRadius: normalize(2), backgroundColor: color.interface[30] }, style]}>
      <MissingPicture width="50%" height="50%" />
    </View>
  );
}

/**
 * Shared, so that a missing list is the same array on every render.
 */
const NO_ITEMS: never[] = [];

/** A carousel of photos and videos. */
export function BannerCarousel<Item extends BannerItem>(props: BannerCarouselProps<Item>) {
  const {
    items = NO_ITEMS as readonly Item[],
    width = SCREEN_WIDTH,
    height = normalize(200),
    carouselType = BannerMode.DEFAULT,
    carouselConfig,
    loop = true,
    autoPlay = true,
    defaultIndex = 0,
    onSnapToItem,
    needShowIndicator = true,
    needShowPausePlus = false,
    onPlusViewPress,
    isShowBannerError = true,
    renderItem,
    renderHeaderItem,
    renderFooterItem,
    emptyComponent,
    resizeMode,
    style,
    indicatorStyle,
    imageStyle,
    carouselStyle,
    ...carouselProps
  } = props;
  // The index is stored with the `defaultIndex` it started from, so that a change of that prop can
  // be noticed during render.
  const [place, setPlace] = useState({ first: defaultIndex, index: defaultIndex });
  // Setting state while rendering makes React render again at once, before the old index reaches
  // the screen. The condition is false on that second pass, so it can't loop.
  if (place.first !== defaultIndex) setPlace({ first: defaultIndex, index: defaultIndex });
  // The list can shrink below the stored index: index 4 with 3 items left becomes 2. With no items
  // the upper limit is -1, and the outer `max` turns that into 0.
  const current = Math.max(Math.min(place.index, items.length - 1), 0);
  // `autoPlay` is read only on the first render. Later changes of the prop don't start or stop the
  // carousel.
  const [isPlaying, setIsPlaying] = useState(autoPlay);
  // `imageStyle` comes second, so it can override the banner's width and height for the picture
  // and for the placeholders.
  const size = [{ width, height }, imageStyle];
  const boxSize = size as StyleProp<ViewStyle>;

  const drawPicture = (item: Item, index: number) => {
    // An empty `file_data.url` also falls through to `url`. The picture uses the thumbnail of this
    // address, while the video icon gets the address itself.
    const address = item.file_data?.url || item.url;
    return (
      <>
        {renderHeaderItem?.({ item, index })}
        <MyImage
          source={getThumbnailUrl(address)}
          resizeMode={resizeMode}
          style={size}
          childrenError={
            isShowBannerError ? <ErrorBannerDefault style={boxSize} /> : <ErrorImageDefault style={boxSize} />
          }
        />
        <AbsoluteVideoIcon url={address} />
      </>
    );
  };

  // Returning here means there is neither a carousel nor a label, which would otherwise read
  // "1/0". Hooks must stay above this line.
  if (items.length === 0) {
    return (
      <View style={[styles.frame, globalStyles.center, style]}>
        {emptyComponent ?? <ErrorBannerDefault style={boxSize} />}
      </View>
    );
  }
  return (
    <View style={[styles.frame, style]}>
      <Carousel
        // Remount at the current index when the number of items changes.
        key={`${defaultIndex}/${items.length}`}
        isSnapping={carouselType !== BannerMode.SMALL_PARALLAX}
        {...carouselProps}
        data={items}
        width={width}
        height={height}
        startIndex={current}
        isEndless={loop}
        isPlaying={isPlaying}
        look={carouselConfig && Object.keys(carouselConfig).length > 0 ? carouselConfig : looks[carouselType]}
        style={carouselStyle}
        onIndexChange={index => {
          // This also changes the `startIndex` passed above, but Carousel reads that only when it
          // mounts, so the cells don't jump. The stored index is used the next time the key
          // changes, for example when items are added.
          setPlace({ first: defaultIndex, index });
          onSnapToItem?.(index);
        }}
        renderItem={(item, index) => (
          <>
            {renderItem ? renderItem(item) : drawPicture(item, index)}
            {renderFooterItem?.({ item, index })}
          </>
        )}
      />
      {needShowIndicator && (
        <BannerIndicator
          text={`${current + 1}/${items.length}`}
          isPlaying={isPlaying}
          onPlayPress={needShowPausePlus ? () => setIsPlaying(!isPlaying) : undefined}
          onPlusPress={onPlusViewPress}
          style={indicatorStyle}
        />
      )}
    </View>
  );
}

/** An alias that some callers use. */
export const MyBannerCarousel = BannerCarousel;

/**
 * The black lines and background show wherever a picture doesn't fill its cell.
 */
const styles = StyleSheet.create({
  frame: {
    borderTopWidth: normalize(1),
    borderBottomWidth: normalize(1),
    borderColor: 'black',
    backgroundColor: 'black',
  },
});
