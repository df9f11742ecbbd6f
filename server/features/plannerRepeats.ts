// oxlint-disable-next-line import/default -- Node loads the package's CommonJS build, which has no named exports
import rrule from 'rrule';
import { countWholeDays, lastDayUntil } from '@/features/planner/functions/daysOnClock';
import { readTime, serverTime } from '../kernel/changeClock';
import { entryOf, listOf, number, optionalNumber, optionalText, type Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';
import { DAY, dayRangeOf, HOUR, zoneOfClock, type Zone } from './plannerZone';

const { RRule } = rrule;

export interface Span {
  from_date: number;
  to_date: number;
}

/** A series without a count is first expanded for so many `years`; the rest follows before somebody looks at it. */
const PERIODS = {
  EVERY_DAY: { freq: RRule.DAILY, years: 1 },
  EVERY_WEEK: { freq: RRule.WEEKLY, years: 10 },
  EVERY_MONTH: { freq: RRule.MONTHLY, years: 12 },
  EVERY_YEAR: { freq: RRule.YEARLY, years: 15 },
};

/** An item lasts a year at most, so even the last one ends within four-digit years. */
const LATEST_START = Date.UTC(9998, 11, 31);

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

/** The end of the last day on which an occurrence may begin. */
const lastMoment = ({ repeat_until }: Rule, { toWall }: Zone): number =>
  repeat_until ? Math.min((lastDayUntil(Date.parse(repeat_until), toWall) + 1) * DAY - 1, LATEST_START) : LATEST_START;

/** Whether the rule names a last day, and this occurrence would begin after it. */
export const endsBefore = (rule: Rule, { from_date }: Span, zone: Zone): boolean =>
  toMidnight(zone.toWall(from_date)) > lastMoment(rule, zone);

/** The clock on which an item covers whole days: its maker's, wherever they are by now. Others go by the caller's. */
function zoneOfItem(item: Span, caller: Zone): Zone {
  if (countWholeDays(item.from_date, item.to_date) === 0) return caller;
  const own = zoneOfClock(null);
  if (own.toWall(item.from_date) % DAY === 0) return own;
  return zoneOfClock((dayRangeOf(item, caller)[0] * DAY - item.from_date) / HOUR);
}

/** A year or more from now, as far as a device fetches. Each change carries these occurrences, so there are no more. */
export const firstHorizon = (rule: Rule, start: number): number =>
  monthsLater(Math.max(start, Date.now()), (entryOf(PERIODS, rule.repeat_type)?.years ?? 0) * 12);

/** Whether the rule may give more after this moment. A count is always made whole. */
export const goesOnAfter = (rule: Rule, horizon: number): boolean =>
  rule.repeat_type !== NO_REPEAT.repeat_type &&
  rule.repeat_count === 0 &&
  (!rule.repeat_until || Date.parse(rule.repeat_until) > horizon);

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

/**
 * The occurrences after the first, each as long as the first. The first one counts, even if the rule wouldn't give it.
 * Without a count they end at the horizon, but the next one is always there: without it, nothing would repeat.
 */
export function laterOccurrences(
  rule: Rule,
  first: Span,
  caller: Zone,
  horizon = firstHorizon(rule, first.from_date),
): Span[] {
  const period = entryOf(PERIODS, rule.repeat_type);
  if (!period) return [];
  const zone = zoneOfItem(first, caller);
  const start = toMidnight(zone.toWall(first.from_date));
  const length = zone.toWall(first.to_date) - zone.toWall(first.from_date);
  if (length > 366 * DAY) throw badRequest();
  const last = zone.toWall(horizon);
  const starts: number[] = [];
  const isWanted = (wall: number) =>
    rule.repeat_count > 0 ? starts.length < rule.repeat_count - 1 : wall <= last || starts.length === 0;
  new RRule({
    freq: period.freq,
    interval: rule.repeat_interval,
    wkst: RRule.SU,
    dtstart: new Date(start),
    until: new Date(lastMoment(rule, caller)),
    ...daysOfRule(rule, new Date(start)),
  }).all(date => {
    const wall = Number(date);
    if (wall <= start) return true;
    if (!isWanted(wall)) return false;
    starts.push(wall);
    return true;
  });
  return starts.map(wall => ({ from_date: zone.toInstant(wall), to_date: zone.toInstant(wall + length) }));
}
