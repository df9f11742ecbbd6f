/*
 * Mounts a window of items around the current one and moves them as one strip. The position exists
 * twice: `shownIndex` decides what React mounts, while the shared `currentIndex` and `translateX`
 * are what the gestures move on the UI thread. A swipe writes the shared index, and the reaction
 * carries it over to React and to `onIndexChange`. `setIndex` writes both sides itself. Mounted
 * items register their zoom in `zooms`, through which the gallery resets them.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import type { ReactNode, Ref } from 'react';
import { I18nManager, StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useAnimatedReaction, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { PictureSize } from '@/core/platform/cachedPicture/types';
import { stepKeys } from '@/core/ui/controls/stepKeys';
import { MyContainerCenter } from '@/core/ui/layout/containers';
import { isVideo } from '@/core/utils/files/kinds';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { clamp, getPosition, renderWindow } from '../../functions/galleryGeometry';
import { FeedVideoItem } from '../FeedVideoItem';
import { PicturePage } from '../PicturePage';
import { DEFAULT_OPTIONS, springConfig, type GalleryOptions } from './galleryOptions';
import { ResizableImage, type GalleryPage } from './ResizableImage';
import { resetValues, type Zoom } from './zoom';

export interface GalleryHandle {
  setIndex(index: number, isAnimated?: boolean): void;
  /** Resets the zoom of every mounted item. */
  reset(isAnimated?: boolean): void;
}

/**
 * Options given here end up in `wishes` and override the defaults.
 */
interface GalleryComponentProps<T> extends Partial<GalleryOptions> {
  data: readonly T[];
  /** Defaults to a picture or video for an address, or for a record with `uri` and `name`. */
  renderItem?: (page: GalleryPage<T>) => ReactNode;
  keyExtractor?: (item: T, index: number) => string | number;
  /** Read only at mount. */
  initialIndex?: number;
  /**
   * Called after swipes and after `setIndex` alike, but not for the initial index or when the
   * index stays the same.
   */
  onIndexChange?: (index: number) => void;
  /** How many items around the current one are mounted. */
  numToRender?: number;
  emptySpaceWidth?: number;
  /** Defaults to the window's size. */
  containerDimensions?: PictureSize;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<GalleryHandle>;
}

type KnownFields = Partial<Record<'uri' | 'name' | 'id' | 'key' | '_id', string>>;

/**
 * A string counts as the address itself. Null and undefined become an empty record, so that the
 * callers can destructure the result.
 */
const fieldsOf = (item: unknown): KnownFields => (typeof item === 'string' ? { uri: item } : (item ?? {}));

function defaultKey(item: unknown, index: number) {
  const { id, key, _id, uri } = fieldsOf(item);
  // The index is the last resort. Items keyed by it keep their mounted state by position, so a
  // zoom stays at its place when the list is reordered.
  return id ?? key ?? _id ?? uri ?? index;
}

function defaultRenderImage({ item, setImageDimensions }: GalleryPage<unknown>) {
  const { uri = '', name } = fieldsOf(item);
  // Either the name or the address is enough to make it a video. A video doesn't report its size,
  // so its layout stays at full width and no height.
  if (!isVideo(name) && !isVideo(uri)) return <PicturePage uri={uri} onLoad={setImageDimensions} />;
  return (
    <MyContainerCenter>
      <FeedVideoItem url={uri} pause={false} />
    </MyContainerCenter>
  );
}

/**
 * Read once, when the module loads.
 */
const direction = I18nManager.isRTL ? -1 : 1;

