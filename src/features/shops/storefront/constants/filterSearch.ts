/*
 * Fixed choices for the shop search: the kinds of filter, the kinds of row, and the ready-made
 * star and time options, whose titles are text keys and not finished texts.
 */
import type { TextKey } from '@/core/i18n/tables';

/** By what a search for shops can be narrowed. */
export enum FilterSearchType {
  FILTER,
  AREA,
  CATEGORY,
  STAR,
  TIME,
}

/** What a row of a filter's list shows. */
export enum FilterType {
  businessArea,
  timeArea,
  numberOfFavorite,
  distance,
  utilities,
}

export enum FilterTimeType {
  morning,
  afternoon,
  evening,
  night,
}

export enum CategoryType {
  restaurant = 0,
  cinema = 1,
  hotel = 2,
  karaoke = 3,
  other = 9,
}

export const numberOfFavorites = [5, 4, 3, 2, 1] as const;

interface TimeArea {
  type: FilterTimeType;
  fromTime: string;
  toTime: string;
  title: TextKey;
}

/**
 * Each part of the day starts where the one before it ends, from 08:00 to 23:59, so the hours
 * between midnight and 08:00 belong to none.
 */
export const filterTimeAreas: readonly TimeArea[] = [
  { type: FilterTimeType.morning, fromTime: '08:00', toTime: '12:00', title: 'title_advanced_search_morning' },
  { type: FilterTimeType.afternoon, fromTime: '12:00', toTime: '16:00', title: 'title_advanced_search_afternoon' },
  { type: FilterTimeType.evening, fromTime: '16:00', toTime: '19:00', title: 'title_advanced_search_evening' },
  { type: FilterTimeType.night, fromTime: '19:00', toTime: '23:59', title: 'title_advanced_search_night' },
];
