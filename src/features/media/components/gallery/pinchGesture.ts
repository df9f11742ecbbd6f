/*
 * Zooms an item around the point between two fingers. The start records the scale and the pinched
 * point, and each update derives the scale and translation from these, so errors don't add up.
 * Both may go past their limits during the pinch, and the end animates them back.
 */
import { Gesture } from 'react-native-gesture-handler';
import { withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { clamp, getPosition, rubberBand } from '../../functions/galleryGeometry';
import { springConfig } from './galleryOptions';
import { AXES, beginTouch, getEdge, resetValues, type Item } from './zoom';

export function pinchGesture({ index, zoom, strip, options, layout, pinchCentre }: Item) {
  const { scale, scaleOffset, offset, translation, origin, adjustedFocal } = zoom;
  const { maxScale, onScaleStart, onScaleEnd } = options;

  const followFocalPoint = ({ focalX, focalY }: { focalX: number; focalY: number }) => {
    'worklet';
    // Measured from the item's centre and without its offset, which is drawn in addition to the
    // translation.
    adjustedFocal.x.set(focalX - pinchCentre.x - offset.x.get());
    adjustedFocal.y.set(focalY - pinchCentre.y - offset.y.get());
  };

  /** The translation that keeps the pinched point under the fingers at that scale. */
  const translationAt = (axis: 'x' | 'y', at: number) => {
    'worklet';
    // With the fingers resting at 50 and the scale going from 1 to 2, this gives 50 - 2 * 50 =
    // -50: the content moves left by as much as the point has moved right.
    return adjustedFocal[axis].get() - (at / scaleOffset.get()) * origin[axis].get();
  };

  return Gesture.Pinch()
    .enabled(options.pinchEnabled)
    .onStart(event => {
      if (strip.currentIndex.get() !== index) return;
      if (onScaleStart) scheduleOnRN(onScaleStart, scale.get());
      beginTouch(zoom, strip);
      // `event.scale` begins at 1 with each pinch, so the zoom reached before has to be multiplied
      // in.
      scaleOffset.set(scale.get());
      followFocalPoint(event);
      for (const axis of AXES) origin[axis].set(adjustedFocal[axis].get());
    })
    .onUpdate(event => {
      // With one finger lifted, the focal point would jump to the other.
      if (strip.currentIndex.get() !== index || event.numberOfPointers !== 2) return;
      const next = rubberBand(event.scale * scaleOffset.get(), 1, maxScale, maxScale);
      scale.set(next);
      followFocalPoint(event);
      for (const axis of AXES) translation[axis].set(translationAt(axis, next));
    })
    .onEnd(() => {
      if (strip.currentIndex.get() !== index) return;
      // Reported as released, so it can still lie below 1 or above `maxScale`.
      const reached = scale.get();
      if (onScaleEnd) scheduleOnRN(onScaleEnd, reached);
      // The pinch may have stopped the strip on its way here.
      strip.translateX.set(withSpring(getPosition(index, strip.step), springConfig));
      if (reached < 1) return resetValues(zoom);
      const final = Math.min(reached, maxScale);
      for (const axis of AXES) {
        const edge = getEdge(axis, final, layout, strip);
        // Computed for the final scale, not the present one, so the item ends within its edges.
        // With an edge of 100, an offset of 30 and a wanted translation of 120, the place is 100
        // and the translation goes to 70.
        const place = clamp(offset[axis].get() + translationAt(axis, final), -edge, edge);
        translation[axis].set(withTiming(place - offset[axis].get()));
      }
      if (reached > maxScale) scale.set(withTiming(maxScale));
    });
}
