import { cancelAnimation, useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import type { PictureSize } from '@/core/platform/cachedPicture/types';
import { clamp, edgeOf } from '../../functions/galleryGeometry';
import { useVector, type Vector } from '../../hooks/useVector';
import type { GalleryOptions, Strip } from './galleryOptions';

/** The animated state of one item. Its content stands at `offset + translation` from the centre. */
export interface Zoom {
  scale: SharedValue<number>;
  offset: Vector;
  /** Added by the gesture in progress. */
  translation: Vector;
  /** The scale and the focal point when a pinch began, and its focal point now. */
  scaleOffset: SharedValue<number>;
  origin: Vector;
  adjustedFocal: Vector;
  /** Whether the pan began vertically, and the strip's position then. */
  isVertical: SharedValue<boolean>;
  initialTranslateX: SharedValue<number>;
  shouldClose: SharedValue<boolean>;
  /** 1 on an axis on which the content is flying. A touch that stops it isn't a tap. */
  isMoving: Vector;
  interruptedScroll: SharedValue<boolean>;
}

export function useZoom(): Zoom {
  return {
    scale: useSharedValue(1),
    offset: useVector(),
    translation: useVector(),
    scaleOffset: useSharedValue(1),
    origin: useVector(),
    adjustedFocal: useVector(),
    isVertical: useSharedValue(false),
    initialTranslateX: useSharedValue(0),
    shouldClose: useSharedValue(false),
    isMoving: useVector(),
    interruptedScroll: useSharedValue(false),
  };
}

/** What an item's gestures work on. */
export interface Item {
  index: number;
  zoom: Zoom;
  strip: Strip;
  options: GalleryOptions;
  /** The content's size at scale 1. */
  layout: PictureSize;
  /** Where the item's centre lies in the coordinates of a pinch. */
  pinchCentre: { x: number; y: number };
}

export type Axis = 'x' | 'y';
export const AXES = ['x', 'y'] as const;

export function getEdge(axis: Axis, scale: number, layout: PictureSize, container: PictureSize) {
  'worklet';
  const side = axis === 'x' ? 'width' : 'height';
  return edgeOf(scale * layout[side], container[side]);
}

export function resetValues({ scale, offset, translation }: Zoom, isAnimated = true) {
  'worklet';
  scale.set(isAnimated ? withTiming(1) : 1);
  for (const value of [offset.x, offset.y, translation.x, translation.y]) value.set(isAnimated ? withTiming(0) : 0);
}

/** Stops all movement, and makes the content's present place the one that the new gesture starts from. */
export function beginTouch({ offset, translation }: Zoom, { translateX }: Strip) {
  'worklet';
  cancelAnimation(translateX);
  for (const axis of AXES) {
    offset[axis].set(offset[axis].get() + translation[axis].get());
    translation[axis].set(0);
  }
}

/** Zooms so that the point at `focus` from the centre stays in place, as far as the edges allow. */
export function zoomAt(
  zoom: Zoom,
  target: number,
  focus: { x: number; y: number },
  sizes: { layout: PictureSize; container: PictureSize },
  isAnimated: boolean,
) {
  'worklet';
  const growth = target / zoom.scale.get();
  for (const axis of AXES) {
    const shown = zoom.offset[axis].get() + zoom.translation[axis].get();
    const edge = getEdge(axis, target, sizes.layout, sizes.container);
    const place = clamp(focus[axis] - (focus[axis] - shown) * growth, -edge, edge);
    zoom.translation[axis].set(0);
    zoom.offset[axis].set(shown);
    zoom.offset[axis].set(isAnimated ? withTiming(place) : place);
  }
  zoom.scale.set(isAnimated ? withTiming(target) : target);
}
