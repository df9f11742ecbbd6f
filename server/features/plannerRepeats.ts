// oxlint-disable-next-line import/default -- Node loads the package's CommonJS build, which has no named exports
import rrule from 'rrule';
import { readTime, serverTime } from '../kernel/changeClock';
import { entryOf, listOf, number, optionalNumber, optionalText, type Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';
import { DAY, HOUR, type Zone } from './plannerZone';

const { RRule } = rrule;

export interface Span {
  from_date: number;
  to_date: number;
}

/** `days` or `months` is the length of one period; a series without an end is expanded for `years`. */
const PERIODS = {
  EVERY_DAY: { freq: RRule.DAILY, days: 1, months: 0, years: 1 },
  EVERY_WEEK: { freq: RRule.WEEKLY, days: 7, months: 0, years: 10 },
  EVERY_MONTH: { freq: RRule.MONTHLY, days: 0, months: 1, years: 12 },
  EVERY_YEAR: { freq: RRule.YEARLY, days: 0, months: 12, years: 15 },
};

const MOST_OCCURRENCES = 4000;
const MOST_YEARS = 60;

export const NO_REPEAT = {
  repeat_type: 'CANNOT_REPEAT',
  repeat_interval: 0,
  repeat_end_type: 'NONE',
  repeat_count: 0,
  repeat_until: '',
  is_repeat_forever: false,
  repeat_option: '',
  repeat_setpos: 0,
  repeat_weekday: [] as number[],
  repeat_monthday: [] as number[],
  repeat_month: [] as number[],
};
export type Rule = typeof NO_REPEAT;

function wholeBetween(lowest: number, highest: number, value: number): number {
  if (!Number.isInteger(value) || value < lowest || value > highest) throw badRequest();
  return value;
}

const listBetween = (lowest: number, highest: number, values: unknown) =>
  [...new Set(listOf(values, value => wholeBetween(lowest, highest, number(value))))].sort((a, b) => a - b);

/** One form for each rule, so that an edit which leaves the rule alone is recognised. */
export function readRule(body: Body): Rule {
  const type = optionalText(body.repeat_type) || NO_REPEAT.repeat_type;
  if (type === NO_REPEAT.repeat_type) return NO_REPEAT;
  if (!entryOf(PERIODS, type)) throw badRequest();
  const endType = optionalText(body.repeat_end_type);
  const until = endType === 'UNTIL' ? readTime(body.repeat_until) : null;
  const hasCount = until === null && endType !== 'FOREVER';
  const count = hasCount ? wholeBetween(0, 720, optionalNumber(body.repeat_count) ?? 0) : 0;
  return {
    repeat_type: type,
    repeat_interval: wholeBetween(1, 99, optionalNumber(body.repeat_interval) || 1),
    repeat_end_type: until !== null ? 'UNTIL' : count > 0 ? 'COUNT' : 'FOREVER',
    repeat_count: count,
    repeat_until: until === null ? '' : serverTime(until),
    is_repeat_forever: until === null && count === 0,
    repeat_option: optionalText(body.repeat_option) ?? '',
    repeat_setpos: wholeBetween(-1, 5, optionalNumber(body.repeat_setpos) ?? 0),
    repeat_weekday: listBetween(0, 6, body.repeat_weekday),
    repeat_monthday: listBetween(1, 31, body.repeat_monthday),
    repeat_month: listBetween(1, 12, body.repeat_month),
  };
}

/**
 * Items begin at their creator's midnight. Beyond a change of the clocks, which a zone needn't know, that looks like an
 * hour before or after. Gives the midnight, or the whole days between two of them.
 */
export function toMidnight(wall: number): number {
  const midnight = Math.round(wall / DAY) * DAY;
  return Math.abs(wall - midnight) <= HOUR ? midnight : wall;
}

/** Keeps the day of the month, or takes the last day of a shorter month. */
function monthsLater(wall: number, months: number): number {
  const date = new Date(wall);
  const lastDay = new Date(Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + months + 1, 0)).getUTCDate();
  return date.setUTCMonth(date.getUTCMonth() + months, Math.min(date.getUTCDate(), lastDay));
}

/** A count counts whole periods, as it does on a device that expands a series offline. */
function lastMoment(rule: Rule, start: number, period: (typeof PERIODS)[keyof typeof PERIODS], zone: Zone): number {
  if (rule.repeat_until) return (Math.floor(zone.toWall(Date.parse(rule.repeat_until)) / DAY) + 1) * DAY - 1;
  if (rule.repeat_count === 0) return monthsLater(start, period.years * 12);
  const periods = rule.repeat_count - 1;
  return monthsLater(start, periods * period.months) + periods * period.days * DAY;
}

function daysOfRule(rule: Rule, start: Date) {
  const orNone = (values: number[]) => (values.length > 0 ? values : null);
  if (rule.repeat_type === 'EVERY_DAY') return {};
  if (rule.repeat_type === 'EVERY_WEEK') return { byweekday: orNone(rule.repeat_weekday) };
  const isYearly = rule.repeat_type === 'EVERY_YEAR';
  const bymonth = isYearly ? (orNone(rule.repeat_month) ?? start.getUTCMonth() + 1) : null;
  if (!rule.repeat_option.endsWith('_OPTION_2')) {
    return { bymonth, bymonthday: (isYearly ? null : orNone(rule.repeat_monthday)) ?? start.getUTCDate() };
  }
  const weekday = new rrule.Weekday(rule.repeat_weekday[0] ?? (start.getUTCDay() + 6) % 7);
  return { bymonth, byweekday: weekday.nth(rule.repeat_setpos || Math.ceil(start.getUTCDate() / 7)) };
}

/** The occurrences after the first, each as long as the first. None begins after `end`, if that is given. */
export function laterOccurrences(rule: Rule, first: Span, zone: Zone, end?: number): Span[] {
  const period = entryOf(PERIODS, rule.repeat_type);
  if (!period) return [];
  const start = toMidnight(zone.toWall(first.from_date));
  const length = zone.toWall(first.to_date) - zone.toWall(first.from_date);
  if (length > 366 * DAY) throw badRequest();
  const last = end === undefined ? lastMoment(rule, start, period, zone) : zone.toWall(end);
  const starts = new RRule({
    freq: period.freq,
    interval: rule.repeat_interval,
    wkst: RRule.SU,
    dtstart: new Date(start),
    until: new Date(Math.min(last, monthsLater(start, MOST_YEARS * 12))),
    ...daysOfRule(rule, new Date(start)),
  }).all((_, index) => index < MOST_OCCURRENCES);
  return starts
    .map(Number)
    .filter(wall => wall > start)
    .map(wall => ({ from_date: zone.toInstant(wall), to_date: zone.toInstant(wall + length) }));
}
