import { Gesture } from 'react-native-gesture-handler';
import type {
  GestureStateChangeEvent,
  GestureUpdateEvent,
  PanGestureHandlerEventPayload,
} from 'react-native-gesture-handler';

interface Place {
  /** From the surface's left and upper edge. */
  x: number;
  y: number;
}

interface FingerHandlers {
  onTouch: (place: Place) => void;
  onMove: (place: Place) => void;
  onEnd?: () => void;
  /** How far around the surface a touch still counts. */
  reach?: { left?: number; right?: number; top?: number; bottom?: number };
}

/** Follows a finger from its first touch, also when it leaves the surface. What lies around doesn't scroll meanwhile. */
export const fingerOn = ({ onTouch, onMove, onEnd, reach }: FingerHandlers) => {
  const pan = Gesture.Pan()
    .runOnJS(true)
    .minDistance(0)
    .onBegin((event: GestureStateChangeEvent<PanGestureHandlerEventPayload>) => onTouch(event))
    .onChange((event: GestureUpdateEvent<PanGestureHandlerEventPayload>) => onMove(event))
    .onFinalize(() => onEnd?.());
  return reach ? pan.hitSlop(reach) : pan;
};
