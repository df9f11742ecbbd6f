import { Gesture } from 'react-native-gesture-handler';
import type {
  GestureStateChangeEvent,
  GestureUpdateEvent,
  PanGestureHandlerEventPayload,
} from 'react-native-gesture-handler';

interface Place {
  /** Relative to the view's top left corner. */
  x: number;
  y: number;
}

interface FingerHandlers {
  onTouch: (place: Place) => void;
  onMove: (place: Place) => void;
  onEnd?: () => void;
  /** The hit slop. */
  reach?: { left?: number; right?: number; top?: number; bottom?: number };
}

/** A pan gesture that starts on touch-down and continues outside the view. Parents don't scroll while it is active. */
export const fingerOn = ({ onTouch, onMove, onEnd, reach }: FingerHandlers) => {
  const pan = Gesture.Pan()
    .runOnJS(true)
    .minDistance(0)
    .onBegin((event: GestureStateChangeEvent<PanGestureHandlerEventPayload>) => onTouch(event))
    .onChange((event: GestureUpdateEvent<PanGestureHandlerEventPayload>) => onMove(event))
    .onFinalize(() => onEnd?.());
  return reach ? pan.hitSlop(reach) : pan;
};
