/*
 * Puts days of the week and opening hours into words. Days are numbers from 0 for Monday to 6 for
 * Sunday, and they serve directly as indexes into the lists of names.
 */
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { WorkingDay } from '@/core/network/answers/booking';
import { dayNamesShort } from '@/core/utils/dayNames';
import { DayOfWeek, DEFAULT_WEEK_DAY } from '../constants/dayOfWeek';

/**
 * A fresh array each time, so a caller can reorder it without changing the shared constant.
 */
export const getDayOfWeek = (): DayOfWeek[] => [...DEFAULT_WEEK_DAY];

/**
 * The position is the day's number, so the order matters.
 */
const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;

/**
 * A missing day or one outside 0 to 6 is named Sunday.
 */
export const getDayNameOfWeek = (t: Translate, day?: DayOfWeek): string =>
  t(`title_business_open_time_${DAYS[day ?? DayOfWeek.SUNDAY] ?? 'sun'}` satisfies TextKey);

/**
 * These keys count from 1: day 2 is 'wed' and gets the suffix 3. An unknown day gets 7, Sunday's.
 */
export const getDayNameShortOfWeek = (t: Translate, day: DayOfWeek = DayOfWeek.SUNDAY): string =>
  t(`title_app_date_day_names_short_${DAYS[day] ? day + 1 : 7}`);

/** "Mon, Wed", or a text of its own for every day. */
export function getDaysNameOfWeek(item?: { days_of_week?: readonly number[] | null } | null): string {
  const days = item?.days_of_week ?? [];
  if (days.length >= 7) return i18n.t('title_business_working_time_every_day_of_week');
  const names = dayNamesShort();
  return days.map(day => names[day]).join(', ');
}

/** "08:00~12:00, 13:00~22:00", or why there is nothing. */
export function getWorkingTimeContent(day?: WorkingDay | null): string {
  // A day off comes first, so hours still stored for a closed day aren't shown.
  if (day?.is_close_date) return i18n.t('title_check_working_time_day_off');
  if (!day?.working_times?.length) return i18n.t('title_check_working_time_no_data');
  return day.working_times.map(({ start_time, end_time }) => `${start_time}~${end_time}`).join(', ');
}
