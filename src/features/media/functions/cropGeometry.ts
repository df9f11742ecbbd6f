/** The picture moves under a frame that stands still. Offsets are in points from the frame's centre. */
import type { PictureSize } from '@/core/platform/cachedPicture/types';
import type { CropArea } from '@/core/platform/cropper/types';

export interface Point {
  x: number;
  y: number;
}

/** `scale` is in points for each pixel of the picture. */
export interface Placement extends Point {
  scale: number;
}

export const MAX_SCALE = 5;

/** A picture is decoded whole to be cropped, with four bytes a pixel. */
export const MAX_CROP_MEGAPIXELS = 70;

export const isTooLargeToCrop = ({ width = 0, height = 0 }: Partial<PictureSize>) =>
  width * height > MAX_CROP_MEGAPIXELS * 1e6;

export function frameOf(longSide: number, aspectRatio: number, isPortrait: boolean): PictureSize {
  const otherSide = longSide * aspectRatio;
  return isPortrait ? { width: otherSide, height: longSide } : { width: longSide, height: otherSide };
}

/** The smallest scale at which the picture covers the frame. */
export function coverScale(picture: PictureSize, frame: PictureSize) {
  'worklet';
  return Math.max(frame.width / picture.width, frame.height / picture.height);
}

/** Keeps the picture's edges out of the frame. */
export function constrainTranslation({ x, y }: Point, scale: number, picture: PictureSize, frame: PictureSize): Point {
  'worklet';
  const maxX = Math.max((picture.width * scale - frame.width) / 2, 0);
  const maxY = Math.max((picture.height * scale - frame.height) / 2, 0);
  return { x: Math.min(Math.max(x, -maxX), maxX), y: Math.min(Math.max(y, -maxY), maxY) };
}

/** A tiny picture has to cover the frame even if that takes more than `MAX_SCALE`. */
export function zoomed(start: Placement, factor: number, focus: Point, picture: PictureSize, frame: PictureSize) {
  'worklet';
  const scale = Math.max(Math.min(start.scale * factor, MAX_SCALE), coverScale(picture, frame));
  const shift = 1 - scale / start.scale;
  const moved = { x: start.x + focus.x * shift, y: start.y + focus.y * shift };
  return { scale, ...constrainTranslation(moved, scale, picture, frame) };
}

/** The frame after a turn, and the least scale for it. It shrinks where the picture is too small to fill it. */
export function turnedFrame(picture: PictureSize, wanted: PictureSize) {
  const leastScale = coverScale(picture, wanted);
  if (leastScale <= MAX_SCALE) return { frame: wanted, leastScale };
  const width = Math.min(wanted.width, picture.width * MAX_SCALE);
  const height = Math.min(wanted.height, picture.height * MAX_SCALE);
  return { frame: { width, height }, leastScale: MAX_SCALE };
}

/** The pixels of the picture that the frame shows. During an animation it may not be covered yet. */
export function framedArea(placement: Placement, picture: PictureSize, frame: PictureSize): CropArea {
  const scale = Math.max(placement.scale, coverScale(picture, frame));
  const { x, y } = constrainTranslation(placement, scale, picture, frame);
  return {
    x: Math.max(picture.width / 2 - (frame.width / 2 + x) / scale, 0),
    y: Math.max(picture.height / 2 - (frame.height / 2 + y) / scale, 0),
    width: frame.width / scale,
    height: frame.height / scale,
  };
}
