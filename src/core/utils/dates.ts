import dayjs, { type Dayjs, type ManipulateType } from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { dayNames, dayNamesShort, monthNames, monthNamesShort } from './dayNames';

dayjs.extend(customParseFormat);

/**
 * A `Date`, epoch milliseconds, a dayjs value or a string. A string without a zone is local time, and a date without a
 * time is local midnight. Undefined means now; null and unparsable strings are invalid and format as "".
 */
export type DateInput = Date | number | string | Dayjs | null | undefined;

/** An immutable local date-time. */
export type DateValue = Dayjs;

export const FORMAT_SERVER_DEFAULT = 'YYYY-MM-DD';
export const FORMAT_SERVER_DATE_TIME_DEFAULT = 'YYYY-MM-DD HH:mm';
export const FORMAT_HOUR_MINUTE = 'HH:mm';
export const FORMAT_SERVER_TIME_DEFAULT = 'HH:mm:ss.SSSSSS';
export const FORMAT_SERVER_DATE_TIME_FULL = 'YYYY-MM-DD HH:mm:ss.SSSSSS';

const DAY = 86_400_000;
const HOUR = 3_600_000;
const MINUTE = 60_000;

/**
 * Strings with an offset are parsed by the JavaScript engine, and not every engine accepts a blank, microseconds or
 * "+09".
 */
const ZONED = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d(?::\d\d)?)(\.\d{1,3})?\d*(Z|[+-]\d\d)(?::?(\d\d))?$/i;

/** Servers send up to six decimals of a second and drop trailing zeros. dayjs would read ".5" as 5 ms. */
const withMilliseconds = (text: string) =>
  text.replace(
    /(\d\d:\d\d:\d\d)(?:\.(\d+))?$/,
    (_, time: string, decimals: string | undefined) => `${time}.${(decimals ?? '').padEnd(3, '0').slice(0, 3)}`,
  );

export function getDayJs(date?: DateInput): DateValue {
  if (typeof date !== 'string') return dayjs(date);
  const zoned = ZONED.exec(date);
  if (!zoned) return dayjs(withMilliseconds(date));
  const [, day, time, fraction = '', zone, minutes = '00'] = zoned;
  return dayjs(`${day}T${time}${fraction}${/z/i.test(zone!) ? 'Z' : `${zone}:${minutes}`}`);
}

/** A pattern's names in the app's language. dayjs only has the English ones. */
function withNames(date: DateValue, pattern: string): string {
  const names: Record<string, () => string> = {
    dddd: () => dayNames(i18n.t)[getDayOfWeek(date)]!,
    ddd: () => dayNamesShort()[getDayOfWeek(date)]!,
    MMMM: () => monthNames(i18n.t)[date.month()]!,
    MMM: () => monthNamesShort(i18n.t)[date.month()]!,
  };
  return pattern.replace(/\[[^\]]*\]|d{3,4}|M{3,4}/g, part => (names[part] ? `[${names[part]()}]` : part));
}

/** dayjs only has milliseconds: for six digits it would write them twice, and parse the last three. */
const writeIn = (date: DateValue, pattern: string) =>
  date.isValid() ? date.format(withNames(date, pattern.replace('SSSSSS', 'SSS[000]'))) : '';
const readIn = (text: string, pattern: string) =>
  pattern.includes('SSSSSS') ? dayjs(withMilliseconds(text), pattern.replace('SSSSSS', 'SSS')) : dayjs(text, pattern);

// Now

/** Hours from UTC, east positive; half hours exist. */
export const getTimeZone = () => 0 - new Date().getTimezoneOffset() / 60;
export const getNow = () => new Date();
export const getNowClean = () => getDateClean();
export const getCurrentTime = () => Date.now();
export const getTimestampNow = () => Math.floor(Date.now() / 1000);
export const getNowISO = () => dayjs().format();
export const getCurrentMonth = () => dayjs().month() + 1;
export const getCurrentYear = () => dayjs().year();

// Formats for display. The patterns depend on the language, so they are looked up at each call.

export const formatDate = (date?: DateInput, pattern?: string) =>
  writeIn(getDayJs(date), pattern || i18n.t('app_date_MMDDYYYY'));
