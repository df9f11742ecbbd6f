// oxlint-disable-next-line import/default -- Node loads the package's CommonJS build, which has no named exports
import rrule from 'rrule';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { addDays, formatDate, getEndOfDay, getStartOfDay } from '@/core/utils/dates';
import { Random } from '@tests/sim/random';
import { generateRepeats } from './generateRepeats';
import { getSeriesEnd, handleRepeatRequest, isValidateEventRepeat, type RepeatRule } from './repeatRules';
import {
  getDaysOfWeek,
  getDescriptionRepeatWeekMonthYear,
  getRepeatWeekdayValues,
  getYearTitleOption2,
} from './repeatTexts';

const { RRule } = rrule;
const dayOf = (date: RepeatRule['from_date']) => formatDate(date, 'YYYY-MM-DD');
const on = (first: string, last = first) => ({ from_date: getStartOfDay(first), to_date: getEndOfDay(last) });
const daysOf = (rule: RepeatRule) => generateRepeats(rule).map(({ from }) => dayOf(from));

afterEach(() => vi.unstubAllEnvs());

const FREQUENCIES = {
  EVERY_DAY: RRule.DAILY,
  EVERY_WEEK: RRule.WEEKLY,
  EVERY_MONTH: RRule.MONTHLY,
  EVERY_YEAR: RRule.YEARLY,
};
type Type = keyof typeof FREQUENCIES;

/** Month ends, a leap day, and the days on which the clocks change in Sydney and Los Angeles. */
const HARD_DAYS = '2024-01-31 2024-02-29 2023-08-30 2024-12-31 2024-03-10 2024-11-03 2024-04-07 2024-10-06'.split(' ');

function someRule(random: Random) {
  const type = random.pick(Object.keys(FREQUENCIES) as Type[])!;
  const start = random.below(2) ? random.pick(HARD_DAYS)! : dayOf(addDays('2023-01-01', random.below(1100)));
  const some = (first: number, count: number) =>
    Array.from({ length: random.below(4) }, () => first + random.below(count));
  const longest = { EVERY_DAY: 80, EVERY_WEEK: 250, EVERY_MONTH: 900, EVERY_YEAR: 3300 }[type];
  const until = dayOf(addDays(start, random.below(longest)));
  const length = type === 'EVERY_DAY' ? 0 : random.below(4);
  const rule = {
    ...on(start, dayOf(addDays(start, length))),
    repeat_type: type,
    repeat_interval: 1 + random.below(4),
    repeat_until: getEndOfDay(until),
    repeat_weekday: type === 'EVERY_WEEK' ? some(0, 7) : [],
    repeat_monthday: type === 'EVERY_MONTH' ? [...some(1, 31), ...some(28, 4)] : [],
    repeat_month: type === 'EVERY_YEAR' ? some(1, 12) : [],
  };
  return { rule, start, until, length };
}

/**
 * The days as `rrule` gives them. The device stops at the first week or month whose own day (the start's weekday, or day
 * of the month) lies after the end, so the days of that last period are taken away.
 */
function expectedDays({ rule, start, until }: ReturnType<typeof someRule>) {
  const [dtstart, end] = [new Date(start), new Date(until)];
  const orNone = (values: number[]) => (values.length > 0 ? [...new Set(values)] : null);
  const dates = new RRule({
    freq: FREQUENCIES[rule.repeat_type],
    interval: rule.repeat_interval,
    wkst: RRule.SU,
    dtstart,
    until: end,
    byweekday: orNone(rule.repeat_weekday),
    bymonthday: orNone(rule.repeat_monthday),
    bymonth: orNone(rule.repeat_month),
  }).all();

  function ownDayOfPeriod(date: Date) {
    const [year, month] = [date.getUTCFullYear(), date.getUTCMonth()];
    if (rule.repeat_type === 'EVERY_WEEK')
      return Date.UTC(year, month, date.getUTCDate() - date.getUTCDay() + dtstart.getUTCDay());
    if (rule.repeat_type !== 'EVERY_MONTH') return date.getTime();
    return Math.min(Date.UTC(year, month, dtstart.getUTCDate()), Date.UTC(year, month + 1, 0));
  }
  return dates
    .filter(date => date > dtstart && ownDayOfPeriod(date) <= end.getTime())
    .map(date => date.toISOString().slice(0, 10));
}

