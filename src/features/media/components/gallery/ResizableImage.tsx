import { useEffect, useState } from 'react';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedReaction, useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { PictureSize } from '@/core/platform/cachedPicture/types';
import { useWheelZoom } from '@/core/ui/controls/useWheelZoom';
import { globalStyles } from '@/core/ui/globalStyles';
import { resizeImage } from '@/core/ui/images/pictureSource';
import { clamp, getPosition, wrapShift } from '../../functions/galleryGeometry';
import { useColumnLeft } from '../../hooks/useColumnLeft';
import type { GalleryOptions, Strip } from './galleryOptions';
import { panGesture } from './panGesture';
import { pinchGesture } from './pinchGesture';
import { tapGestures } from './tapGestures';
import { resetValues, useZoom, zoomAt, type Item, type Zoom } from './zoom';

export interface GalleryPage<T> {
  item: T;
  index: number;
  /** To be called once the content knows its natural size. Until then it counts as full width and no height. */
  setImageDimensions: (size: PictureSize) => void;
}

interface ResizableImageProps<T> {
  item: T;
  index: number;
  isActive: boolean;
  strip: Strip;
  options: GalleryOptions;
  renderItem: (page: GalleryPage<T>) => ReactNode;
  /** Lets the gallery reset this item. Returns a function that takes it back. */
  setRef: (index: number, zoom: Zoom) => () => void;
}

/** Within this share of a step from an item, a loop's strip counts as resting. */
const RESTING = 0.02;

function gesturesOf(item: Item) {
  const { doubleTap, tap, longPress } = tapGestures(item);
  const moves = Gesture.Race(panGesture(item), pinchGesture(item));
  return Gesture.Race(Gesture.Simultaneous(longPress, moves), Gesture.Exclusive(doubleTap, tap));
}

/** Resets the item once it is out of sight, and reports its changes. */
function useReactions(index: number, zoom: Zoom, strip: Strip, options: GalleryOptions) {
  const { currentIndex, translateX, step } = strip;
  const { loop, onScaleChange, onScaleChangeRange: range, onTranslationYChange } = options;
  const { scale, translation, shouldClose } = zoom;

  useAnimatedReaction(
    () => {
      const distance = Math.abs(currentIndex.get() - index);
      if (!loop) return distance === 2;
      const share = Math.abs(translateX.get() / step) % 1;
      return distance > 0 && (share < RESTING || share > 1 - RESTING);
    },
    isOutOfSight => {
      if (isOutOfSight && scale.get() > 1) resetValues(zoom, false);
    },
    [index, loop, step, zoom],
  );
  useAnimatedReaction(
    () => scale.get(),
    (now, before) => {
      const isWanted = !range || (now > range.start && now < range.end);
      if (onScaleChange && before !== null && now !== before && isWanted) scheduleOnRN(onScaleChange, now);
    },
    [onScaleChange, range],
  );
  useAnimatedReaction(
    () => translation.y.get(),
    (now, before) => {
      if (onTranslationYChange && (now || before)) onTranslationYChange(Math.abs(now), shouldClose.get());
    },
    [onTranslationYChange],
  );
}

/** One item of the gallery, with its gestures and its zoom. */
export function ResizableImage<T>(props: ResizableImageProps<T>) {
  const { item, index, isActive, strip, options, renderItem, setRef } = props;
  const { translateX, width, height, step, length, direction } = strip;
  const { loop, pinchEnabled, maxScale } = options;
  const zoom = useZoom();
  const { scale, offset, translation } = zoom;
  const [natural, setImageDimensions] = useState<PictureSize>();
  const layout = natural?.width ? resizeImage(natural, strip) : { width, height: 0 };
  const pinchCentre = { x: useColumnLeft() + width / 2, y: height / 2 };

  useEffect(() => setRef(index, zoom), [setRef, index, zoom]);
  useReactions(index, zoom, strip, options);
  const wheelRef = useWheelZoom((factor, focus) => {
    const target = clamp(scale.get() * factor, 1, maxScale);
    if (isActive && pinchEnabled) zoomAt(zoom, target, focus, { layout, container: strip }, false);
  });

  // Each item gets its own small offset. Native views can't move smoothly millions of points from the origin.
  const place = useAnimatedStyle(() => {
    const position = translateX.get();
    const shift = loop ? wrapShift(index, length, position, step) : 0;
    return { transform: [{ translateX: direction * (position - getPosition(index, step) + shift) }] };
  }, [translateX, index, length, step, loop, direction]);
  const content = useAnimatedStyle(
    () => ({
      transform: [
        { translateX: offset.x.get() + translation.x.get() },
        { translateY: offset.y.get() + translation.y.get() },
        { scale: scale.get() },
      ],
    }),
    [offset, translation, scale],
  );

  return (
    <Animated.View aria-hidden={!isActive} style={[styles.item, { width, height, zIndex: isActive ? 1 : 0 }, place]}>
      <GestureDetector gesture={gesturesOf({ index, zoom, strip, options, layout, pinchCentre })}>
        <View collapsable={false} style={StyleSheet.absoluteFill}>
          <View ref={wheelRef} style={StyleSheet.absoluteFill}>
            <Animated.View style={[StyleSheet.absoluteFill, content]}>
              {natural && (
                <View style={[StyleSheet.absoluteFill, globalStyles.center]}>
                  <View style={[styles.ground, { width: layout.width - 1, height: layout.height - 1 }]} />
                </View>
              )}
              {renderItem({ item, index, setImageDimensions })}
            </Animated.View>
          </View>
        </View>
      </GestureDetector>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  item: { position: 'absolute', overflow: 'hidden' },
  /** Makes a dark logo without a ground visible. It is a little smaller than the picture, so that no edge shows. */
  ground: { backgroundColor: 'white' },
});
