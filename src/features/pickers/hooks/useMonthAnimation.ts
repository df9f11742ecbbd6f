/*
 * Moves two months side by side, the new one in and the old one out, from two shared values.
 * `shift` holds the signed distance and `remaining` falls from 1 to 0.
 */
import { useState } from 'react';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { KIOSK_FILTER_TYPE } from '../constants/kioskFilterType';

export type MonthDirection = typeof KIOSK_FILTER_TYPE.NEXT | typeof KIOSK_FILTER_TYPE.PREVIOUS;

const SLIDE = { duration: 300, easing: Easing.bezier(0.33, 0.66, 0.54, 1) };

/** Slides one month in (`shownAnimation`) and the one before it, `lastDate`, out (`hiddenAnimation`). */
export function useMonthAnimation(activeDate: string, distance: number, onEnd?: () => void) {
  const [lastDate, setLastDate] = useState(activeDate);
  const remaining = useSharedValue(0);
  const shift = useSharedValue(0);

  // With a shift of 300 and 0.25 remaining, this month stands at -75 and the hidden one at 225:
  // they stay 300 apart.
  const shownAnimation = useAnimatedStyle(() => ({ transform: [{ translateX: -shift.get() * remaining.get() }] }));
  const hiddenAnimation = useAnimatedStyle(() => ({
    opacity: remaining.get(),
    transform: [{ translateX: shift.get() * (1 - remaining.get()) }],
  }));

  function changeMonthAnimation(direction: MonthDirection) {
    // Keeps the date of this render, so call it before `activeDate` changes.
    setLastDate(activeDate);
    shift.set(direction === KIOSK_FILTER_TYPE.NEXT ? distance : -distance);
    remaining.set(1);
    remaining.set(
      withTiming(0, SLIDE, () => {
        // Animation callbacks run on the UI thread; `onEnd` has to be scheduled back.
        if (onEnd) scheduleOnRN(onEnd);
      }),
    );
  }

  return { lastDate, shownAnimation, hiddenAnimation, changeMonthAnimation };
}
