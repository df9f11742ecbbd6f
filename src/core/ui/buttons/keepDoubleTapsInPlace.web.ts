import { GUARD_TIME } from './touchables';

const controlAt = ({ target }: MouseEvent) => (target instanceof Element && target.closest('[tabindex]')) || target;

/**
 * The next screen or dialog can appear between the two clicks of a double click, and the second click would press
 * whatever is now under the pointer. This swallows that click. Returns a cleanup function.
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
