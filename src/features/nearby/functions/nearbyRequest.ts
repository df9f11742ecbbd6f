import type { PeopleNearbyRequest } from '@/core/network/services/nearbyRequests';
import type { PeopleFilter } from '../constants/peopleFilter';
import { getPhoneCodeListByCountryCodes } from './filterChoices';

export interface Area {
  latitude: number;
  longitude: number;
  /** Kilometres. */
  radius: number;
}

/** What the map asks for, from where it stands and what is chosen. */
export const makeNearbyRequest = (
  { latitude, longitude, radius }: Area,
  { GENDER, TARGET_LANGUAGE, NATIONAL }: PeopleFilter,
): PeopleNearbyRequest => ({
  latitude,
  longitude,
  distance: radius,
  genders: GENDER,
  target_languages: TARGET_LANGUAGE,
  phone_codes: getPhoneCodeListByCountryCodes(NATIONAL),
});
