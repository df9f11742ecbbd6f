import { expect, test } from 'vitest';
import { countryDatas } from '@/core/i18n/countries';
import type { Translate } from '@/core/i18n/i18n';
import type { PeopleFilter } from '../constants/peopleFilter';
import { describeFilter } from './filterChoices';
import { makeNearbyRequest } from './nearbyRequest';

const area = { latitude: 37.5, longitude: 127, radius: 5 };

test.each<[string, PeopleFilter, object]>([
  ['nothing chosen leaves nobody out', {}, {}],
  ['countries go by their dial codes, as chosen', { NATIONAL: ['KR', 'VN'] }, { phone_codes: ['82', '84'] }],
  ['no country left is every country', { NATIONAL: [] }, {}],
  ['the radius is the map’s own', { GENDER: [2], DISTANCE: 1 }, { genders: [2] }],
])('a search around the map: %s', (_, filter, more) => {
  expect(JSON.parse(JSON.stringify(makeNearbyRequest(area, filter)))).toEqual({
    latitude: 37.5,
    longitude: 127,
    distance: 5,
    ...more,
  });
});

test.each<[string, keyof PeopleFilter, PeopleFilter, string | undefined]>([
  [
    'several',
    'GENDER',
    { GENDER: [1, 2] },
    'title_search_friend_nearby_gender_male, title_search_friend_nearby_gender_female',
  ],
  ['none of them ticked', 'GENDER', { GENDER: [] }, undefined],
  ['every country', 'NATIONAL', { NATIONAL: countryDatas.map(({ code }) => code) }, undefined],
  ['a language', 'TARGET_LANGUAGE', { TARGET_LANGUAGE: ['ko'] }, '한국어'],
])('a chip names what is chosen: %s', (_, kind, filter, text) => {
  expect(describeFilter(kind, filter, ((key: string) => key) as Translate)).toBe(text);
});
