import type Holidays from 'date-holidays';
import type { PlannerHoliday } from '@/core/network/answers/planner';
import { DAY, dayText } from './plannerZone';

export type DatedHoliday = [day: string, holiday: PlannerHoliday];

let Calendar: typeof Holidays | undefined;

/** The library takes half a second to load, which most runs of the server never need to spend. */
export async function loadHolidays(): Promise<void> {
  Calendar ??= (await import('date-holidays')).default;
}

/** Some, like the lunar New Year, are one entry that lasts several days. */
function computeHolidays(key: string, country: string, year: number): DatedHoliday[] {
  if (!Calendar) throw new Error('The route must wait for loadHolidays');
  return new Calendar(country, { types: ['public'] }).getHolidays(year).flatMap(({ date, start, end, name }) => {
    const first = Date.parse(date.slice(0, 10)) / DAY;
    const length = Math.max(Math.round((end.getTime() - start.getTime()) / DAY), 1);
    return Array.from({ length }, (_, i): DatedHoliday => {
      const day = dayText(first + i);
      return [day, { id: `${key} ${day} ${name}`, holiday_name: name, is_public_holiday: true, country_code: key }];
    });
  });
}

/** The same for every server, and slow to compute. */
const computed = new Map<string, DatedHoliday[]>();

/** A country's public holidays. `key` is what a profile calls the country, and `country` its ISO code. */
export function holidaysOf(key: string, country: string, year: number): DatedHoliday[] {
  if (!computed.has(key + year)) computed.set(key + year, computeHolidays(key, country, year));
  return computed.get(key + year)!;
}
