import type { GroupSettings } from '@/core/network/answers/groups';
import { DEFAULT_COUNTRY_CODE } from '@/core/utils/phone';
import {
  countryOfHours,
  defaultWorkingTime,
  workingTimeSettings,
  type WorkingTimeValues,
} from '@/features/groups/functions/workingTimeSettings';

/** A group's stored working time as forms hold it. */
export function readWorkingTime(settings: GroupSettings | null | undefined): WorkingTimeValues & { country: string } {
  const stored = settings?.working_times?.[0];
  return {
    isOnWorkingTime: !!settings?.has_check_working_time,
    startTime: stored?.start_time || defaultWorkingTime.startTime,
    endTime: stored?.end_time || defaultWorkingTime.endTime,
    days: stored?.days_of_week ?? defaultWorkingTime.days,
    country: countryOfHours(stored) ?? DEFAULT_COUNTRY_CODE,
  };
}

/** With the flags as they are stored. One that is missing and wasn't touched is missing in the request, too. */
export type StoredHours = Omit<WorkingTimeValues, 'isOnWorkingTime'> & {
  isOnWorkingTime: boolean | null | undefined;
  is_holiday: boolean | null | undefined;
};

export const storedHours = (settings: GroupSettings | null | undefined): StoredHours => ({
  ...readWorkingTime(settings),
  isOnWorkingTime: settings?.has_check_working_time,
  is_holiday: settings?.is_holiday,
});

export const hoursRequest = ({ isOnWorkingTime, is_holiday, ...hours }: StoredHours): GroupSettings => ({
  ...workingTimeSettings({ ...hours, isOnWorkingTime: !!isOnWorkingTime }),
  has_check_working_time: isOnWorkingTime,
  is_holiday,
});
