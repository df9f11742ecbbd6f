import { getCountryOffset } from '@/core/i18n/countryOffset';
import type { GroupSettings, WorkingTime } from '@/core/network/answers/groups';
import { findNextOpening, minutesOf } from '@/core/utils/activeHours';
import { listOf, number, optionalNumber, optionalText, records, text } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';

const MINUTES_OF_DAY = 24 * 60;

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

const inDay = (minutes: number) => ((minutes % MINUTES_OF_DAY) + MINUTES_OF_DAY) % MINUTES_OF_DAY;

function shift(time: string | null | undefined, byHours: number): string | undefined {
  if (!time) return undefined;
  const shifted = inDay(minutesOf(time) + Math.round(byHours * 60));
  return [Math.floor(shifted / 60), shifted % 60].map(part => String(part).padStart(2, '0')).join(':');
}

/** Hours from UTC at that moment. The stored offset doesn't follow daylight saving, so it only counts without a country. */
export const offsetOf = ({ country_code, tz }: WorkingTime, at = Date.now()): number | undefined =>
  getCountryOffset(country_code, at) ?? tz ?? undefined;

/** When a message of this moment goes out, if that lies outside of the chat's hours. */
export function heldUntil({ has_check_working_time, working_times }: GroupSettings, at: number): number | undefined {
  const hours = has_check_working_time ? working_times?.[0] : undefined;
  const { start_time: start, end_time: end, days_of_week: days } = hours ?? {};
  if (!hours || !start || !end || offsetOf(hours) === undefined) return undefined;
  return findNextOpening({ start, end, days }, at, moment => offsetOf(hours, moment)!);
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
