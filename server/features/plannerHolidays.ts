import type Holidays from 'date-holidays';
import { isoLanguage } from '@/core/i18n/languageRows';
import type { PlannerHoliday } from '@/core/network/answers/planner';
import { DAY, dayText } from './plannerZone';

export type DatedHoliday = [day: string, holiday: PlannerHoliday];

let Calendar: typeof Holidays | undefined;

/** The library takes half a second to load, which most runs of the server never need to spend. */
export async function loadHolidays(): Promise<void> {
  Calendar ??= (await import('date-holidays')).default;
}

/** Names that the library has wrong, by their rule: two spellings at once, and another feast's name. */
const CORRECTED: Partial<Record<string, string>> = {
  'chinese 5-01 solarterm 清明节 清明節': '清明节',
  '27 Rajab Maulid Nabi Muhammad': 'Isra Mikraj',
};

/** The library gives some holidays as one entry that lasts several days, and others as an entry for each day. */
function computeHolidays(country: string, year: number, language: string): DatedHoliday[] {
  if (!Calendar) throw new Error('The route must wait for loadHolidays');
  const calendar = new Calendar(country, { types: ['public'] });
  const spans: { name: string; first: number; last: number }[] = [];
  for (const { date, start, end, rule, name: given } of calendar.getHolidays(year, isoLanguage(language))) {
    const name = CORRECTED[`${rule} ${given}`] ?? given;
    const first = Date.parse(date.slice(0, 10)) / DAY;
    const last = first + Math.max(Math.round((end.getTime() - start.getTime()) / DAY), 1) - 1;
    const begun = spans.find(span => span.name === name && span.last >= first - 1);
    if (begun) begun.last = Math.max(begun.last, last);
    else spans.push({ name, first, last });
  }
  return spans.flatMap(({ name, first, last }) => {
    const holiday = {
      holiday_name: name,
      is_public_holiday: true,
      country_code: country,
      from_date: dayText(first),
      to_date: dayText(last),
    };
    return Array.from({ length: last - first + 1 }, (_, i): DatedHoliday => {
      const day = dayText(first + i);
      return [day, { id: `${country} ${day} ${name}`, ...holiday }];
    });
  });
}

/** The same for every server, and slow to compute. */
const computed = new Map<string, DatedHoliday[]>();

/** A country's public holidays, named in the reader's language as far as it is known. */
export function holidaysOf(country: string, year: number, language: string): DatedHoliday[] {
  const key = country + year + language;
  if (!computed.has(key)) computed.set(key, computeHolidays(country, year, language));
  return computed.get(key)!;
}
