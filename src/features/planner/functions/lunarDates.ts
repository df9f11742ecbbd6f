import type { Translate } from '@/core/i18n/i18n';
import { getCorrectLanguage } from '@/core/i18n/languages';
import { getMyCountry } from '@/core/storage/signInKeys';
import { getDayJs, type DateInput } from '@/core/utils/dates';
import { FIRST_YEAR, lunarTables, type LunarTable } from '../constants/lunarTables';

export interface LunarDate {
  /** The lunar day and month. A leap month is negative. */
  lu: { d: number; m: number };
  /** The number of days of the lunar month. */
  dc: number;
  /** The Chinese name of the solar term that begins on this day. */
  s?: string;
}

/** In the order of the solar year, two a month, each with the ending of its text key. */
const SOLAR_TERMS = new Map([
  ['小寒', 'lesser_cold'],
  ['大寒', 'greater_cold'],
  ['立春', 'beginning_of_spring'],
  ['雨水', 'rain_water'],
  ['惊蛰', 'awakening_of_insects'],
  ['春分', 'spring_equinox'],
  ['清明', 'clear_and_bright'],
  ['谷雨', 'grain_rain'],
  ['立夏', 'beginning_of_summer'],
  ['小满', 'lesser_fullness_of_grain'],
  ['芒种', 'grain_in_ear'],
  ['夏至', 'summer_solstice'],
  ['小暑', 'lesser_heat'],
  ['大暑', 'greater_heat'],
  ['立秋', 'beginning_of_autumn'],
  ['处暑', 'end_of_heat'],
  ['白露', 'white_dew'],
  ['秋分', 'autumn_equinox'],
  ['寒露', 'cold_dew'],
  ['霜降', 'frosts_descent'],
  ['立冬', 'beginning_of_winter'],
  ['小雪', 'lesser_snow'],
  ['大雪', 'greater_snow'],
  ['冬至', 'winter_solstice'],
]);
const TERM_NAMES = [...SOLAR_TERMS.keys()];

const DAY = 86_400_000;

/** A profile names its country by code or by language. */
const OWN_TABLES = new Map<string, LunarTable>([
  ['kr', lunarTables.KR],
  ['ko', lunarTables.KR],
  ['vn', lunarTables.VN],
  ['vi', lunarTables.VN],
]);

/** Korea and Vietnam have calendars of their own; everybody else gets China's. */
const tableOf = (country: string) => OWN_TABLES.get(country.toLowerCase()) ?? lunarTables.CN;

function lunarDayIn({ firstDay, months }: LunarTable, utcMidnight: number): LunarDate | undefined {
  let daysLeft = (utcMidnight - Date.parse(firstDay)) / DAY;
  if (!(daysLeft >= 0)) return undefined;
  let month = 0;
  for (const letter of months) {
    const isLeap = letter === 'S' || letter === 'L';
    const length = letter === 'l' || letter === 'L' ? 30 : 29;
    if (!isLeap) month = (month % 12) + 1;
    if (daysLeft < length) return { lu: { d: daysLeft + 1, m: isLeap ? -month : month }, dc: length };
    daysLeft -= length;
  }
  return undefined;
}

function solarTermIn({ terms }: LunarTable, year: number, month: number, day: number) {
  const isSecondHalf = day > 15;
  const term = month * 2 + Number(isSecondHalf);
  const digit = Number(terms[(year - FIRST_YEAR) * TERM_NAMES.length + term]);
  return day === digit + (isSecondHalf ? 15 : 0) ? TERM_NAMES[term] : undefined;
}

/** The day in the calendar of the person's country, so that it agrees with their holidays. Known from 1970 to 2099. */
export function getLunarSolarDate(date: DateInput, country = getMyCountry() || getCorrectLanguage()) {
  const table = tableOf(country);
  const value = getDayJs(date);
  const day = [value.year(), value.month(), value.date()] as const;
  const lunar = lunarDayIn(table, Date.UTC(...day));
  const term = solarTermIn(table, ...day);
  return lunar && term ? { ...lunar, s: term } : lunar;
}

export function getSolarTermByText(date: DateInput, isShort: boolean, t: Translate): string {
  const ending = date ? SOLAR_TERMS.get(getLunarSolarDate(date)?.s ?? '') : undefined;
  return ending ? t(`title_calendar_lunar_${ending}${isShort ? '_short' : ''}`) : '';
}
