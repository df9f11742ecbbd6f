import { countryDatas, getTimeZoneByCountryCode } from '@/core/i18n/countries';
import type { GroupSettings, WorkingTime } from '@/core/network/answers/groups';
import { ALL_DAYS, END_TIME, START_TIME } from '../constants/workingTime';

/** A working time as forms hold it. */
export interface WorkingTimeValues {
  isOnWorkingTime: boolean;
  startTime: string;
  endTime: string;
  days: readonly number[];
  /** The country gives the time zone. */
  country: string | undefined;
}

export const defaultWorkingTime: WorkingTimeValues = {
  isOnWorkingTime: false,
  startTime: START_TIME,
  endTime: END_TIME,
  days: ALL_DAYS,
  country: undefined,
};

/** Hours may be stored with an offset alone. A form knows only countries, so it takes one that keeps the offset. */
export const countryOfHours = (hours: WorkingTime | undefined) =>
  hours?.country_code || countryDatas.find(({ timezoneOffset }) => timezoneOffset === hours?.tz)?.code;

/** The hours are sent also while they are switched off. */
export const workingTimeSettings = (values: WorkingTimeValues): GroupSettings => ({
  has_check_working_time: values.isOnWorkingTime,
  working_times: [
    {
      start_time: values.startTime,
      end_time: values.endTime,
      days_of_week: [...values.days],
      tz: getTimeZoneByCountryCode(values.country),
      country_code: values.country,
    },
  ],
});
