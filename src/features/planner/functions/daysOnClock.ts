const HOUR = 60 * 60 * 1000;
const DAY = 24 * HOUR;

/**
 * The day that began with this midnight of somebody else's, which tells where it was: clocks are at most 10 hours behind
 * UTC and 14 ahead of it. Only a few islands are further west, or share their midnight with Hawaii a day later. They have
 * their own days right.
 */
function dayBegunAt(midnight: number, toWall: (at: number) => number) {
  const ownDay = toWall(midnight) / DAY;
  if (Number.isInteger(ownDay)) return ownDay;
  const day = Math.floor(midnight / DAY);
  return midnight - day * DAY <= 10 * HOUR ? day : day + 1;
}

/** How many whole days an item covers, or 0 if it has hours of its own. Some days are an hour longer or shorter. */
export function countWholeDays(from: number, to: number): number {
  const length = Math.round((to - from) / DAY);
  return Math.abs(to - from - length * DAY) < 2 * HOUR ? length : 0;
}

/**
 * The first and the last day on which an item stands, counted from 1970. `toWall` turns an instant into what the reader's
 * clock shows, read as UTC.
 *
 * An item covers whole days of its maker, and stands on the same ones for its guests and for travellers. They may be off
 * by an hour: a server knows only the offset from UTC that the maker's device has today, and not when its clock changes.
 * An item with hours of its own stands on one day for each 24 of them.
 */
export function daysOnClock(from: number, to: number, toWall: (at: number) => number): [first: number, last: number] {
  const length = countWholeDays(from, to);
  if (length > 0) {
    const first = dayBegunAt(from, toWall);
    return [first, first + length - 1];
  }
  const first = Math.floor(toWall(from) / DAY);
  return [first, first + Math.floor((toWall(to) - toWall(from)) / DAY)];
}

/**
 * The last day of a series that goes on until then. That is the end of a day of whoever has chosen it, or else any time on
 * the reader's clock.
 */
export function lastDayUntil(until: number, toWall: (at: number) => number): number {
  const isEndOfDay = (until + 1) % (HOUR / 4) === 0;
  return isEndOfDay ? dayBegunAt(until + 1, toWall) - 1 : Math.floor(toWall(until) / DAY);
}
