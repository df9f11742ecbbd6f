import { GUARD_TIME } from './touchables';

const controlAt = ({ target }: MouseEvent) => (target instanceof Element && target.closest('[tabindex]')) || target;

/**
 * A browser shows the next screen or dialog between the two clicks of a double click, and the second would press whatever
 * has come to lie under the pointer. Returns what ends the watch.
 */
export function keepDoubleTapsInPlace(): (() => void) | undefined {
  let first: { control: EventTarget | null; time: number } | undefined;
  let isStray = false;

  const watch = (event: MouseEvent) => {
    if (event.type === 'mousedown') {
      if (event.detail <= 1) first = { control: controlAt(event), time: event.timeStamp };
      isStray = !!first && first.control !== controlAt(event) && event.timeStamp - first.time < GUARD_TIME;
    }
    if (!isStray || event.detail <= 1) return;
    event.preventDefault();
    event.stopPropagation();
  };

  const watching = new AbortController();
  for (const type of ['mousedown', 'click'] as const) {
    window.addEventListener(type, watch, { capture: true, signal: watching.signal });
  }
  return () => watching.abort();
}
