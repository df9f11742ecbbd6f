import { myEmitter } from '@/core/utils/emitter';
import { SET_OBJECT_OPACITY } from '../constants/events';

const REST = 50;

let waiting: { opacity: number; timer: ReturnType<typeof setTimeout> } | undefined;

/** For whatever must not overtake the slider: another selection, or a save. */
export function emitOpacityNow() {
  if (!waiting) return;
  const { opacity, timer } = waiting;
  clearTimeout(timer);
  waiting = undefined;
  myEmitter.emit(SET_OBJECT_OPACITY, opacity);
}

/** The selected object fades when the slider rests. */
export function emitOpacity(opacity: number) {
  clearTimeout(waiting?.timer);
  waiting = { opacity, timer: setTimeout(emitOpacityNow, REST) };
}
