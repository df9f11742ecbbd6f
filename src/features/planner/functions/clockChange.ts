const HOUR = 60 * 60 * 1000;
const DAY = 24 * HOUR;

/**
 * A server knows only the offset from UTC that the device has today. What it reckons for a day beyond a change of the
 * clocks begins or ends up to an hour off midnight, and so does the day of somebody in the next time zone. So the first
 * and the last hour of whole days don't count. In milliseconds.
 */
export function withoutClockChange(from: number, to: number): [from: number, to: number] {
  const remainder = Math.abs(to - from - Math.round((to - from) / DAY) * DAY);
  const isWholeDays = to - from > DAY / 2 && remainder < 2 * HOUR;
  return isWholeDays ? [from + HOUR, to - HOUR] : [from, to];
}