describe.each(['Asia/Seoul', 'Asia/Ho_Chi_Minh', 'Australia/Sydney', 'America/Los_Angeles'])('in %s', zone => {
  beforeEach(() => void vi.stubEnv('TZ', zone));

  test('a thousand rules give the days that rrule gives, each from midnight to the end of its last day', () => {
    const random = new Random(zone.length);
    const clock = (date: RepeatRule['from_date']) => formatDate(date, 'YYYY-MM-DD HH:mm:ss.SSS');
    for (let i = 0; i < 1000; i += 1) {
      const given = someRule(random);
      const spans = generateRepeats(given.rule).map(({ from, to }) => `${clock(from)} to ${clock(to)}`);
      const lastDay = (day: string) => new Date(Date.parse(day) + given.length * 864e5).toISOString().slice(0, 10);
      const expected = expectedDays(given).map(day => `${day} 00:00:00.000 to ${lastDay(day)} 23:59:59.999`);
      expect(spans.sort(), JSON.stringify(given)).toEqual(expected);
    }
  });

  test.each([
    ['EVERY_DAY', '2024-03-10', '2024-03-10', true],
    ['EVERY_DAY', '2024-11-03', '2024-11-03', true],
    ['EVERY_DAY', '2024-10-05', '2024-10-06', false],
    ['EVERY_WEEK', '2024-04-01', '2024-04-07', true],
    ['EVERY_WEEK', '2024-03-04', '2024-03-11', false],
    ['EVERY_HOUR', '2024-03-04', '2024-03-04', false],
    ['CANNOT_REPEAT', '2024-03-04', '2030-03-04', true],
  ])('%s from %s to %s fits: %s', (type, first, last, fits) => {
    const { from_date, to_date } = on(first, last);
    expect(isValidateEventRepeat(type, from_date, to_date)).toBe(fits);
  });
});

test.each<[string, string, RepeatRule, string]>([
  [
    'a count counts periods, not occurrences',
    '2024-03-01',
    { repeat_type: 'EVERY_DAY', repeat_interval: 2, repeat_count: 5 },
    '03-03 03-05',
  ],
  ['a count of 1 is the start alone', '2024-03-01', { repeat_type: 'EVERY_DAY', repeat_count: 1 }, ''],
  [
    'nothing before the start',
    '2024-03-06',
    { repeat_type: 'EVERY_WEEK', repeat_weekday: [0, 2], repeat_count: 2 },
    '03-11 03-13',
  ],
  [
    'a week whose own day is after the end is left out',
    '2024-03-06',
    { repeat_type: 'EVERY_WEEK', repeat_weekday: [0, 4], repeat_until: '2024-03-12' },
    '03-08',
  ],
  [
    'so is such a month',
    '2024-01-20',
    { repeat_type: 'EVERY_MONTH', repeat_monthday: [5, 20], repeat_until: '2024-03-10' },
    '02-05 02-20',
  ],
  [
    'the second Friday goes by its day of the month',
    '2024-03-08',
    {
      repeat_type: 'EVERY_MONTH',
      repeat_option: 'REPEAT_MONTH_OPTION_2',
      repeat_weekday: [4],
      repeat_setpos: 2,
      repeat_count: 2,
    },
    '04-08',
  ],
  ['an interval of 0 is 1', '2024-03-01', { repeat_type: 'EVERY_DAY', repeat_interval: 0, repeat_count: 2 }, '03-02'],
  ['an absurd interval ends', '2024-03-01', { repeat_type: 'EVERY_YEAR', repeat_interval: 1e15 }, ''],
  ['an unreadable end gives nothing', '2024-03-01', { repeat_type: 'EVERY_DAY', repeat_until: 'soon' }, ''],
  ['nor does an unknown type', '2024-03-01', { repeat_type: 'constructor' }, ''],
])('where the device has a meaning of its own: %s', (_, start, rule, days) => {
  expect(
    daysOf({ ...on(start), ...rule })
      .map(day => day.slice(5))
      .join(' '),
  ).toBe(days);
});

