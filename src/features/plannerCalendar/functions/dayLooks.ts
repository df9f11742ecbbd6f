import { countryDatas, getCountryCode } from '@/core/i18n/countries';
import type { Translate } from '@/core/i18n/i18n';
import type { PlannerDay, PlannerHoliday } from '@/core/network/answers/planner';
import type { Theme } from '@/core/ui/theme/theme';
import { formatDateMMDDYYYY, isSaturday, isSunday } from '@/core/utils/dates';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';
import { isDayOffDayHiloday, isHolidayDayOffOtherCountry } from '@/features/planner/functions/holidays';
import { getLunarSolarDate, getSolarTermByText } from '@/features/planner/functions/lunarDates';
import { QUIET_COLOR } from '../constants/plannerColors';
import { itemIdsOf } from './weekLayout';

type Holidays = readonly PlannerHoliday[] | null | undefined;

/** Holidays name their country by its ISO code, and a profile by the language that is spoken there. */
export const holidayCountryOf = (country: string | null | undefined) =>
  countryDatas.some(({ language }) => language === country) ? getCountryCode(country) : (country ?? '');

/** The day number's colour; for today it is white on a coloured mark. */
export function dayColors({ color }: Theme, date: string, isToday: boolean, holidays: Holidays, country: string) {
  const isOwnHoliday = isDayOffDayHiloday(holidays, country);
  if (isToday) {
    return { text: color.text[0], mark: isOwnHoliday || isSunday(date) ? color.accents.primary : color.interface[100] };
  }
  if (isOwnHoliday) return { text: color.accents.primary };
  if (isHolidayDayOffOtherCountry(holidays, country)) return { text: color.secondaryGreen };
  if (isSaturday(date)) return { text: color.secondary };
  return { text: isSunday(date) ? color.accents.primary : color.text[80] };
}

export function holidayColors({ color }: Theme, holiday: PlannerHoliday, country: string) {
  if (!holiday.is_public_holiday) return { background: QUIET_COLOR, text: color.text[80] };
  const isOwn = holiday.country_code === country;
  return { background: isOwn ? color.accents.primary : color.secondaryGreen, text: color.text[0] };
}

/** "Jan 15": the lunar day with its month. */
export const lunarDayTitle = ({ lu }: { lu: { d: number; m: number } }, t: Translate) =>
  t(`title_vererizi_date_month_names_short_${Math.abs(lu.m)}`).format(lu.d);

/** The small label beside the day number: a solar term, or the lunar date on a few days that are enough to count by. */
export function lunarLabel(date: string, t: Translate): string {
  const term = getSolarTermByText(date, true, t);
  if (term) return term;
  const lunar = getLunarSolarDate(date);
  if (!lunar) return '';
  const { d } = lunar.lu;
  if (d === 1 || date.endsWith('-01')) return lunarDayTitle(lunar, t);
  return d === 10 || d === 20 || d === lunar.dc ? String(d) : '';
}

/** The line above the day's list. Empty for a day outside the lunar tables. */
export function lunarLine(date: string, t: Translate): string {
  const lunar = getLunarSolarDate(date);
  if (!lunar) return '';
  const term = getSolarTermByText(date, false, t);
  return t('title_list_vererizi_long_lunar_date')
    .format(lunarDayTitle(lunar, t), term && `(${term})`)
    .trim();
}

/** In the day's list, where a holiday is a line of text beside a bar. */
export function holidayLineColors({ color }: Theme, holiday: PlannerHoliday, country: string) {
  if (!holiday.is_public_holiday) return { bar: color.interface[40], text: color.text[80] };
  const own = holiday.country_code === country ? color.accents.primary : color.secondaryGreen;
  return { bar: own, text: own };
}

/** What a screen reader says of a day in the month. The titles of its plans would have to be read from the database. */
export function dayName(
  date: string,
  entry: PlannerDay | undefined,
  t: Translate,
  birthdays: readonly (NamedUser | null | undefined)[] = entry?.birthdays ?? [],
): string {
  const plans = itemIdsOf(entry).length;
  return [
    formatDateMMDDYYYY(date),
    plans > 0 && t('label_vererizi_day_plans').format(plans),
    ...(entry?.holidays ?? []).map(({ holiday_name }) => holiday_name),
    ...birthdays.map(person => t('title_vererizi_birthday_my_friend').format(getUserDisplayName(person))),
  ]
    .filter(Boolean)
    .join(', ');
}
