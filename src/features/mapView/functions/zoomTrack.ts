export interface ZoomTrack {
  minZoom: number;
  maxZoom: number;
  /** The lowest place of the thumb. */
  maxY: number;
}

export const clampZoom = (zoom: number, { minZoom, maxZoom }: Pick<ZoomTrack, 'minZoom' | 'maxZoom'>) =>
  Math.min(Math.max(zoom, minZoom), maxZoom);

/** From the top of the track, where the largest zoom is. */
export const offsetOfZoom = (zoom: number, { minZoom, maxZoom, maxY }: ZoomTrack) =>
  maxY - ((zoom - minZoom) / (maxZoom - minZoom)) * maxY;

export function zoomAtOffset(y: number, { minZoom, maxZoom, maxY }: ZoomTrack) {
  const within = Math.min(Math.max(y, 0), maxY);
  return Math.round(((maxY - within) / maxY) * (maxZoom - minZoom) + minZoom);
}

/** Turns the compass to the opposite of the camera's heading by the shorter way, so it may leave 0 to 360. */
export function turnCompass(rotation: number, heading: number) {
  let turn = heading + rotation;
  if (turn > 180) turn -= 360;
  if (turn < -180) turn += 360;
  return rotation - turn;
}
