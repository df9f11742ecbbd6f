/*
 * Splits a one-finger drag between a zoomed item and the strip of items. Touching down stops a
 * running fling, the start records where things stood, and each update computes from that start.
 * On release the item flings on, or the strip snaps to an item, or the gallery closes. An item is
 * drawn at `offset` plus `translation`: a drag changes the translation, a fling the offset. The
 * handlers for start, update and end leave at once unless their item is the current one, since all
 * items share the strip.
 */
import { Gesture } from 'react-native-gesture-handler';
import { cancelAnimation, withDecay, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import {
  clamp,
  getIndexFromPosition,
  getPosition,
  neighboursOf,
  rubberBand,
  snapPoint,
} from '../../functions/galleryGeometry';
import { springConfig } from './galleryOptions';
import { AXES, beginTouch, getEdge, type Axis, type Item } from './zoom';

const STARTS_AFTER = 10;
/** How far a vertical swipe must be heading to close the gallery. */
const CLOSING_DISTANCE = 220;
/**
 * Tolerance for comparing computed positions, which rarely match exactly.
 */
const ROUNDING = 0.01;

/** Pans a zoomed item. What the item can't take of a sideways drag moves the strip. */
export function panGesture({ index, zoom, strip, options, layout }: Item) {
  const { scale, offset, translation, isVertical, initialTranslateX, shouldClose, isMoving, interruptedScroll } = zoom;
  const { translateX, currentIndex, length, step, direction } = strip;
  const { loop, disableSwipeUp, disableVerticalSwipe, onPanStart, onSwipeToClose } = options;
  const { disableTransitionOnScaledImage, hideAdjacentImagesOnScaledImage } = options;
  // Where the strip rests when this item is in view.
  const home = getPosition(index, step);

  const edgeOn = (axis: Axis) => {
    'worklet';
    // The content may lie this far from the centre to either side. The scale is read on each call,
    // so the limit follows the zoom.
    return getEdge(axis, scale.get(), layout, strip);
  };
  const isHeldOnItem = () => {
    'worklet';
    return disableTransitionOnScaledImage && scale.get() > 1;
  };
  const isUnzoomedVertical = () => {
    'worklet';
    return isVertical.get() && scale.get() === 1;
  };

  const dragSideways = (distance: number) => {
    'worklet';
    const edge = edgeOn('x');
    // With an edge of 100 and an offset of 30, the item can take from -130 to 70. Of a drag of 90
    // it takes 70, and the other 20 move the strip.
    const taken = clamp(distance, -edge - offset.x.get(), edge - offset.x.get());
    const free = initialTranslateX.get() + direction * (distance - taken);
    // For a held item both bounds are its own resting place, so the strip only stretches and has
    // nowhere else to go.
    const [lower, upper] = isHeldOnItem() ? [home, home] : [getPosition(length - 1, step), 0];
    const banded = loop && !isHeldOnItem() ? free : rubberBand(free, lower, upper, strip.width);
    const keepsStripStill = isHeldOnItem() && hideAdjacentImagesOnScaledImage;
    // With the neighbours hidden, the strip stands still and the item itself shows the stretch
    // that the strip would have made.
    translation.x.set(keepsStripStill ? taken + direction * (banded - translateX.get()) : taken);
    if (!keepsStripStill) translateX.set(banded);
  };

  const dragVertically = (distance: number, velocity: number) => {
    'worklet';
    const edge = edgeOn('y');
    // The content can move vertically within its edges here, so the drag pans it and leaves
    // `shouldClose` alone.
    if (edge > 0) {
      const height = scale.get() * layout.height;
      return translation.y.set(rubberBand(distance, -edge - offset.y.get(), edge - offset.y.get(), height));
    }
    // Once an unzoomed item's strip has left its resting place, the drag is a page turn and the
    // item must not drift up or down.
    const isSwiping = scale.get() === 1 && translateX.get() !== home;
    if (!isSwiping && !(disableSwipeUp && distance < 0)) translation.y.set(distance);
    // Adds the way covered in 0.2 seconds at the present speed. A drag of 100 at 700 per second
    // gives 240 and closes, while at 500 per second it gives 200 and doesn't.
    const heading = distance + 0.2 * velocity;
    if (isVertical.get()) shouldClose.set((disableSwipeUp ? heading : Math.abs(heading)) > CLOSING_DISTANCE);
  };

  const fling = (axis: Axis, velocity: number) => {
    'worklet';
    const [edge, moved] = [edgeOn(axis), translation[axis].get()];
    isMoving[axis].set(1);
    // The translation stays in place during the fling, so the limits for the offset leave it out.
    // With an edge of 100 and 40 already moved, the offset may run from -140 to 60.
    const decay = { velocity, clamp: [-edge - moved, edge - moved] as [number, number], rubberBandEffect: true };
    offset[axis].set(withDecay(decay, () => isMoving[axis].set(0)));
  };

  const snapStrip = (velocity: number) => {
    'worklet';
    const candidates = isHeldOnItem() ? [index] : neighboursOf(index, length, loop);
    const places = candidates.map(candidate => getPosition(candidate, step));
    const reached = getIndexFromPosition(snapPoint(translateX.get(), direction * velocity, places), step);
    // In a loop, `reached` can lie one past either end. With 5 items, 5 becomes 0 and the strip
    // shifts by 5 steps, while -1 becomes 4 and it shifts by -5. Adding the length first avoids a
    // negative remainder.
    const next = (reached + length) % length;
    // Across the wrap of a loop, the strip first jumps by a whole round.
    translateX.set(translateX.get() + (reached - next) * step);
    // Set before the spring arrives, so the new item takes gestures and its neighbours get mounted
    // during the glide.
    currentIndex.set(next);
    translateX.set(withSpring(getPosition(next, step), springConfig));
  };

  const releaseSideways = (velocity: number) => {
    'worklet';
    const isAtEdge = Math.abs(Math.abs(offset.x.get() + translation.x.get()) - edgeOn('x')) < ROUNDING;
    // A vertical swipe passes no sideways speed on, so a slanted closing swipe doesn't turn the
    // page.
    if (isAtEdge) return snapStrip(isUnzoomedVertical() ? 0 : velocity);
    fling('x', velocity);
    // The touch may have stopped the strip on its way here.
    translateX.set(withSpring(home, springConfig));
  };

  return Gesture.Pan()
    .enabled(options.swipeEnabled)
    .minDistance(STARTS_AFTER)
    .maxPointers(1)
    .onBegin(() => {
      for (const axis of AXES) {
        if (!isMoving[axis].get()) continue;
        // Lets the tap gestures know that this touch stopped a fling and isn't meant as a tap.
        interruptedScroll.set(true);
        // Content that is springing back from beyond its edge goes on.
        if (Math.abs(offset[axis].get() + translation[axis].get()) < edgeOn(axis)) cancelAnimation(offset[axis]);
      }
    })
    .onStart(({ velocityX, velocityY, translationX, translationY }) => {
      if (currentIndex.get() !== index) return;
      if (onPanStart) scheduleOnRN(onPanStart);
      beginTouch(zoom, strip);
      // The touch has become a drag. A mark left standing would swallow a later tap.
      interruptedScroll.set(false);
      // A pointer that has moved only once has no speed yet.
      isVertical.set(Math.abs(velocityY || translationY) > Math.abs(velocityX || translationX));
      initialTranslateX.set(translateX.get());
    })
    .onUpdate(({ translationX, translationY, velocityY }) => {
      if (currentIndex.get() !== index || (disableVerticalSwipe && isUnzoomedVertical())) return;
      // Goes first, because `dragVertically` checks whether the strip has left its resting place.
      if (!isUnzoomedVertical()) dragSideways(translationX);
      dragVertically(translationY, velocityY);
    })
    .onEnd(({ velocityX, velocityY }) => {
      if (currentIndex.get() !== index) return;
      releaseSideways(velocityX);
      if (onSwipeToClose && shouldClose.get()) {
        // The item flies on with the swipe while the gallery closes, so the steps that would bring
        // it back are skipped.
        offset.y.set(withDecay({ velocity: velocityY }));
        return scheduleOnRN(onSwipeToClose);
      }
      shouldClose.set(false);
      // Content without vertical room returns to the centre: an offset of 15 sends the translation
      // to -15, and their sum to 0.
      if (edgeOn('y') > 0) fling('y', velocityY);
      else translation.y.set(withTiming(-offset.y.get()));
    });
}
