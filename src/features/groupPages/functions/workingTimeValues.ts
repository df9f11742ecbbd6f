import type { GroupSettings } from '@/core/network/answers/groups';
import { DEFAULT_COUNTRY_CODE } from '@/core/utils/phone';
import {
  countryOfHours,
  defaultWorkingTime,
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
