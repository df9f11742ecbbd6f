import { useSyncExternalStore } from 'react';
import { storage } from '@/core/storage/keyValue';
import { getMyCountry, MY_COUNTRY } from '@/core/storage/signInKeys';
import { holidayCountryOf } from '../functions/dayLooks';

/** The ISO code of the person's country, whose holidays count as their own. */
export const useHolidayCountry = () =>
  holidayCountryOf(useSyncExternalStore(change => storage.onChange(MY_COUNTRY, change), getMyCountry));
