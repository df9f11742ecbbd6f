import { Gesture } from 'react-native-gesture-handler';
import { cancelAnimation, Easing, withDecay, withTiming, type SharedValue } from 'react-native-reanimated';
import { restingPlace } from './band';

/** A shorter drag may be the start of a vertical page scroll. */
const STARTS_AFTER = 20;

export const MOVE = { duration: 1000, easing: Easing.out(Easing.poly(4)) };

export interface Band {
  /** The index of the centre cell; fractional while moving. */
  position: SharedValue<number>;
  /** The position at drag start, and the release time, which identifies the click that browsers fire after a drag. */
  start: SharedValue<number>;
  releasedAt: SharedValue<number>;
  isHeld: SharedValue<boolean>;
}

interface BandSettings {
  /** The cell width in points. */
  width: number;
  /** The last index; omit it for an endless carousel. */
  last?: number;
  isSnapping: boolean;
}

export function bandGesture({ position, start, releasedAt, isHeld }: Band, settings: BandSettings) {
  const { width, last, isSnapping } = settings;
  const hold = (place: number) => {
    'worklet';
    return last === undefined ? place : Math.min(Math.max(place, 0), last);
  };
  return Gesture.Pan()
    .activeOffsetX([-STARTS_AFTER, STARTS_AFTER])
    .onStart(() => {
      cancelAnimation(position);
      start.set(position.get());
      isHeld.set(true);
    })
    .onUpdate(({ translationX }) => {
      position.set(hold(start.get() - translationX / width));
    })
    .onEnd(({ velocityX }) => {
      const speed = -velocityX / width;
      position.set(
        isSnapping
          ? withTiming(hold(restingPlace(position.get(), start.get(), speed)), MOVE)
          : withDecay({ velocity: speed, clamp: last === undefined ? undefined : [0, last] }),
      );
    })
    .onFinalize(() => {
      if (isHeld.get()) releasedAt.set(Date.now());
      isHeld.set(false);
    });
}