test('a series without an end has its default span, and one until the year 9999 stops after twenty years', () => {
  expect(dayOf(getSeriesEnd({ ...on('2024-02-29'), repeat_type: 'EVERY_DAY' }))).toBe('2025-02-28');
  expect(daysOf({ ...on('2024-03-01'), repeat_type: 'EVERY_DAY', repeat_until: '9999-12-31' }).at(-1)).toBe(
    '2044-03-01',
  );
});

const onDaysOfMonth = (...repeat_monthday: number[]) => ({
  repeat_type: 'EVERY_MONTH',
  repeat_option: 'REPEAT_MONTH_OPTION_3',
  repeat_monthday,
});
const inMonths = (...repeat_month: number[]) => ({
  repeat_type: 'EVERY_YEAR',
  repeat_option: 'REPEAT_YEAR_OPTION_3',
  repeat_month,
});

test.each([
  ['a listed start stays', on('2024-01-05', '2024-01-06'), onDaysOfMonth(20, 5), on('2024-01-05', '2024-01-06')],
  ['the next listed day', on('2024-01-15', '2024-01-16'), onDaysOfMonth(25, 5, 20), on('2024-01-20')],
  ['a day that the month lacks runs on', on('2024-04-15'), onDaysOfMonth(31), on('2024-05-01')],
  ['no later day: the next month', on('2024-12-25'), onDaysOfMonth(20, 5), on('2025-01-05')],
  ['no later day: the next month that has it', on('2024-01-31'), onDaysOfMonth(30), on('2024-03-30')],
  ['the next listed month', on('2024-05-31'), inMonths(3, 9), on('2024-09-30')],
  ['no later month: the next year', on('2024-10-10', '2024-10-11'), inMonths(9, 3), on('2025-03-10', '2025-03-11')],
  ['an item over two months', on('2024-01-30', '2024-02-02'), inMonths(3), on('2024-03-30', '2024-04-02')],
])('the first day of a rule with a list: %s', (_, days, rule, expected) => {
  const request = { ...days, ...rule };
  handleRepeatRequest(request);
  expect(request).toMatchObject(expected);
});

test('weekdays are numbers in Vietnamese and names in the other languages', async () => {
  const shown = async (language: string) => {
    await i18n.changeLanguage(language);
    const chips = getDaysOfWeek(i18n.t).map(({ value }) => value);
    return [chips.join(' '), getRepeatWeekdayValues([6, 0, 9], i18n.t).join(', ')];
  };
  expect(await shown('vi')).toEqual(['C 2 3 4 5 6 7', 'Thứ 2, Chủ nhật']);
  expect(await shown('ko')).toEqual(['일 월 화 수 목 금 토', '월요일, 일요일']);
  expect(await shown('en')).toEqual(['Sun Mon Tue Wed Thu Fri Sat', 'Monday, Sunday']);
});

test.each([
  ['en', 'Repeat Sunday Last week In the month of 12'],
  ['ko', '12월의 마지막 주 일요일 반복'],
])('the last Sunday of December is said in the order of the language: %s', async (language, text) => {
  await i18n.changeLanguage(language);
  expect(getYearTitleOption2('2026-12-27', i18n.t)).toBe(text);
  await i18n.changeLanguage('en');
});

test.each<[RepeatRule, string]>([
  [{ repeat_type: 'EVERY_WEEK', repeat_weekday: Object.freeze([4, 1]) as number[] }, 'Tuesday, Friday'],
  [{ repeat_type: 'EVERY_MONTH', repeat_option: 'REPEAT_MONTH_OPTION_2' }, 'at Friday Last week'],
  [{ repeat_type: 'EVERY_YEAR', repeat_monthday: [5], repeat_month: [3, 1] }, 'on 5 Day at 1 Month,3 Month'],
])('a stored rule is described: %j', (rule, text) => {
  expect(getDescriptionRepeatWeekMonthYear(rule, '2024-03-29', i18n.t)).toBe(text);
});
