import { countryRows } from '@/core/i18n/countryRows';
import type { GroupSettings, WorkingTime } from '@/core/network/answers/groups';
import { listOf, number, optionalNumber, optionalText, records, text } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';

const MINUTES_OF_DAY = 24 * 60;
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

function timeOfDay(value: unknown): string {
  const time = text(value);
  if (!/^([01]\d|2[0-3]):[0-5]\d$/.test(time)) throw badRequest();
  return time;
}

/** The working times of a request, without the fields that only the server sets. */
export const readWorkingTimes = (value: unknown): WorkingTime[] =>
  records(value, 7).map(entry => ({
    start_time: timeOfDay(entry.start_time),
    end_time: timeOfDay(entry.end_time),
    days_of_week: listOf(entry.days_of_week, number),
    tz: optionalNumber(entry.tz),
    country_code: optionalText(entry.country_code),
  }));

const minutesOf = (time: string): number => {
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  return hour * 60 + minute;
};

const inDay = (minutes: number) => ((minutes % MINUTES_OF_DAY) + MINUTES_OF_DAY) % MINUTES_OF_DAY;

function shift(time: string | null | undefined, byHours: number): string | undefined {
  if (!time) return undefined;
  const shifted = inDay(minutesOf(time) + Math.round(byHours * 60));
  return [Math.floor(shifted / 60), shifted % 60].map(part => String(part).padStart(2, '0')).join(':');
}

const clocks = new Map(
  Object.values(countryRows).map(([, code, timeZone]) => [
    code,
    new Intl.DateTimeFormat('sv', { timeZone, dateStyle: 'short', timeStyle: 'short' }),
  ]),
);

/** Hours from UTC at that moment. The stored offset doesn't follow daylight saving, so it only counts without a country. */
export function offsetOf({ country_code, tz }: WorkingTime, at = Date.now()): number | undefined {
  const clock = clocks.get(country_code ?? '');
  if (!clock) return tz ?? undefined;
  const minute = Math.floor(at / MINUTE) * MINUTE;
  return (Date.parse(`${clock.format(minute)}Z`) - minute) / HOUR;
}

/** When a message of this moment goes out, if that lies outside of the chat's hours. */
export function heldUntil({ has_check_working_time, working_times }: GroupSettings, at: number): number | undefined {
  const hours = has_check_working_time ? working_times?.[0] : undefined;
  const offset = hours && offsetOf(hours, at);
  if (!hours?.start_time || !hours.end_time || offset === undefined) return undefined;
  const minute = Math.floor(at / MINUTE);
  const [now, start, end] = [inDay(minute + offset * 60), minutesOf(hours.start_time), minutesOf(hours.end_time)];
  if (start < end ? now >= start && now <= end : now >= start || now <= end) return undefined;
  const opening = (minute + inDay(start - now)) * MINUTE;
  // The clocks may change in that night.
  return opening + (offset - offsetOf(hours, opening)!) * HOUR;
}

/** Adds the span as the viewer's clock shows it. `timeZone` is that clock's offset from UTC in hours. */
export function withDisplayTimes(entry: WorkingTime, timeZone: number | undefined): WorkingTime {
  const ahead = timeZone === undefined ? 0 : timeZone - (offsetOf(entry) ?? timeZone);
  return {
    ...entry,
    display_start_time: shift(entry.start_time, ahead),
    display_end_time: shift(entry.end_time, ahead),
  };
}
