import type { Matrix } from '../constants/records';

export interface Point {
  x: number;
  y: number;
}

export interface Size {
  width: number;
  height: number;
}

/** Where an object that can still be moved stands: its box's top left corner, and how it is scaled and turned there. */
export interface Placement extends Point {
  scale: number;
  /** Radians. */
  rotation: number;
}

const PINCH = { min: 0.5, max: 3 };
const HANDLE = { min: 0.5, max: 1.5 };

const within = (value: number, { min, max }: { min: number; max: number }) => Math.min(Math.max(value, min), max);

export const calculateAngle = (centerX: number, centerY: number, pointX: number, pointY: number) =>
  Math.atan2(pointY - centerY, pointX - centerX);

export const calculateDistance = (centerX: number, centerY: number, pointX: number, pointY: number) =>
  Math.hypot(pointX - centerX, pointY - centerY);

export const centred = (size: Size, canvas: Size): Placement => ({
  x: (canvas.width - size.width) / 2,
  y: (canvas.height - size.height) / 2,
  scale: 1,
  rotation: 0,
});

export const centerOf = ({ x, y }: Point, { width, height }: Size): Point => ({ x: x + width / 2, y: y + height / 2 });

/** What two fingers have done since they came down, or one, which only moves. */
export interface HandMove {
  /** On the screen. */
  travel: Point;
  factor: number;
  turn: number;
}

export const moveByHand = (start: Placement, { travel, factor, turn }: HandMove, zoom: number): Placement => ({
  x: start.x + travel.x / zoom,
  y: start.y + travel.y / zoom,
  scale: within(start.scale * factor, PINCH),
  rotation: start.rotation + turn,
});

/** Turns the object by the angle that the finger on its corner sweeps, and scales it by the change in distance. */
export function moveByCorner(placement: Placement, size: Size, from: Point, to: Point): Placement {
  const { x, y } = centerOf(placement, size);
  const before = calculateDistance(x, y, from.x, from.y);
  const factor = before > 0 ? calculateDistance(x, y, to.x, to.y) / before : 1;
  return {
    ...placement,
    scale: before > 0 ? within(placement.scale * factor, HANDLE) : placement.scale,
    rotation: placement.rotation + calculateAngle(x, y, to.x, to.y) - calculateAngle(x, y, from.x, from.y),
  };
}

// --- Matrices ---

const IDENTITY: Matrix = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];

const product = (a: Matrix, b: Matrix): Matrix =>
  IDENTITY.map((_, i) => {
    const row = i - (i % 4);
    return [0, 1, 2, 3].reduce((sum, k) => sum + a[row + k]! * b[4 * k + (i % 4)]!, 0);
  });

/** From left to right, so the last one acts first on a point. */
export const multiply = (...matrices: Matrix[]) => matrices.reduce(product, IDENTITY);

const translation = (x: number, y: number): Matrix => [1, 0, 0, x, 0, 1, 0, y, 0, 0, 1, 0, 0, 0, 0, 1];
const scaling = (by: number): Matrix => [by, 0, 0, 0, 0, by, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];
const turning = (by: number): Matrix => {
  const [sin, cos] = [Math.sin(by), Math.cos(by)];
  return [cos, -sin, 0, 0, sin, cos, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];
};

/** From points of the object's own box to points of the canvas. It turns and grows about its centre. */
export const matrixOf = ({ x, y, scale, rotation }: Placement, { width, height }: Size) =>
  multiply(
    translation(x, y),
    translation(width / 2, height / 2),
    scaling(scale),
    turning(rotation),
    translation(-width / 2, -height / 2),
  );

/** As CSS and a drawing canvas take it: two columns and the shift. */
export const flatMatrix = (matrix: Matrix) =>
  [matrix[0]!, matrix[4]!, matrix[1]!, matrix[5]!, matrix[3]!, matrix[7]!] as const;
