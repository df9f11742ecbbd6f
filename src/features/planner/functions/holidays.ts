import type { PlannerHoliday } from '@/core/network/answers/planner';

type Holidays = readonly PlannerHoliday[] | null | undefined;

/** Whether the day is a public holiday in this country. */
export const isDayOffDayHiloday = (holidays: Holidays, country: string | null | undefined) =>
  !!holidays?.some(holiday => holiday.is_public_holiday && holiday.country_code === country);

export const isHolidayDayOffOtherCountry = (holidays: Holidays, country: string | null | undefined) =>
  !!holidays?.some(holiday => holiday.is_public_holiday && holiday.country_code !== country);
