/*
 * Checks the date helpers against fixed instants and time zones, so results don't depend on the
 * machine or the day of the run. A zone is stubbed through the TZ variable and the clock through
 * fake timers; both are undone after each test, so a test that reads "now" sets its own clock
 * first. Inputs without an offset are local times of the stubbed zone, while the clock is set with
 * UTC instants. Most results are compared as formatted text, which shows the local day and hour
 * that a timestamp would hide.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import * as dates from './dates';

/**
 * The pattern has six decimals but dayjs holds milliseconds, so the last three digits in expected
 * texts are zeros.
 */
const { FORMAT_SERVER_DATE_TIME_FULL: FULL } = dates;

/** Runs the cases in that time zone. */
const inZone = (zone: string, cases: () => void) =>
  describe(zone, () => {
    // Set before each test rather than once for the block, because the `afterEach` below removes
    // it again. Tables of cases are built earlier, while tests are being collected, so they must
    // not compute local dates themselves.
    beforeEach(() => void vi.stubEnv('TZ', zone));
    cases();
  });
/**
 * Takes an instant, best written with "Z", and holds the clock there: two readings of "now" within
 * a test are equal.
 */
const at = (now: string) => vi.useFakeTimers({ now: new Date(now) });

afterEach(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

// One instant seen from four zones. In São Paulo it is still 21:30 on March 9, so the clean date
// must follow the local day, not the UTC one.
test.each([
  ['Asia/Seoul', 9, '2024-03-10T09:30:00+09:00'],
  ['Asia/Kolkata', 5.5, '2024-03-10T06:00:00+05:30'],
  ['America/Sao_Paulo', -3, '2024-03-09T21:30:00-03:00'],
  ['UTC', 0, '2024-03-10T00:30:00+00:00'],
])('now in %s', (zone, hours, iso) => {
  vi.stubEnv('TZ', zone);
  // The 999 ms show that seconds are cut off, not rounded: the timestamp ends in 600, not 601, and
  // the ISO text says :00.
  at('2024-03-10T00:30:00.999Z');
  // `toBe` tells 0 from -0, so for UTC the helper has to subtract from 0 rather than negate the
  // offset.
  expect(dates.getTimeZone()).toBe(hours);
  expect(dates.getNowISO()).toBe(iso);
  expect([dates.getCurrentMonth(), dates.getCurrentYear()]).toEqual([3, 2024]);
  expect([dates.getCurrentTime(), dates.getTimestampNow()]).toEqual([1710030600999, 1710030600]);
  expect(dates.getNow().getTime()).toBe(1710030600999);
  expect(dates.formatDate(dates.getNowClean(), FULL)).toBe(`${iso.slice(0, 10)} 00:00:00.000000`);
});

// A day west of Greenwich, a day east of it, and one whose midnight a clock change skips.
for (const zone of ['America/New_York', 'Australia/Sydney', 'Africa/Cairo']) {
  inZone(zone, () => {
    // 2024-04-26 is the day without a midnight in Cairo, where it begins at 01:00. New York
    // changes its clocks on 2024-03-10 and 2024-11-03. A plain date read as UTC would land on the
    // day before in New York.
    test.each(['2024-03-10', '2024-04-26', '2024-11-03', '1990-01-01'])('%s is that day', day => {
      expect(dates.formatDateDefaultServer(day)).toBe(day);
      expect(dates.formatDateDefaultServer(dates.getDate(day))).toBe(day);
      expect(dates.formatDateDefaultServer(dates.getDateClean(day))).toBe(day);
      expect(dates.isSameDay(day, `${day} 23:59:59`)).toBe(true);
    });

    test('days are counted on the calendar, however long they last', () => {
      // 2024 is a leap year, so 366 rounds go from January 1 to December 31 and meet both clock
      // changes of each zone.
      for (let day = '2024-01-01', count = 0; count < 366; count++) {
        const next = dates.formatDateDefaultServer(dates.addDays(day, 1))!;
        // From the start of April 26 in Cairo, at 01:00, to the next midnight is 23 hours, which
        // would truncate to 0 days. Counting such a start as 00:00 gives 1. `day` stands in the
        // array so that a failure names the date.
        expect([day, dates.getDiffDayBetween(day, next), dates.getDiffDayBetween(next, day)]).toEqual([day, 1, -1]);
        expect(dates.getDiffDayBetween('2024-01-01', day)).toBe(count);
        day = next;
      }
    });
  });
}

inZone('America/New_York', () => {
  test.each([
    ['spring', '2024-03-09 12:00', 23, 0, '2024-03-10 13:00'],
    ['autumn', '2024-11-02 12:00', 25, 1, '2024-11-03 11:00'],
  ])('from noon to noon over the clock change in %s', (_, noon, hours, daysPassed, after24Hours) => {
    const [from, to] = [dates.getDate(noon), dates.addDays(noon, 1).toDate()];
    expect([dates.formatDateHHmm(to), dates.getDiffDayBetween(from, to)]).toEqual(['12:00', 1]);
    // Here elapsed time counts: 23 hours are 0 full days, 25 hours are 1. The arguments of
    // `findDayDifference` are swapped on purpose of the check: its result has no sign, while the
    // hours would turn negative.
    expect([dates.findHourDifference(from, to), dates.findDayDifference(to, from)]).toEqual([hours, daysPassed]);
    expect(dates.formatDateTimeDefaultServer(dates.addMinutes(noon, 24 * 60))).toBe(after24Hours);
    // With the clock at the second noon, the first is "Yesterday" whether 23 or 25 hours have
    // passed, since labels compare calendar days.
    at(to.toISOString());
    expect([dates.getRelativeTimeDisplayString(from), dates.getDayChatDisplay(from)]).toEqual([
      'Yesterday',
      'Yesterday',
    ]);
  });

  // The cases with a zone and the one in milliseconds all mean 13:05 UTC, which is 08:05 in New
  // York, five hours behind on that day. For example, 22:05 at +09 is 13:05 UTC. Decimals after
  // the third are dropped, and ".5" means 500 ms.
  test.each([
    ['a blank and microseconds, local', '2024-03-09 08:05:07.123456', '2024-03-09 08:05:07.123000'],
    ['without closing zeros', '2024-03-09 08:05:07.5', '2024-03-09 08:05:07.500000'],
    ['in UTC', '2024-03-09T13:05:00Z', '2024-03-09 08:05:00.000000'],
    ['with an offset', '2024-03-09 22:05:00.123456+09', '2024-03-09 08:05:00.123000'],
    ['with an offset in minutes', '2024-03-09T18:35:00+0530', '2024-03-09 08:05:00.000000'],
    ['milliseconds', 1709989500000, '2024-03-09 08:05:00.000000'],
    ['no date', 'soon', ''],
    ['nothing', null, ''],
  ])('reading a date: %s', (_, date, local) => {
    expect(dates.formatDate(date, FULL)).toBe(local);
  });
});

inZone('Asia/Seoul', () => {
  const date = '2024-03-09 08:05:07';

  test('every language writes dates its own way', async () => {
    // A function, because the patterns are looked up at each call: the same formatters must give
    // other texts once the language has changed.
    const write = () =>
      [
        dates.formatDate,
        dates.formatDateMMDDYYYY,
        dates.formatDateMMDDYYYYHHmm,
        dates.formatDateMMDDYYYYE,
        dates.formatDateMMDDYYYYHHmmE,
        dates.formatDateMMYYYY,
        dates.formatDateMMMDD,
        dates.formatDateEEEEMMMDDYYYY,
        dates.formatDateMMMYYYY,
        dates.formatDateMMMMYYYY,
        dates.formatDateMMDD,
        dates.formatLunarDateMMDD,
        dates.formatDateHHmm,
      ]
        .map(format => format(date))
        .join(' | ');
    expect(write()).toBe(
      '03/09/2024 | 03/09/2024 | 03/09/2024 08:05 | 03/09/2024, E | 03/09/2024, 08:05, Sat | 03/2024 | Mar 09 | ' +
        'EEEE,Mar 09, 2024 | Mar 2024 | March 2024 | 03/09 | 03.09 | 08:05',
    );
    await i18n.changeLanguage('ko');
    expect(write()).toBe(
      '2024-03-09 | 2024-03-09 | 2024-03-09 08:05 | 2024-03-09(E) | 2024-03-09(토), 08:05 | 2024-03 | 03-09 | ' +
        '2024-03-09(EEEE) | 2024-03 | 2024-03 | 03-09 | 03.09 | 08:05',
    );
    // The language is shared by the whole file, and later tests expect English texts such as
    // "Yesterday".
    await i18n.changeLanguage('en');
  });

  test('texts for the server', () => {
    expect(dates.formatDateDefaultServer(date)).toBe('2024-03-09');
    expect(dates.formatDateTimeDefaultServer(date)).toBe('2024-03-09 08:05');
    expect(dates.formatHourMinuteDefaultServer(date)).toBe('08:05');
    // 08:05 in Seoul is 23:05 UTC of the day before, so the date changes too.
    expect(dates.getISOString(date)).toBe('2024-03-08T23:05:07.000Z');
    expect(dates.formatDateExtend('08:05:07.250999', dates.FORMAT_SERVER_TIME_DEFAULT, 'HH.mm.ss.SSS')).toBe(
      '08.05.07.250',
    );
    expect(dates.formatDateExtend('08:05:07', dates.FORMAT_SERVER_TIME_DEFAULT, 'HH:mm')).toBe('08:05');
    expect([dates.parseTimeServer(undefined), dates.parseTimeServer('08:05')]).toEqual(['', '08:05']);
  });

  test('what is missing stays missing, and nothing at all is now', () => {
    at('2024-03-09T00:00:00Z');
    const forServer = [
      dates.formatDateDefaultServer,
      dates.formatDateTimeDefaultServer,
      dates.formatHourMinuteDefaultServer,
    ];
    // Three formatters with two inputs each give six results. Unlike `formatDate`, these treat a
    // missing argument as missing, not as now.
    expect(forServer.flatMap(format => [format(null), format()])).toEqual(Array(6).fill(undefined));
    expect([dates.formatDate2(''), dates.formatDate2(date), dates.formatDate()]).toEqual([
      null,
      '03/09/2024',
      '03/09/2024',
    ]);
    expect([dates.getMilliseconds(''), dates.getMilliseconds('soon'), dates.getISOString(null)]).toEqual([0, 0, '']);
    expect([dates.getDateByFormat('', 'HH:mm'), dates.getDiffDayAmount('', date)]).toEqual([undefined, 0]);
    expect([dates.isSameDay('', date), dates.isSameDay(date, null), dates.isSameYear(null)]).toEqual([
      false,
      false,
      false,
    ]);
  });

  // Now is 15:00 in Seoul. Units are rounded down, so 119 minutes are 1 hour. The calendar day is
  // decided before the elapsed time: 23:59:59 is only some 15 hours ago, yet "Yesterday".
  test.each([
    ['59 seconds ago', '2024-03-09 14:59:01', 'A few minutes ago'],
    ['61 seconds ago', '2024-03-09 14:58:59', '1 minute ago'],
    ['59 minutes ago', '2024-03-09 14:01:00', '59 minutes ago'],
    ['119 minutes ago', '2024-03-09 13:01:00', '1 hour ago'],
    ['5 hours ago', '2024-03-09 10:00:00', '5 hours ago'],
    ['later today', '2024-03-09 20:00:00', 'A few minutes ago'],
    ['just before midnight', '2024-03-08 23:59:59', 'Yesterday'],
    ['tomorrow', '2024-03-10 00:00:00', 'Tomorrow'],
    ['this year', '2024-05-01 00:00:00', '05/01'],
    ['last year', '2023-12-31 12:00:00', '12/31/2023'],
    ['never', null, ''],
  ])('in a list, %s', (_, date, shown) => {
    at('2024-03-09T06:00:00Z');
    expect(dates.getRelativeTimeDisplayString(date)).toBe(shown);
  });

  // Unlike in the list, tomorrow has no word of its own and is written as a full date.
  test.each([
    ['2024-03-09 23:00', 'Today'],
    ['2024-03-08 00:00', 'Yesterday'],
    ['2024-03-10 00:00', '03/10/2024'],
    ['', ''],
  ])('between the days of a chat, %s', (date, shown) => {
    at('2024-03-09T06:00:00Z');
    expect(dates.getDayChatDisplay(date)).toBe(shown);
  });

  // The year is compared before the days are counted, so December 31 doesn't become "Yesterday" on
  // January 1.
  test('on New Year’s Day, the day before is shown in full', () => {
    at('2024-01-01T03:00:00Z');
    expect(dates.getRelativeTimeDisplayString('2023-12-31')).toBe('12/31/2023');
    expect(dates.getDayChatDisplay('2023-12-31')).toBe('12/31/2023');
  });

  test('ends of units and arithmetic from now', () => {
    // 14:10:20.300 in Seoul on a leap day. A year back there is no February 29, so `getPreYear`
    // ends on the 28th. Ten hours on is already March 1.
    at('2024-02-29T05:10:20.300Z');
    const shown = Object.entries({
      getStartOfDay: dates.getStartOfDay(),
      getEndOfDay: dates.getEndOfDay(),
      getFirstDayOfMonth: dates.getFirstDayOfMonth(),
      getLastDayOfMonth: dates.getLastDayOfMonth(),
      getFirstDayOfYear: dates.getFirstDayOfYear(),
      getLastDayOfYear: dates.getLastDayOfYear(),
      getFirstDayOfWeek: dates.getFirstDayOfWeek(),
      getLastDayOfWeek: dates.getLastDayOfWeek(),
      getDatePlusByDay: dates.getDatePlusByDay(1),
      getDatePlusByHour: dates.getDatePlusByHour(10),
      getDatePlusByMinute: dates.getDatePlusByMinute(-10),
      getDatePlusByMilliseconds: dates.getDatePlusByMilliseconds(700),
      getPreWeek: dates.getPreWeek(),
      getPreMonth: dates.getPreMonth(),
      getPreYear: dates.getPreYear(),
      getNextWeek: dates.getNextWeek(),
      getNextMonth: dates.getNextMonth(),
    }).map(([name, date]) => `${name} ${dates.formatDate(date, 'YYYY-MM-DD HH:mm:ss.SSS')}`);
    expect(shown).toEqual([
      'getStartOfDay 2024-02-29 00:00:00.000',
      'getEndOfDay 2024-02-29 23:59:59.999',
      'getFirstDayOfMonth 2024-02-01 00:00:00.000',
      'getLastDayOfMonth 2024-02-29 23:59:59.999',
      'getFirstDayOfYear 2024-01-01 00:00:00.000',
      'getLastDayOfYear 2024-12-31 23:59:59.999',
      'getFirstDayOfWeek 2024-02-25 00:00:00.000',
      'getLastDayOfWeek 2024-03-02 23:59:59.999',
      'getDatePlusByDay 2024-03-01 14:10:20.300',
      'getDatePlusByHour 2024-03-01 00:10:20.300',
      'getDatePlusByMinute 2024-02-29 14:00:20.300',
      'getDatePlusByMilliseconds 2024-02-29 14:10:21.000',
      'getPreWeek 2024-02-23 14:10:20.300',
      'getPreMonth 2024-01-31 14:10:20.300',
      'getPreYear 2023-02-28 14:10:20.300',
      'getNextWeek 2024-03-06 14:10:20.300',
      'getNextMonth 2024-03-29 14:10:20.300',
    ]);
  });

  // The calculations are functions so that they run inside the test, once the zone is set.
  test.each([
    ['a month ends earlier than the last', () => dates.addMonths('2024-01-31', 1), '2024-02-29 00:00'],
    ['back over the year', () => dates.addMonths('2024-01-31', -2), '2023-11-30 00:00'],
    ['a leap day has no next year', () => dates.addYears('2024-02-29', 1), '2025-02-28 00:00'],
    ['weeks', () => dates.addWeeks('2024-02-29', 1), '2024-03-07 00:00'],
    ['minutes', () => dates.addMinutes('2024-02-29', -1), '2024-02-28 23:59'],
    ['milliseconds', () => dates.addMilliseconds('2024-02-29', 60_000), '2024-02-29 00:01'],
    ['a unit by name', () => dates.addDateUnit('2024-02-29', 2, 'day'), '2024-03-02 00:00'],
    ['a time of day', () => dates.getDateFromTime('2024-02-29 10:20', 8, 5), '2024-02-29 08:05'],
    ['a time of day without minutes', () => dates.getDateFromTime('2024-02-29 10:20', 8, 0), '2024-02-29 08:20'],
    ['a pattern', () => dates.getDateByFormat('29.02.2024', 'DD.MM.YYYY'), '2024-02-29 00:00'],
    ['the next five minutes', () => dates.roundToNearestFutureByMinute('2024-02-29 10:02'), '2024-02-29 10:05'],
    ['already on the step', () => dates.roundToNearestFutureByMinute('2024-02-29 10:05'), '2024-02-29 10:10'],
    ['the next half hour', () => dates.roundToNearestFutureByMinute('2024-02-29 23:31', 30), '2024-03-01 00:00'],
  ])('calculating: %s', (_, calculate, expected) => {
    expect(dates.formatDateTimeDefaultServer(calculate())).toBe(expected);
  });

  // The last number is the whole days, at least 0, plus 1. From 9:00 to 8:00 two days later is 47
  // hours: 1 whole day, so 2. Backwards, -2 is raised to 0 and gives 1.
  test.each([
    ['the same day', '2024-03-10 09:00', '2024-03-10 18:00', 0, 1],
    ['two midnights', '2024-03-10', '2024-03-12', 2, 3],
    ['not quite two days', '2024-03-10 09:00', '2024-03-12 08:00', 1, 2],
    ['backwards', '2024-03-12', '2024-03-10', -2, 1],
  ])('how long: %s', (_, from, to, days, nights) => {
    expect([dates.getDiffDayAmount(from, to), dates.getNightBetween(from, to)]).toEqual([days, nights]);
    expect(dates.findDayDifference(dates.getDate(from), dates.getDate(to))).toBe(Math.abs(days));
  });

  test('hours are signed and have fractions', () => {
    expect(dates.findHourDifference(dates.getDate('2024-03-10 09:00'), dates.getDate('2024-03-10 07:30'))).toBe(-1.5);
  });

  test('comparing with now', () => {
    at('2024-03-09T06:00:00Z');
    const now = '2024-03-09 15:00';
    // One digit per function, in the order of the list. At exactly now both "same or" checks hold,
    // hence 010101. For 15:01 now is before the date, hence 110001.
    const compare = (date: string) =>
      [dates.isBefore, dates.isSameOrBefore, dates.isAfter, dates.isSameOrAfter, dates.isAfterClean, dates.isSameYear]
        .map(isTrue => (isTrue(date) ? '1' : '0'))
        .join('');
    expect([now, '2024-03-09 15:01', '2024-03-09 14:59', '2023-03-08'].map(compare)).toEqual([
      '010101',
      '110001',
      '001101',
      '001110',
    ]);
  });

  test('comparing two dates', () => {
    // The first three compare whole days and the last whole minutes, so 10:00:01 is not before
    // 10:00:59, but 10:00 is before 10:01.
    const compare = (a: string, b: string) =>
      [dates.isSameDay, dates.isSameOrAfter2Date, dates.isSBefore2Date, dates.isSBefore2DateByMinute]
        .map(isTrue => (isTrue(a, b) ? '1' : '0'))
        .join('');
    expect(compare('2024-03-09 10:00:01', '2024-03-09 10:00:59')).toBe('1100');
    expect(compare('2024-03-09 10:00', '2024-03-09 10:01')).toBe('1101');
    expect(compare('2024-03-09 23:59', '2024-03-10 00:00')).toBe('0011');
    expect(compare('2024-03-10', '2024-03-09 10:00')).toBe('0100');
  });

  // The last column is -1 when seven days later is another month: February 22 leads to the 29th
  // and stays 4, February 23 leads to March 1. The weekday counts from Monday as 0, so Saturday is
  // 5 and Sunday 6.
  test.each([
    ['2024-03-09', 5, '2024-03-04', '2024-03-10', 2],
    ['2024-03-10', 6, '2024-03-04', '2024-03-10', 2],
    ['2024-03-11', 0, '2024-03-11', '2024-03-17', 2],
    ['2024-02-22', 3, '2024-02-19', '2024-02-25', 4],
    ['2024-02-23', 4, '2024-02-19', '2024-02-25', -1],
    ['2024-12-31', 1, '2024-12-30', '2025-01-05', -1],
  ])('the week of %s', (date, weekday, fromDate, toDate, weekOfMonth) => {
    expect(dates.getDayOfWeek(date)).toBe(weekday);
    expect(dates.getWeekRange(date)).toEqual({ fromDate, toDate });
    expect([dates.getWeekOfMonth(date), dates.isLastWeekOfMonth(date)]).toEqual([weekOfMonth, weekOfMonth === -1]);
    expect([dates.isSaturday(date), dates.isSunday(date)]).toEqual([weekday === 5, weekday === 6]);
  });

  // Here Sunday is 0 and the last week keeps its number: day 10 is in week 2, day 31 in week 5, as
  // sevenths rounded up.
  test('the second Sunday of March, and the fifth Tuesday of December', () => {
    expect(['2024-03-10 23:59', '2024-12-31'].map(dates.getWeekdayAndWeekOfMonth)).toEqual([
      { weekday: 0, weekOfMonth: 2, month: 3 },
      { weekday: 2, weekOfMonth: 5, month: 12 },
    ]);
  });

  test('months and years as ranges, and sorting', () => {
    expect(dates.getMonthRange('2024-02-10')).toEqual({ fromDate: '2024-02-01', toDate: '2024-02-29' });
    expect(dates.getYearRange('2024-02-10')).toEqual({ fromDate: '2024-01-01', toDate: '2024-12-31' });
    expect(dates.getMonthFromDate('2024-12-31')).toBe(12);
    // The empty text counts as 0 ms, so it sorts before 2023 when ascending and last when
    // descending. `toSorted` leaves the list as it is for the second check.
    const days = ['2024-03-09', '', '2023-01-01'];
    expect(days.toSorted(dates.sortByDateAsc)).toEqual(['', '2023-01-01', '2024-03-09']);
    expect(days.toSorted(dates.sortByDateDesc)).toEqual(['2024-03-09', '2023-01-01', '']);
  });
});
