import { daysOnClock } from '@/features/planner/functions/daysOnClock';
import type { Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import type { Body } from '../kernel/reading';

export const HOUR = 60 * 60 * 1000;
export const DAY = 24 * HOUR;
const MINUTE = 60 * 1000;

/** Converts between instants and wall-clock times: timestamps that read, in UTC, as the caller's clock does. */
export interface Zone {
  toWall(at: number): number;
  toInstant(wall: number): number;
}

const ownOffset = (at: number) => -new Date(at).getTimezoneOffset() * MINUTE;

/** What is stored of a clock: its offset from UTC in hours, or null for that of this computer. */
export type Clock = number | null;

/**
 * A request only names its present offset from UTC. If this computer has the same, the caller is taken to share its
 * changes of the clock; otherwise a series that is made in summer would slip to the day before in winter.
 */
export const clockOf = (hours: number): Clock => (hours * HOUR === ownOffset(Date.now()) ? null : hours);

/**
 * Only a person's calls tell what their clock shows. So it is kept by those that set time slots, and by one that an app
 * makes whenever it connects.
 */
export const notingClock =
  <Answer>(handle: (body: Body, call: Call) => Answer) =>
  (body: Body, call: Call): Answer => {
    call.db.put('planner_clocks', { person_id: call.me, clock: clockOf(call.timeZone) }, 'person_id');
    return handle(body, call);
  };

export function zoneOfClock(clock: Clock): Zone {
  if (clock === null) {
    return {
      toWall: at => at + ownOffset(at),
      toInstant: wall => new Date(serverTime(wall).slice(0, -1)).getTime(),
    };
  }
  const offset = clock * HOUR;
  return { toWall: at => at + offset, toInstant: wall => wall - offset };
}

/** Its present offset from UTC. */
export const hoursOf = (clock: Clock): number => clock ?? ownOffset(Date.now()) / HOUR;

export const zoneOf = (hours: number): Zone => zoneOfClock(clockOf(hours));

/** Days since 1970 on the caller's calendar. */
export const dayNumber = (at: number, zone: Zone) => Math.floor(zone.toWall(at) / DAY);

export const nextMidnight = (zone: Zone) => zone.toInstant((dayNumber(Date.now(), zone) + 1) * DAY);

/** The first and the last day on which an item stands. */
export const dayRangeOf = (item: { from_date: number; to_date: number }, { toWall }: Zone) =>
  daysOnClock(item.from_date, item.to_date, toWall);

export const dayText = (day: number) => serverTime(day * DAY).slice(0, 10);
