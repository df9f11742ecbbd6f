/*
 * Recognises double taps, taps and long presses on an item. A touch that stops a fling sets
 * `interruptedScroll`, here or in the pan gesture, and the next handler to ask uses up that mark
 * instead of treating the touch as a normal tap.
 */
import { Gesture } from 'react-native-gesture-handler';
import { scheduleOnRN } from 'react-native-worklets';
import { resetValues, zoomAt, type Item } from './zoom';

/**
 * The double tap allows four times as much, 40, since two taps seldom hit the same spot.
 */
const MAX_DISTANCE = 10;

export function tapGestures({ index, zoom, strip, options, layout }: Item) {
  const { scale, isMoving, interruptedScroll } = zoom;
  const { doubleTapScale, onTap, onDoubleTap, onLongPress } = options;

  /** Whether this touch has stopped a fling. Asking resets the answer. */
  const hasInterrupted = () => {
    'worklet';
    const answer = interruptedScroll.get();
    interruptedScroll.set(false);
    return answer;
  };

  const doubleTap = Gesture.Tap()
    .enabled(options.doubleTapEnabled)
    .numberOfTaps(2)
    .maxDelay(options.doubleTapInterval)
    .maxDistance(4 * MAX_DISTANCE)
    .onEnd(({ x, y, numberOfPointers }, isRecognised) => {
      if (!isRecognised || strip.currentIndex.get() !== index || numberOfPointers > 1) return;
      // A double tap that stopped a fling doesn't zoom and counts as a single tap.
      if (onTap && hasInterrupted()) return scheduleOnRN(onTap);
      const isZoomed = scale.get() !== 1;
      if (onDoubleTap) scheduleOnRN(onDoubleTap, isZoomed ? 1 : doubleTapScale);
      if (isZoomed) return resetValues(zoom);
      // Tap positions count from the top left corner, the focus from the centre: at a width of
      // 400, an x of 300 becomes 100.
      const focus = { x: x - strip.width / 2, y: y - strip.height / 2 };
      zoomAt(zoom, doubleTapScale, focus, { layout, container: strip }, true);
    });

  const tap = Gesture.Tap()
    .enabled(!!onTap)
    .maxDistance(MAX_DISTANCE)
    .onBegin(() => {
      // Noted on touching down, because the fling may be over by the time the finger lifts.
      if (isMoving.x.get() || isMoving.y.get()) interruptedScroll.set(true);
    })
    .onEnd((_, isRecognised) => {
      // The mark is asked for only after a recognised tap, so a failed one doesn't use it up.
      if (isRecognised && !hasInterrupted() && onTap && strip.currentIndex.get() === index) scheduleOnRN(onTap);
    });

  const longPress = Gesture.LongPress()
    .enabled(!!onLongPress)
    .maxDistance(MAX_DISTANCE)
    .onStart(() => {
      if (!hasInterrupted() && onLongPress) scheduleOnRN(onLongPress);
    });

  return { doubleTap, tap, longPress };
}
