import i18n from '@/core/i18n/i18n';
import { arrayToString } from '@/core/utils/text';
import { isEmpty } from '@/core/utils/values';
import { getSelectAddressDisplay, type RegionNode } from '@/features/addresses/functions/selectAddress';
import { FilterSearchType } from '../constants/filterSearch';

/** Texts "HH:mm". */
export interface TimeRange {
  from_time: string;
  to_time: string;
}

/** One province, and what is chosen of its districts. */
export interface AreaValue {
  id: number | string;
  en: string;
  ko: string;
  children?: readonly RegionNode[];
}

/** What a search for shops is narrowed by. A missing or empty field doesn't narrow it. */
export interface FilterSearchOption {
  districts?: AreaValue;
  /** Codes of business categories. */
  business_areas?: readonly string[];
  /** From 1 to 5, ascending. */
  number_of_stars?: readonly number[];
  time_areas?: readonly TimeRange[];
  /** Codes of amenities. */
  utilities?: readonly string[];
  distance_from_me?: unknown;
  /** Not counted as a filter, nor is the distance. */
  area?: unknown;
}

const valueOf = (type: FilterSearchType, option?: FilterSearchOption) => {
  if (type === FilterSearchType.AREA) return option?.districts?.children;
  if (type === FilterSearchType.CATEGORY) return option?.business_areas;
  if (type === FilterSearchType.TIME) return option?.time_areas;
  if (type === FilterSearchType.STAR) return option?.number_of_stars;
  return undefined;
};

export const isFilterEmptyItem = (type: FilterSearchType, option?: FilterSearchOption) =>
  isEmpty(valueOf(type, option));

/** What is chosen, in one line. `categories` has the names of the business categories. */
export function getDesFilterItem(
  type: FilterSearchType,
  option?: FilterSearchOption,
  categories: readonly { type: string; name?: string | null }[] = [],
): string {
  if (!option || isFilterEmptyItem(type, option)) return i18n.t('title_filter_search_description_value');
  if (type === FilterSearchType.CATEGORY) {
    return arrayToString(
      categories.filter(known => option.business_areas?.includes(known.type)).map(({ name }) => name),
    );
  }
  if (type === FilterSearchType.AREA) return arrayToString(option.districts?.children?.map(getSelectAddressDisplay));
  if (type === FilterSearchType.STAR) {
    return i18n.t('title_filter_search_des_star').format(arrayToString(option.number_of_stars));
  }
  return i18n.t('title_filter_search_des_number_choose').format(option.time_areas?.length ?? 0);
}

/** The number of filters that are set. */
export const countFilters = ({ area: _area, distance_from_me: _distance, ...filters }: FilterSearchOption = {}) =>
  Object.values(filters).filter(value => !isEmpty(value)).length;

export const isSameTime = (one: TimeRange, other: TimeRange) =>
  one.from_time === other.from_time && one.to_time === other.to_time;
