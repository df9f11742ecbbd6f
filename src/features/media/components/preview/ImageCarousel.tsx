/*
 * Shows a strip of thumbnails under a preview and keeps it in step with the parent's index in both
 * directions. When the index changes, an effect scrolls the strip to it. When the user scrolls or
 * presses a thumbnail, the nearest one is centred and reported, and the parent's new index then
 * comes back as a prop. All positions rest on one rule: thumbnail `i` is in the middle at offset
 * `i * CELL`.
 */
import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View, type FlatList } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyImage } from '@/core/ui/images/MyImage';
import { MyFlatList } from '@/core/ui/lists/MyFlatList';
import { PlayButton } from '@/core/ui/media/PlayButton';
import { normalize, RadiusSizes } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useByClock } from '@/core/utils/hooks/useClock';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { useThumbnailImage } from '@/features/messages/hooks/useThumbnailImage';
import { clamp } from '../../functions/galleryGeometry';
import { isExpired, isVideoEntry, recordOf, thumbnailOf } from '../../functions/previewEntry';
import type { AssetTypes, PreviewEntry } from '../../functions/previewEntry';

const THUMBNAIL = normalize(60);
/**
 * The thumbnail with its margin on both sides. The margin in the styles is derived from this
 * difference, so the two can't drift apart.
 */
const CELL = THUMBNAIL + 2 * normalize(4);
/** Browsers don't report the end of a scroll, so it has ended when no event has come for this long. */
const SETTLE_TIME = 200;

interface ThumbnailProps {
  entry: PreviewEntry;
  index: number;
  assetType?: string | null;
  isSelected: boolean;
  onPress: (index: number) => void;
}

function Thumbnail({ entry, index, assetType, isSelected, onPress }: ThumbnailProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const source = useThumbnailImage(recordOf(entry).localPath, thumbnailOf(entry));
  const isVideo = isVideoEntry(entry, assetType);
  // Read by the clock, so a thumbnail loses its picture when it expires while the strip is open.
  const hasExpired = useByClock(() => isExpired(entry));
  const picture = hasExpired ? undefined : source;
  return (
    <Pressable
      role="button"
      aria-label={`${t(isVideo ? 'label_media_video' : 'title_group_media_files_images')} ${index + 1}`}
      onPress={() => onPress(index)}
      style={[styles.cell, isSelected ? { borderColor: color.primary } : styles.unselected]}
    >
      <MyImage source={picture} style={picture ? styles.ground : undefined} containerStyle={StyleSheet.absoluteFill} />
      <PlayButton isShow={isVideo} size={normalize(20)} />
    </Pressable>
  );
}

interface ImageCarouselProps {
  data: readonly PreviewEntry[];
  /** The strip follows it without reporting. */
  initialIndex?: number;
  onCenterIndexChange: (index: number) => void;
  assetTypes?: AssetTypes;
}

/**
 * Lets the list jump to a thumbnail that isn't laid out yet. The offsets work as scroll positions
 * because of the padding at the sides: with a width of 400 and a `CELL` of 68 it is 166, so at
 * offset 0 the middle of the first cell is at 166 + 34 = 200.
 */
const getItemLayout = (_: unknown, index: number) => ({ index, length: CELL, offset: index * CELL });

/** A strip of thumbnails that keeps the selected one in the middle. */
export function ImageCarousel({ data, initialIndex = 0, onCenterIndexChange, assetTypes }: ImageCarouselProps) {
  const { width } = useWindowInfo();
  const list = useRef<FlatList<PreviewEntry>>(null);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isDragging = useRef(false);
  // Keeps the index of the first render for `initialScrollIndex`. Later changes move the strip
  // through the effect below.
  const [firstIndex] = useState(initialIndex);
  const centre = (index: number) => list.current?.scrollToOffset({ offset: index * CELL, animated: false });

  // The cleanup also runs before each change of the index, so a pending timer can't select a
  // thumbnail by the old one.
  useEffect(() => {
    list.current?.scrollToOffset({ offset: initialIndex * CELL, animated: false });
    return () => clearTimeout(settling.current);
  }, [initialIndex]);

  const select = (index: number) => {
    // Centres first, even when the index stays the same, so a strip that stopped between two
    // thumbnails snaps back without a report.
    centre(index);
    if (index !== initialIndex) onCenterIndexChange(index);
  };
  const settle = (offset: number) => {
    // Each scroll event starts the wait anew, so only the last one of a movement selects.
    clearTimeout(settling.current);
    // A finger that rests on the strip doesn't select. Nor does an offset within 1 of the selected
    // thumbnail, which is where the strip's own scrolling ends. Without that check, following the
    // parent would start a timer again.
    if (isDragging.current || Math.abs(offset - initialIndex * CELL) < 1) return;
    // An offset of 2.6 cells rounds to index 3. One of -0.8, from pulling beyond the start, rounds
    // to -1 and is clamped to 0.
    settling.current = setTimeout(() => select(clamp(Math.round(offset / CELL), 0, data.length - 1)), SETTLE_TIME);
  };

  return (
    <View style={styles.strip}>
      <MyFlatList
        ref={list}
        horizontal
        data={data}
        getItemLayout={getItemLayout}
        initialScrollIndex={firstIndex}
        initialNumToRender={4}
        windowSize={3}
        scrollEventThrottle={16}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={{ paddingHorizontal: (width - CELL) / 2 }}
        keyExtractor={(_, index) => String(index)}
        renderItem={({ item, index }) => (
          <Thumbnail
            entry={item}
            index={index}
            assetType={assetTypes?.[index]}
            isSelected={index === initialIndex}
            onPress={select}
          />
        )}
        onScroll={({ nativeEvent }) => settle(nativeEvent.contentOffset.x)}
        onScrollBeginDrag={() => (isDragging.current = true)}
        onScrollEndDrag={({ nativeEvent }) => {
          // Has to come before `settle`, which would return at once while the drag still counts.
          // If the strip glides on, its scroll events restart the wait.
          isDragging.current = false;
          settle(nativeEvent.contentOffset.x);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { height: THUMBNAIL },
  cell: {
    ...globalStyles.center,
    width: THUMBNAIL,
    height: THUMBNAIL,
    marginHorizontal: (CELL - THUMBNAIL) / 2,
    overflow: 'hidden',
    borderRadius: RadiusSizes.md,
    borderWidth: 2,
    backgroundColor: 'black',
  },
  ground: { backgroundColor: 'white' },
  unselected: { borderColor: '#E6E6E6', opacity: 0.5 },
});
