const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const MINUTES_OF_DAY = 24 * 60;

/** Of a time "HH:mm". NaN for a missing one, so that every comparison with it is false. */
export function minutesOf(clock?: string | null): number {
  const [hour, minute = 0] = clock ? clock.split(':').map(Number) : [];
  return hour === undefined ? Number.NaN : hour * 60 + minute;
}

export interface ActiveHours {
  start: string;
  end: string;
  /** From Monday, which is 0. Hours that run past midnight belong to the day on which they begin. None means every day. */
  days?: readonly number[] | null;
}

/**
 * When the hours begin next; undefined while they are on. Both ends belong to them, and equal ends mean the whole day.
 * `offsetAt` gives the hours from UTC of the clock that they go by.
 */
export function findNextOpening(
  { start, end, days }: ActiveHours,
  at: number,
  offsetAt: (at: number) => number,
): number | undefined {
  const from = minutesOf(start);
  const length = (minutesOf(end) - from + MINUTES_OF_DAY) % MINUTES_OF_DAY || MINUTES_OF_DAY;
  const offset = offsetAt(at);
  const now = Math.floor((at + offset * HOUR) / MINUTE);
  const today = Math.floor(now / MINUTES_OF_DAY);
  for (let day = today - 1; day <= today + 7; day++) {
    // The first day of all was a Thursday.
    if (days?.length && !days.includes((day + 3) % 7)) continue;
    const opening = day * MINUTES_OF_DAY + from;
    if (now >= opening && now <= opening + length) return undefined;
    // The clocks may change until then.
    if (opening > now) return opening * MINUTE - offsetAt(opening * MINUTE - offset * HOUR) * HOUR;
  }
  return undefined;
}
