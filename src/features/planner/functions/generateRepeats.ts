import type { PlannerCheck, PlannerOccurrence } from '@/core/network/answers/planner';
import { EventRepeatType } from '@/core/storage/tables/taskValues';
import { addDays, getDayJs, getDiffDayAmount, getEndOfDay, type DateValue } from '@/core/utils/dates';
import { uuid } from '@/core/utils/identity';
import { getSeriesEnd, type RepeatRule } from './repeatRules';

/** The most that is expanded on the device, whatever end a series names. */
const LONGEST_SERIES_YEARS = 20;

/** `start` and `until` are midnights. */
interface Walk {
  rule: RepeatRule;
  start: DateValue;
  until: DateValue;
  interval: number;
}

/** The start of each period that the walk visits. Each is counted from the first, so the 31st stays the 31st. */
function periodsOf({ start, until, interval }: Walk, unit: 'day' | 'week' | 'month' | 'year') {
  const periods: DateValue[] = [];
  for (let count = 0; ; count += interval) {
    const period = start.add(count, unit).startOf('day');
    if (!period.isValid() || period.isAfter(until)) return periods;
    periods.push(period);
  }
}

const listedOr = (values: readonly number[] | null | undefined, own: number) =>
  values?.length ? [...new Set(values)] : [own];

const dayIn = (month: DateValue, day: number) => (day >= 1 && day <= month.daysInMonth() ? [month.date(day)] : []);

function weeklyDays(walk: Walk) {
  // The rule counts weekdays from Monday, the walk from Sunday.
  const sundayFirst = walk.rule.repeat_weekday?.map(weekday => (weekday + 1) % 7);
  const listed = listedOr(sundayFirst, walk.start.day());
  const weekdays = [0, 1, 2, 3, 4, 5, 6].filter(weekday => listed.includes(weekday));
  return periodsOf(walk, 'week').flatMap(week => weekdays.map(weekday => week.day(weekday)));
}

function monthlyDays(walk: Walk) {
  const days = listedOr(walk.rule.repeat_monthday, walk.start.date());
  return periodsOf(walk, 'month').flatMap(month => days.flatMap(day => dayIn(month, day)));
}

function yearlyDays(walk: Walk) {
  const { rule, start } = walk;
  const months = listedOr(rule.repeat_month, start.month() + 1).filter(month => month >= 1 && month <= 12);
  const years = periodsOf({ ...walk, start: start.startOf('year') }, 'year');
  return years.flatMap(year => months.flatMap(month => dayIn(year.month(month - 1), start.date())));
}

const WALKS = new Map<unknown, (walk: Walk) => DateValue[]>([
  [EventRepeatType.EVERY_DAY, walk => periodsOf(walk, 'day')],
  [EventRepeatType.EVERY_WEEK, weeklyDays],
  [EventRepeatType.EVERY_MONTH, monthlyDays],
  [EventRepeatType.EVERY_YEAR, yearlyDays],
]);

/** The first day of each occurrence after the start. */
function repeatDays(rule: RepeatRule): DateValue[] {
  const start = getDayJs(rule.from_date || null).startOf('day');
  const end = getDayJs(getSeriesEnd(rule) ?? null).startOf('day');
  const daysOf = WALKS.get(rule.repeat_type);
  if (!daysOf || !start.isValid() || !end.isValid()) return [];
  const limit = start.add(LONGEST_SERIES_YEARS, 'year');
  const until = end.isAfter(limit) ? limit : end;
  const interval = Math.max(Math.trunc(rule.repeat_interval ?? 1) || 1, 1);
  return daysOf({ rule, start, until, interval })
    .map(day => day.startOf('day'))
    .filter(day => day.isAfter(start) && !day.isAfter(until));
}

/**
 * The occurrences of a series that is made offline. They are shown until the server's replace them, so "the second
 * Friday" is simply expanded on the start's day of the month.
 */
export function generateRepeats(request: RepeatRule & { check_list?: readonly PlannerCheck[] | null }) {
  const span = getDiffDayAmount(request.from_date, request.to_date);
  const checkIds = (request.check_list ?? []).filter(check => check.title).map(() => uuid());
  return repeatDays(request).map((day): PlannerOccurrence => ({
    from: day.toISOString(),
    to: getEndOfDay(addDays(day, span)).toISOString(),
    id: uuid(),
    check_list: checkIds,
  }));
}