export const formatDate2 = (date?: DateInput, pattern?: string) => (date ? formatDate(date, pattern) : null);
export const formatDateExtend = (text: string, inputPattern: string, outputPattern: string) =>
  writeIn(readIn(text, inputPattern), outputPattern);

const formatterOf = (key: TextKey) => (date?: DateInput) => formatDate(date, i18n.t(key));
export const formatDateMMDDYYYY = formatterOf('app_date_MMDDYYYY');
export const formatDateMMDDYYYYHHmm = formatterOf('app_date_MMDDYYYYHHmm');
export const formatDateMMDDYYYYE = formatterOf('app_date_MMDDYYYYE');
export const formatDateMMDDYYYYHHmmE = formatterOf('app_date_MMDDYYYYHHmmE');
export const formatDateMMYYYY = formatterOf('app_date_MMYYYY');
export const formatDateMMMDD = formatterOf('app_date_MMMDD');
export const formatDateEEEEMMMDDYYYY = formatterOf('app_date_EEEEMMMDDYYYY');
export const formatDateMMMYYYY = formatterOf('app_date_MMMYYYY');
export const formatDateMMMMYYYY = formatterOf('app_date_MMMMYYYY');
export const formatDateMMDD = formatterOf('app_date_MMDD');
export const formatLunarDateMMDD = formatterOf('app_lunar_date_MMDD');
export const formatDateHHmm = (date?: DateInput) => formatDate(date, FORMAT_HOUR_MINUTE);

const calendarDay = (date: DateValue) => Date.UTC(date.year(), date.month(), date.date());
/** Calendar days between two dates, ignoring the time of day. */
const calendarDays = (from: DateValue, to: DateValue) => (calendarDay(to) - calendarDay(from)) / DAY;

/** When something happened, for lists and notifications. */
export function getRelativeTimeDisplayString(date?: DateInput): string {
  if (!date) return '';
  const now = dayjs();
  const then = getDayJs(date);
  if (!then.isSame(now, 'year')) return formatDate(then);

  const daysAgo = calendarDays(then, now);
  if (daysAgo === 1) return i18n.t('title_time_yesterday');
  if (daysAgo === -1) return i18n.t('title_time_tomorrow');
  if (daysAgo !== 0) return formatDateMMDD(then);

  const elapsed = now.diff(then);
  if (elapsed < MINUTE) return i18n.t('title_time_now');
  if (elapsed < 2 * MINUTE) return i18n.t('title_time_a_minute_ago');
  if (elapsed < HOUR) return i18n.t('title_time_minutes_ago').format(Math.floor(elapsed / MINUTE));
  if (elapsed < 2 * HOUR) return i18n.t('title_time_an_hour_ago');
  return i18n.t('title_time_hours_ago').format(Math.floor(elapsed / HOUR));
}

/** The label of the separator between two days in a chat. */
export function getDayChatDisplay(date?: DateInput): string {
  if (!date) return '';
  const now = dayjs();
  const day = getDayJs(date);
  const daysAgo = day.isSame(now, 'year') ? calendarDays(day, now) : undefined;
  if (daysAgo === 0) return i18n.t('title_time_today');
  if (daysAgo === 1) return i18n.t('title_time_yesterday');
  return formatDate(day);
}

// Texts for the server

const serverFormatterOf = (pattern: string) => (date?: DateInput) => (date ? formatDate(date, pattern) : undefined);
export const formatDateDefaultServer = serverFormatterOf(FORMAT_SERVER_DEFAULT);
export const formatDateTimeDefaultServer = serverFormatterOf(FORMAT_SERVER_DATE_TIME_DEFAULT);
export const formatHourMinuteDefaultServer = serverFormatterOf(FORMAT_HOUR_MINUTE);
export const parseTimeServer = (text?: string | null) => text || '';

/** The instant in UTC, with milliseconds and "Z". */
export function getISOString(date?: DateInput): string {
  const value = getDayJs(date);
  return value.isValid() ? value.toISOString() : '';
}

// Conversion and the ends of units

export const getDate = (date?: DateInput) => getDayJs(date).toDate();
export const getDateByFormat = (text: string | null | undefined, pattern: string) =>
  text ? readIn(text, pattern).toDate() : undefined;
