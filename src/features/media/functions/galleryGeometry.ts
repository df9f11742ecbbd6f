/** The arithmetic of the gallery. `step` is an item's width plus the gap to the next. */

export function clamp(value: number, lower: number, upper: number) {
  'worklet';
  return Math.min(Math.max(value, lower), upper);
}

/** The strip's position at which the item is in place. */
export function getPosition(index: number, step: number) {
  'worklet';
  return -step * index;
}

export function getIndexFromPosition(position: number, step: number) {
  'worklet';
  return Math.round(position / -step) || 0;
}

/** The point nearest to where a flick is heading; the first one on a tie. */
export function snapPoint(value: number, velocity: number, points: readonly number[]) {
  'worklet';
  const heading = value + 0.25 * velocity;
  return points.reduce((best, point) => (Math.abs(point - heading) < Math.abs(best - heading) ? point : best));
}

const RUBBER = 0.55;

/** Beyond its bounds a value follows ever more slowly, and never gets further than `dimension`. */
export function rubberBand(value: number, lower: number, upper: number, dimension: number) {
  'worklet';
  const held = clamp(value, lower, upper);
  const excess = Math.abs(value - held);
  return held + Math.sign(value - held) * dimension * (1 - 1 / ((excess * RUBBER) / dimension + 1));
}

/** How far content of that length can move to either side before its edge comes into the container. */
export function edgeOf(contentLength: number, containerLength: number) {
  'worklet';
  return Math.max((contentLength - containerLength) / 2, 0) || 0;
}

/** The indices of the mounted items. The cost doesn't depend on `length`. */
export function renderWindow(current: number, length: number, numToRender: number, loop: boolean) {
  const reach = Math.floor((numToRender - 1) / 2);
  const near = Array.from({ length: 2 * reach + 1 }, (_, i) => current - reach + i);
  const wrapped = loop ? near.map(index => ((index % length) + length) % length) : near;
  return [...new Set(wrapped)].filter(index => index >= 0 && index < length).sort((a, b) => a - b);
}

/** The items that a swipe from `index` can end on. In a loop, -1 and `length` stand for those across the wrap. */
export function neighboursOf(index: number, length: number, loop: boolean) {
  'worklet';
  return [index - 1, index, index + 1].filter(other => loop || (other >= 0 && other < length));
}

/** In a loop the first item is drawn after the last, and the last before the first, while a swipe crosses the wrap. */
export function wrapShift(index: number, length: number, position: number, step: number) {
  'worklet';
  const last = length - 1;
  if (index === 0 && position < getPosition(last, step)) return length * step;
  return index === last && position > 0 ? -length * step : 0;
}