/** A full-screen pager of pictures and videos that can be zoomed. Its gestures run on the UI thread. */
export function GalleryComponent<T>({
  data,
  renderItem = defaultRenderImage,
  keyExtractor = defaultKey,
  initialIndex = 0,
  onIndexChange,
  numToRender = 5,
  emptySpaceWidth = 40,
  containerDimensions,
  style,
  ref,
  ...wishes
}: GalleryComponentProps<T>) {
  const window = useWindowInfo();
  const { width, height } = containerDimensions ?? window;
  const { length } = data;
  // With a width of 400 and a gap of 40, neighbouring items rest 440 apart.
  const step = width + emptySpaceWidth;
  // The inner maximum keeps the upper bound at 0 for an empty list, where it would otherwise be
  // -1.
  const inList = (index: number) => clamp(index, 0, Math.max(length - 1, 0));
  const [shownIndex, setShownIndex] = useState(inList(initialIndex));
  const currentIndex = useSharedValue(shownIndex);
  const translateX = useSharedValue(getPosition(shownIndex, step));
  // Held in state to keep one map for the gallery's lifetime. Changing it doesn't cause a render,
  // and none is needed.
  const [zooms] = useState(() => new Map<number, Zoom>());

  const latestOnIndexChange = useShadowValue(onIndexChange);
  const changeIndex = (index: number) => {
    setShownIndex(index);
    latestOnIndexChange.current?.(index);
  };
  useAnimatedReaction(
    () => currentIndex.get(),
    (index, before) => {
      // `before` is null on the first run, so mounting reports nothing. React state and the
      // callback belong to the RN thread, hence the scheduling.
      if (before !== null && index !== before) scheduleOnRN(changeIndex, index);
    },
    [currentIndex, changeIndex],
  );

  const moveTo = (index: number, isAnimated: boolean) => {
    // `shownIndex` is the value of the last render. It therefore still names the item being left,
    // even though `setIndex` has just asked for another.
    const zoom = zooms.get(shownIndex);
    if (zoom) resetValues(zoom, false);
    currentIndex.set(index);
    translateX.set(isAnimated ? withSpring(getPosition(index, step), springConfig) : getPosition(index, step));
  };
  const setIndex = (wanted: number, isAnimated = false) => {
    // Sets the state at once, so that the target is mounted without waiting for the reaction. A
    // target past either end is clamped, even in a loop: with 5 items, 7 leads to item 4.
    setShownIndex(inList(wanted));
    moveTo(inList(wanted), isAnimated);
  };
  // Without a dependency list the handle is renewed on each render, so `setIndex` works with the
  // present length and step.
  useImperativeHandle(ref, () => ({
    setIndex,
    reset: (isAnimated = false) => zooms.forEach(zoom => resetValues(zoom, isAnimated)),
  }));
  const isBeyondEnd = shownIndex >= length;
  // Puts the strip back when the step changes, as on rotation, or when the list shrinks past the
  // shown item. With item 4 shown and 3 items left, it moves to item 2, and the reaction then
  // corrects `shownIndex`.
  const stayInPlace = useEffectEvent(() => moveTo(inList(shownIndex), false));
  useEffect(() => stayInPlace(), [step, isBeyondEnd]);

  const setRef = (index: number, zoom: Zoom) => {
    zooms.set(index, zoom);
    // Removes the entry only while it is this item's own, so that a late cleanup can't drop the
    // zoom another item has registered under the same index.
    return () => void (zooms.get(index) === zoom && zooms.delete(index));
  };
  const strip = { translateX, currentIndex, length, width, height, step, direction };
  // A single item would be its own neighbour on both sides, so it doesn't loop.
  const options = { ...DEFAULT_OPTIONS, ...wishes, loop: !!wishes.loop && length > 1 };
  // Just after the list has shrunk, `shownIndex` can still lie past the end, because the effect
  // runs after this render.
  const current = inList(shownIndex);
  return (
    <View
      {...stepKeys(by => setIndex(current + by, true))}
      // The video player's controls are inside.
      accessible={false}
      role="group"
      aria-label={`${current + 1} / ${length}`}
      style={[styles.gallery, style]}
    >
      {renderWindow(current, length, numToRender, options.loop).map(index => (
        <ResizableImage
          key={keyExtractor(data[index]!, index)}
          item={data[index]!}
          isActive={index === current}
          {...{ index, strip, options, renderItem, setRef }}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ gallery: { flex: 1, overflow: 'hidden', backgroundColor: 'black' } });