export const getDateClean = (date?: DateInput) => getStartOfDay(date);
/** An `hour` or `minute` of 0 counts as not given: the date keeps its own. */
export function getDateFromTime(date: DateInput, hour?: number, minute?: number): DateValue {
  const value = getDayJs(date);
  return value.hour(hour || value.hour()).minute(minute || value.minute());
}
/** 0 for an invalid date, so that it sorts first. */
export const getMilliseconds = (date?: DateInput) => (date && getDayJs(date).valueOf()) || 0;
export const getMonthFromDate = (date?: DateInput) => getDayJs(date).month() + 1;

export const getStartOfDay = (date?: DateInput) => getDayJs(date).startOf('day').toDate();
export const getEndOfDay = (date?: DateInput) => getDayJs(date).endOf('day').toDate();
export const getFirstDayOfMonth = (date?: DateInput) => getDayJs(date).startOf('month').toDate();
export const getLastDayOfMonth = (date?: DateInput) => getDayJs(date).endOf('month').toDate();
export const getFirstDayOfYear = () => dayjs().startOf('year').toDate();
export const getLastDayOfYear = () => dayjs().endOf('year').toDate();
/** These two weeks begin on Sunday, those of `getWeekRange` on Monday. */
export const getFirstDayOfWeek = () => dayjs().startOf('week').toDate();
export const getLastDayOfWeek = () => dayjs().endOf('week').toDate();

// Arithmetic. Days, weeks, months and years move along the calendar, smaller units in elapsed time.

export const addDateUnit = (date: DateInput, amount: number, unit: ManipulateType) =>
  getDayJs(date).add(amount, unit).toDate();

const adderOf = (unit: ManipulateType) => (date: DateInput, amount: number) => getDayJs(date).add(amount, unit);
export const addDays = adderOf('day');
export const addWeeks = adderOf('week');
export const addMonths = adderOf('month');
export const addYears = adderOf('year');
export const addMinutes = adderOf('minute');
export const addMilliseconds = adderOf('millisecond');

export const getDatePlusByDay = (amount: number) => addDateUnit(undefined, amount, 'day');
export const getDatePlusByHour = (amount: number) => addDateUnit(undefined, amount, 'hour');
export const getDatePlusByMinute = (amount: number) => addDateUnit(undefined, amount, 'minute');
export const getDatePlusByMilliseconds = (amount: number) => addDateUnit(undefined, amount, 'millisecond');

/** Counting today, a week has 7 days and a month 30. */
export const getPreWeek = () => dayjs().subtract(6, 'day');
export const getPreMonth = () => dayjs().subtract(29, 'day');
export const getPreYear = () => dayjs().subtract(1, 'year');
export const getNextWeek = () => dayjs().add(6, 'day');
export const getNextMonth = () => dayjs().add(29, 'day');

/** Always later than the date, even if the date is already a multiple of `minutes`. */
export function roundToNearestFutureByMinute(date: DateInput, minutes = 5): Date {
  const step = minutes * MINUTE;
  const time = date === undefined ? Date.now() : getMilliseconds(date);
  return new Date((Math.floor(time / step) + 1) * step);
}

// Differences. A day is a day of the calendar, also when a clock change makes it 23 or 25 hours long.

/** The wall-clock time as a timestamp, ignoring daylight saving. Where midnight is skipped, a day starts at 1:00. */
function onTheClock(date: DateValue): number {
  if (date.isSame(date.startOf('day'))) return calendarDay(date);
  return calendarDay(date) + date.hour() * HOUR + date.minute() * MINUTE + date.second() * 1000 + date.millisecond();
}

/** Whole days: from 9:00 to 8:00 the next morning is 0. */
export const getDiffDayBetween = (from: DateInput, to: DateInput) =>
  Math.trunc((onTheClock(getDayJs(to)) - onTheClock(getDayJs(from))) / DAY) || 0;
export const getDiffDayAmount = (from: DateInput, to: DateInput) => (from && to ? getDiffDayBetween(from, to) : 0);
/** The days of an event or booking: one that ends on the day it starts lasts one day. */
export const getNightBetween = (from: DateInput, to: DateInput) => Math.max(getDiffDayBetween(from, to), 0) + 1;

