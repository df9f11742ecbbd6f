import { serverTime } from '../kernel/changeClock';

export const HOUR = 60 * 60 * 1000;
export const DAY = 24 * HOUR;
const MINUTE = 60 * 1000;

/** Converts between instants and wall-clock times: timestamps that read, in UTC, as the caller's clock does. */
export interface Zone {
  toWall(at: number): number;
  toInstant(wall: number): number;
}

const ownOffset = (at: number) => -new Date(at).getTimezoneOffset() * MINUTE;

/**
 * A request only names its present offset from UTC. If this computer has the same, the caller is taken to share its
 * changes of the clock; otherwise a series that is made in summer would slip to the day before in winter.
 */
export function zoneOf(hours: number): Zone {
  const offset = hours * 60 * MINUTE;
  if (offset !== ownOffset(Date.now())) return { toWall: at => at + offset, toInstant: wall => wall - offset };
  return {
    toWall: at => at + ownOffset(at),
    toInstant: wall => new Date(serverTime(wall).slice(0, -1)).getTime(),
  };
}

/** Days since 1970 on the caller's calendar. */
export const dayNumber = (at: number, zone: Zone) => Math.floor(zone.toWall(at) / DAY);

export const dayText = (day: number) => serverTime(day * DAY).slice(0, 10);
