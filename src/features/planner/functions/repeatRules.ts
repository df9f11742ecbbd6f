import type { PlannerRepeatFields } from '@/core/network/services/plannerRequests';
import { EventRepeatType, RepeatOption, VereriziRepeatTime } from '@/core/storage/tables/taskValues';
import {
  addDateUnit,
  addDays,
  addMonths,
  getDayJs,
  getDiffDayAmount,
  getEndOfDay,
  type DateInput,
  type DateValue,
} from '@/core/utils/dates';
import { onOwnDays } from './itemDays';
import { isRepeating } from './itemKind';

/** An item's days, and how it repeats. */
export interface RepeatRule extends PlannerRepeatFields {
  from_date?: DateInput;
  to_date?: DateInput;
}

/** `longestItem` is in whole days; a series without an end is expanded for `defaultYears`. */
const PERIODS = new Map<
  unknown,
  { unit: 'day' | 'week' | 'month' | 'year'; longestItem: number; defaultYears: number }
>([
  [EventRepeatType.EVERY_DAY, { unit: 'day', longestItem: 0, defaultYears: 1 }],
  [EventRepeatType.EVERY_WEEK, { unit: 'week', longestItem: 6, defaultYears: 10 }],
  [EventRepeatType.EVERY_MONTH, { unit: 'month', longestItem: 30, defaultYears: 12 }],
  [EventRepeatType.EVERY_YEAR, { unit: 'year', longestItem: 365, defaultYears: 15 }],
]);

/** Whether the item is short enough to end before its next occurrence begins. */
export function isValidateEventRepeat(type: string | null | undefined, from: DateInput, to: DateInput): boolean {
  if (!isRepeating({ repeat_type: type })) return true;
  const period = PERIODS.get(type);
  return !!period && getDiffDayAmount(from, to) <= period.longestItem;
}

/** The start plus a number of periods, or plus the default span without a number. */
export function getRepeatUtilLocal(type: string | null | undefined, start: DateInput, periods?: number | null) {
  const period = PERIODS.get(type);
  if (!period) return undefined;
  return typeof periods === 'number'
    ? addDateUnit(start, periods, period.unit)
    : addDateUnit(start, period.defaultYears, 'year');
}

/** The last day of a series. A count counts whole periods, whatever the interval. */
export function getSeriesEnd({ repeat_type, from_date, repeat_until, repeat_count }: RepeatRule): DateInput {
  if (!PERIODS.has(repeat_type)) return undefined;
  if (repeat_until) return repeat_until;
  return getRepeatUtilLocal(repeat_type, from_date, repeat_count && repeat_count > 0 ? repeat_count - 1 : repeat_count);
}

/** How the series ends, without what an earlier choice left in the form. A stored row has 0 and "" for "none". */
export function getRepeatEnd(rule: RepeatRule) {
  const endType = rule.repeat_end_type;
  const repeat_count = (endType !== VereriziRepeatTime.FOREVER && rule.repeat_count) || undefined;
  const repeat_until = (endType === VereriziRepeatTime.REPEAT_UNTIL && rule.repeat_until) || undefined;
  return { repeat_count, repeat_until, is_repeat_forever: !repeat_count && !repeat_until };
}

const listedUpTo = (highest: number, values: readonly number[] | null | undefined) =>
  (values ?? []).filter(value => value >= 1 && value <= highest).sort((a, b) => a - b);

/** A month that lacks the day is skipped, and then the next one has it. */
function inFollowingMonth(start: DateValue, day: number) {
  const next = start.startOf('month').add(1, 'month');
  return (next.daysInMonth() >= day ? next : next.add(1, 'month')).date(day);
}

/** A series on chosen days of the month begins on the next of them, as a one-day item. */
function moveToListedDay(rule: RepeatRule) {
  const start = getDayJs(onOwnDays(rule).from_date || null);
  const days = listedUpTo(31, rule.repeat_monthday);
  if (!start.isValid() || days[0] === undefined || days.includes(start.date())) return;
  const later = days.find(day => day > start.date());
  const first = later ? start.date(later) : inFollowingMonth(start, days[0]);
  rule.from_date = first.startOf('day').toDate();
  rule.to_date = getEndOfDay(first);
}

/** A series in chosen months begins in the next of them. */
function moveToListedMonth(rule: RepeatRule) {
  const { from_date, to_date } = onOwnDays(rule);
  const [start, end] = [getDayJs(from_date || null), getDayJs(to_date)];
  const months = listedUpTo(12, rule.repeat_month);
  if (!start.isValid() || months[0] === undefined || months.includes(start.month() + 1)) return;
  const month = months.find(listed => listed > start.month() + 1) ?? months[0] + 12;
  const from = addMonths(start, month - 1 - start.month());
  // An item that runs into the next month keeps its length: with both ends in one month it would end before it starts.
  const to = end.isSame(start, 'month')
    ? addMonths(end, month - 1 - end.month())
    : addDays(end, getDiffDayAmount(start, from));
  rule.from_date = from.toDate();
  rule.to_date = to.toDate();
}

const DAY_FIELDS = ['repeat_weekday', 'repeat_monthday', 'repeat_month', 'repeat_setpos', 'repeat_option'] as const;

const UNUSED_FIELDS = new Map<unknown, readonly (keyof RepeatRule)[]>([
  [EventRepeatType.EVERY_WEEK, ['repeat_monthday', 'repeat_month', 'repeat_option']],
  [EventRepeatType.EVERY_MONTH, ['repeat_month']],
  [EventRepeatType.EVERY_YEAR, []],
  [EventRepeatType.CANNOT_REPEAT, ['repeat_interval', 'is_repeat_forever', 'repeat_end_type', ...DAY_FIELDS]],
]);

/** Clears the fields that the repeat type doesn't use, and moves the item to its rule's first day. Works in place. */
export function handleRepeatRequest(rule: RepeatRule): void {
  const { repeat_type: type, repeat_option: option } = rule;
  if (type === EventRepeatType.EVERY_MONTH && option === RepeatOption.REPEAT_MONTH_OPTION_3) moveToListedDay(rule);
  if (type === EventRepeatType.EVERY_YEAR && option === RepeatOption.REPEAT_YEAR_OPTION_3) moveToListedMonth(rule);
  for (const field of UNUSED_FIELDS.get(type) ?? DAY_FIELDS) delete rule[field];
}
