import type { Position } from '../position/types';
import type { MapRegion, MapViewport } from './types';

export interface Size {
  width: number;
  height: number;
}
interface Offset {
  x: number;
  y: number;
}

/** Points that the earth is wide at zoom 0. */
const EARTH = 256;
/** The map is a square, which ends here. */
export const LAST_LATITUDE = 85.05;

const between = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);
const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** The same longitude, between -180 and 180. */
export const wrapLongitude = (longitude: number) => ((((longitude + 180) % 360) + 360) % 360) - 180;

/** False for coordinates that are missing, no numbers, or on no map. */
export const isOnMap = (position: Partial<Record<keyof Position, unknown>> | null | undefined): position is Position =>
  Number.isFinite(position?.latitude) &&
  Number.isFinite(position?.longitude) &&
  Math.abs(position!.latitude as number) <= 90 &&
  Math.abs(position!.longitude as number) <= 360;

/** Points from the map's top left corner, at 180° west. */
export function toPoints({ latitude, longitude }: Position, zoom: number): Offset {
  const scale = EARTH * 2 ** zoom;
  const northing = Math.atanh(Math.sin(toRadians(between(latitude, -LAST_LATITUDE, LAST_LATITUDE))));
  return { x: (longitude / 360 + 0.5) * scale, y: (0.5 - northing / (2 * Math.PI)) * scale };
}

export function toPosition({ x, y }: Offset, zoom: number): Position {
  const scale = EARTH * 2 ** zoom;
  const northing = (0.5 - y / scale) * 2 * Math.PI;
  return {
    latitude: (Math.asin(Math.tanh(northing)) * 180) / Math.PI,
    longitude: wrapLongitude((x / scale - 0.5) * 360),
  };
}

/** What a map of this size shows around `centre`. */
export function regionAt(centre: Position, zoom: number, { width, height }: Size): MapRegion {
  const { x, y } = toPoints(centre, zoom);
  const scale = EARTH * 2 ** zoom;
  const [top, bottom] = [y - height / 2, y + height / 2].map(edge =>
    toPosition({ x, y: between(edge, 0, scale) }, zoom),
  );
  return {
    latitude: centre.latitude,
    longitude: wrapLongitude(centre.longitude),
    latitudeDelta: top!.latitude - bottom!.latitude,
    longitudeDelta: Math.min((360 * width) / scale, 360),
  };
}

/** Where a position is drawn, in points from the middle of a map that looks straight down. */
export function placeOnScreen(position: Position, { region, zoom, heading }: MapViewport): Offset {
  const [point, centre] = [toPoints(position, zoom), toPoints(region, zoom)];
  const scale = EARTH * 2 ** zoom;
  // The copy of the earth that is nearest, so that markers beyond the date line are in view too.
  const east = point.x - centre.x;
  const x = east - Math.round(east / scale) * scale;
  const y = point.y - centre.y;
  const [sin, cos] = [Math.sin(toRadians(-heading)), Math.cos(toRadians(-heading))];
  return { x: x * cos - y * sin, y: x * sin + y * cos };
}

/** What is in view, `margin` points beyond the edges included: west, south, east, north. West may lie beyond -180°. */
export function boundsInView({ region, zoom, heading, width, height }: MapViewport, margin = 0) {
  const { x, y } = toPoints(region, zoom);
  const scale = EARTH * 2 ** zoom;
  const [sin, cos] = [Math.abs(Math.sin(toRadians(heading))), Math.abs(Math.cos(toRadians(heading)))];
  const toSide = (width * cos + height * sin) / 2 + margin;
  const toTop = (width * sin + height * cos) / 2 + margin;
  const latitudeAt = (edge: number) => toPosition({ x, y: between(edge, 0, scale) }, zoom).latitude;
  const halfWidth = (360 * toSide) / scale;
  return [region.longitude - halfWidth, latitudeAt(y + toTop), region.longitude + halfWidth, latitudeAt(y - toTop)] as [
    number,
    number,
    number,
    number,
  ];
}