// Elapsed time, for countdowns. Here a day is always 24 hours.

export const findDayDifference = (a: Date, b: Date) => Math.floor(Math.abs(b.getTime() - a.getTime()) / DAY);
export const findHourDifference = (from: Date, to: Date) => (to.getTime() - from.getTime()) / HOUR;

// Comparisons

export const isSameDay = (a: DateInput, b: DateInput) =>
  !!a && !!b && calendarDay(getDayJs(a)) === calendarDay(getDayJs(b));
export const isSameYear = (date?: DateInput) => dayjs().isSame(getDayJs(date), 'year');

/** These four compare now with the date: "now is before it". */
export const isBefore = (date: DateInput) => dayjs().isBefore(getDayJs(date));
export const isSameOrBefore = (date: DateInput) => Date.now() <= getDayJs(date).valueOf();
export const isAfter = (date: DateInput) => dayjs().isAfter(getDayJs(date));
export const isSameOrAfter = (date: DateInput) => Date.now() >= getDayJs(date).valueOf();
/** The date's day is over. */
export const isAfterClean = (date: DateInput) => getNowClean() > getDateClean(date);

/** These three compare the first date with the second. */
export const isSameOrAfter2Date = (a: DateInput, b: DateInput) => getDateClean(a) >= getDateClean(b);
export const isSBefore2Date = (a: DateInput, b: DateInput) => getDayJs(a).isBefore(getDayJs(b), 'day');
export const isSBefore2DateByMinute = (a: DateInput, b: DateInput) => getDayJs(a).isBefore(getDayJs(b), 'minute');

/** Accepts any separator: "2024-03-09" as well as "2024/03/09". */
const weekdayOfText = (text: string) => readIn(text, 'YYYY/MM/DD').day();
export const isSaturday = (text: string) => weekdayOfText(text) === 6;
export const isSunday = (text: string) => weekdayOfText(text) === 0;

// Ranges and weeks

export interface DateRange {
  fromDate: string;
  toDate: string;
}

const rangeOf = (from: DateValue, to: DateValue): DateRange => ({
  fromDate: writeIn(from, FORMAT_SERVER_DEFAULT),
  toDate: writeIn(to, FORMAT_SERVER_DEFAULT),
});

/** Monday 0 to Sunday 6, as in the lists of day names. */
export const getDayOfWeek = (date?: DateInput) => (getDayJs(date).day() + 6) % 7;

/** From the Monday to the Sunday. */
export function getWeekRange(date?: DateInput): DateRange {
  const monday = getDayJs(date).subtract(getDayOfWeek(date), 'day');
  return rangeOf(monday, monday.add(6, 'day'));
}
export const getMonthRange = (date?: DateInput) =>
  rangeOf(getDayJs(date).startOf('month'), getDayJs(date).endOf('month'));
export const getYearRange = (date?: DateInput) => rangeOf(getDayJs(date).startOf('year'), getDayJs(date).endOf('year'));

/** The parts of "the second Friday of March". Sunday is 0 here, as in the planner; weeks and months count from 1. */
export function getWeekdayAndWeekOfMonth(date: DateInput) {
  const value = getDayJs(date);
  return { weekday: value.day(), weekOfMonth: Math.ceil(value.date() / 7), month: value.month() + 1 };
}

export const isLastWeekOfMonth = (date: DateInput) => !addDays(date, 7).isSame(getDayJs(date), 'month');
/** 1 to 4, or -1 in the month's last seven days: "the last Friday" is what people mean there. */
export const getWeekOfMonth = (date: DateInput) =>
  isLastWeekOfMonth(date) ? -1 : getWeekdayAndWeekOfMonth(date).weekOfMonth;

// Sorting

export const sortByDate = (a: DateInput, b: DateInput, ascending: boolean) =>
  ascending ? getMilliseconds(a) - getMilliseconds(b) : getMilliseconds(b) - getMilliseconds(a);
export const sortByDateAsc = (a: DateInput, b: DateInput) => sortByDate(a, b, true);
export const sortByDateDesc = (a: DateInput, b: DateInput) => sortByDate(a, b, false);
