import { useState, type ReactElement } from 'react';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { goBack } from '@/core/navigation/navigation';

const STARTS_AFTER = 40;
const MOST_DRIFT = 30;

const swipeRight = () =>
  Gesture.Pan()
    .activeOffsetX([-STARTS_AFTER, STARTS_AFTER])
    .runOnJS(true)
    .onEnd(({ translationX, translationY }, isFinished) => {
      if (isFinished && translationX > 0 && Math.abs(translationY) < MOST_DRIFT) goBack();
    });

/** Goes back on a swipe to the right. Put it directly around the page's vertical scroll view. */
export function SwipeBack({ children }: { children: ReactElement }) {
  const [swipe] = useState(swipeRight);
  return (
    <GestureDetector gesture={swipe} touchAction="pan-y">
      {children}
    </GestureDetector>
  );
}
