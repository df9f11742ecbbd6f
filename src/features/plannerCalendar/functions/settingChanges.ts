import type { PlannerSettings } from '@/features/planner/data/vereriziStore';

/**
 * The event that tells the planner's screens what the edited settings change, if anything. A country that was switched on
 * and off again counts as changed: its map is a new one. Other holidays beside another weather setting aren't announced,
 * the month screen notices them by itself.
 */
export function changeToAnnounce(edited: Partial<PlannerSettings>, stored: PlannerSettings) {
  if (edited.is_show_current_location_weather !== stored.is_show_current_location_weather) {
    return 'UPDATE_WEATHER_LOCATION_SETTING' as const;
  }
  const keepsHolidays =
    edited.holidays_of_countries === stored.holidays_of_countries &&
    edited.is_show_holidays === stored.is_show_holidays;
  return keepsHolidays ? undefined : ('UPDATE_HOLIDAY_SETTING' as const);
}

export const toggleCountry = (countries: Record<string, boolean>, code: string) => ({
  ...countries,
  [code]: !countries[code],
});
