import { countryDatas, getCountryByCode } from '@/core/i18n/countries';
import type { Translate } from '@/core/i18n/i18n';
import { DEFAULT_ALL_ID } from '@/core/utils/globalVariable';
import type { FilterKind, PeopleFilter } from '../constants/peopleFilter';

type Id = number | string;

export interface FilterChoice {
  id: Id;
  name: string;
  /** The country of a language's flag. */
  flagOf?: string;
}

const GENDERS = ['male', 'female', 'others'] as const;
const DISTANCES = [1, 2, 5, 10];

const everyone = (t: Translate): FilterChoice => ({ id: DEFAULT_ALL_ID, name: t('title_search_friend_all') });

export const genderDataList = (t: Translate): FilterChoice[] => [
  everyone(t),
  ...GENDERS.map((gender, i) => ({ id: i + 1, name: t(`title_search_friend_nearby_gender_${gender}`) })),
];

export const distanceDataList = (t: Translate): FilterChoice[] => [
  everyone(t),
  ...DISTANCES.map(id => ({ id, name: t('title_distance_member').format(id) })),
];

export const targetLanguageDataList = (t: Translate): FilterChoice[] => [
  everyone(t),
  ...countryDatas.map(({ language, title, code }) => ({ id: language, name: title, flagOf: code })),
];

/** Countries have a screen of their own. */
const nationalDataList = (t: Translate) => [everyone(t)];

export function getFilterDataList(kind: FilterKind, t: Translate): FilterChoice[] {
  switch (kind) {
    case 'GENDER':
      return genderDataList(t);
    case 'DISTANCE':
      return distanceDataList(t);
    case 'TARGET_LANGUAGE':
      return targetLanguageDataList(t);
    case 'NATIONAL':
      return nationalDataList(t);
  }
}

const SECTIONS = {
  GENDER: 'title_section_filter_friend_by_gender',
  DISTANCE: 'title_section_filter_friend_by_distance',
  NATIONAL: 'title_section_filter_friend_by_national',
  TARGET_LANGUAGE: 'title_section_filter_friend_by_target_language',
} as const;

export const getSectionTitle = (kind: FilterKind, t: Translate) => t(SECTIONS[kind]);

const countriesOf = (codes: readonly string[] = []) => codes.flatMap(code => getCountryByCode(code) ?? []);

/** For a search, which knows countries by their dial codes. Undefined for all countries. */
export const getPhoneCodeListByCountryCodes = (codes?: readonly string[]) =>
  codes?.length ? countriesOf(codes).map(({ dial_code }) => dial_code.replace('+', '')) : undefined;

function getCountryNameListString(codes: readonly string[] | undefined, t: Translate) {
  const names = countriesOf(codes).map(({ nation }) => t(nation));
  return names.join(', ') || undefined;
}

const getDistanceNameById = (id: Id | undefined, t: Translate) => distanceDataList(t).find(one => one.id === id)?.name;

const getDataListString = (choices: readonly FilterChoice[], ids: readonly Id[] = []) =>
  choices
    .filter(({ id }) => ids.includes(id))
    .map(({ name }) => name)
    .join(', ');

/** What has been chosen, in words. Undefined if nobody is left out. */
export function describeFilter(kind: FilterKind, filter: PeopleFilter, t: Translate): string | undefined {
  switch (kind) {
    case 'NATIONAL':
      return filter.NATIONAL?.length === countryDatas.length ? undefined : getCountryNameListString(filter.NATIONAL, t);
    case 'DISTANCE':
      return getDistanceNameById(filter.DISTANCE, t);
    default:
      return getDataListString(getFilterDataList(kind, t), filter[kind]) || undefined;
  }
}
