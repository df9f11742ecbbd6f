/*
 * Turns drags and pinches into the scale and shift of a picture under a crop frame. Both gestures
 * write the same shared values on the UI thread, so they can run together without a render. A
 * pinch computes from the placement saved at its start, while a pan adds steps to the current one,
 * and either ends by animating the shift to the constrained place.
 */
import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import type { PictureSize } from '@/core/platform/cachedPicture/types';
import { constrainTranslation, zoomed, type Placement, type Point } from '../../functions/cropGeometry';

/** The picture's animated place under the frame. */
export interface AnimatedPlacement extends Record<keyof Placement, SharedValue<number>> {
  /** As it was when the pinch began. */
  pinchStart: SharedValue<Placement>;
  isPinching: SharedValue<boolean>;
}

export const useAnimatedPlacement = (): AnimatedPlacement => ({
  scale: useSharedValue(1),
  x: useSharedValue(0),
  y: useSharedValue(0),
  pinchStart: useSharedValue({ scale: 1, x: 0, y: 0 }),
  isPinching: useSharedValue(false),
});

export function readPlacement({ scale, x, y }: AnimatedPlacement): Placement {
  'worklet';
  return { scale: scale.get(), x: x.get(), y: y.get() };
}

export function place(animated: AnimatedPlacement, { scale, x, y }: Placement) {
  'worklet';
  animated.scale.set(scale);
  animated.x.set(x);
  animated.y.set(y);
}

/** `centre` is the frame's centre in the coordinates of a pinch. */
export function cropGestures(
  animated: AnimatedPlacement,
  picture: PictureSize | undefined,
  frame: PictureSize,
  centre: Point,
) {
  const { scale, x, y, pinchStart, isPinching } = animated;

  const settle = () => {
    'worklet';
    if (!picture) return;
    // The scale stays as it is and only the shift animates. Where the constraint changes nothing,
    // the values glide to where they already are.
    const held = constrainTranslation(readPlacement(animated), scale.get(), picture, frame);
    x.set(withTiming(held.x));
    y.set(withTiming(held.y));
  };

  // By steps and not from its start, so that the picture doesn't jump back when a pinch has moved it meanwhile.
  const pan = Gesture.Pan()
    .averageTouches(true)
    .onChange(({ changeX, changeY }) => {
      // During a pinch, `zoomed` already sets the shift from the focal point, so adding the pan's
      // steps would count the movement twice.
      if (!picture || isPinching.get()) return;
      const moved = constrainTranslation({ x: x.get() + changeX, y: y.get() + changeY }, scale.get(), picture, frame);
      x.set(moved.x);
      y.set(moved.y);
    })
    .onEnd(settle);

  const pinch = Gesture.Pinch()
    .onStart(() => {
      // `event.scale` counts from the start of the pinch. Applying it to the current placement
      // instead would multiply the zoom again on each update.
      pinchStart.set(readPlacement(animated));
      isPinching.set(true);
    })
    .onUpdate(event => {
      const focus = { x: event.focalX - centre.x, y: event.focalY - centre.y };
      // Once one finger is lifted, the focal point jumps to the other, which would throw the
      // picture aside.
      if (picture && event.numberOfPointers === 2) {
        place(animated, zoomed(pinchStart.get(), event.scale, focus, picture, frame));
      }
    })
    .onEnd(() => {
      isPinching.set(false);
      settle();
    });

  return Gesture.Simultaneous(pinch, pan);
}
