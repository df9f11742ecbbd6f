/**
 * The frame fills the editor. Its content has the canvas in its top left corner, is zoomed about the frame's centre and
 * then moved.
 */
import type { Point, Size } from './placement';

export interface View extends Point {
  scale: number;
}

const SCALES = { min: 0.5, max: 2 };

const within = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max);

/** What the header and the tool bar cover of the frame. */
export interface Covers {
  top: number;
  bottom: number;
}

const middleOf = ({ x, y, scale }: View, frame: Size, canvas: Size): Point => ({
  x: frame.width / 2 + (scale * (canvas.width - frame.width)) / 2 + x,
  y: frame.height / 2 + (scale * (canvas.height - frame.height)) / 2 + y,
});

/** Has the canvas's middle at this point of the frame. */
const viewAround = (middle: Point, scale: number, frame: Size, canvas: Size): View => ({
  x: middle.x - frame.width / 2 + (scale * (frame.width - canvas.width)) / 2,
  y: middle.y - frame.height / 2 + (scale * (frame.height - canvas.height)) / 2,
  scale,
});

/** Centred and unzoomed. On a tablet that lies on its side, the canvas is higher than the frame: there it is fitted in. */
export function startView(frame: Size, canvas: Size, { top, bottom }: Covers): View {
  const centre = { x: frame.width / 2, y: frame.height / 2 };
  if (canvas.height <= frame.height) return viewAround(centre, 1, frame, canvas);
  const scale = within((frame.height - top - bottom) / canvas.height, SCALES.min, 1);
  const middle = top + Math.max(frame.height - top - bottom, canvas.height * scale) / 2;
  return viewAround({ x: centre.x, y: middle }, scale, frame, canvas);
}

/** A frame's size, and where the canvas starts in it. */
export interface Ground {
  frame: Size;
  start: View;
}

/**
 * A device that is turned, or a keyboard that opens, changes the frame. What the person has moved and zoomed is kept
 * relative to the start, and so comes back exactly with the old frame.
 */
export function keepPlace(view: View, from: Ground, to: Ground, canvas: Size): View {
  const [now, before, after] = [
    middleOf(view, from.frame, canvas),
    middleOf(from.start, from.frame, canvas),
    middleOf(to.start, to.frame, canvas),
  ];
  const middle = { x: after.x + now.x - before.x, y: after.y + now.y - before.y };
  return viewAround(middle, (view.scale * to.start.scale) / from.start.scale, to.frame, canvas);
}

/** `travel` is the finger's way on the screen since `base`. The limits always include the start. */
export function handleTranslate(base: View, travel: Point, start: View, canvas: Size): View {
  const limited = (value: number, from: number, reach: number) =>
    within(value, Math.min(-reach, from), Math.max(reach, from));
  return {
    ...base,
    x: limited(base.x + travel.x, start.x, canvas.width / 2),
    y: limited(base.y + travel.y, start.y, canvas.height / 2),
  };
}

export const handleScale = (base: View, factor: number) => within(base.scale * factor, SCALES.min, SCALES.max);

/** From a point of the frame to one of the canvas. */
export function adjustCoordinates({ x, y }: Point, view: View, frame: Size): Point {
  const centre = { x: frame.width / 2, y: frame.height / 2 };
  return {
    x: (x - view.x - centre.x) / view.scale + centre.x,
    y: (y - view.y - centre.y) / view.scale + centre.y,
  };
}
