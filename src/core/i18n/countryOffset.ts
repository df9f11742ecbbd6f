import { countryRows } from './countryRows';

const MINUTE = 60_000;
const MINUTES_OF_DAY = 24 * 60;
const clocks = new Map<string, Intl.DateTimeFormat>();

/** Making one takes long. */
function clockOf(timeZone: string): Intl.DateTimeFormat {
  const known = clocks.get(timeZone);
  if (known) return known;
  const clock = new Intl.DateTimeFormat('en-GB', { hour: '2-digit', minute: '2-digit', hourCycle: 'h23', timeZone });
  clocks.set(timeZone, clock);
  return clock;
}

/** A country's hours from UTC at that moment, summer time included. */
export function getCountryOffset(code: string | null | undefined, at: number): number | undefined {
  const row = Object.values(countryRows).find(([, known]) => known === code);
  if (!row) return undefined;
  const [, , timeZone, usual] = row;
  const [hour = 0, minute = 0] = clockOf(timeZone).format(at).split(':').map(Number);
  const ahead = hour * 60 + minute - (Math.floor(at / MINUTE) % MINUTES_OF_DAY);
  // The clock doesn't tell of which day its hours are.
  return ahead / 60 + 24 * Math.round((usual - ahead / 60) / 24);
}
