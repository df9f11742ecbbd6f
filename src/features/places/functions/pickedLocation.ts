import { isOnMap } from '@/core/platform/map/geometry';
import type { Position } from '@/core/platform/position/types';

type RegionId = string | number;

/** A place that a person has chosen on the map. */
export interface PickedLocation extends Position {
  country?: RegionId;
  province?: RegionId;
  district?: RegionId;
  ward?: RegionId;
  /** The address line. */
  name?: string;
  /** What the person has added: a building, a floor. */
  detail_address?: string;
}

/** What a form knows of a place that was chosen before. */
export type KnownLocation = { [Field in keyof PickedLocation]?: PickedLocation[Field] | null };

/** About a metre, which is less than the maps' own rounding. */
const SAME = 0.00001;

export const isSamePlace = (a: Position, b: Position) =>
  Math.abs(a.latitude - b.latitude) < SAME && Math.abs(a.longitude - b.longitude) < SAME;

/** The first place that has both coordinates. Half of one and half of another would be a third place. */
export const firstOnMap = <Place extends Partial<Record<keyof Position, unknown>>>(
  ...places: (Place | null | undefined)[]
) => places.find((place): place is Place & Position => isOnMap(place));
